#pragma once

#include <string>

namespace slots {

class MachineWins;

// What the line of text says of the spin's wins: "Line 6 · 4 × 🦬", or how many lines there are. Empty
// where there is nothing to say.
std::string WinWords(const MachineWins& machine);

}  // namespace slots
