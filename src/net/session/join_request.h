#pragma once

#include "net/packets/lobby/shared/ring_lists.h"
#include "net/session/relay_sessions.h"

namespace session {

// What is kept under a table's key while any table of that group is being asked for.
TableDataInfo JoinRequestOf(const packets::_s_p_group_view_data& group);

// Connects to the game server that the lobby server has named. A reply that comes twice is passed over:
// it would end the session that the first has opened. A ring table that is open or coming under another key
// isn't opened twice: the player is led there.
void ConnectOnce(RelaySessions& tables, const std::string& ip, int port, int64 gc_key);

}  // namespace session
