/*
 * Lets the character answer a touch with an animation and a random sound, unless touch is disabled
 * or a state from blockStateList is playing.
 */
#include "slots/machines/1101/timelines.h"

#include "engine/data/random.h"

namespace slots::machine1101 {

void CharacterTimeline1101::OnTouch() {
    if (touchDisable || IsPlayingStates(blockStateList)) return;
    PlayTouchSound();
    // Stopped first, so that a touch during the touch animation starts it afresh.
    Stop(CharacterState::Touch);
    Play(CharacterState::Touch);
}

// Never the same one twice, if there are others.
void CharacterTimeline1101::PlayTouchSound() {
    const auto count = int32(touchSounds.size());
    if (count == 0) return;
    int32 index = 0;
    // With three sounds and 1 played last, a draw of 1 is repeated until 0 or 2 comes. A single
    // sound has to skip this check, or the loop would never end.
    do index = int32(engine::RandomInteger(0, count));
    while (count > 1 && index == prevTouchIndex);
    prevTouchIndex = index;
    touchSounds[size_t(index)]->Play();
}

}  // namespace slots::machine1101
