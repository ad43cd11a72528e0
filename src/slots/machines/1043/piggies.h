#pragma once

#include <string>
#include <string_view>

#include "slots/framework/info/extras.h"

namespace slots::machine1043 {

inline constexpr char SYMBOL_GOLD[] = "12";      // takes the sum of all numbers
inline constexpr char SYMBOL_BLANK[] = "10000";  // an empty cell of the respins

// The machine's extras. The slot server has them alike.
inline constexpr Extra kCellValues{.index = 0, .count = 15};  // in coins
inline constexpr Extra kJackpotsWon{.index = 15},
    kJackpotsBefore{.index = 16};  // with this result, and before it

// What a piggy carries: a number, which pays so many total bets, or a jackpot.
struct PiggySymbolInfo {
    std::string_view id;
    int64 dp = 0;
    int32 jackpotGrade = 0;  // 1 mega, 2 major, 3 minor, 4 mini; 0: none

    bool IsJackpot() const { return jackpotGrade > 0; }
};

// Null for what is no piggy. The slot server has the same table.
const PiggySymbolInfo* FindPiggySymbolInfo(std::string_view symbolID);
inline bool IsLinkSymbol(std::string_view symbolID) { return FindPiggySymbolInfo(symbolID) != nullptr; }

}  // namespace slots::machine1043
