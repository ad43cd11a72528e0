/*
 * Bends the time rate of one reel during a chosen state, if the coming result shows the target
 * symbol. The start of that state launches a routine; for a slowdown it first waits until the
 * strip reaches the computed index, then Ramp writes a new rate frame by frame. The end of the
 * state stops the routine and restores the rate. A second component collects slowdown times and
 * logs them when a spin ends.
 */
#include "slots/framework/triggers/reel_speed_controller.h"

#include "engine/anim/key_line.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "slots/framework/core/find.h"
#include "slots/framework/reels/vertical_reel.h"

namespace slots {

ReelSpeedController::ReelSpeedController() : animCurve(*engine::KeyLine::Parse("0: 0.5, 1: 1")) {}

void ReelSpeedController::OnFirstRun() {
    reel = GetObject().GetAbove<VerticalReel>();
    slotMachine = GetObject().GetAbove<MachineWins>();
    reelGroup = FindInMachine<ReelGroup>(*this);
    // The handlers use both without asking again, so they are added only when both were found. The
    // machine may be missing.
    if (!reel || !reelGroup) return;
    reel->OnStateStart.Add(this, &ReelSpeedController::OnReelStateStart);
    reel->OnStateEnd.Add(this, &ReelSpeedController::OnReelStateEnd);
}

// Among the visible symbols of the coming result.
bool ReelSpeedController::ContainTargetSymbol() const {
    for (int32 row = 0; row < reel->ResultRows(); ++row)
        if (reel->Strip().GetID(reel->StopIndexOnReelStrip() + row) == targetSymbolID) return true;
    return false;
}

int32 ReelSpeedController::GetTargetSymbolAppearIndex() const {
    const int32 stop = reel->StopIndexOnReelStrip(), rows = reel->mainSymbolsLength;
    if (reelState == ReelState::Bounce || reelState == ReelState::Nudge) return stop;
    if (reelState != ReelState::Slowdown) return -1;
    // Scans from the highest index down, and the first match wins. With stop 10, 3 rows and
    // targetRowIndex 0, a symbol at 12 gives 12 - 3 + 1 = 10, where it stands in the upper row.
    for (int32 i = stop + rows - 1; i >= stop - targetSymbolHeight - 1; --i)
        if (reel->Strip().GetID(i) == targetSymbolID)
            return reel->Strip().GetValidIndex(i - rows + 1 + targetRowIndex);
    return -1;
}

float ReelSpeedController::Duration() const {
    if (reelState == ReelState::Slowdown) return reel->slowdownDuration;
    if (reelState == ReelState::Bounce) return reel->bounceDuration;
    // Nudges made at once share one ramp: 3 steps of 0.5 seconds give 1.5. Otherwise this is the
    // length of one step, and the ramp is repeated.
    return reel->nudgeDuration * float(reel->nudgeMovingAtOnce ? std::abs(reel->NudgeCount) : 1);
}

void ReelSpeedController::OnReelStateStart(ReelState state) {
    if (state != reelState || !ContainTargetSymbol()) return;
    const int32 index = GetTargetSymbolAppearIndex();
    if (index >= 0) change.Restart(*this, ChangeSpeedByState(index));
}

void ReelSpeedController::OnReelStateEnd(ReelState state) {
    if (state != reelState) return;
    if (change.Running()) OnChangeSpeedEnd.Raise();
    change.Stop();
    // Ramp leaves its last rate on the reel, so it has to be reset here.
    reel->timeRate = slotMachine ? slotMachine->defaultReelTimeRate : 1;
}

bool ReelSpeedController::IsShowingSymbol() const {
    const std::string& id = reel->Strip().GetID(reel->Strip().CurrentIndex() + reel->mainSymbolsLength - 1);
    return id == targetSymbolID || id == emptySymbolID;
}

engine::Routine ReelSpeedController::ChangeSpeedByState(int32 targetIndex) {
    float time = 0;
    if (reelState == ReelState::Slowdown) {
        // The curve goes on from where the reel already is, also when a frame takes it past the place.
        const ReelStrip& strip = reel->Strip();
        const auto way = [&](int32 from, int32 to) {
            return strip.GetValidIndex(reel->reverse ? from - to : to - from);
        };
        co_await engine::NextFrame();  // the strip has jumped to where the slowdown begins
        // Compares the way to the target with the way made in the last frame. Going forward from 8
        // to a target at 12, index 11 waits on (4 > 3), while 12 or 13 ends the wait.
        for (int32 before = strip.CurrentIndex();
             way(before, targetIndex) > way(before, strip.CurrentIndex());
             time += reel->GetDeltaTime() * timeRate) {
            before = strip.CurrentIndex();
            co_await engine::NextFrame();
        }
    }
    const bool inSteps = reelState == ReelState::Nudge && !reel->nudgeMovingAtOnce;
    const int32 steps = inSteps ? std::abs(reel->NudgeCount) : 1;
    if (steps > 0) OnChangeSpeedStart.Raise(*reel);
    for (int32 step = 0; step < steps; ++step) {
        if (reelState == ReelState::Nudge && reel->nudgeInterval > 0)
            co_await engine::Seconds(reel->nudgeInterval);
        // Outside a slowdown time is still 0, so each nudge step plays the curve from its start.
        co_await Ramp(time);
    }
}

engine::Routine ReelSpeedController::Ramp(float time) {
    const float duration = Duration();
    float scale = timeRate;
    while (time < duration) {
        if (reelGroup->ignoreInterval) {  // the player is in a hurry
            reel->timeRate = 1;
            co_return;
        }
        // Once set to 1, the scale stays there for the rest of this ramp.
        if (passToNotShowingSymbol && reelState == ReelState::Slowdown && !IsShowingSymbol()) scale = 1;
        time = std::min(duration, time + reel->GetDeltaTime() * scale);
        // The scale acts twice, on the progress along the curve and on the rate: with timeRate 0.5
        // the default curve gives about 0.25 up to 0.5. A duration of 0 skips the loop, so nothing
        // is divided by it.
        reel->timeRate = animCurve.At(time / duration) * scale;
        co_await engine::NextFrame();
    }
}

// --- For tuning

void ReelStopTimeTester::OnFirstRun() {
    const engine::Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>();
    if (!machine) return;
    machine->OnStateChange.Add(this, [this](const std::string& state) {
        if (state == "SpinEndState") LogTimes();
    });
    machine->MainReelGroup()->OnStateStart.Add(this, [this](int32, ReelState state, BaseReel&) {
        if (state == ReelState::Slowdown) times.push_back(engine::World::Get().clock.GameTime());
    });
}

void ReelStopTimeTester::LogTimes() {
    std::string text = "ReelStopTimes";
    for (size_t i = 0; i < times.size(); ++i) {
        // Starts at 2 and 2.5 log a gap of 0.5 between them; the first has none.
        if (i > 0) text += fmt::format("\n    ({})", times[i] - times[i - 1]);
        text += fmt::format("\n{}", times[i]);
    }
    engine::LogInfo("{}", text);
    times.clear();
}

}  // namespace slots
