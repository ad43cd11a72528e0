#include "pc/channel/link_socket.h"

#include <fcntl.h>

#include <algorithm>

#include "engine/base/log.h"

namespace pc {
namespace {

constexpr size_t kTypeSize = sizeof(LinkMessage::type);
constexpr size_t kGoodbyeSize = 1;  // shorter than any message

ENetAddress Loopback(uint16_t port) { return {ENET_HOST_TO_NET_32(INADDR_LOOPBACK), port}; }

void SetPatience(ENetPeer* peer, std::chrono::milliseconds patience) {
    const auto limit = static_cast<enet_uint32>(patience.count());
    enet_peer_timeout(peer, 0, limit, limit);
}

// To be called before ENet looks at its clock. While the computer slept or this process was held up, nobody
// here could hear the other side: of such a pause only a second counts as its silence.
void SkipPause() {
    constexpr enet_uint32 kMost = 1000;
    static enet_uint32 last = enet_time_get();
    if (enet_time_get() - last > kMost) enet_time_set(last + kMost);
    last = enet_time_get();
}

}  // namespace

std::unique_ptr<LinkSocket> LinkSocket::Open(uint16_t port, size_t peers,
                                             std::chrono::milliseconds patience) {
    static const bool ready = enet_initialize() == 0;
    const ENetAddress address = Loopback(port);
    ENetHost* host = ready ? enet_host_create(&address, peers, 1, 0, 0) : nullptr;
    if (!host) return nullptr;
    // A program that we start, such as the browser, would otherwise keep the port taken.
    fcntl(host->socket, F_SETFD, FD_CLOEXEC);
    host->maximumPacketSize = kLaunchTokenSize + kTypeSize + kLargestLinkBody;
    return std::unique_ptr<LinkSocket>(new LinkSocket(host, patience));
}

LinkSocket::~LinkSocket() {
    for (ENetPeer& peer : std::span(host_->peers, host_->peerCount)) SayGoodbye(&peer);
    enet_host_destroy(host_);
}

// ENet's own notice makes the other side drop the messages that it has received and not yet handed over, so
// the goodbye travels in line behind them. Behind a backlog it would never leave, and the notice has to do.
void LinkSocket::SayGoodbye(ENetPeer* peer) {
    const uint8_t goodbye[kGoodbyeSize] = {};
    const bool said = peer->state == ENET_PEER_STATE_CONNECTED &&
                      Post(peer, enet_packet_create(goodbye, kGoodbyeSize, ENET_PACKET_FLAG_RELIABLE));
    const bool backlog = peer->reliableDataInTransit + peer->mtu > peer->windowSize;
    if (!said || backlog) enet_peer_disconnect_now(peer, 0);
}

ENetPeer* LinkSocket::Connect(uint16_t port) {
    const ENetAddress address = Loopback(port);
    ENetPeer* peer = enet_host_connect(host_, &address, 1, 0);
    if (!peer) return nullptr;
    SetPatience(peer, patience_);
    SkipPause();
    enet_host_flush(host_);
    return peer;
}

void LinkSocket::Tune(ENetPeer* peer) const {
    SetPatience(peer, patience_);
    // On loopback a late answer means a long frame and no congestion, so it must not slow the link down.
    enet_peer_throttle_configure(peer, ENET_PEER_PACKET_THROTTLE_INTERVAL, ENET_PEER_PACKET_THROTTLE_SCALE,
                                 0);
}

std::optional<LinkEvent> LinkSocket::NextEvent() {
    SkipPause();
    ENetEvent event;
    if (enet_host_service(host_, &event, 0) <= 0) return std::nullopt;
    if (event.type == ENET_EVENT_TYPE_CONNECT) {
        Tune(event.peer);
        return LinkEvent{LinkEvent::Kind::Connected, event.peer};
    }
    if (event.type == ENET_EVENT_TYPE_DISCONNECT) return LinkEvent{LinkEvent::Kind::Closed, event.peer};

    std::shared_ptr<ENetPacket> packet(event.packet, enet_packet_destroy);
    if (packet->dataLength > kGoodbyeSize) return LinkEvent{LinkEvent::Kind::Received, event.peer, packet};
    enet_peer_disconnect_now(event.peer, 0);
    return LinkEvent{LinkEvent::Kind::Closed, event.peer};
}

bool LinkSocket::Send(ENetPeer* peer, LinkMessage message, std::string_view token) {
    if (message.body.size() > kLargestLinkBody) {
        engine::LogError("Link: a message of type {} is too long: {} bytes", message.type,
                         message.body.size());
        return false;
    }
    ENetPacket* packet = enet_packet_create(nullptr, token.size() + kTypeSize + message.body.size(),
                                            ENET_PACKET_FLAG_RELIABLE);
    if (!packet) return false;
    uint8_t* next = std::ranges::copy(token, packet->data).out;
    for (size_t place = 0; place < kTypeSize; ++place)
        *next++ = static_cast<uint8_t>(message.type >> 8 * place);
    std::ranges::copy(message.body, next);
    return Post(peer, packet);
}

// Sends at once: waiting for the next poll would cost each message a frame.
bool LinkSocket::Post(ENetPeer* peer, ENetPacket* packet) {
    if (!packet) return false;
    if (enet_peer_send(peer, 0, packet) < 0) {
        enet_packet_destroy(packet);
        return false;
    }
    SkipPause();
    enet_host_flush(host_);
    return true;
}

std::optional<LinkMessage> LinkSocket::Read(std::span<const uint8_t> bytes) {
    if (bytes.size() < kTypeSize) return std::nullopt;
    LinkMessage message{0, bytes.subspan(kTypeSize)};
    for (size_t place = 0; place < kTypeSize; ++place) message.type |= uint32_t{bytes[place]} << 8 * place;
    return message;
}

}  // namespace pc
