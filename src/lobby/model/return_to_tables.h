#pragma once

#include "net/packets/lobby/shared/ring_lists.h"

namespace lobby {

// Goes back to tables at which the player is still seated, as far as slots are free, and forgets the list
// that the login brought.
void ReturnToTables(const packets::List<packets::P_CONN_LockList>& tables);

}  // namespace lobby
