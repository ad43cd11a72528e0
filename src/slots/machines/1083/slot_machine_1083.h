/*
 * Declares the machine as a set of overrides of the framework's states, plus the helpers they
 * call. The public overrides are steps of a spin and of free spins; the protected ones change how
 * the info is made, how free spins are left and how wins are shown. The collector, animator and
 * transition are exposed fields, while Info1083 is set when the info is created.
 */
#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/transition.h"
#include "slots/machines/1083/gold_bear_collector_1083.h"
#include "slots/machines/1083/slot_machine_info_1083.h"

namespace slots::machine1083 {

// Bear With Us. In free spins, golden bears fill a comb, and honey jars that win open on a multiplier.
class SlotMachine1083 : public SlotMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine SpinStopState() override;
    engine::Routine ResultEndState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinStartState() override;

protected:
    std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                           SlotOrientationType orientation,
                                                           JackpotWinType winType) override;
    engine::Routine LeaveFreespins() override;
    engine::Routine HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                              bool hitSymbols) override;
    engine::Routine HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                              bool hitSymbols) override;
    bool ValidRepeatWinningLines() override;

private:
    // Switches between the bear and the comb; turning it on also fills the comb from the current
    // info, which must hold the right count by then.
    void ShowFreeLook(bool on);
    engine::Routine CollectGoldBears();
    engine::Routine OpenWilds();
    void OnUpgradeSymbol(const std::string& symbolID);
    static bool ShowMultiple(Symbol& symbol);  // of a honey jar; whether it has one
    void OnReelEffectAppear(int32 presetIndex, int32 reelIndex, BaseReel& reel);  // holds scatters
    void StopLockLoop();

    // Seconds
    float goldBearInLastReelDelay = 0.8f, wildShowDelayTime = 1, transitionTime = 0.7f;
    float freeEndBigwinDelayTime = 1.2f, longspinHideDelayTime = 0.5f;
    // True from the first reel effect until StopLockLoop, so that start and end each run once per
    // hold.
    bool isLockLoop = false;
    engine::Ref<GoldBearCollector1083> goldBearCollector;
    engine::Ref<engine::Animator> effectAnimator;
    engine::Ref<Transition> transition;
    // The info that CreateSlotMachineInfo hands to its caller, in its own type. It isn't owned
    // here, and it is null before that call.
    SlotMachineInfo1083* Info1083 = nullptr;
    EXPOSE(SlotMachine1083, goldBearInLastReelDelay, wildShowDelayTime, transitionTime,
           freeEndBigwinDelayTime, longspinHideDelayTime, goldBearCollector, effectAnimator, transition)
};

}  // namespace slots::machine1083
