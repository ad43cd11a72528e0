#pragma once

#include "net/packets/core/types.h"
#include "studio/hook.h"

namespace missions {

// A web reply's `mission_complete`. With 1 the player is told, and the lobby's marks are asked for again.
void NoteCompleted(packets::int32 mission_complete);
// A table has reported something complete: an open page and the lobby's marks are asked for again. Only the
// process with the lobby does it.
void RefreshMissions();

// From a table's window on the PC: the lobby's window comes to the front and shows the missions.
inline studio::Hook<void()> AskLobbyForMissions{"PCTableNetworkManager.Send_P_Mission_List_REQ_PC"};

}  // namespace missions
