#pragma once

#include <string>

#include "engine/anim/ease.h"
#include "slots/framework/reels/base_reel.h"

namespace slots {

class ReelGroup;
class MachineWins;
class VerticalReel;

// On a reel, or below it: lets a certain symbol creep into view, by slowing the reel down along a curve as it
// stops.
class ReelSpeedController : public engine::Component {
public:
    void OnFirstRun() override;
    bool IsShowingSymbol() const;
    // The strip's index at which the change begins, or -1.
    int32 GetTargetSymbolAppearIndex() const;

    engine::Event<BaseReel&> OnChangeSpeedStart;
    engine::Event<> OnChangeSpeedEnd;

private:
    void OnReelStateStart(ReelState state);
    void OnReelStateEnd(ReelState state);
    bool ContainTargetSymbol() const;
    float Duration() const;
    engine::Routine ChangeSpeedByState(int32 targetIndex);
    engine::Routine Ramp(float time);

    ReelState reelState = ReelState::Slowdown;  // or Bounce, or Nudge
    std::string targetSymbolID;
    std::string emptySymbolID;            // taken for it by the next setting
    bool passToNotShowingSymbol = false;  // back to the usual speed once it has left the upper row
    int32 targetSymbolHeight = 0;         // so many rows further down it may begin
    int32 targetRowIndex = 0;             // from the upper row, where the change begins
    float timeRate = 1;
    engine::Easing animCurve;  // of the speed; by default from half to full
    engine::Ref<MachineWins> slotMachine;
    engine::Ref<ReelGroup> reelGroup;
    engine::Ref<VerticalReel> reel;
    engine::RoutineSlot change;
    EXPOSE(ReelSpeedController, reelState, targetSymbolID, emptySymbolID, passToNotShowingSymbol,
           targetSymbolHeight, targetRowIndex, timeRate, animCurve)

public:
    ReelSpeedController();
};

// Logs when the reels of a machine began to slow down, and the gaps between them. For tuning.
class ReelStopTimeTester : public engine::Component {
public:
    void OnFirstRun() override;

private:
    void LogTimes();

    std::vector<double> times;
    EXPOSE(ReelStopTimeTester)
};

}  // namespace slots
