/*
 * Turns key presses into an amount and reports it to the popup that asked for it. Keys of the pad
 * and of the keyboard reach the same handler, where AmountEntry works out the new amount;
 * SetBettingValue then cuts it, shows it and calls back.
 */
#include "table/popups/numeric_input_popup.h"

#include "table/model/currency.h"
#include "ui/popup/popup_class.h"

namespace table {

static const ui::PopupClass<NumericInputPopup> numeric_input_popup_row(ui::PopupType::NumericInputPopup);

void NumericInputPopup::OnCreated() {
    TablePopupBase::OnCreated();
    _numericPad->KeyPressed.Add(this, &NumericInputPopup::SetClickNumbericButton);
    _numericPad->CloseWanted.Add(this, [this] { ClosePopup(); });
    app::HotKeyManager::Instance()->OnEventInputNumericDelegate.Add(
        this, &NumericInputPopup::SetClickNumbericButton);
}

void NumericInputPopup::OnFrame() {
    TablePopupBase::OnFrame();
    // Nothing is sent here, as each key has already reported its amount.
    if (_numericPad->TakesEnter()) ClosePopup();
}

bool NumericInputPopup::Fill() {
    const Info* info = GetParam().GetObject<Info>("info");
    if (!info) return false;
    mInfo = *info;
    _numericPad->SetBigBlinds(false);
    // The entry is reset first, because SetBettingValue reads its fraction and first-input state.
    entry_.Choose();
    SetBettingValue(mInfo.CurValue);
    return true;
}

void NumericInputPopup::SetBettingValue(int64 value) {
    // Only the maximum is enforced, since typing passes through small amounts. With a range of 200
    // to 1000, 1500 becomes 1000, while 20 stays and the pad is told that it is too low.
    mBettingValue = std::min(value, mInfo.MaxValue);
    const Currency currency(mInfo.MoneyType);
    _numericPad->ShowAmount(currency.Digits(mBettingValue) + entry_.Fraction(), currency.Text(mBettingValue),
                            mBettingValue >= mInfo.MinValue, entry_.IsFirstInput());
    if (mInfo.CallbackChangedBettingValue) mInfo.CallbackChangedBettingValue(mBettingValue);
}

void NumericInputPopup::SetRange(int64 least, int64 most) {
    mInfo.MinValue = least;
    mInfo.MaxValue = most;
    SetBettingValue(mBettingValue);
}

void NumericInputPopup::SetClickNumbericButton(app::eNumericPad key) {
    if (!IsActive() || IsClose()) return;
    SetBettingValue(entry_.Press(key, mBettingValue, mInfo.MaxValue, Currency(mInfo.MoneyType).Unit()));
}

}  // namespace table
