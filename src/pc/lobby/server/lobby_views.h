// What the lobby's own window shows when windows come and go.
#pragma once

#include <cstdint>

namespace pc {

class PCLobbyNetworkManager;

void FocusLobby();
void TellCantOpenTable();

// After one table has closed. The other windows are told too.
void OnTableRemoved(PCLobbyNetworkManager& lobby, int64_t gcKey);

}  // namespace pc
