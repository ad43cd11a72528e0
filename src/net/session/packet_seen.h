#pragma once

#include "net/packets/core/packet.h"
#include "studio/hook.h"

namespace session {

// Each packet as it is sent, and once it has been read. Developers' tools write them down.
inline studio::Hook<void(const packets::Packet& packet, bool sent)> PacketSeen{"ReportLog.OnPacket"};

}  // namespace session
