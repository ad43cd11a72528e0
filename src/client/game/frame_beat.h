#pragma once
#include <chrono>

namespace engine {
class World;
}

namespace client {

// One frame, so many seconds after the last one. Where the program has stood still for two of them, it comes
// back as from the background, whatever the reason: the machine slept, or was overloaded. The seconds in
// which it has `worked` itself, as on building a table, are no pause.
void StepAfter(double seconds, double worked, engine::World& world, int64_t utc_ticks);

// Sleeps until the next frame is due, after one that began at `start`. A frame that was too long has no
// pause.
//
// The processes of the PC program share one beat, and the windows follow the lobby closely. So what the lobby
// passes on in a frame is played at once, and doesn't wait for up to a frame more.
void WaitForNextFrame(std::chrono::steady_clock::time_point start);

}  // namespace client
