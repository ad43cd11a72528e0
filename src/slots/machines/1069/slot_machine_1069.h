#pragma once

#include "slots/machines/1043/slot_machine_1043.h"

namespace slots::machine1069 {

// The game of 1043 in a forest. Only what it announces differs.
class SlotMachine1069 : public machine1043::SlotMachine1043 {
public:
    SlotMachine1069() {
        rules = {.stackColumns = 5,
                 .signals = {{4, {"7", "8"}}, {5, {"1", "2", "3", "4", "5", "6"}}},
                 .waitsForPiggiesInAutoSpinOnly = true,
                 .sfxScatterHit = "slot_free_spins"};
    }
    EXPOSE(SlotMachine1069)
};

}  // namespace slots::machine1069
