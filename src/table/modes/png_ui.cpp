/*
 * Fills in the prize and its multiple, and offers the time attack to players but not to observers.
 */
#include "table/modes/png_ui.h"

#include "app/text/amounts.h"

namespace table {

void PngUI::Show(bool isShow, bool isStart, int multiple, int64 prizeValue, bool isObserve) {
    GetObject().SetActive(isShow);
    ShowTimeAttack(isShow && !isObserve);
    _txMultiple->Show(isStart);
    UpdateUIPrize(prizeValue);
    UpdateUIMultiple(multiple);
}

void PngUI::UpdateUIPrize(int64 prizeValue) {
    // A prize of 0 leaves the text blank.
    _txPrizeValue->Set(prizeValue == 0 ? "" : app::DisplayChipUnitText(prizeValue, MoneyType::Gold));
}

void PngUI::UpdateUIMultiple(int multiple) {
    constexpr int kGoldFrom = 50;
    // 49 is still silver, 50 is gold.
    _txMultiple->SetStyle(multiple >= kGoldFrom ? "multiple-gold" : "multiple-silver");
    _txMultiple->Set(fmt::format("×{}", multiple));
}

}  // namespace table
