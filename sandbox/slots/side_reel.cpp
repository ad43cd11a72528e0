/*
 * Turns a reel of three cells and acts on its centre: in free spins a multiplier there raises the
 * win, otherwise it may fill the pot until free spins start, with fire giving their number.
 */
#include "sandbox/slots/side_reel.h"

namespace sandbox::slots {
namespace {

constexpr int64 kPotIsFull = 5;
constexpr int32 kPercentRises = 36;  // of the multipliers that drip into the pot

struct Multiplier {
    int32 times, weight;
};
constexpr Multiplier kMultipliers[] = {{2, 30}, {3, 24}, {4, 18}, {5, 12}, {8, 8}, {10, 5}, {20, 3}};

// Long games have lost the lowest ones.
int32 LowestOf(int32 free_total) {
    // With 20 free spins the ids start at 12 (4 times), with 12 at 11 (3 times).
    return kLowestMultiplier + (free_total == 20 ? 2 : free_total == 12 ? 1 : 0);
}

int32 AnyMultiplier(Spin& spin) {
    const int32 lowest = LowestOf(spin.state.free_total);
    for (;;) {
        int32 roll = spin.Roll(100), id = kLowestMultiplier;
        for (const Multiplier& multiplier : kMultipliers) {
            // The weights add up to 100, so a roll below 100 ends here: 60 passes 30 and 24 and
            // stops at id 12.
            if ((roll -= multiplier.weight) < 0) break;
            ++id;
        }
        if (id >= lowest) return id;
    }
}

}  // namespace

void TurnSideReel(Spin& spin, size_t pot, const std::function<int32(Spin&)>& fire) {
    const bool starts = spin.result.free_start, multiplies = spin.IsFree() && !starts;
    const bool hits = starts || spin.Roll(100) < (multiplies ? 60 : 20);
    const int32 centre = hits ? AnyMultiplier(spin) : kSideBlank;
    for (const size_t row : {0u, 2u}) spin.Value(row) = hits ? kSideBlank : AnyMultiplier(spin);
    spin.Value(1) = centre;
    if (multiplies) {
        // 0 leaves the wins as they are, since Finish takes at least 1.
        spin.result.allwins_mul = hits ? kMultipliers[centre - kLowestMultiplier].times : 0;
    } else if (hits) {
        int64& level = spin.Value(pot);
        if (!starts && spin.Roll(100) < kPercentRises) ++level;
        if (level >= kPotIsFull) spin.StartFreeSpins(fire(spin));
        if (spin.result.free_start) level = 0;
    }
}

}  // namespace sandbox::slots
