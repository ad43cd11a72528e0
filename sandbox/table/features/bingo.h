#pragma once

#include <cstdint>

namespace sandbox {

constexpr int64_t kBingoLineInBlinds = 5;  // what a line pays
constexpr int64_t kBingoMostLines = 4;     // that are paid at once

// Of a user: the prizes won at all-in-or-fold tables.
struct AllInOrFoldPrizes {
    int64_t bingo_chips = 0, jackpot_chips = 0;
    int32_t bingos = 0, jackpots = 0;
};

}  // namespace sandbox
