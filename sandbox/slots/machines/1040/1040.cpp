/*
 * Draws reels on which stars start free spins and, during those, turn their whole reels wild.
 * StartOrShow counts the reels with a star, grants the free spins and may mark a good win for a
 * show in two extras. CountStarReelsAsWild changes the symbols that wins are counted from. The
 * features prepare results to be asked for; PlayShow writes the same two extras, which StartOrShow
 * then leaves as they are.
 */
#include "sandbox/slots/spin.h"

// Lights Down: in free spins, reels with a star spin again and land three wilds each. Good results may come
// with a light show.
//
// Symbols: 1 and 2 bars, 3 dancer, 4 and 5 sevens, 6 wild, 7 star.
// Extras, of one result each: whether a show may come, and how the reels stop after it: as usual, all at
// once, or fast.
namespace sandbox::slots {
namespace {

constexpr int32 kRedSeven = 5, kWild = 6, kStar = 7;
constexpr size_t kShow = 0, kStop = 1;

bool HasStar(const Spin& spin, int32 column) { return std::ranges::count(spin.Column(column), kStar) > 0; }

// A reel counts once, however many stars it shows, so that the sum can be compared with the number
// of reels needed.
int32 StarReels(const Spin& spin) {
    int32 reels = 0;
    for (int32 column = 0; column < spin.machine.columns; ++column) reels += HasStar(spin, column);
    return reels;
}

void StartOrShow(Spin& spin) {
    if (!spin.is_paid) return;
    const int32 stars = StarReels(spin);
    if (stars >= 3) spin.StartFreeSpins(stars == 3 ? 8 : stars == 4 ? 12 : 20);
    // A show that is already set was chosen by PlayShow, and a roll here would replace its way of
    // stopping. Otherwise the win must reach three bets, and then one in four gets a show: at a
    // bet of 100, a win of 299 gets none.
    if (spin.Value(kShow) > 0 || spin.WinOfGrid() < 3 * spin.bet || spin.Roll(4) != 0) return;
    spin.Value(kShow) = 1;
    spin.Value(kStop) = spin.Roll(3);
}

void CountStarReelsAsWild(const Spin& spin, List<int32>& syms) {
    if (!spin.IsFree() || spin.result.free_start) return;
    // The test reads the reels through spin, while the wilds go into syms, which is stored row by
    // row: with five columns, row 2 of column 3 is at 2 * 5 + 3 = 13.
    for (int32 column = 0; column < spin.machine.columns; ++column)
        for (int32 row = 0; HasStar(spin, column) && row < spin.rows; ++row)
            syms[size_t(row * spin.machine.columns + column)] = kWild;
}

// --- What can be asked for

template <int64 kHow>
void PlayShow(Spin& spin) {
    // With three star reels StartOrShow would begin free spins on top of the show, so such draws
    // are thrown away.
    spin.DrawUntil([&] { return spin.WinOfGrid() > 0 && StarReels(spin) < 3; });
    spin.Value(kShow) = 1;
    spin.Value(kStop) = kHow;
}

// In free spins, three of them pay enough for a show.
template <int32 kReels>
void ShowStars(Spin& spin) {
    // Ten bets are well over the three that StartOrShow asks for, but its roll of one in four
    // still decides whether the show comes.
    const bool is_good = spin.IsFree() && kReels > 2;
    spin.DrawUntil(
        [&] { return StarReels(spin) == kReels && (!is_good || spin.WinOfGrid() >= 10 * spin.bet); });
}

// At most one reel has a star, and the first four are then overwritten, so no free spins can
// start. Each line holds at least four of these sevens, and five where the last reel adds another
// or a wild.
void LandSevens(Spin& spin) {
    spin.DrawUntil([&] { return StarReels(spin) < 2; });
    for (int32 column = 0; column < 4; ++column)
        spin.Fill(column, std::vector<int32>(size_t(spin.rows), kRedSeven));
}

// The paid strips have wilds on the three middle reels only, the free ones on all five.
const RegisterMachine machine1040({
    .id = 1040,
    .title = "Lights Down",
    .strips =
        {ReadStrip("1 1 4 4 4 2 2 3 3 1 1 5 5 5 4 4 4 1 1 2 2 3 3 1 1 2 2 1 1 5 5 5 2 2 3 3 7 1 1 7 2 2 3 3"),
         ReadStrip(
             "1 1 2 2 5 5 5 1 1 5 5 5 2 2 1 1 2 2 1 1 3 3 2 2 3 3 7 6 6 6 3 3 4 4 4 1 1 4 4 4 1 1 3 3 2 2"),
         ReadStrip(
             "6 6 6 3 3 1 1 4 4 4 1 1 4 4 4 2 2 1 1 7 5 5 5 2 2 1 1 3 3 2 2 3 3 2 2 7 2 2 3 3 1 1 5 5 5 1 1"),
         ReadStrip(
             "2 2 5 5 5 3 3 4 4 4 2 2 3 3 1 1 3 3 1 1 2 2 7 3 3 1 1 5 5 5 6 6 6 1 1 2 2 1 1 2 2 4 4 4 1 1"),
         ReadStrip(
             "7 3 3 1 1 2 2 1 1 3 3 2 2 1 1 7 4 4 4 2 2 3 3 1 1 2 2 4 4 4 2 2 3 3 1 1 5 5 5 1 1 5 5 5")},
    .free_strips =
        {ReadStrip(
             "5 5 5 1 1 3 3 1 1 3 3 2 2 3 3 2 2 6 6 6 1 1 5 5 5 3 3 4 4 4 2 2 1 1 2 2 4 4 4 1 1 2 2 7 1 1 7"),
         ReadStrip(
             "5 5 5 4 4 4 2 2 1 1 3 3 2 2 1 1 3 3 7 1 1 7 1 1 2 2 4 4 4 1 1 2 2 3 3 2 2 6 6 6 1 1 5 5 5 3 3"),
         ReadStrip(
             "1 1 4 4 4 5 5 5 1 1 3 3 2 2 3 3 1 1 2 2 1 1 7 2 2 3 3 2 2 4 4 4 7 1 1 5 5 5 6 6 6 1 1 3 3 2 2"),
         ReadStrip(
             "2 2 1 1 2 2 3 3 2 2 3 3 6 6 6 1 1 2 2 7 3 3 1 1 2 2 1 1 7 1 1 5 5 5 1 1 4 4 4 3 3 5 5 5 4 4 4"),
         ReadStrip("3 3 2 2 7 6 6 6 1 1 3 3 4 4 4 2 2 1 1 3 3 1 1 5 5 5 1 1 2 2 3 3 2 2 4 4 4 7 1 1 5 5 5 1 "
                   "1 2 2")},
    .pays = {{6, {0, 0, 140, 500, 2'500}},
             {5, {0, 0, 100, 400, 1'800}},
             {4, {0, 0, 80, 340, 1'400}},
             {3, {0, 0, 50, 200, 700}},
             {2, {0, 0, 30, 100, 350}},
             {1, {0, 0, 30, 80, 250}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .extras = {0, 0},
    .fleeting_extras = 2,
    .features = {{"free", 10, 0, ShowStars<3>},
                 {"show0", 201, 0, PlayShow<0>},
                 {"show1", 202, 0, PlayShow<1>},
                 {"show2", 203, 0, PlayShow<2>},
                 {"stars2", 204, 0, ShowStars<2>},
                 {"stars3", 206, 0, ShowStars<3>},
                 {"sevens", 205, 0, LandSevens}},
    .shape = StartOrShow,
    .count_as = CountStarReelsAsWild,
});

}  // namespace
}  // namespace sandbox::slots
