#pragma once

#include <cstddef>

namespace transport {

struct option {
    // The largest inner packet, and the room for received bytes that are no whole frame yet.
    static constexpr size_t Init_Buffer_Size = 10240;

    // Seconds.
    static constexpr float _connect_time = 20;  // from the call to the finished handshake
    static constexpr float _opening_time = 10;  // then a session that has no answer gets none
    static constexpr float _ping_send_time = 27;
    static constexpr float _ping_recv_time = 120;

    // Seconds, for the system. It asks a silent peer for a sign of life, and gives up what gets no answer.
    // What is sent just before that gets its own time, so a dead link is noticed after 15 to 35 seconds.
    static constexpr int _quiet_time = 10;
    static constexpr int _quiet_ask_time = 5;
    static constexpr int _unanswered_time = 15;
};

}  // namespace transport
