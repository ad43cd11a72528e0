/*
 * Declares two popups whose numbers run up, with the sounds, times and scales that shape this.
 * Both are started with the final number and keep what they need between calls: the first its
 * tween and target, the second the coins it starts from.
 */
#pragma once

#include "engine/anim/tween.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/popups/result_popups.h"

namespace slots::machine1047 {

// Free spins begin: their number runs up, and pops at every fifth and the last.
class FeaturePopup1047 : public FeaturePopup {
public:
    void StartFreeSpin(int32 count, bool enableAutoClose, bool useVibrate);
    void OnTimesUp() override { Close(); }

private:
    void SetFreeSpinCount(int32 count);
    void PopText(bool strong);

    engine::Ref<engine::Button> start;
    engine::Ref<engine::Text> freeSpinCount;
    std::string beginSound, sfxFreeSpinCountStop;
    float freeSpinCountingDelay = 0.5f, freeSpinTimePerCount = 0.1f;  // seconds
    // The size at which the last number starts before it shrinks to 1, and the seconds that takes.
    float popTextScale = 1.5f, popTextScaleDuration = 0.4f;
    // What the text shows, and where it ends; both are set before the tween starts.
    int32 currentFreeSpinValue = 0, targetFreeSpinValue = 0;
    engine::TweenHandle counting;
    EXPOSE(FeaturePopup1047, start, freeSpinCount, beginSound, sfxFreeSpinCountStop, freeSpinCountingDelay,
           freeSpinTimePerCount, popTextScale, popTextScaleDuration)
};

// Its count begins half-way.
class ResultWinPopup1047 : public ResultWinPopup {
public:
    void Initialize(int64 coins, bool enableAutoClose, std::function<void()> onShare) override;
    // Needs Initialize first, which works out the starting coins.
    void Counting(float duration) override;
    void SetFreeSpinTotal(int32 value) { ShowTerm(*txtFreeSpinTotal, "slot_1047_spins", value); }

private:
    engine::Ref<engine::Text> txtFreeSpinTotal;
    // A share of the win: at 0.5, a win of 1000 starts from 500.
    float coinStartingRate = 0.5f;
    int64 startingCoins = 0;
    EXPOSE(ResultWinPopup1047, txtFreeSpinTotal, coinStartingRate)
};

}  // namespace slots::machine1047
