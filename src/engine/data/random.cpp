#include "engine/data/random.h"

#include <cmath>
#include <random>

namespace engine {
namespace {

// One for each thread: the main thread's sequence stays the same whatever workers do.
std::mt19937_64& Source() {
    thread_local std::mt19937_64 source(std::random_device{}());
    return source;
}

}  // namespace

void SeedRandom(uint64_t seed) { Source().seed(seed); }

int64_t RandomInteger(int64_t from, int64_t end) {
    if (end <= from) return from;
    return std::uniform_int_distribution<int64_t>(from, end - 1)(Source());
}

double RandomFraction(double from, double to) {
    constexpr double kSteps = 9007199254740992.0;  // 2^53, each a double of its own
    double part = static_cast<double>(RandomInteger(0, static_cast<int64_t>(kSteps) + 1)) / kSteps;
    return from + (to - from) * part;
}

// Each whole number has a slope; in between, the lines of its two neighbours flow into each other.
float SmoothNoise(float at, uint32_t seed, int period) {
    const float whole = std::floor(at), part = at - whole;
    const auto slope = [&](int number) {
        if (period > 0) number = (number % period + period) % period;
        uint32_t bits = (static_cast<uint32_t>(number) + seed * 0x85EBCA6Bu) * 0x9E3779B1u;
        bits = (bits ^ bits >> 15) * 0x85EBCA77u;
        bits = (bits ^ bits >> 13) * 0xC2B2AE3Du;
        return static_cast<float>(bits >> 8) / static_cast<float>(1 << 23) - 1;
    };
    const float left = slope(static_cast<int>(whole)) * part,
                right = slope(static_cast<int>(whole) + 1) * (part - 1);
    const float share = part * part * part * (part * (part * 6 - 15) + 10);
    return 2 * (left + (right - left) * share);
}

}  // namespace engine
