/*
 * Plays the show in which the pinatas stop on their numbers and send them to a common count. The
 * caller sets the order: clear, start, stop, result, add up. PinataStop and PinataAddCount take
 * time and must be awaited, while the others only set off sounds and animations. The sum lives in
 * count and grows as each trail arrives.
 */
#include "slots/machines/1073/pinata_feature_1073.h"

namespace slots::machine1073 {

using engine::Ref;
using engine::Routine;
using engine::Seconds;

constexpr float kPitchStep = 0.07f;  // what arrives later, or counts more, sounds higher

void Pinata1073::Stop(int32 result) {
    number->Set(std::to_string(result));
    Set("Stop");
}

void PinataFeature1073::UnactivePinataCount() {
    for (const Ref<Pinata1073>& pinata : pinataList) pinata->UnactiveResultNumber();
    freeCountInfoAnimator->Rebind();
    // The count must go back to 0 here, because the trails add to whatever it holds.
    SetInfoCountText(0);
}

void PinataFeature1073::SetInfoCountText(int32 value) {
    count = value;
    freeCountInfoText->Set(std::to_string(value));
}

void PinataFeature1073::PinataStart() {
    sfxPinataRun->Play();
    for (const Ref<Pinata1073>& pinata : pinataList) pinata->Spin();
}

Routine PinataFeature1073::PinataStop(std::vector<int32> valueList, float termDelay) {
    // The shorter list sets the limit, so surplus values or pinatas are left out.
    for (size_t i = 0; i < std::min(pinataList.size(), valueList.size()); ++i) {
        co_await Seconds(termDelay);
        pinataList[i]->Stop(valueList[i]);
        // A 1 sounds at normal pitch; a 3 gives 1 + 2 * 0.07 * 2 = 1.28.
        sfxPinataStop->PlayWithPitch(1 + 2 * kPitchStep * float(valueList[i] - 1));
    }
}

void PinataFeature1073::PinataResult() {
    sfxPinataResult->Play();
    for (const Ref<Pinata1073>& pinata : pinataList) pinata->Result();
}

Routine PinataFeature1073::PinataAddCount(std::vector<int32> valueList, float addCountDelay) {
    for (size_t i = 0; i < std::min(pinataList.size(), valueList.size()); ++i) {
        co_await Seconds(addCountDelay);
        sfxPinataTrail->Play();
        const Ref<engine::Object> trail = trailManager->Fly(
            pinataList[i]->GetTrailPosition(), freeCountInfoText->GetObject().WorldPosition(),
            [this, value = valueList[i], pitch = 1 + kPitchStep * float(i)] {
                SetInfoCountText(count + value);
                freeCountInfoAnimator->SetTrigger("AddCount");
                sfxPinataTrailArrive->PlayWithPitch(pitch);
            });
        // The trail is checked before its text is set; the flight's arrival doesn't depend on
        // this.
        if (trail) trail->GetBelow<engine::Text>()->Set(std::to_string(valueList[i]));
        pinataList[i]->Trail();
    }
    // Without this wait the routine could return while numbers are still in the air and the count
    // is too low.
    co_await trailManager->WaitForAll();
    co_await Seconds(0.5);
}

}  // namespace slots::machine1073
