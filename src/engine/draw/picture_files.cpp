#include "engine/draw/picture_files.h"

#include <atomic>
#include <ctime>

namespace engine {
namespace {

std::atomic<bool> stopped = false;

double SecondsOfThisThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}

}  // namespace

void StopPictureFiles() { stopped = true; }

namespace picture_files {

bool Stopped() { return stopped; }

// At least three times what an ordinary picture of that size takes.
Effort::Effort(int64_t most_pixels)
    : end_(SecondsOfThisThread() + std::max(1.0, static_cast<double>(most_pixels) / 16e6)) {}

bool Effort::TooMuch() const { return Stopped() || SecondsOfThisThread() > end_; }

}  // namespace picture_files
}  // namespace engine
