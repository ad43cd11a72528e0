/*
 * Advances real and game time by one frame's seconds, adds up time asleep, and tells a device
 * clock that was changed from time that passed.
 */
#include "engine/core/clock.h"

#include <cstdlib>

namespace engine {

static constexpr int64_t kSecond = 10'000'000;  // in ticks

void Clock::Step(double real_seconds, int64_t utc_ticks) {
    frame_++;
    real_step_ = static_cast<float>(real_seconds);
    real_time_ += real_seconds;
    game_step_ = real_step_ * scale_;
    game_time_ += real_seconds * scale_;
    smooth_step_ = frame_ == 1 ? game_step_ : smooth_step_ + (game_step_ - smooth_step_) * 0.2f;

    const int64_t jump = utc_ticks - utc_ticks_ - static_cast<int64_t>(real_seconds * kSecond);
    // A device clock set an hour ahead lowers the offset by an hour, so their sum stays.
    if (std::abs(jump) > kSecond) server_offset_ -= jump;
    utc_ticks_ = utc_ticks;
}

void Clock::Sleep(int64_t utc_ticks) {
    if (utc_ticks > utc_ticks_) asleep_ += static_cast<double>(utc_ticks - utc_ticks_) / kSecond;
    utc_ticks_ = utc_ticks;
}

}  // namespace engine
