#include "client/game/frame_beat.h"

#include <thread>

#include "app/process_role.h"

namespace client {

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
