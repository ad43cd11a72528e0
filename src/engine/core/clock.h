#pragma once

#include <cstdint>

namespace engine {

// Everything that tells time, sampled once a frame. Tests set and step it; nothing else reads the system's
// clock.
class Clock {
public:
    // Sums of frame steps are never quite the number they mean: what is due so soon is due now. Seconds.
    static constexpr double kGrace = 5e-7;

    // Seconds since the start. Game time stands still at scale 0; real time only while the program is
    // suspended.
    double GameTime() const { return game_time_; }
    double RealTime() const { return real_time_; }
    float GameStep() const { return game_step_; }
    float RealStep() const { return real_step_; }
    // The game step without the jumps of single slow frames.
    float SmoothStep() const { return smooth_step_; }
    uint64_t FrameNumber() const { return frame_; }

    float Scale() const { return scale_; }
    void SetScale(float scale) { scale_ = scale < 0 ? 0 : scale; }

    // UTC in ticks of 100 ns since year 1, and the same corrected by what the server said.
    int64_t UtcTicks() const { return utc_ticks_; }
    int64_t ServerUtcTicks() const { return utc_ticks_ + server_offset_; }
    void SetServerUtcTicks(int64_t now) { server_offset_ = now - utc_ticks_; }

    // One frame further. The calendar goes its own way: it jumps when the device's time is set. What the server
    // said still holds then.
    void Step(double real_seconds, int64_t utc_ticks);
    void Step(double real_seconds) {
        Step(real_seconds, utc_ticks_ + static_cast<int64_t>(real_seconds * 1e7));
    }
    void SetUtcTicks(int64_t now) { utc_ticks_ = now; }

    // While the program is suspended, only the calendar tells how long that lasts.
    void Sleep(int64_t utc_ticks);
    // Seconds since the start, with those in which the program was suspended.
    double Uptime() const { return real_time_ + asleep_; }

private:
    double game_time_ = 0;
    double real_time_ = 0;
    double asleep_ = 0;
    float game_step_ = 0;
    float real_step_ = 0;
    float smooth_step_ = 0;
    float scale_ = 1;
    uint64_t frame_ = 0;
    int64_t utc_ticks_ = 0;
    int64_t server_offset_ = 0;
};

}  // namespace engine
