/*
 * Declares the popup in which the player sets how many chips to bring to a machine. One amount,
 * mBettingValue, lies behind all its controls and is changed in SetBettingValue alone.
 */
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/slot/slots.h"
#include "slots/framework/base/types.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/texts/amount_field.h"

namespace slots {

// Moves poker chips into the machine: each is a thousand coins there.
class AddSlotChipPopup : public ui::InstantiatePopup {
public:
    // The keypad, the enter help and the scene convert with it too. 25 chips are 25,000 coins; the
    // other way the division drops the rest, so 25,999 coins show as 25 chips.
    static constexpr int64 kCoinsPerChip = 1000;

    void OnCreated() override;
    bool ShowPopup() override;
    // Takes chips, not coins. Caps at the balance, but doesn't raise a smaller value to mMinValue.
    void SetBettingValue(int64 value);

    // Replies come after the popup has closed.
    static void OnBoughtIn(const packets::P_SLOT_BUYIN_RES* reply,
                           const std::function<void(int64_t)>& callback);

private:
    void OnBalance();
    void TakeBalance();
    void OnChangedValueSlider(double position);
    void OnChangedValueInputField(std::string text);
    void OnClickMinButton() { SetBettingValue(mMinValue); }
    void OnClickMaxButton() { SetBettingValue(mMaxValue); }
    void OnClickKeyPad();
    void OnClickOKButton();

    engine::Ref<engine::Text> _textAvailableBalance, _textMinBuyIn, _textMaxBuyIn, _textAmountValue;
    engine::Ref<engine::Slider> _sliderBuyIn;
    engine::Ref<ui::ChipsField> _inputField;
    engine::Ref<engine::Button> _btnOK;

    // All in chips. mMaxValue is the account's balance, taken again at each showing and when the
    // balance changes while the popup is active.
    int64 mMinValue = 1, mMaxValue = 0, mBettingValue = 0;
    EXPOSE(AddSlotChipPopup, _textAvailableBalance, _textMinBuyIn, _textMaxBuyIn, _textAmountValue,
           _sliderBuyIn, _inputField, _btnOK, OnChangedValueSlider, OnChangedValueInputField,
           OnClickMinButton, OnClickMaxButton, OnClickKeyPad, OnClickOKButton)
};

}  // namespace slots
