/*
 * Lets a player choose how many chips to take off a stack above the largest buy-in. SetStack works
 * out the bounds, and the slider, the field and the keypad all lead to TakeAmount, which keeps the
 * amount within them. As hands go on meanwhile, OnFixedFrame renews the bounds whenever the stack
 * changes. OnClickOk stores the automatic setting and sends the amount.
 */
#include "table/offers/chip_down_popup.h"

#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "engine/content/terms.h"
#include "engine/ui/ui.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/popups/numeric_input_popup.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

const ui::PopupClass<ChipDownPopup> chip_down_popup_row(ui::PopupType::ChipDown);

constexpr int kOpeningSound = 14;

}  // namespace

bool ChipDownPopup::Fill() {
    const TablePtr table = Table();
    if (!table) return false;
    NoUseOnAosBack();
    currency_ = Currency(table->mMoneyType);
    mBBValue = Number("BigBlind");
    const auto blind = [&](const char* key) {
        return app::DisplayChipUnitText(Number(key), currency_.Type());
    };
    _textBlind->Set(fmt::format("{} {} / {}", engine::Terms::Text("common_blind"), blind("SmallBlind"),
                                blind("BigBlind")));
    for (const auto& image : _imageMoneyType) currency_.SetIcon(image);
    _toggleAutoChipDown->SetSilent(table->mAofIsAutoChipDown);
    // SetSilent only places the toggle, so the dimming is brought in line here.
    OnChangedAuto(table->mAofIsAutoChipDown);
    stack_ = MyStack();
    SetStack(Number("UserChips"));
    // Needs the bounds that SetStack has just set.
    SetAmountValue(mMinValue);
    _btnOK->SetInteractable(true);
    app::SoundManager::Instance()->PlaySound(kOpeningSound);
    return true;
}

void ChipDownPopup::SetStack(int64 chips) {
    mUserChipValue = chips;
    const int64 excess = chips - Number("MaxBuyin");
    // With a buy-in of at most 2000 and a big blind of 100, a stack of 2500 gives 100 to 500. A
    // stack of 2060 gives 100 for both, since less than a big blind can't be chosen; slider and
    // field are then locked. Without an excess both are 0.
    mMinValue = excess > 0 ? mBBValue : 0;
    mMaxValue = excess > 0 ? std::max(excess, mBBValue) : 0;
    _textAvailableBalance->Set(currency_.Text(chips));
    _textMinBuyIn->Set(currency_.Text(mMinValue));
    _textMaxBuyIn->Set(currency_.Text(mMaxValue));
    _textNotice->GetObject().SetActive(excess <= 0);
    _slider->SetInteractable(mMinValue != mMaxValue);
    _inputField->SetInteractable(mMinValue != mMaxValue);
}

// Hands go on behind the popup.
void ChipDownPopup::OnFixedFrame() {
    if (stack_ == MyStack()) return;
    stack_ = MyStack();
    SetStack(stack_);
    if (_inputField->Focused())  // what he is typing stays, as far as it can be taken off
        OnChangedInput(std::to_string(_inputField->Amount().value_or(0)));
    else
        SetAmountValue(mAmountValue);
    // An open keypad has bounds of its own, which would otherwise remain those of the old stack.
    if (const auto keypad = Controller()->GetPopup<NumericInputPopup>(ui::PopupType::NumericInputPopup))
        keypad->SetRange(mMinValue, mMaxValue);
}

void ChipDownPopup::OnClosed() {
    if (const auto popups = Controller()) popups->ClosePopup(ui::PopupType::NumericInputPopup);
}

// Between its ends the slider goes in whole big blinds.
void ChipDownPopup::SetRate(double rate) {
    const int64 amount = mMinValue + int64(double(mMaxValue - mMinValue) * rate);
    // From 100 to 550 with a big blind of 100, a rate of 0.5 gives 325, which is cut to 300. The
    // top end is exempt, so that the full 550 can be reached.
    SetAmountValue(rate >= 1 ? mMaxValue : mBBValue > 0 ? amount / mBBValue * mBBValue : amount);
    // TakeAmount has moved the slider to the rounded amount; this puts it back where the player
    // holds it.
    if (mMinValue != mMaxValue) _slider->SetSilent(rate);
}

void ChipDownPopup::SetAmountValue(int64 amount) {
    TakeAmount(amount);
    _inputField->SetSilent(currency_.Digits(mAmountValue));
}

void ChipDownPopup::TakeAmount(int64 amount) {
    // std::clamp needs mMinValue to be no larger than mMaxValue, which SetStack guarantees.
    mAmountValue = std::clamp(amount, mMinValue, mMaxValue);
    // Equal bounds would divide by zero, so the slider then stands at its end.
    _slider->SetSilent(
        mMinValue == mMaxValue ? 1 : double(mAmountValue - mMinValue) / double(mMaxValue - mMinValue));
    _textAmountValue->Set(currency_.Text(mAmountValue));
}

void ChipDownPopup::OnChangedInput(const std::string& text) {
    // Unreadable text counts as the last amount. With bounds of 100 and 500, a typed 30 stays in
    // the field while the amount is 100 and "OK" is off; 300 turns it on, and 3000 becomes 500.
    const int64 typed = std::min(currency_.Read(text).value_or(mAmountValue), mMaxValue);
    TakeAmount(typed);
    // What is still too little may become more with the next digit.
    _inputField->SetSilent(currency_.Digits(typed));
    _btnOK->SetInteractable(typed == mAmountValue);
}

// In place of too little, the least stands there first, even if the press that leaves the field lies on "OK".
void ChipDownPopup::OnEndedInput() {
    SetAmountValue(mAmountValue);
    After(engine::UiInput::kTimeToSee, [this] { _btnOK->SetInteractable(true); });
}

void ChipDownPopup::OnClickNumberPad() {
    // The keypad may answer after this popup is gone, hence the Ref that is checked first.
    Controller()->ShowNumericInputPopup(mGCKey, currency_.Type(), mMinValue, mMaxValue, mAmountValue,
                                        mBBValue, mUserChipValue, [self = engine::Ref(this)](int64 amount) {
                                            if (self) self->SetAmountValue(amount);
                                        });
}

void ChipDownPopup::OnClickOk() {
    if (!_btnOK->Interactable()) return;  // Return comes here, too
    const TablePtr table = Table();
    const SeatPtr seat = MySeat();
    if (!CloseAnswered()) return;
    OnClosed();
    // Stored even when no chips are taken off now.
    if (table) table->mAofIsAutoChipDown = _toggleAutoChipDown->On();
    // A hand may have shrunk the stack below the chosen amount; then nothing is sent.
    if (!seat || mAmountValue <= 0 || seat->mUserInfo->_chips < mAmountValue) return;
    packets::P_Chip_Down_Setting_REQ request;
    request.setting_chip = mAmountValue;
    session::SendTo(mGCKey, request);
}

}  // namespace table
