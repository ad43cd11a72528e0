// What the lobby's own window shows when windows come and go.
#pragma once

#include <cstdint>

#include "net/session/relay_sessions.h"

namespace pc {

class PCLobbyNetworkManager;

void FocusLobby();
void TellCantOpenTable();
// The window has died. The player may go back to its table.
void TellTableDied(const session::TableDataInfo& table, bool has_seat);

// After one table has closed. The other windows are told too.
void OnTableRemoved(PCLobbyNetworkManager& lobby, int64_t gcKey);

}  // namespace pc
