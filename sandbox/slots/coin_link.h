#pragma once

#include "sandbox/slots/spin.h"

namespace sandbox::slots {

// A link whose respins all come in one result. Its extras have four values for each coin: the respin that
// brings it (0: the spin that starts the link), its cell, what it is worth, and its jackpot's grade or -1. A
// full grid wins the grand jackpot, which is a coin without a cell, and the last one.
struct CoinLink {
    int32 coin{};              // the symbol
    size_t first_extra = 0;    // of the coins' values
    int64 cell_of_grand = -1;  // as the machine knows it
    int32 feature = 1;         // of its pay
    std::vector<int32> more;   // cells that a feature has put a coin on
    bool has_big = false;      // the middle column is one coin, and counts as the topmost cell there

    static constexpr size_t kValuesOfCoin = 4;
};

// Plays it from the coins on the grid.
void PlayCoinLink(Spin& spin, const CoinLink& link);

// For Machine::coin_value: what the coin on that cell was worth as its spin ended.
int64 ValueOfLinkCoin(const EnterData& entry, int32 cell, size_t first_extra = 0);

}  // namespace sandbox::slots
