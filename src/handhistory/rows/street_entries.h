// Which rows stand in which column of a hand. Both their number and their content come from this one list.
#pragma once

#include <vector>

#include "handhistory/rows/shown_hand.h"

namespace handhistory {

// The blinds, then one for each street.
inline constexpr size_t kColumns = 5;

struct StreetEntry {
    enum class Kind { Antes, Action, WinRate, Care, Showdown, BadBeatJackpot };

    Kind kind;
    int64 user_no = 0;
    // These point into the hand.
    const Action* action = nullptr;
    const CareDecision* care = nullptr;
    std::optional<int32> win_rate;
};

// Win rates have their rows before they are known, so that nothing moves when they come.
std::vector<StreetEntry> EntriesOf(const Hand& hand, size_t column, const WinRates& win_rates = {});

}  // namespace handhistory
