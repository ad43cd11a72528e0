/*
 * Finds what a piggy symbol carries by searching a small fixed table for its id; an id that is not
 * there gives null, and that null is how the machine tells other symbols from piggies.
 */
#include "slots/machines/1043/piggies.h"

#include <algorithm>

namespace slots::machine1043 {

// A number piggy leaves the grade at 0 and a jackpot piggy leaves dp at 0; the gold one has
// neither, yet still counts as a piggy.
static constexpr PiggySymbolInfo kPiggies[] = {{"21", 1},    {"22", 2},    {"23", 3},    {"24", 5},
                                               {"25", 10},   {"31", 0, 1}, {"32", 0, 2}, {"33", 0, 3},
                                               {"34", 0, 4}, {SYMBOL_GOLD}};

const PiggySymbolInfo* FindPiggySymbolInfo(std::string_view symbolID) {
    const auto* const found = std::find_if(std::begin(kPiggies), std::end(kPiggies),
                                           [&](const auto& piggy) { return piggy.id == symbolID; });
    return found == std::end(kPiggies) ? nullptr : found;
}

}  // namespace slots::machine1043
