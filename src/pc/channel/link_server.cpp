/*
 * Keeps two lists of peers: those that have connected but shown no token, and the proven
 * connections, which have an id. Poll takes events from the socket, and a peer moves to the second
 * list when the doorkeeper accepts the token in its first message. Sending, closing and the
 * lookups work on the second list alone.
 */
#include "pc/channel/link_server.h"

#include <algorithm>

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "pc/channel/link_socket.h"

namespace pc {
namespace {

constexpr size_t kMostPeers = 128;
constexpr size_t kMostUnproven = 32;

}  // namespace

LinkServer::LinkServer(Doorkeeper doorkeeper, std::chrono::milliseconds patience)
    : doorkeeper_(std::move(doorkeeper)), patience_(patience) {}

LinkServer::~LinkServer() = default;

bool LinkServer::Listen(uint16_t first_port, uint16_t last_port) {
    Stop();
    // An int, because a uint16_t would wrap from 65535 to 0 and never get past a last_port of
    // 65535.
    for (int port = first_port; port <= last_port && !socket_; ++port)
        socket_ = LinkSocket::Open(static_cast<uint16_t>(port), kMostPeers, patience_);
    return IsActive();
}

// The lists go first, since their peers belong to the socket's host. last_id_ stays, so ids aren't
// repeated after another Listen.
void LinkServer::Stop() {
    connections_.clear();
    unproven_.clear();
    socket_.reset();
}

uint16_t LinkServer::Port() const { return socket_ ? socket_->Port() : 0; }

void LinkServer::Poll() {
    // A handler may call Stop, so the socket is tested again before each event.
    for (int count = 0; socket_ && count < LinkSocket::kEventsInOnePoll; ++count) {
        const auto event = socket_->NextEvent();
        if (!event) return;
        switch (event->kind) {
            case LinkEvent::Kind::Connected:
                OnConnected(event->peer);
                break;
            case LinkEvent::Kind::Received:
                OnReceived(*event);
                break;
            case LinkEvent::Kind::Closed:
                OnClosed(event->peer);
                break;
        }
    }
}

void LinkServer::OnConnected(ENetPeer* peer) {
    unproven_.push_back(peer);
    if (unproven_.size() <= kMostUnproven) return;
    // Strangers who connect and say nothing must not use up the places of our windows.
    enet_peer_disconnect_now(unproven_.front(), 0);
    // ENet reports no event for enet_peer_disconnect_now, so the peer has to be taken out here.
    unproven_.erase(unproven_.begin());
}

void LinkServer::OnReceived(const LinkEvent& event) {
    if (std::erase(unproven_, event.peer) > 0) return OnFirstMessage(event);
    const auto connection = std::ranges::find(connections_, event.peer, &Connection::peer);
    const auto message = LinkSocket::Read(event.Bytes());
    if (connection != connections_.end() && message) Deliver(connection->id, *message);
}

void LinkServer::OnFirstMessage(const LinkEvent& event) {
    const auto bytes = event.Bytes();
    // The token is the first 32 bytes: of 40 bytes, 4 are left for the type and 4 for the body.
    // With 32 or fewer nothing is left, and Read fails.
    const auto token = bytes.first(std::min(bytes.size(), kLaunchTokenSize));
    const auto message = LinkSocket::Read(bytes.subspan(token.size()));
    // The doorkeeper is asked only when the rest is readable, so a malformed message doesn't use
    // up a token that is answered once.
    const auto process = message ? doorkeeper_(engine::Chars(token)) : std::nullopt;
    if (!process) {
        engine::LogWarning("Link: dropped a connection that had no good token");
        enet_peer_disconnect_now(event.peer, 0);
        return;
    }
    // Listed before Deliver, so that on_message can already answer this id.
    connections_.push_back({++last_id_, *process, event.peer});
    Deliver(last_id_, *message);
}

void LinkServer::OnClosed(ENetPeer* peer) {
    std::erase(unproven_, peer);
    const auto found = std::ranges::find(connections_, peer, &Connection::peer);
    if (found == connections_.end()) return;
    // Copied and erased before the call: the handler may change connections_, and a Send to the
    // lost id must find nothing.
    const Connection lost = *found;
    connections_.erase(found);
    if (on_lost) engine::RunGuarded("LinkServer::on_lost", [&] { on_lost(lost.id, lost.process); });
}

void LinkServer::Deliver(ConnectionId from, LinkMessage message) {
    if (on_message) engine::RunGuarded("LinkServer::on_message", [&] { on_message(from, message); });
}

bool LinkServer::Send(ConnectionId to, LinkMessage message) {
    const auto found = std::ranges::find(connections_, to, &Connection::id);
    return found != connections_.end() && socket_->Send(found->peer, message);
}

void LinkServer::Broadcast(LinkMessage message) {
    for (const Connection& connection : connections_) socket_->Send(connection.peer, message);
}

void LinkServer::Close(ConnectionId id) {
    const auto found = std::ranges::find(connections_, id, &Connection::id);
    if (found == connections_.end()) return;
    // ENet sends what is queued before it disconnects. With the entry erased at once, later
    // messages from this peer are dropped and OnClosed reports no loss.
    enet_peer_disconnect_later(found->peer, 0);
    connections_.erase(found);
}

std::optional<ProcessId> LinkServer::ProcessOf(ConnectionId id) const {
    const auto found = std::ranges::find(connections_, id, &Connection::id);
    return found == connections_.end() ? std::nullopt : std::optional(found->process);
}

std::optional<ConnectionId> LinkServer::ConnectionOf(ProcessId process) const {
    const auto found = std::ranges::find(connections_, process, &Connection::process);
    return found == connections_.end() ? std::nullopt : std::optional(found->id);
}

}  // namespace pc
