#pragma once

#include <map>

#include "engine/core/event.h"
#include "net/session/receipt.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "net/transport/packet_object.h"

namespace session {

// Takes each packet that arrives on the way that its row says, or to the handler that a request has stored.
class Dispatcher {
public:
    // From the lobby server (kLobby), or from the game server of a table. Nothing is thrown: a packet that
    // goes wrong is logged, and lost.
    void Dispatch(packets::int64 gc_key, packets::uint16 segment, packets::uint16 offset,
                  const transport::PacketObject& data);

    // From now on this handler gets the packets of that kind; an empty one drops them. It stays.
    void Store(Handler handler, bool hides_overlay);
    // They go their own way again.
    void Restore(packets::uint32 reply) { stored_.erase(reply); }
    void Reset() { stored_.clear(); }

    // Each packet on its way to its command, and before it gets there.
    engine::Event<const Arrival&> Arrived;

private:
    struct Stored {
        Handler handler;
        bool hides_overlay = false;
    };

    void Receive(const Receipt& row, packets::int64 gc_key, const transport::PacketObject& data);

    std::map<packets::uint32, Stored> stored_;  // by the declared id of the reply
};

}  // namespace session
