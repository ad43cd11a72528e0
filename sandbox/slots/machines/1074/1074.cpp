/*
 * On a winning grid, chance decides whether a multiplier for all wins is drawn: 20 times in 100 on
 * paid spins, 34 in free ones. The forced features use the same result.allwins_mul: they redraw
 * until the grid wins, then set it, and OpenBottles leaves any value but 0 alone.
 */
#include "sandbox/slots/spin.h"

// Bottle Post: one of the bottles holds the multiplier of all wins, which may be 1.
//
// Symbols: 1 to 5 what washes up, 6 to 10 letters, 11 wild, 13 free spins.
namespace sandbox::slots {
namespace {

constexpr int32 kFree = 13;

int32 AnyMultiplier(Spin& spin) {
    const int32 roll = spin.Roll(100);
    // The bounds add up, so 1, 2, 3, 5 and 10 come 40, 30, 16, 10 and 4 times in 100: a roll of 85
    // gives 3, and 86 gives 5.
    return roll < 40 ? 1 : roll < 70 ? 2 : roll < 86 ? 3 : roll < 96 ? 5 : 10;
}

void OpenBottles(Spin& spin) {
    const bool plays = spin.Roll(100) < (spin.IsFree() ? 34 : 20);
    // Here 0 means that nothing was chosen yet, while 1 is a real outcome, so Post<1> isn't
    // replaced by another draw.
    if (plays && spin.result.allwins_mul == 0 && spin.WinOfGrid() > 0)
        spin.result.allwins_mul = AnyMultiplier(spin);
}

template <int32 kTimes>
void Post(Spin& spin) {
    // The multiplier needs a win to work on, and without scatters the forced spin doesn't bring
    // free spins as well.
    spin.DrawUntil([&] { return spin.WinOfGrid() > 0 && spin.Count(kFree) == 0; });
    spin.result.allwins_mul = kTimes;
}

// The first strip of both sets has no wild. The values in .multipliers, AnyMultiplier and the Post
// features are the same five, so a change to one concerns the others.
const RegisterMachine machine1074({
    .id = 1074,
    .title = "Bottle Post",
    .upright = false,
    .strips =
        {ReadStrip("4 10 4 10 9 8 13 6 5 6 7 5 7 9 1 7 3 1 9 3 9 8 6 4 2 8 10 6 7 3 2 10 9 8 10 5 8"),
         ReadStrip(
             "6 7 6 13 9 2 4 9 4 10 9 10 7 3 10 9 1 2 11 8 7 9 1 8 6 13 6 5 8 3 8 5 10 5 10 4 11 3 7 8"),
         ReadStrip("11 5 7 13 10 4 6 9 7 9 8 10 2 4 8 9 6 4 5 9 10 8 1 7 3 6 3 10 9 8 11 5 8 7 1 3 10 2 6"),
         ReadStrip(
             "13 3 6 3 13 7 2 5 9 3 7 9 4 8 7 9 8 6 9 4 5 4 10 8 10 5 1 8 1 6 11 10 9 10 11 7 6 10 8 2"),
         ReadStrip("3 10 9 6 3 1 10 6 7 2 5 8 5 6 10 7 11 4 1 10 8 4 8 7 5 8 3 9 7 9 10 8 2 9 6 13 4 9")},
    .free_strips =
        {ReadStrip("1 2 8 1 8 6 10 5 10 8 6 13 5 7 1 10 8 6 4 2 7 9 3 5 4 9 2 9 7 10 3 6 7 9 3 4"),
         ReadStrip("1 2 3 11 10 11 8 4 3 5 7 1 10 5 4 9 2 9 6 8 2 6 4 10 7 9 8 3 13 9 6 7 10 5 8 7 1 6"),
         ReadStrip("6 2 1 7 6 7 10 11 4 9 5 2 4 8 5 3 5 8 7 11 10 9 8 2 1 8 3 6 10 13 1 7 10 9 6 4 3 9"),
         ReadStrip("9 1 5 8 4 9 4 10 3 6 10 6 8 1 2 9 7 5 6 1 10 5 8 11 9 10 11 6 13 3 7 3 7 2 8 4 2 7"),
         ReadStrip("9 2 9 8 5 8 6 8 6 4 3 8 9 1 7 6 10 4 6 3 10 5 2 10 1 4 1 10 9 3 7 2 5 7 11 13 7")},
    .pays = {{11, {0, 0, 1'000, 5'000, 25'000}},
             {1, {0, 0, 600, 2'000, 8'000}},
             {2, {0, 0, 500, 1'600, 6'000}},
             {3, {0, 0, 400, 1'200, 5'000}},
             {4, {0, 0, 300, 1'000, 4'000}},
             {5, {0, 0, 300, 1'000, 4'000}},
             {6, {0, 0, 160, 500, 2'000}},
             {7, {0, 0, 160, 500, 2'000}},
             {8, {0, 0, 100, 300, 1'200}},
             {9, {0, 0, 100, 300, 1'200}},
             {10, {0, 0, 80, 250, 1'000}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = 11,
    .scatter = kFree,
    .free_spins = {0, 0, 8, 12, 20},
    .multipliers = {1, 2, 3, 5, 10},
    .features = {{"x1", 201, 0, Post<1>},
                 {"x2", 202, 0, Post<2>},
                 {"x3", 203, 0, Post<3>},
                 {"x5", 204, 0, Post<5>},
                 {"x10", 205, 0, Post<10>}},
    .shape = OpenBottles,
});

}  // namespace
}  // namespace sandbox::slots
