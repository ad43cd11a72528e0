#pragma once

#include "commands/screen_call.h"
#include "net/packets/core/types.h"

// What the session asks of the tables' screens. Tables are named by their slots.
namespace commands {

using packets::int32;
using packets::int64;

inline ScreenCall<int32> RemoveGameTable{"GameTableController.RemoveGameTable"};
// Sets the answer to true while the table shows a result that the player has to close first.
inline ScreenCall<int32, bool&> ShowsTableResult{"HoldemGameTable"};
// Closes the table's popups, darkens the screen for 2 s, and says that the player moves.
inline ScreenCall<int64> LeaveForOtherTable{"HoldemGameTable"};
inline ScreenCall<int32> BuyIntoPickAndGo{"SpinAndGoManager"};

// For those who watch the player's stream, by the table's key.
inline ScreenCall<int64> StreamFolded{"GameTableController"};
inline ScreenCall<int64> StreamHandShown{"GameTableController"};

}  // namespace commands
