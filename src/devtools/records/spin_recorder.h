#pragma once

#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots {
class SlotMachine;
}

namespace devtools {

using packets::int32;
using packets::int64;

// Counts the spins of one machine by itself, and shows them as a block of text. Put it anywhere, and call
// Setup.
class SpinRecorder : public engine::Component {
public:
    void Setup(slots::SlotMachine& machine);
    void ResetData();

private:
    void OnSlotMachinePayCoins(int64 coins);
    void OnSlotMachineStateChange(const std::string& state);
    void UpdateText();

    engine::Ref<engine::Text> text;
    engine::Ref<slots::SlotMachine> slot;
    int32 spinCount = 0, freeEnterCount = 0;
    int64 totalBet = 0, totalWin = 0;
    EXPOSE(SpinRecorder, text, ResetData)
};

}  // namespace devtools
