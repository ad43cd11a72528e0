/*
 * Declares a machine with sticky scatters whose room, character and popups are driven by
 * timelines. The current feature is kept here and decides which room transition is played. Several
 * methods are exposed by name next to the fields, so renaming one also affects what refers to it
 * from outside the code.
 */
#pragma once

#include "slots/framework/effects/flights/flights.h"
#include "slots/kit/sticky_scatter_machine.h"
#include "slots/machines/1101/timelines.h"

namespace slots::machine1101 {

// Yarn turns into cats who stay. The room, the cat above the reels and the popups each have a timeline.
class SlotMachine1101 : public StickyScatterMachine {
public:
    NESTED_ENUM(FeatureKind, int, Base = 0, Free = 1, None = 2)

    void SetupPopups() override;
    // Acts differently once a signal has started, see isSignalOn.
    void ForceStop() override;
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinPreStopState() override;
    engine::Routine FreespinEndState() override;
    engine::Routine HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                              bool hitSymbols) override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;
    engine::Routine OpenResultLosePopup(std::string name) override;

    FeatureKind CurrentFeature() const { return currentFeature; }
    // Changes the room only; the reel mode is set by the two transition methods.
    void SetCurrentFeature(FeatureKind feature);

    // --- The signal before a great spin stops
    void OnSignalStart();
    // Separate from OnSignalStart, so the character can react later than the reels.
    void OnSignalStartAfterDelay() { characterTimeline->OnSignal(); }

    void OnActiveUI(bool show) { SetActiveUI(show, GameUIType::All, true); }

protected:
    void OnTurned(int32 reel, int32 row) override;

private:
    // With true the reel effects last 0 seconds, otherwise reelEffectDuration.
    void SetReelEffectDuration(bool init);
    void OnTransitionBaseToFree();
    void OnTransitionFreeToBase();

    engine::Ref<TransitionTimeline1101> timeline;
    engine::Ref<CharacterTimeline1101> characterTimeline;
    engine::Ref<Flights> unwinding;
    engine::Ref<SoundPlayer> introSound;
    float reelEffectDuration = 2, freeStartDelayTime = 0.3f, freeEndDelayTime = 0.5f;  // seconds
    // Set by OnSignalStart and cleared by IdleState, so it holds for the rest of the spin.
    bool isSignalOn = false;
    // None until EnterState, so that even the base room counts as a change.
    FeatureKind currentFeature = FeatureKind::None;
    EXPOSE(SlotMachine1101, timeline, characterTimeline, unwinding, introSound, reelEffectDuration,
           freeStartDelayTime, freeEndDelayTime, OnSignalStart, OnSignalStartAfterDelay, OnActiveUI)
};

}  // namespace slots::machine1101
