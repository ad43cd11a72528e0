#pragma once

#include <functional>

#include "net/packets/core/packet.h"
#include "sandbox/server/clock.h"

namespace sandbox {

// Of the world: lets a test listen between the sandbox and its clients, and interfere.
struct Tap {
    // Answers the packet that is sent in this one's place: the same, another, or null for none.
    std::function<const packets::Packet*(const packets::Packet&)> from_table;
    std::function<void(uint32_t request_id)> to_table;
    int64_t sent = 0;               // packets to clients, from lobby and tables, so far
    Clock::Duration held_until{0};  // a late packet holds up what is behind it
};

}  // namespace sandbox
