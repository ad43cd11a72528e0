#pragma once

#include <cstddef>

namespace transport {

struct option {
    // The largest inner packet, and the room for received bytes that are no whole frame yet.
    static constexpr size_t Init_Buffer_Size = 10240;

    // Seconds.
    static constexpr float _connect_time = 20;  // from the call to the finished handshake
    static constexpr float _ping_send_time = 27;
    static constexpr float _ping_recv_time = 120;
};

}  // namespace transport
