#include "client/game/frame_beat.h"

#include <thread>

#include "app/process_role.h"
#include "engine/core/world.h"

namespace client {

// A pause isn't stepped: time limits would run out before the answer that waits is read.
void StepAfter(double seconds, double worked, engine::World& world, int64_t utc_ticks) {
    constexpr double kPause = 2, kFrame = 1.0 / 60;
    if (seconds - worked > kPause && !world.Suspended()) {
        world.Suspend();
        world.Step(0, utc_ticks);
        world.Resume();
        seconds = kFrame;
    }
    world.Step(seconds, utc_ticks);
}

void WaitForNextFrame(std::chrono::steady_clock::time_point start) {
    using namespace std::chrono_literals;
    constexpr std::chrono::nanoseconds kFrame = 1'000'000'000ns / 60;
    constexpr std::chrono::nanoseconds kLobbysLead = 3ms;  // its time to read a packet and pass it on

    // A phone's frames follow its display. The steady clock is the same in all processes.
    if (app::ProcessRole::isMultiClient)
        start -= (start.time_since_epoch() - (app::ProcessRole::IsChild() ? kLobbysLead : 0ns)) % kFrame;
    std::this_thread::sleep_until(start + kFrame);
}

}  // namespace client
