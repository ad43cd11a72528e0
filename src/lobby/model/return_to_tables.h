#pragma once

#include "net/packets/lobby/shared/ring_lists.h"
#include "studio/hook.h"

namespace session {
struct TableDataInfo;
}

namespace lobby {

// Goes back to tables at which the player is still seated, as far as slots are free, and forgets the list
// that the login brought.
void ReturnToTables(const packets::List<packets::P_CONN_LockList>& tables);

// The player would rather not go back to his seat there. It stays in sight as "Take my seat".
inline studio::Hook<void(const session::TableDataInfo& way)> KeepSeat{"SeatCalls.KeepSeat"};
// At that ring game. The program then asks by itself what he still has there.
inline studio::Hook<bool(packets::int32 table)> IsSeatKept{"SeatCalls.IsSeatKept"};

}  // namespace lobby
