#include "sandbox/slots/spin.h"

// Three reels and five lines. Free spins carry a multiplier, which never falls.
//
// Symbols: 1 seven (jackpots), 2 bell, 3 cherries, 4 lemon, 5 A, 6 K, 7 Q, 8 bonus (three start free spins),
// 9 wild.
namespace sandbox::slots {
namespace {

constexpr size_t kMultiplier = 0;
constexpr int64 kHighestMultiplier = 5;

void Multiply1008(Spin& spin) {
    int64& multiplier = spin.Value(kMultiplier);
    // The spin that starts them has none yet, and neither has the first after them.
    if (!spin.IsFree()) {
        multiplier = 1;
        return;
    }
    const bool is_first = spin.state.free_remained == spin.state.free_total - 1;
    if (multiplier < kHighestMultiplier && (is_first || spin.Roll(3) == 0)) ++multiplier;
    spin.result.allwins_mul = int32(multiplier);
}

const RegisterMachine machine1008({
    .id = 1008,
    .title = "Triple Bell",
    .columns = 3,
    .rows = 3,
    .icon = _e_slot_icon_type::Featured,
    .poster = _e_slot_poster_type::Special,
    .strips = {ReadStrip("5 2 7 6 3 8 5 7 4 6 1 7 5 3 6 9 7 4 5 2 6 7 8 4 5 6 3 7 6 4"),
               ReadStrip("6 3 7 5 4 1 6 8 7 5 2 6 4 7 9 5 3 6 7 4 5 8 6 2 7 5 4 6 3 7"),
               ReadStrip("7 4 5 2 6 8 7 3 5 6 9 4 7 5 1 6 3 7 4 5 8 6 7 2 5 3 6 7 4 5")},
    .pays = {{1, {0, 0, 4'000}},
             {2, {0, 0, 1'200}},
             {3, {0, 0, 600}},
             {4, {0, 0, 400}},
             {5, {0, 0, 250}},
             {6, {0, 0, 150}},
             {7, {0, 0, 100}},
             {9, {0, 0, 6'000}}},
    .lines = ReadLines(kLinesOfThreeReels),
    .wild = 9,
    .scatter = 8,
    .free_spins = {0, 0, 8},
    .jackpot_symbol = 1,
    .jackpots = {2'000, 250, 60, 20},
    .extras = {1},
    .shape = Multiply1008,
});

}  // namespace
}  // namespace sandbox::slots
