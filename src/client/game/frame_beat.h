#pragma once
#include <chrono>

namespace client {

// Sleeps until the next frame is due, after one that began at `start`. A frame that was too long has no
// pause.
//
// The processes of the PC program share one beat, and the windows follow the lobby closely. So what the lobby
// passes on in a frame is played at once, and doesn't wait for up to a frame more.
void WaitForNextFrame(std::chrono::steady_clock::time_point start);

}  // namespace client
