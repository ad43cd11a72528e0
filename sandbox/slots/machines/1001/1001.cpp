/*
 * Registers the machine and the hooks that make its towers count. Whether a reel is a tower is
 * read from the grid each time, so nothing is stored between the steps. Multiply sets the
 * multiplier from the number of towers once the grid is drawn, and CountTowersAsWild changes only
 * the symbols used for counting wins. The forced features build towers outright or look for a grid
 * whose multiplied win fits.
 */
#include "sandbox/slots/spin.h"

// Five Towers: a reel full of bricks becomes a tower, which stands for every symbol. Each tower lifts the
// multiplier of all wins.
//
// Symbols: 1 bricks, 2 to 5 the castle's things, 6 to 10 letters, 11 wild, 12 free spins.
namespace sandbox::slots {
namespace {

constexpr int32 kBricks = 1, kWild = 11, kFree = 12;

bool IsTower(const std::vector<int32>& reel) {
    return std::all_of(reel.begin(), reel.end(), [](int32 symbol) { return symbol == kBricks; });
}

int32 Towers(const Spin& spin) {
    int32 towers = 0;
    for (int32 column = 0; column < spin.machine.columns; ++column) towers += IsTower(spin.Column(column));
    return towers;
}

// The cells run row by row: row 2 of column 1 is 2 * 5 + 1 = 11. Towers are looked up in the
// spin's grid and not in syms, so the wilds written here don't disturb the test.
void CountTowersAsWild(const Spin& spin, List<int32>& syms) {
    for (int32 column = 0; column < spin.machine.columns; ++column)
        for (int32 row = 0; IsTower(spin.Column(column)) && row < spin.rows; ++row)
            syms[size_t(row * spin.machine.columns + column)] = kWild;
}

void Multiply(Spin& spin) {
    const int32 towers = Towers(spin);
    // Two towers triple the wins. One to five towers give 2 to 6, the values listed in
    // multipliers, and 0 means none.
    spin.result.allwins_mul = towers > 0 ? towers + 1 : 0;
}

// From the left, so that they win.
template <int32 kTowers>
void Build(Spin& spin) {
    // Begins without towers, so that those filled in below are the only ones, and without free
    // spin symbols, so that none are left on the other reels.
    spin.DrawUntil([&] { return Towers(spin) == 0 && spin.Count(kFree) == 0; });
    for (int32 column = 0; column < kTowers; ++column) spin.Fill(column, {kBricks, kBricks, kBricks});
}

// Towers multiply it.
template <int32 kTotalBets>
void WinInAll(Spin& spin) {
    const int64 least = kTotalBets * spin.bet;
    spin.FindGrid([&] {
        // The same factor as in Multiply, but 1 without towers, so that plain wins count as they
        // are.
        const int64 win = spin.WinOfGrid() * (Towers(spin) + 1);
        // WinInAll<10> at a bet of 1,000 takes wins from 10,000 to 15,000. Three free spin symbols
        // would start free spins as well.
        return win >= least && win <= least * 3 / 2 && spin.Count(kFree) < 3;
    });
}

// Bricks lie in threes, as tall as a reel: one such run on each paid strip and two on each free
// one, so towers come more easily in free spins. The features from mini to epic reuse the names
// and ids of the common ones and are found before them, as the common ones don't reckon with
// towers here. With 0 for one_in, none of these features comes by itself.
const RegisterMachine machine1001({
    .id = 1001,
    .title = "Five Towers",
    .icon = _e_slot_icon_type::Normal,
    .poster = _e_slot_poster_type::Basic,
    .strips =
        {ReadStrip("3 7 10 4 8 5 6 10 6 9 8 10 1 1 1 8 5 9 4 12 8 6 10 9 4 7 2 7 6 10 7 9 2 3 9 5 8"),
         ReadStrip("9 12 8 5 10 6 11 2 9 10 4 5 10 8 10 5 9 12 6 9 8 9 2 6 7 6 7 3 7 4 3 8 7 1 1 1 4 10 8"),
         ReadStrip("7 6 2 7 9 10 8 9 8 12 4 7 4 9 8 5 3 6 7 11 3 10 6 9 5 9 10 5 6 4 8 10 1 1 1 2 10 8"),
         ReadStrip("12 9 8 7 4 10 9 4 6 2 7 8 2 9 5 6 10 5 8 1 1 1 5 9 10 3 6 7 8 10 4 6 12 3 8 11 7 9 10"),
         ReadStrip("4 6 10 12 4 9 8 2 10 8 10 8 1 1 1 9 3 9 5 4 7 8 3 9 10 6 7 6 7 8 5 6 5 7 9 2 10")},
    .free_strips =
        {ReadStrip("9 7 10 9 2 5 6 9 8 6 8 5 10 7 4 1 1 1 5 12 10 4 7 3 6 8 1 1 1 3 8 6 9 10 7 4 2"),
         ReadStrip("6 9 8 9 4 8 4 9 6 1 1 1 6 1 1 1 5 11 7 9 4 10 6 10 3 7 5 10 7 5 2 10 8 3 8 2 12 7"),
         ReadStrip("8 5 2 12 1 1 1 10 4 10 8 7 10 11 9 6 3 8 5 4 5 9 6 1 1 1 6 7 8 2 3 9 4 6 9 7 10 7"),
         ReadStrip("4 9 7 4 8 7 10 5 8 10 9 2 5 7 10 6 7 11 9 3 5 6 2 8 10 12 4 6 8 6 1 1 1 3 1 1 1 9"),
         ReadStrip("8 6 9 4 10 6 9 6 7 4 2 12 3 8 4 7 8 7 1 1 1 9 10 7 2 5 9 5 10 1 1 1 8 3 6 5 10")},
    .pays = {{11, {0, 0, 1'000, 5'000, 20'400}},
             {1, {0, 0, 100, 410, 1'600}},
             {2, {0, 0, 300, 1'000, 4'100}},
             {3, {0, 0, 250, 820, 3'100}},
             {4, {0, 0, 200, 610, 2'500}},
             {5, {0, 0, 170, 500, 2'000}},
             {6, {0, 0, 92, 300, 1'200}},
             {7, {0, 0, 92, 300, 1'200}},
             {8, {0, 0, 61, 200, 820}},
             {9, {0, 0, 61, 200, 820}},
             {10, {0, 0, 50, 160, 610}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .scatter = kFree,
    .free_spins = {0, 0, 8, 12, 20},
    .multipliers = {2, 3, 4, 5, 6},
    .features = {{"tower", 201, 0, Build<1>},
                 {"towers", 202, 0, Build<2>},
                 {"castle", 203, 0, Build<3>},
                 {"mini", 3, 0, WinInAll<5>},
                 {"big", 4, 0, WinInAll<10>},
                 {"huge", 5, 0, WinInAll<30>},
                 {"mega", 6, 0, WinInAll<50>},
                 {"epic", 7, 0, WinInAll<100>}},
    .shape = Multiply,
    .count_as = CountTowersAsWild,
});

}  // namespace
}  // namespace sandbox::slots
