#include "sandbox/slots/side_reel.h"

// Sidecar: the coins of the side reel fill a tank, and full of fuel it roars off into free spins.
//
// Symbols: 1 cup (jackpots), 2 seven, 3 to 6 the road, 7, 8 and 17 bars, 9 blank, 10 to 16 multipliers.
namespace sandbox::slots {
namespace {

constexpr size_t kPot = 3;

int32 Fill(Spin& spin) {
    const int32 roll = spin.Roll(20);
    return roll < 14 ? 10 : roll < 19 ? 12 : 20;
}

void Turn(Spin& spin) { TurnSideReel(spin, kPot, Fill); }

const RegisterMachine machine1070({
    .id = 1070,
    .title = "Sidecar",
    .columns = 3,
    .strips = {ReadStrip("7 8 6 2 1 4 2 7 17 4 8 7 2 5 3 17 6 3 6 17 8 5 6 5 7 8 4 5 8 7 17 3 1 8"),
               ReadStrip("6 2 8 3 4 8 6 7 8 3 2 1 8 7 5 17 1 8 5 6 17 4 7 5 2 4 17 5 8 6 7 3 17 7"),
               ReadStrip("8 6 5 7 17 4 5 2 3 2 3 6 8 6 7 1 3 8 17 7 8 17 7 4 8 5 6 4 8 5 2 17 1 7")},
    .free_strips = {ReadStrip("8 17 1 2 7 3 7 6 7 1 6 5 8 3 7 4 8 17 5 2 5 8 7 17 4 2 6 8 6 5 3 4 8 17"),
                    ReadStrip("17 8 3 17 8 5 17 4 3 7 6 7 4 7 5 8 6 8 7 6 8 5 1 2 17 7 8 3 2 5 6 4 2 1"),
                    ReadStrip("6 8 4 2 7 17 2 5 17 5 7 8 7 3 6 8 1 6 4 8 5 7 3 17 5 1 4 2 7 8 6 17 3 8")},
    .pays = {{1, {0, 0, 6'000}},
             {2, {0, 0, 2'800}},
             {3, {0, 0, 1'250}},
             {4, {0, 0, 820}},
             {5, {0, 0, 560}},
             {6, {0, 0, 460}},
             {17, {0, 0, 360}},
             {7, {0, 0, 280}},
             {8, {0, 0, 180}}},
    .lines = ReadLines(kLinesOfThreeReels),
    .jackpot_symbol = 1,
    .jackpots = {1'500, 200, 50, 15},
    .multipliers = {1, 2, 3, 4, 5, 8, 10, 20},
    .extras = {9, 10, 9, 2, 0, 0, 2},
    .features = {{"free", 201, 0, FirePot<10>},
                 {"free12", 202, 0, FirePot<12>},
                 {"free20", 203, 0, FirePot<20>}},
    .shape = Turn,
});

}  // namespace
}  // namespace sandbox::slots
