#pragma once

#include "net/packets/core/wire.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"

namespace lobby {

// For samples: as if the lobby server had sent it.
template <class Packet>
void Arrive(Packet packet) {
    transport::ByteList bytes;
    packets::OtherEnd(packet).write(bytes, nullptr);
    session::NetworkManager::Instance()->dispatcher.Dispatch(
        session::kLobby, packet.high, packet.low, transport::PacketObject::Received(bytes, nullptr));
}

}  // namespace lobby
