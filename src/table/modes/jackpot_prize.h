#pragma once

#include <optional>

#include "net/packets/shared/enums.h"
#include "studio/signal.h"
#include "table/model/types.h"

namespace table {

// Asks the lobby server for all jackpots. The answer comes as the signal AofJackpotPrizeInfo.
void RequestJackpotPrizes();
// What the tables of one game and option can win, from that signal's values. Nothing if it has none.
std::optional<int64> JackpotPrize(const studio::QNVariant& vParam, packets::_e_si_no siNumber,
                                  int32 optionNumber);

}  // namespace table
