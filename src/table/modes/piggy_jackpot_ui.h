/*
 * Declares the piggy bank panel of one table, with its level, its jackpot and the gain when it
 * breaks. The owner calls Init with the table's key, then Show, and passes in levels and amounts
 * as they change; the jackpot also updates itself from a signal.
 */
#pragma once

#include "engine/ui/text.h"
#include "studio/signal.h"
#include "table/modes/fx_piggy_jackpot.h"
#include "ui/widgets/texts/text_counter.h"

namespace table {

// The piggy bank that grows with the player's hands, until the jackpot breaks it.
class PiggyJackpotUI : public engine::Component {
public:
    static constexpr int MAX_LEVEL_PIGGYJACKPOT = 5;

    void Init(int64 gcKey);
    void Show();
    void Hide() { GetObject().SetActive(false); }
    void ResetPiggy();
    // Levels outside 0 to 5 are clamped. isSkip goes straight to the idle clip, without the step.
    void SetLevel(int level, bool isSkip);
    void SetMaxValue(int64 value);
    void SetCrash(int64 value);
    void SetJackpotValue(int64 value);

    void OnCreated() override;
    void OnShown() override;

private:
    MoneyType Money() const;
    int64 ConvertByMoneyType(int64 value) const;
    void UpdatePiggyState();
    void OnUpdateQuillpotPrize(const studio::QNVariant& vParam);

    engine::Ref<engine::Object> _basePiggy, _goLighting, _baseMax, _baseGain, _baseNotSupport,
        _goJackpotNoValue;
    engine::Ref<FxPiggyJackpot> _fxAnimation;
    engine::Ref<ui::TextCounter> _txGainCounter, _txJackpotCounter;
    engine::Ref<engine::Text> _txMaxValue;
    std::vector<engine::Ref<engine::Image>> _imgCurrency;

    int64 mGCKey = 0;
    // -1 until the first SetLevel, so that this one can't count as unchanged.
    int32 mLevel = -1;
    bool mIsCrash = false;
    EXPOSE(PiggyJackpotUI, _basePiggy, _goLighting, _baseMax, _baseGain, _baseNotSupport, _goJackpotNoValue,
           _fxAnimation, _txGainCounter, _txJackpotCounter, _txMaxValue, _imgCurrency)
};

}  // namespace table
