#pragma once

#include "pc/link/messages/lifetime.h"
#include "pc/lobby/server/window_records.h"

namespace pc {

class PCLobbyNetworkManager;

// A window's first message: binds its connection to its record, and sends what it needs to show a table.
void OnConnectedComplete(PCLobbyNetworkManager& lobby, ProcessInfo& window, ConnectionId connection,
                         const Table_Connect_Complete_PC& message);

}  // namespace pc
