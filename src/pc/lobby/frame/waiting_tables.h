#pragma once

#include "pc/lobby/server/window_records.h"

namespace pc {

// Where the player is deciding; null where he isn't. No other table's window may lie over it.
WindowRecords::Record TableInUse();

// For players who have tables come to the front by themselves: the one that has waited longest for him, of
// those that he hasn't seen since. Never over a table where he is deciding.
void BringWaitingTable();
// The player has clicked into the lobby's window, which now covers the tables: none of them keeps another one
// waiting any more.
void TurnToLobby();

}  // namespace pc
