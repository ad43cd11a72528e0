/*
 * Shuffles the popup's bottles whenever it is shown and cracks one per call from the back of the
 * queue; once that is empty, a call only shakes.
 */
#include "slots/machines/1074/popups_1074.h"

#include "engine/data/random.h"

namespace slots::machine1074 {

void FreeSpinPopup1074::ResetBottles() {
    for (const auto& bottle : bottleAnimList) bottle->SetTrigger("Idle");
    bottleAnimQueue = bottleAnimList;
    engine::Shuffle(bottleAnimQueue);
}

void FreeSpinPopup1074::CrackBottle() {
    ShakeHelper::Shake(bottleShakeID);
    if (bottleAnimQueue.empty()) return;
    bottleAnimQueue.back()->SetTrigger(bottleCrackTriggerName);
    bottleAnimQueue.pop_back();
    PlaySound(crackSFX);
}

}  // namespace slots::machine1074
