// What travels between the lobby's process and the processes of its windows.
#pragma once
#include <chrono>
#include <cstddef>
#include <cstdint>
#include <span>

namespace pc {

using ProcessId = int32_t;
using ConnectionId = int32_t;  // from 1; a server never gives one out twice

// A view: the body of a received message is valid only during the call that hands it over.
struct LinkMessage {
    uint32_t type = 0;
    std::span<const uint8_t> body;
};

inline constexpr size_t kLargestLinkBody = 8 << 20;
inline constexpr size_t kLaunchTokenSize = 32;

// How long the other side may be silent. It is long because a process that loads a table doesn't poll, and
// because the end of a process is noticed by other means (child_processes.h).
inline constexpr std::chrono::milliseconds kLinkPatience = std::chrono::seconds(30);

}  // namespace pc
