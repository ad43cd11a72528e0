#pragma once

#include <cstdint>

namespace sandbox {

// Game servers live inside the lobby's link, so their address is only a name.
constexpr const char* kGameServerAddress = "127.0.0.1";
constexpr int32_t kGameServerPort = 8000;

// Each tournament is a game server of its own, and its number is the server's number and port. A client that
// asks for no particular table says in no other way which tournament it means.
constexpr int32_t PortOf(int32_t server) { return server > kGameServerPort ? server : kGameServerPort; }

}  // namespace sandbox
