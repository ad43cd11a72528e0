#include "engine/data/random.h"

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

}  // namespace engine
