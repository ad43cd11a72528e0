#pragma once

#include <vector>

#include "slots/framework/machine/slot_machine.h"

namespace slots {

// Jackpots that a feature has won, by their grades: 0 is the grand one.

// Lights it in the machine's strip, announces its name and amount, waits until that has closed, and goes on
// to what the result leaves of it. The layouts are GrandJackpot, MegaJackpot, MajorJackpot, MinorJackpot and
// MiniJackpot; a strip of four has no mega one, and a sixth is its machine's own MicroJackpot.
engine::Routine PresentJackpot(SlotMachine& machine, int32 grade, int64 coins);

// Until it is presented, the strip shows at least what is being won: for DispatchChangeJackpotCoins.
void KeepJackpot(std::vector<int64>& shown, int64 grade, int64 coins);

}  // namespace slots
