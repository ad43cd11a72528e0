/*
 * Declares a single pinata and the group that conducts nine of them. A pinata turns calls into
 * triggers of its own animator and shows one number; the group adds the sounds, the delays and the
 * sum. The values come from the caller with each call and aren't kept.
 */
#pragma once

#include <vector>

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/flights/flights.h"

namespace slots::machine1073 {

// A paper horse that swings until it bursts on a number.
class Pinata1073 : public engine::Component {
public:
    void Spin() { Set("Spin"); }
    // Writes the number before the trigger, so that it is there when the animation shows it.
    void Stop(int32 result);
    void Result() { Set("Result"); }
    void Trail() { Set("Trail"); }
    void UnactiveResultNumber() { Set("Idle"); }
    // Trails start from the number, not from the middle of the pinata.
    engine::Vec2 GetTrailPosition() const { return number->GetObject().WorldPosition(); }

private:
    // Expects an Animator on the same object, as the result isn't checked.
    void Set(const char* trigger) { GetObject().Get<engine::Animator>()->SetTrigger(trigger); }

    engine::Ref<engine::Text> number;
    EXPOSE(Pinata1073, number)
};

// Nine of them. Each sends its number to the count of free spins.
class PinataFeature1073 : public engine::Component {
public:
    void UnactivePinataCount();
    void PinataStart();
    engine::Routine PinataStop(std::vector<int32> valueList, float termDelay);
    void PinataResult();
    engine::Routine PinataAddCount(std::vector<int32> valueList, float addCountDelay);
    // Concerns the display of the sum, whereas PinataResult concerns the pinatas.
    void TriggerResult() { freeCountInfoAnimator->SetTrigger("Result"); }

private:
    // Keeps count and its text in step, so changes should go through here.
    void SetInfoCountText(int32 value);

    std::vector<engine::Ref<Pinata1073>> pinataList;
    engine::Ref<engine::Animator> freeCountInfoAnimator;
    engine::Ref<engine::Text> freeCountInfoText;
    engine::Ref<Flights> trailManager;
    engine::Ref<SoundPlayer> sfxPinataRun, sfxPinataStop, sfxPinataResult, sfxPinataTrail,
        sfxPinataTrailArrive;
    int32 count = 0;
    EXPOSE(PinataFeature1073, pinataList, freeCountInfoAnimator, freeCountInfoText, trailManager,
           sfxPinataRun, sfxPinataStop, sfxPinataResult, sfxPinataTrail, sfxPinataTrailArrive)
};

}  // namespace slots::machine1073
