// Which windows get the copy of a server's packet.
#pragma once

#include "commands/command.h"

namespace pc {

class PCLobbyNetworkManager;

// A packet of the lobby server, as it arrives. True: it was for windows alone. Those that a command row
// passes on with ToWindows have no route here.
bool RouteLobbyPacket(PCLobbyNetworkManager& lobby, const commands::Command& command);

// A packet for the table with that key. A tournament's standings go to all of the tournament's windows.
void SendTablePacket(PCLobbyNetworkManager& lobby, const packets::Packet& packet, packets::int64 gcKey);

}  // namespace pc
