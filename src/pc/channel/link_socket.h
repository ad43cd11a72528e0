// What server and client share: an ENet host on loopback, and the form of a message on the wire.
// Only this folder's sources include it.
#pragma once
#include <enet/enet.h>

#include <memory>
#include <optional>
#include <string_view>

#include "pc/channel/link_message.h"

namespace pc {

struct LinkEvent {
    enum class Kind { Connected, Received, Closed };

    Kind kind;
    ENetPeer* peer;
    std::shared_ptr<ENetPacket> packet;  // outlives the socket, which a handler may close

    std::span<const uint8_t> Bytes() const { return {packet->data, packet->dataLength}; }
};

class LinkSocket {
public:
    // So that a flood can't keep one poll from ending.
    static constexpr int kEventsInOnePoll = 4096;

    // Null when the port is taken. Port 0 is any free one.
    static std::unique_ptr<LinkSocket> Open(uint16_t port, size_t peers, std::chrono::milliseconds patience);
    ~LinkSocket();  // tells every peer
    LinkSocket(const LinkSocket&) = delete;
    LinkSocket& operator=(const LinkSocket&) = delete;

    uint16_t Port() const { return host_->address.port; }
    ENetPeer* Connect(uint16_t port);
    // Never waits.
    std::optional<LinkEvent> NextEvent();

    // On the wire: the token (in a client's first message only), the type with its low byte first, the body.
    bool Send(ENetPeer* peer, LinkMessage message, std::string_view token = {});
    // Nothing when the bytes are too few for a message.
    static std::optional<LinkMessage> Read(std::span<const uint8_t> bytes);

private:
    LinkSocket(ENetHost* host, std::chrono::milliseconds patience) : host_(host), patience_(patience) {}
    void Tune(ENetPeer* peer) const;
    bool Post(ENetPeer* peer, ENetPacket* packet);
    void SayGoodbye(ENetPeer* peer);

    ENetHost* host_;
    std::chrono::milliseconds patience_;
};

}  // namespace pc
