#pragma once

#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "table/model/currency.h"
#include "table/model/table_window.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"
#include "ui/widgets/texts/amount_field.h"

namespace table {

// How many chips the player brings to the seat. Every end but OK gives a seat that waits for them back.
class BuyInPopup : public TablePopupBase {
public:
    using Type = BuyInType;

    void SetBettingValue(int64 value);
    void UpdateUI();
    bool HoldsSeat() const { return mType == Type::BuyIn || mType == Type::Rebuy; }
    bool MustAnswer() const override { return HoldsSeat(); }
    bool IsUseOnAosBack() const override;
    bool CloseAnswered();  // without giving the seat back

    void OnCreated() override;
    void OnFixedFrame() override;

private:
    void OnBalance(const studio::QNVariant&);
    void SetMaximum(const TableInfo& table);
    void ChangeMaximum();
    void GiveUp(const TableInfo& table);
    bool Fill() override;
    void OnClosed() override;
    void StartCountdowns(const SeatInfo& seat);
    void UpdateLeftTime();
    void UpdateNotice();
    void CloseKeypad();
    void SendAddChips(TableInfo& table, int64 amount);

    void OnChangedSlider(double position);
    void OnChangedInput(std::string text);
    void OnClickMin() { SetBettingValue(mMinValue); }
    void OnClickMax() { SetBettingValue(mMaxValue); }
    void OnClickKeypad();
    void OnClickOk();

    engine::Ref<engine::Text> _textTitle, _textBlind, _textMoneyKind, _textAvailableBalance, _textMinBuyIn,
        _textMaxBuyIn, _textLeftTime, _textNotice, _textRatholingTime, _textAmountValue;
    std::vector<engine::Ref<engine::Image>> _imageMoneyType;
    engine::Ref<engine::Object> _goNotice;
    engine::Ref<engine::Slider> _sliderBuyIn;
    engine::Ref<ui::ChipsField> _inputField;
    engine::Ref<engine::Button> _btnOK;

    Type mType = Type::None;
    Currency currency_;
    int64 big_blind_ = 0;
    int64 mMinValue = 0;
    int64 mMaxValue = 0;
    int64 mUserChips = 0;
    int64 stack_ = 0;  // when the bounds were last worked out
    int64 mAvaliableBalance = 0;
    int64 mBettingValue = 0;
    // So long, the bounds hold that make a returning player bring back what they left with.
    ui::Countdown ratholing_{*this};

    EXPOSE(BuyInPopup, _textTitle, _textBlind, _textMoneyKind, _textAvailableBalance, _textMinBuyIn,
           _textMaxBuyIn, _textLeftTime, _textNotice, _textRatholingTime, _textAmountValue, _imageMoneyType,
           _goNotice, _sliderBuyIn, _inputField, _btnOK, OnChangedSlider, OnChangedInput, OnClickMin,
           OnClickMax, OnClickKeypad, OnClickOk)
};

}  // namespace table
