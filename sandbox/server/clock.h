#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>

namespace sandbox {

// The time of the whole sandbox. The program steps it with the real time, tests as they like.
class Clock {
public:
    using Duration = std::chrono::milliseconds;
    using Task = std::function<void()>;

    explicit Clock(int64_t start_utc) : start_utc_(start_utc) {}

    Duration Now() const { return now_; }  // since the start
    int64_t Utc() const { return start_utc_ + std::chrono::floor<std::chrono::seconds>(now_).count(); }

    void After(Duration delay, Task task);
    // Runs what comes due, in order, each task at its own time.
    void Step(Duration duration);

private:
    const int64_t start_utc_;
    Duration now_{0};
    std::multimap<Duration, Task> tasks_;
};

// One thing that is to happen later. It doesn't once the timer is stopped, started anew or gone.
class Timer {
public:
    void Start(Clock& clock, Clock::Duration delay, Clock::Task task);
    void Stop() { task_.reset(); }
    bool Runs() const { return task_ != nullptr; }

private:
    std::shared_ptr<Clock::Task> task_;
};

}  // namespace sandbox
