#pragma once

#include <functional>

#include "pc/channel/link_server.h"
#include "pc/link/codec.h"

namespace pc {

class ChildProcesses;

// The channel to the windows and the codec, joined: frames go out, messages come in. Only children get in.
class WindowLink {
public:
    explicit WindowLink(ChildProcesses& children);

    // The process is the one whose token the connection has shown.
    std::function<void(ProcessId, ConnectionId, const Message&)> on_message;
    std::function<void(ProcessId)> on_lost;

    // Answers the first free port from that one on, or nothing.
    std::optional<uint16_t> Listen(uint16_t first_port);
    bool IsActive() const { return server_.IsActive(); }
    void Stop() { server_.Stop(); }
    void Poll() { server_.Poll(); }

    bool Send(ConnectionId to, const Frame& frame);
    void Close(ProcessId process);

private:
    void Receive(ConnectionId from, LinkMessage message);

    LinkServer server_;
};

}  // namespace pc
