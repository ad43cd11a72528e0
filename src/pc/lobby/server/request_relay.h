#pragma once

#include "net/packets/core/packet.h"

namespace pc {

// The one handler of all messages that are copies of a server's request: sends it in the window's place.
// `gcKey` is that of the window's record. A request to a game server goes to that table and no other.
void RelayRequest(packets::uint32 id, packets::Packet& request, packets::int64 gcKey);

}  // namespace pc
