#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots {

class SlotMachine;

// A feature that plays only from a certain bet on. Below it, a lock lies over its gauge; a touch asks for
// that bet.
//
//     <BetLock name="lock"><Button style="slot-plate" click="Ask"><Image name="locked"
//     .../></Button></BetLock> lock->SetUnlockIndex(info.UnlockBetIndex());
class BetLock : public engine::Component {
public:
    void SetUnlockIndex(int32 betIndex);
    bool IsLocked() const { return isLocked; }
    engine::Event<bool> OnChanged;  // locked

    void OnSlotMachineStart();
    void Ask();

private:
    void Update();

    std::vector<engine::Ref<engine::Object>> locked, unlocked;  // shown then
    engine::Ref<engine::Text> unlockValue;                      // the bet that it takes
    std::string lockSound = "slot_reel_stop", unlockSound = "slot_held";
    engine::Ref<SlotMachine> machine;
    int32 unlockIndex = 0;
    bool isLocked = false;
    double lastAsked = -1;
    EXPOSE(BetLock, locked, unlocked, unlockValue, lockSound, unlockSound, OnSlotMachineStart, Ask)
};

}  // namespace slots
