#pragma once

#include "net/packets/game/hand_history.h"

namespace handhistory {

// For those who draw the screens, and for tests: a hand as a table's log tells it. User `me` is all
// in before the flop, and wins the first of two boards.
packets::P_Hnd_Hst_Data SampleRecord(packets::int64 number, packets::int64 me);

}  // namespace handhistory
