/*
 * Fills a pot's chips, tooltip and text with one amount, or empties and hides it. SetPot doesn't
 * make a hidden pot visible; that takes Show.
 */
#include "table/chips/run_it_multi_pot.h"

namespace table {

void RunItMultiPot::SetPot(int64 gcKey, int64 potValue, MoneyType moneyType, bool stackAnimation) {
    gc_key_ = gcKey;
    mPotValue = potValue;
    money_ = moneyType;
    _chips->SetMoneyType(moneyType);
    _chips->SetUseTooltip(false);
    _chips->DisplayChips(potValue, {}, false, false, stackAnimation);
    _potTooltip->Set(gcKey, potValue);
    // The text is built from the fields set above.
    OnLocalize();
}

void RunItMultiPot::Reset() {
    mPotValue = 0;
    _chips->Reset();
    Show(false);
}

}  // namespace table
