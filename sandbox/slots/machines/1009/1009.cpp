#include "sandbox/slots/spin.h"

// Jumping Lessons: dolphins leap to the right and leave wilds where they were. In free spins they wait until
// three are together, or the last spin has come.
//
// Symbols: 1 to 5 the sea, 6 to 9 letters, 10 wild, 11 dolphin, 12 free spins.
// Extras: the cells of the dolphins; where they leap, also the cells of each one's way, in the order of their
// reels.
namespace sandbox::slots {
namespace {

constexpr int32 kWild = 10, kDolphin = 11, kFree = 12;
constexpr size_t kEnough = 3;

int64 Bit(const Spin& spin, int32 column, int32 row) {
    return int64(1) << (row * spin.machine.columns + column);
}

void KeepDolphins(Spin& spin) {
    // Those that leapt in the last spin are gone, and their wilds with them.
    if (spin.state.extras.size() > 1) spin.state.extras = Extras(List<int64>{0});
    if (!spin.IsFree()) return;
    spin.Change([&](int32 column, int32 row, int32 drawn) {
        return (spin.Value(0) & Bit(spin, column, row)) != 0 ? kDolphin : drawn;
    });
}

// Each is at least one reel further, and at most one row up or down.
int64 WayFrom(Spin& spin, int32 column, int32 row) {
    int64 way = 0;
    while ((column += 1 + spin.Roll(2)) < spin.machine.columns) {
        row = std::clamp(row + spin.Roll(3) - 1, 0, spin.rows - 1);
        way |= Bit(spin, column, row);
    }
    return way;
}

void Leap(Spin& spin) {
    const int64 dolphins = spin.Mask(kDolphin);
    List<int64> extras{spin.IsFree() ? dolphins : 0};
    const bool leaps =
        !spin.IsFree() || spin.state.free_remained == 0 || size_t(spin.Count(kDolphin)) >= kEnough;
    for (int32 column = 0; leaps && column < spin.machine.columns; ++column)
        for (int32 row = 0; row < spin.rows; ++row)
            if ((dolphins & Bit(spin, column, row)) != 0) extras.push_back(WayFrom(spin, column, row));
    spin.state.extras = Extras(extras);
}

void CountWaysAsWild(const Spin& spin, List<int32>& syms) {
    if (spin.state.extras.size() < 2) return;
    int64 wilds = spin.Mask(kDolphin);
    for (size_t i = 1; i < spin.state.extras.size(); ++i) wilds |= spin.state.extras[i];
    for (size_t i = 0; i < syms.size(); ++i)
        if (((wilds >> i) & 1) != 0) syms[i] = kWild;
}

template <int32 kDolphins>
void School(Spin& spin) {
    spin.DrawUntil([&] { return spin.Count(kFree) == 0; });
    spin.Spread(kDolphin, kDolphins, kDolphins);
}

const RegisterMachine machine1009({
    .id = 1009,
    .title = "Jumping Lessons",
    .strips =
        {ReadStrip(
             "8 2 8 1 9 7 8 2 7 6 7 5 6 7 8 4 2 6 3 1 5 3 9 12 6 9 5 8 7 4 6 1 3 6 4 9 8 9 8 9 7 4 5 9 3"),
         ReadStrip("12 3 9 4 8 6 7 10 6 9 4 7 9 8 9 6 5 4 5 8 1 2 5 6 8 7 2 9 3 12 7 8 2 6 9 5 1 4 8 7 6 1 3 "
                   "8 3 7 9"),
         ReadStrip(
             "10 7 3 9 3 5 6 5 6 7 8 5 4 2 4 6 8 2 7 8 6 8 6 9 3 2 5 9 8 6 9 3 7 1 4 9 7 8 1 7 12 9 8 1 4 9"),
         ReadStrip("7 4 6 3 1 2 9 5 3 9 7 1 3 7 5 7 8 4 6 7 12 8 4 9 6 9 6 2 8 10 8 5 8 3 8 7 12 4 6 9 6 2 5 "
                   "9 1 8 9"),
         ReadStrip(
             "9 8 4 7 6 3 7 9 8 5 1 3 2 6 7 9 3 5 2 8 6 5 1 6 9 12 8 7 8 4 7 8 9 2 8 6 4 9 6 3 4 7 1 9 5")},
    .free_strips =
        {ReadStrip(
             "3 7 5 7 3 5 9 11 1 9 2 8 6 7 2 8 3 6 8 7 1 8 6 9 4 6 8 4 9 7 9 1 9 6 8 9 7 5 3 6 2 8 4 5 4"),
         ReadStrip(
             "10 7 8 3 9 6 7 5 9 6 9 8 9 5 4 8 7 9 8 6 8 2 4 3 6 2 7 6 11 5 9 8 1 8 4 7 3 1 5 7 3 4 1 2 9 6"),
         ReadStrip(
             "9 8 3 2 9 8 2 1 4 8 9 8 4 8 4 9 1 7 9 5 10 7 6 3 6 3 1 4 8 6 3 7 6 5 7 9 5 9 7 8 6 7 2 6 5"),
         ReadStrip(
             "6 4 10 2 7 6 2 1 8 6 8 3 7 8 5 9 2 7 5 4 8 9 3 9 8 6 1 7 3 9 4 7 6 5 7 9 3 8 4 9 5 6 9 1 8"),
         ReadStrip(
             "8 7 8 9 3 9 2 4 6 1 9 2 5 6 5 6 4 8 7 8 6 9 1 9 5 7 6 9 7 9 8 7 2 4 8 3 1 3 5 3 8 6 4 7")},
    .pays = {{10, {0, 0, 620, 2'600, 11'400}},
             {1, {0, 0, 400, 1'400, 5'300}},
             {2, {0, 0, 320, 1'100, 3'900}},
             {3, {0, 0, 260, 880, 3'100}},
             {4, {0, 0, 230, 700, 2'500}},
             {5, {0, 0, 230, 700, 2'500}},
             {6, {0, 0, 120, 420, 1'600}},
             {7, {0, 0, 120, 420, 1'600}},
             {8, {0, 0, 79, 260, 970}},
             {9, {0, 0, 79, 260, 970}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .scatter = kFree,
    .free_spins = {0, 0, 8, 10, 15},
    .extras = {0},
    .features = {{"dolphin", 201, 180, School<1>},
                 {"dolphins", 202, 180, School<2>},
                 {"school", 203, 0, School<3>}},
    .hold = KeepDolphins,
    .shape = Leap,
    .count_as = CountWaysAsWild,
});

}  // namespace
}  // namespace sandbox::slots
