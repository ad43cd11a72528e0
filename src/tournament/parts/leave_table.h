#pragma once

#include <cstdint>

namespace tournament {

// Leaves a table at which the player's tournament is over, also when its record or its session has gone. The
// popup with the result must be closing already: the session keeps a table that shows one.
void LeaveTable(int64_t gcKey, bool isImmediateClose = true);
// The player has closed his result to watch the others. A table where nothing happens any more closes with
// it: its session has ended, or nobody sits there.
void KeepWatching(int64_t gcKey);

}  // namespace tournament
