#pragma once

#include <string>

#include "slots/framework/info/extras.h"

namespace slots::machine1082 {

// What a result says beyond its wins. The machine's server part has the same list.
constexpr Extra EXTRA_TUMBLE_TOTAL_PAY{.index = 0};   // of the sequence so far; the last result multiplies it
constexpr Extra EXTRA_FREE_TOTAL_MULTI{.index = 10};  // that the free game has collected
constexpr Extra EXTRA_TUMBLE_SYMBOL_POS{.index = 16};  // a bit for each cell that is cleared next

constexpr char SCATTER_SYMBOL_ID[] = "10";

// How many times the multiplier symbols "21" to "35" pay; 0 for all others.
inline int32 GetMultiValue(const std::string& symbolId) {
    constexpr int32 MULTI_VALUE_LIST[] = {2, 3, 4, 5, 6, 8, 10, 12, 15, 20, 25, 50, 100, 250, 500};
    constexpr int32 kFirst = 21;
    const int32 place = std::atoi(symbolId.c_str()) - kFirst;
    return place >= 0 && place < int32(std::size(MULTI_VALUE_LIST)) ? MULTI_VALUE_LIST[place] : 0;
}

}  // namespace slots::machine1082
