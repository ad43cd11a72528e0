/*
 * Declares the machine that ties the framework's spin states to a respin feature and a free spin
 * feature. The state overrides are routines that call the base state at the point where their own
 * steps fit, so the order around that call matters. Both features and the wait times are exposed,
 * while the pointer to the info and the flag for the respin count are kept by the code alone.
 */
#pragma once

#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/stage/signal_effect.h"
#include "slots/machines/1090/freespin_feature_1090.h"
#include "slots/machines/1090/respin_feature_1090.h"

namespace slots::machine1090 {

// Wilds with multipliers: they stay for respins, and take whole reels in free spins.
class SlotMachine1090 : public SlotMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinPreStopState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine HitBigwinState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine LeaveFreespins() override;
    engine::Routine RespinStartState() override;
    engine::Routine RespinEndState() override;

protected:
    // Sets info1090 as well, so it has to run before anything that reads the results.
    std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                           SlotOrientationType orientation,
                                                           JackpotWinType winType) override;
    void PostInitialize(const EnterData& enterData) override;

private:
    void OnReelModeChanged(ReelMode mode) override;
    // Called for each reel and state; it acts when a slowdown ends.
    void OnSlowdownStateEndListener(int32 reelIndex, ReelState reelState, BaseReel& reel);
    void ActivateBuyFeature(bool isActivate);
    void SignalCustomConditionStatus(CustomConditionStatus& status) const;

    // Forcing shows the badge of any wild, otherwise only multipliers below 5 get one.
    void InitShortWildSymbol(Symbol& symbol, bool isForceActive);
    void ShowMultiples();
    engine::Routine RevealMultiples();
    bool ContainHitPosition(int32 reelIndex, int32 mainIndex) const;
    engine::Routine OpenRespinResultPopup();

    // Seconds before the first badge, before each later one, and after the last.
    float firstMultipleShowDelayTime = 0.8f, multipleShowDelayTime = 0.8f, endMultipleShowDelayTime = 0.8f;
    float respinHitDelayTime = 2, respinStartStickyDelayTime = 0.8f, respinResultPopupDelayTime = 0.5f;
    float featureEndDelayTime = 1;  // before the big win of all its spins
    engine::Ref<FreespinFeature1090> freespinFeature;
    engine::Ref<RespinFeature1090> respinFeature;

    // Not owned, and null until CreateSlotMachineInfo has run.
    SlotMachineInfo1090* info1090 = nullptr;
    bool isChargedRespinCount = false;  // by this spin
    EXPOSE(SlotMachine1090, firstMultipleShowDelayTime, multipleShowDelayTime, endMultipleShowDelayTime,
           respinHitDelayTime, respinStartStickyDelayTime, respinResultPopupDelayTime, featureEndDelayTime,
           freespinFeature, respinFeature)
};

}  // namespace slots::machine1090
