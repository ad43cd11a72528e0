#include "engine/core/clock.h"

namespace engine {

void Clock::Step(double real_seconds, int64_t utc_ticks) {
    frame_++;
    real_step_ = static_cast<float>(real_seconds);
    real_time_ += real_seconds;
    game_step_ = real_step_ * scale_;
    game_time_ += real_seconds * scale_;
    smooth_step_ = frame_ == 1 ? game_step_ : smooth_step_ + (game_step_ - smooth_step_) * 0.2f;
    utc_ticks_ = utc_ticks;
}

}  // namespace engine
