#pragma once

#include <vector>

#include "slots/framework/machine/slot_machine.h"

namespace slots {

// Jackpots that a feature has won, by their grades: 0 is the grand one.

// Lights it in the machine's strip, announces its name and amount, waits until that has closed, and goes on
// to what the result leaves of it. The layouts are GrandJackpot, MegaJackpot, MajorJackpot, MinorJackpot and
// MiniJackpot; a strip of four has no mega one, and a sixth is its machine's own MicroJackpot.
engine::Routine PresentJackpot(SlotMachine& machine, int32 grade, int64 coins);

// The strip goes on to what the result leaves of it.
void ShowNextJackpot(SlotMachine& machine, int32 grade);

// It alone beats in the machine's strip, until the next call. -1: none.
void LightJackpot(SlotMachine& machine, int32 grade);

// Until it is presented, the strip shows at least what is being won: for DispatchChangeJackpotCoins.
void KeepJackpot(std::vector<int64>& shown, int64 grade, int64 coins);

// Whether the bet is too low for it. Grades open one after the other, the grand one with the last of the
// benefit ranges.
bool IsJackpotLocked(const SlotMachineInfo& info, int32 grade);

// What a result pays of a jackpot that the bet hasn't opened isn't what it holds: the strip goes on showing
// that.
void KeepLockedJackpot(std::vector<int64>& shown, const SlotMachineInfo& info);

}  // namespace slots
