#pragma once

namespace orvane {

// Whether the other end of a connection on this machine belongs to the user who runs the game. Everybody here
// can reach a local port, and read the addresses in others' command lines.
bool IsOwnConnection(int socket);

}  // namespace orvane
