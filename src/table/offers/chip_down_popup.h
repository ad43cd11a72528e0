/*
 * Declares the chip-down popup, whose controls all show one amount, mAmountValue. Each control's
 * handler changes that amount and then updates the others silently, so that they don't set each
 * other off in a circle.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "table/model/currency.h"
#include "table/screen/table_popup_base.h"
#include "ui/widgets/texts/amount_field.h"

namespace table {

// Takes chips off a stack that has grown above the table's largest buy-in, now or after every hand.
class ChipDownPopup : public TablePopupBase {
public:
    bool MustAnswer() const override { return false; }
    void OnFixedFrame() override;

private:
    bool Fill() override;
    void OnClosed() override;
    // Changes only the bounds and their texts; an amount has to be set afterwards, to bring it
    // back within them.
    void SetStack(int64 chips);
    // Also writes the amount into the field, for changes that don't come from typing.
    void SetAmountValue(int64 amount);
    // Leaves the field alone, so that an unfinished number isn't replaced while it is typed.
    void TakeAmount(int64 amount);
    // Takes the slider's position, 0 for the least and 1 for the most.
    void SetRate(double rate);

    void OnChangedAuto(bool on) { _goAutoChipdownDim->SetActive(on); }
    void OnClickMin() { SetRate(0); }
    void OnClickMax() { SetRate(1); }
    void OnChangedInput(const std::string& text);
    void OnEndedInput();
    void OnClickNumberPad();
    void OnClickOk();

    engine::Ref<engine::Text> _textBlind, _textAvailableBalance, _textMinBuyIn, _textMaxBuyIn,
        _textAmountValue, _textNotice;
    std::vector<engine::Ref<engine::Image>> _imageMoneyType;
    engine::Ref<ui::ChipsField> _inputField;
    engine::Ref<engine::Button> _btnOK;
    engine::Ref<engine::Slider> _slider;
    engine::Ref<engine::Toggle> _toggleAutoChipDown;
    engine::Ref<engine::Object> _goAutoChipdownDim;

    Currency currency_;
    int64 mUserChipValue = 0;
    int64 stack_ = 0;     // when the bounds were last worked out
    int64 mMinValue = 0;  // both are 0 where nothing can be taken off
    int64 mMaxValue = 0;
    // Serves both as the least amount and as the slider's step.
    int64 mBBValue = 0;
    int64 mAmountValue = 0;

    EXPOSE(ChipDownPopup, _textBlind, _textAvailableBalance, _textMinBuyIn, _textMaxBuyIn, _textAmountValue,
           _textNotice, _imageMoneyType, _inputField, _btnOK, _slider, _toggleAutoChipDown,
           _goAutoChipdownDim, SetRate, OnChangedAuto, OnClickMin, OnClickMax, OnChangedInput, OnEndedInput,
           OnClickNumberPad, OnClickOk)
};

}  // namespace table
