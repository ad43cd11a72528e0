/*
 * Runs a keypad for an amount of chips and reports each new value to whoever opened it. Keys from
 * the pad and from the hot key manager meet in SetClickNumbericButton, where entry_ works out the
 * next amount. SetBettingValue caps it, shows it in coins and calls back. Nothing is confirmed at
 * the end: closing leaves the last value in force.
 */
#include "slots/host/popups/slot_numeric_input_popup.h"

#include "app/process_role.h"
#include "app/text/amounts.h"
#include "engine/data/text_pattern.h"
#include "slots/host/popups/add_slot_chip_popup.h"
#include "ui/popup/popup_class.h"

namespace slots {

static const ui::PopupClass<SlotNumericInputPopup> slot_keypad_row(ui::PopupType::SlotNumericInputPopup);

void SlotNumericInputPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _numericPad->KeyPressed.Add(this, &SlotNumericInputPopup::SetClickNumbericButton);
    _numericPad->CloseWanted.Add(this, [this] { ClosePopup(); });
    app::HotKeyManager::Instance()->OnEventInputNumericDelegate.Add(
        this, &SlotNumericInputPopup::SetClickNumbericButton);
}

// Hot keys are a table's, and a machine's window of the PC program has none.
void SlotNumericInputPopup::OnFrame() {
    if (app::ProcessRole::isMultiClient) app::HotKeyManager::Instance()->SendNumericKey();
    if (_numericPad->TakesEnter()) ClosePopup();
}

bool SlotNumericInputPopup::ShowPopup() {
    const Info* info = GetParam().GetObject<Info>("info");
    // Without it there are no limits and nobody to report to.
    if (!info) {
        ClosePopup();
        return false;
    }
    mInfo = *info;
    _numericPad->SetBigBlinds(false);
    // This has to come before SetBettingValue, which reads the entry's fraction and whether this
    // is the first input.
    entry_.Choose();
    SetBettingValue(mInfo.CurValue);
    return InstantiatePopup::ShowPopup();
}

void SlotNumericInputPopup::SetBettingValue(int64 value) {
    // Only the upper limit is enforced. With limits 1 and 500, 700 becomes 500, but 0 stays 0: the
    // pad is told that it is too little, and the callback still gets it.
    mBettingValue = std::min(value, mInfo.MaxValue);
    const int64 coins = mBettingValue * AddSlotChipPopup::kCoinsPerChip;
    _numericPad->ShowAmount(engine::FillText("{0:#,##0}", coins) + entry_.Fraction(),
                            app::DisplayChipText(coins, mInfo.MoneyType), mBettingValue >= mInfo.MinValue,
                            entry_.IsFirstInput());
    if (mInfo.CallbackChangedBettingValue) mInfo.CallbackChangedBettingValue(mBettingValue);
}

void SlotNumericInputPopup::SetClickNumbericButton(app::eNumericPad key) {
    // Hot key events don't depend on this popup being open, so one may come while it is hidden or
    // closing.
    if (!IsActive() || IsClose()) return;
    SetBettingValue(entry_.Press(key, mBettingValue, mInfo.MaxValue, 1));
}

}  // namespace slots
