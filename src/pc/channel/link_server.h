// The lobby's end of the link to its windows.
//
//   LinkServer server([&](std::string_view token) { return children.Redeem(token); });
//   server.on_message = [](ConnectionId from, LinkMessage message) { ... };
//   server.Listen(7777, 9998);
//   server.Poll();  // every frame
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "pc/channel/link_message.h"

struct _ENetPeer;

namespace pc {

class LinkSocket;
struct LinkEvent;

// A connection exists for the owner only once its first message has brought a good token. Until then it has
// no id, so nothing can be sent to it, and nothing of it is reported. Main thread only.
class LinkServer {
public:
    // Answers the process to which the token was given, and nothing for any other.
    using Doorkeeper = std::function<std::optional<ProcessId>(std::string_view token)>;

    explicit LinkServer(Doorkeeper doorkeeper, std::chrono::milliseconds patience = kLinkPatience);
    ~LinkServer();

    // Called inside Poll only. They may call anything here; what they throw is logged and drops nobody.
    std::function<void(ConnectionId, LinkMessage)> on_message;
    std::function<void(ConnectionId, ProcessId)> on_lost;  // not for what Close and Stop end

    // Stops, then listens on loopback on the first free port of the range. Port 0 is any free one.
    bool Listen(uint16_t first_port, uint16_t last_port);
    void Stop();
    bool IsActive() const { return socket_ != nullptr; }
    uint16_t Port() const;  // 0 while stopped

    void Poll();

    // Messages arrive whole, once and in order. False for a connection that is gone.
    bool Send(ConnectionId to, LinkMessage message);
    void Broadcast(LinkMessage message);
    // What was sent before still arrives.
    void Close(ConnectionId id);

    // Who is behind a connection, by its token. What a message says about its sender proves nothing.
    std::optional<ProcessId> ProcessOf(ConnectionId id) const;
    std::optional<ConnectionId> ConnectionOf(ProcessId process) const;

private:
    struct Connection {
        ConnectionId id;
        ProcessId process;
        _ENetPeer* peer;
    };

    void OnConnected(_ENetPeer* peer);
    void OnReceived(const LinkEvent& event);
    void OnFirstMessage(const LinkEvent& event);
    void OnClosed(_ENetPeer* peer);
    void Deliver(ConnectionId from, LinkMessage message);

    Doorkeeper doorkeeper_;
    std::chrono::milliseconds patience_;
    std::unique_ptr<LinkSocket> socket_;
    std::vector<Connection> connections_;
    std::vector<_ENetPeer*> unproven_;  // the oldest first
    ConnectionId last_id_ = 0;
};

}  // namespace pc
