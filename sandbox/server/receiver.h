#pragma once

namespace packets {
class Packet;
}

namespace sandbox {

// What a server talks to: the lobby of a client, or one of its tables.
class Receiver {
public:
    virtual ~Receiver() = default;
    virtual void Send(const packets::Packet& packet) = 0;
    virtual void Close() = 0;  // the link or the relay, from the server's side
};

}  // namespace sandbox
