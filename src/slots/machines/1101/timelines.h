/*
 * Defines the timelines for the room and for the character above the reels. The room moves between
 * named states, while the character starts idle and is sent into its other states by calls from
 * the machine or by touch.
 */
#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/stage/timelines/timeline_player.h"

namespace slots::machine1101 {

// Base and Free are spelled as in the machine's FeatureKind, whose texts are passed to SetState.
ENUM(TransitionState, int, Base = 0, BaseFree = 1, Free = 2, FreeBase = 3)

// The room by day and in the evening.
class TransitionTimeline1101 : public TimelinePlayer<TransitionState> {
public:
    // Without prev, at once.
    void SetState(const std::string& prev, const std::string& current) { TransitionNextState(prev, current); }
    EXPOSE(TransitionTimeline1101)
};

ENUM(CharacterState, int, Idle = 0, Signal = 1, Touch = 2, Bigwin = 3)

class CharacterTimeline1101 : public TimelinePlayer<CharacterState> {
public:
    void OnSignal() { Play(CharacterState::Signal); }
    void OnBigWin() { Play(CharacterState::Bigwin); }
    void OnIdle() { Play(CharacterState::Idle); }
    void OnTouch();
    // True turns touch off, false turns it on again.
    void DisableTouch(bool value) { touchDisable = value; }

    void OnFirstRun() override { OnIdle(); }

private:
    void PlayTouchSound();

    std::vector<engine::Ref<SoundPlayer>> touchSounds;
    // A touch must not cut these two short, so OnTouch returns while one of them plays.
    std::vector<CharacterState> blockStateList{CharacterState::Signal, CharacterState::Bigwin};
    bool touchDisable = false;
    // No index is -1, so the first draw is free.
    int32 prevTouchIndex = -1;
    EXPOSE(CharacterTimeline1101, touchSounds, OnSignal, OnBigWin, OnIdle, OnTouch)
};

}  // namespace slots::machine1101
