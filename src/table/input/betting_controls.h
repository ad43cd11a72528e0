#pragma once

#include <array>
#include <tuple>

#include "engine/ui/slider.h"
#include "table/input/bet_amounts.h"
#include "table/input/input_part.h"
#include "table/input/numeric_pad.h"
#include "table/model/table_info.h"

namespace table {

// Where the amount of a bet or raise is chosen: by preset, slider, steps, wheel or keypad. It sends nothing;
// the action controls ask it for the amount.
class BettingControls : public InputPart {
public:
    // Opens at the least that the turn allows.
    void Set(const packets::P_Select_CMD& turn);
    void Reset();
    // Whoever was choosing an amount when the link was lost or the phone locked goes on with it, if his turn
    // does: the server then sends the whole table anew.
    void Interrupt();
    bool GoesOn(const packets::P_Select_CMD& turn) const;
    void UpdateUI(bool isUpateBettingValue = true);

    int64 BettingValue() const { return mBettingValue; }
    std::string BettingValueString() const;        // with all digits
    std::string BettingValueSimpleString() const;  // short, for captions
    const BetRange& Range() const { return range_; }
    engine::Event<> OnChangedBettingValue;

    // It has been sent. Whoever types then begins a new amount, also after a refusal.
    void EndEntry() { Choose(mBettingValue); }
    // Cut to the maximum. An amount below the minimum stays, so that typing can go on.
    void SetBettingValue(int64 betValue);
    // For keys: an amount that can't be bet, as he has typed too little, becomes the nearest one that can.
    // Answers whether it was changed: then he sees it before it is sent.
    bool Correct();
    void SetClickBetButton(int index);
    void SetBettingAllIn() { Choose(range_.AllIn()); }
    void SetSliderValueByDelta(int delta);
    void SetClickNumbericButton(app::eNumericPad key);
    void SetClickShowNumericPad(bool isShow);
    // For the back key. False when nothing was being typed, or when the panel doesn't close.
    bool GiveUpTyping();
    bool GoBack();

    void OnCreated() override;
    void OnHidden() override;
    void OnFixedFrame() override;

private:
    // The round, the stack and the least bet. Another turn may allow the same amounts.
    using TurnKey = std::tuple<TableInfo::Round, int64, int64>;
    static TurnKey KeyOf(const packets::P_Select_CMD& turn, const TableInfo& table);
    void Choose(int64 amount);
    void FillPresets(const TableInfo& table);
    void ShowPad(bool isShow);
    bool IsPadOpen() const { return _numericPad->GetObject().Active(); }
    void ShowAmount();
    void Redraw() { UpdateUI(); }
    void OnChangedStackSlider(double position);
    void OnClickBettingNumericBtn();
    void OnClickCloseArea();
    void OnWheel(float notches);
    void OnEventInputNumeric(app::eNumericPad key);

    std::vector<engine::Ref<engine::Button>> _betShortBtns;
    std::vector<engine::Ref<engine::Text>> _betShortTexts;
    engine::Ref<engine::Slider> _stackSlider;
    engine::Ref<engine::Button> _stackPlusBtn, _stackMinusBtn;
    engine::Ref<engine::Text> _bettingAmountText, _stackTitleText, _stackPercentText, amountHint_;
    engine::Ref<engine::Object> _closeArea, _sliderRow, _padGround, padSign_, timeLeft_;
    engine::Ref<NumericPad> _numericPad;

    BetRange range_;
    std::array<PresetOffer, 4> presets_;
    AmountEntry entry_;
    int64 mBettingValue = 0;
    TurnKey turn_, interrupted_;
    int64 mStackSliderUnitValue = 0;
    double wheel_ignored_at_ = -1;  // real time

    EXPOSE(BettingControls, _betShortBtns, _betShortTexts, _stackSlider, _stackPlusBtn, _stackMinusBtn,
           _bettingAmountText, _stackTitleText, _stackPercentText, _closeArea, _sliderRow, _padGround,
           padSign_, timeLeft_, amountHint_, _numericPad, SetClickBetButton, SetSliderValueByDelta,
           OnChangedStackSlider, OnClickBettingNumericBtn, OnClickCloseArea)
};

}  // namespace table
