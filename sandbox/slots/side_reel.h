#pragma once

#include "sandbox/slots/spin.h"

// A reel beside the others. Its multipliers drip into a pot, which starts the free spins once it is full;
// there they multiply what is won. Two machines play it.
//
// Extras: 0 to 2 the side reel from the top; the pot's level; 6 the bet that its gauge needs.
namespace sandbox::slots {

constexpr int32 kSideBlank = 9, kLowestMultiplier = 10;

// For Machine::shape. fire: the pot is full, and says how many free spins come.
void TurnSideReel(Spin& spin, size_t pot, const std::function<int32(Spin&)>& fire);

// A feature: the pot fires.
template <int32 kSpins>
void FirePot(Spin& spin) {
    spin.Draw();
    spin.StartFreeSpins(kSpins);
}

}  // namespace sandbox::slots
