// The program's one source of chance for shows, shuffled lists and effects. Nothing secret comes from here:
// see RandomBytes in engine/base/crypto.h.
#pragma once
#include <cstdint>
#include <utility>

namespace engine {

void SeedRandom(uint64_t seed);  // the same seed, the same sequence

// From `from` on, `end` excluded. An empty range answers `from`.
int64_t RandomInteger(int64_t from, int64_t end);

// Each order is as likely as any other.
template <class List>
void Shuffle(List& list) {
    for (auto left = list.size(); left > 1; --left)
        std::swap(list[left - 1], list[static_cast<size_t>(RandomInteger(0, static_cast<int64_t>(left)))]);
}

// Both ends included.
double RandomFraction(double from = 0, double to = 1);

// A smooth line between -1 and 1, always the same for a seed. It crosses 0 at each whole number, and begins
// again after the period, if there is one.
float SmoothNoise(float at, uint32_t seed = 0, int period = 0);

}  // namespace engine
