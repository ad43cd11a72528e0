#pragma once

#include "slots/framework/info/extras.h"
#include "slots/framework/reels/symbol_visual_type.h"

namespace slots::machine1071 {

// What a result says beyond its wins. The machine's server part has the same list.
constexpr int32 MOST_PICTURES = 16;
constexpr Extra EXTRA_POT_STEP{.index = 0, .count = 3};
constexpr Extra EXTRA_COLLECT_TOTAL_WIN{.index = 3};  // of the respins so far
constexpr Extra EXTRA_BLUE_UPGRADE_DP{.index = 4, .count = MOST_PICTURES};
constexpr Extra EXTRA_PURPLE_UPGRADE_MULTI{.index = 20, .count = MOST_PICTURES, .missing = 1};
constexpr Extra EXTRA_TRIGGER_POT{.index = 40};  // PotType
constexpr Extra EXTRA_GOLD_POT_START_TOTAL_WIN{.index = 42};

// Bits, in the order of the pots.
enum PotType : int64 { NONE = 0, BLUE_POT = 1, GOLD_POT = 2, PURPLE_POT = 4, BLUE_GOLD_PURPLE_POT = 7 };
constexpr int32 BLUE_POT_INDEX = 0, GOLD_POT_INDEX = 1, PURPLE_POT_INDEX = 2;

constexpr int32 COLLECT_SYMBOL_REEL_INDEX = 0, START_DP_REEL_INDEX = 1, JACKPOT_SYMBOL_REEL_INDEX = 4;

// Symbols: pots "21" to "23", jackpots "31" to "36", and "41" to "50", which have a price.
constexpr int32 FIRST_COLLECT_SYMBOL = 21, FIRST_JACKPOT_SYMBOL = 31, FIRST_DIRECT_PAY_SYMBOL = 41,
                LAST_DIRECT_PAY_SYMBOL = 50;

// The look of a picture that nobody buys.
constexpr SymbolVisualInfo UNSOLD{SymbolVisualType::Idle, 2};

}  // namespace slots::machine1071
