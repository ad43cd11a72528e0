#pragma once

#include <chrono>
#include <cstddef>
#include <optional>

namespace sandbox {

// What goes wrong in what a link sends. May be changed at any time.
struct Faults {
    size_t split = 0;                    // at most this many bytes per write; 0: no limit
    size_t merge = 0;                    // frames wait until there are this many, and leave in one write
    bool corrupt_digest = false;         // of the next frame only
    bool silent = false;                 // nothing is sent at all
    std::chrono::milliseconds delay{0};  // before each write
    std::optional<size_t> drop_after;    // the link is cut when this many more bytes are sent; 0: at once
};

}  // namespace sandbox
