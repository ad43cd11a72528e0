#pragma once

namespace transport {

// Of the link and of each relay session.
enum class _e_state { none = 0, connecting = 1, connected = 2 };

constexpr const char* ToString(_e_state state) {
    return state == _e_state::none ? "none" : state == _e_state::connecting ? "connecting" : "connected";
}

}  // namespace transport
