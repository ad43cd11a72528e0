#pragma once

#include <deque>

#include "sandbox/link/link.h"
#include "sandbox/server/clock.h"
#include "sandbox/server/receiver.h"

namespace sandbox {

class World;

// Packets to one lobby or table of a client, in order. What a scenario wants changed, late or lost is so from
// here on.
class Outgoing {
public:
    Outgoing(World& world, Link& link, const Relay* relay) : world_(world), link_(link), relay_(relay) {}
    void Send(const packets::Packet& packet);

private:
    struct Encoded : transport::pk_encoder {
        transport::ByteList content;
        bool ReadContent(transport::Bytes, size_t&) override { return false; }
        bool WriteContent(transport::ByteList& buffer) const override {
            buffer.insert(buffer.end(), content.begin(), content.end());
            return true;
        }
    };
    struct Waiting {
        Encoded packet;
        Clock::Duration delay;
    };

    void SendNow(const Encoded& packet);
    void WaitForFirst();

    World& world_;
    Link& link_;
    const Relay* relay_;  // none to the lobby
    std::deque<Waiting> waiting_;
    std::pair<uint32_t, Clock::Duration> lost_;  // the packet that a scenario has lost last, and when
    Timer timer_;
};

}  // namespace sandbox
