// What the lobby's own window shows when windows come and go.
#pragma once

#include <cstdint>

namespace pc {

class PCLobbyNetworkManager;

void FocusLobby();  // the player has asked for it; its news come by Attention::CallLobby
void TellCantOpenTable();

// Every window shows whether the player sits out, or only watches, wherever he is.
void TellWhetherAllRest(PCLobbyNetworkManager& lobby);

// After one table has closed. The other windows are told too.
void OnTableRemoved(PCLobbyNetworkManager& lobby, int64_t gcKey);

}  // namespace pc
