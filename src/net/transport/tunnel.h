#pragma once

#include <cstdint>

#include "net/transport/state.h"

namespace transport {

// One relay session: the way to a game server through the lobby server's link.
struct tunnel {
    int64_t _gc_key = 0;  // our name for it
    int64_t _server_address = 0;
    _e_state _state = _e_state::none;
    bool _is_asked_for = false;  // it may have to wait for that while it connects
    int64_t _remote_key = 0;     // the lobby server's name for it, once connected

    // Seconds until the next ping, and until silence counts as a lost session. While it connects: until no
    // answer is expected any more.
    float _send_time = 0;
    float _recv_time = 0;
};

}  // namespace transport
