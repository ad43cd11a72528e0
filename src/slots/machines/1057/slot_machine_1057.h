#pragma once

#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/kit/coin_link_machine.h"
#include "slots/machines/1057/link_feature_1057.h"

namespace slots::machine1057 {

// Lines, free spins, and a coin link on a grid of its own. A spin whose coins fill all cells wins the grand
// jackpot at once.
class SlotMachine1057 : public CoinLinkMachine {
    void SetupPopups() override;
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine WaitForSpinSignalEffect() override;
    engine::Routine ResultStartState() override;
    engine::Routine HitNormalState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine LeaveFreespins() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    std::string GetStateBeforeEnd() override;
    engine::Routine BaseGradeJackpotState();
    engine::Routine BaseGradeJackpotEndState();

    void SetLinkLook(bool on) override;
    void SetLook();  // of base game or free spins
    bool JudgeReelEffectSuccess(const ActivatedEffect& effect) const;
    void SetUpGoodSignal();
    void OnReelSlowsDown(int32 reelIndex, ReelState state, BaseReel& reel);
    // Shows such symbols of the wins before all others.
    engine::Routine HitFirst(bool Symbol::*kind, const char* sound);

    float waitAnimationTime = 1.5f;
    bool goodSignalForceStop = false;  // the reels stop at once after it
    float baseGradeJackpotStateDelay = 0.5f;
    float freeTransitionInDuration = 0.1f, freeTransitionOutDuration = 1;
    float firstFreeSpinStopInterval = 0.4f;  // of its reels, which stop more slowly than later ones
    bool hasGoodSignal = false;              // for the spin that runs
    engine::Ref<Transition> freeTransition;
    engine::Ref<ReelEffect> reelEffect;  // preset 0 waits for scatters, preset 1 for coins
    EXPOSE(SlotMachine1057, waitAnimationTime, goodSignalForceStop, baseGradeJackpotStateDelay,
           freeTransitionInDuration, freeTransitionOutDuration, firstFreeSpinStopInterval, freeTransition,
           reelEffect, BaseGradeJackpotState, BaseGradeJackpotEndState)
};

}  // namespace slots::machine1057
