// What the link server needs of the features that stand beside it.
#pragma once

#include "net/packets/core/packet.h"
#include "studio/hook.h"

namespace pc {

// Sends a slot window's request to the server, and its reply back to the window with that key.
inline studio::Hook<void(packets::Packet& request, int64_t gcKey)> RelaySlotRequest{
    "PCLobbyNetworkManager.Recv_P_SLOT"};

}  // namespace pc
