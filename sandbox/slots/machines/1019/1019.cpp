/*
 * Moves wilds through the free spins by a bit mask in the extras. The hold step reads the mask
 * left by the spin before and sets wilds one reel further left; the shape step then stores the
 * wilds of the finished grid for the next spin. Features that overwrite reels have to do so
 * between the two.
 */
#include "sandbox/slots/spin.h"

// Waddle Left: in free spins each wild walks one reel to the left, and off the edge. In the base game two or
// three reels may freeze into one, with one symbol all over it.
//
// Symbols: 1 to 5 the ice, 6 to 9 letters, 10 wild, 11 free spins.
// Extras: 8 the first frozen reel or -1, 9 how many there are, 10 the cells of the wilds.
namespace sandbox::slots {
namespace {

constexpr int32 kWild = 10, kFree = 11;
// Indexes into the extras. The list registered below needs its eleven entries to reach 10, and
// starts kBigReel at -1 because 0 is a real reel.
constexpr size_t kBigReel = 8, kBigSize = 9, kWalking = 10;

void Walk(Spin& spin) {
    // Cleared before Join can set them, or a block of an earlier spin would still be reported.
    spin.Value(kBigReel) = -1;
    spin.Value(kBigSize) = 0;
    if (!spin.IsFree()) return;
    const int32 columns = spin.machine.columns;
    spin.Change([&](int32 column, int32 row, int32 drawn) {
        // A cell is bit row * columns + column, so after the shift bit 1 is its right neighbour.
        // With five reels, a wild at column 3, row 1 is bit 8, and the cell at column 2 shifts by
        // 7 and finds it. The last column is left out: its next bit is column 0 of the row below.
        const int64 from_here = spin.Value(kWalking) >> (row * columns + column);
        return column + 1 < columns && (from_here & 2) != 0 ? kWild : drawn;
    });
}

// Holds walked and newly drawn wilds alike. One on column 0 has no cell to its left, so it ends
// there.
void RememberWilds(Spin& spin) { spin.Value(kWalking) = spin.Mask(kWild); }

void Join(Spin& spin, int32 start, int32 size) {
    // 1 to 9, so a block is never made of wilds or scatters.
    const int32 symbol = 1 + spin.Roll(9);
    for (int32 reel = start; reel < start + size; ++reel)
        spin.Fill(reel, std::vector<int32>(size_t(spin.rows), symbol));
    spin.Value(kBigReel) = start;
    spin.Value(kBigSize) = size;
}

template <int32 kSize>
void Freeze(Spin& spin) {
    spin.DrawUntil([&] { return spin.Count(kFree) == 0; });
    // The block must fit: of five reels, size 2 starts at 0 to 3, size 3 at 0 to 2.
    if (!spin.IsFree()) Join(spin, spin.Roll(spin.machine.columns - kSize + 1), kSize);
}

// The scatters lie on the first three reels.
void FreezeAndStart(Spin& spin) {
    FindFeature(spin.machine, "free")->start(spin);
    Join(spin, 3, 2);
}

void StartWithPenguins(Spin& spin) {
    FindFeature(spin.machine, "free")->start(spin);
    // One wild in a random row of each of the last two reels, so that some are there to walk: from
    // 3 and 4 they go to 2 and 3.
    for (const int32 reel : {3, 4}) {
        std::vector<int32> symbols = spin.Column(reel);
        symbols[size_t(spin.Roll(spin.rows))] = kWild;
        spin.Fill(reel, symbols);
    }
}

const RegisterMachine machine1019({
    .id = 1019,
    .title = "Waddle Left",
    .rows = 4,
    .strips =
        {ReadStrip(
             "6 9 2 5 3 7 8 5 7 1 8 9 6 4 7 2 9 8 6 4 3 8 5 7 8 9 5 4 2 8 9 6 8 7 11 6 9 3 9 1 4 1 6 3 7"),
         ReadStrip(
             "9 2 7 4 7 6 8 5 7 6 7 4 3 7 3 8 9 4 8 5 6 3 1 9 2 11 7 6 3 8 9 1 9 6 9 5 4 8 1 6 8 10 9 2 5 8"),
         ReadStrip(
             "8 6 8 3 2 4 2 7 4 9 6 8 3 5 6 7 5 4 9 5 11 2 9 7 6 8 7 6 8 1 8 3 5 1 3 4 9 6 7 9 7 9 10 1 8 9"),
         ReadStrip(
             "1 8 4 7 9 3 6 8 9 8 9 11 8 7 2 5 1 3 4 6 9 3 4 6 5 3 7 8 4 6 9 6 7 2 10 9 6 1 5 7 8 7 2 9 8 5"),
         ReadStrip("3 8 9 6 5 11 7 9 3 8 7 8 9 4 9 7 4 1 2 6 9 6 9 7 5 8 5 6 9 3 1 7 3 6 1 5 7 4 8 4 6 2 8 "
                   "10 8 2")},
    .free_strips =
        {ReadStrip("8 5 9 4 6 8 9 2 3 4 5 9 3 1 6 1 8 4 6 9 3 4 7 3 6 8 7 6 8 7 5 2 9 7 8 6 9 2 5 9 7 8 7 1"),
         ReadStrip(
             "8 2 3 8 7 4 3 7 5 3 5 8 4 1 6 9 6 5 8 7 1 6 9 10 9 7 2 9 6 8 9 3 7 1 2 8 9 8 5 6 4 6 7 9 4"),
         ReadStrip(
             "6 7 5 9 2 3 1 5 6 8 6 4 8 5 9 6 8 6 7 3 9 7 8 7 1 10 9 6 10 9 7 4 9 2 3 9 1 7 8 5 8 4 8 2 3 4"),
         ReadStrip("6 7 8 3 9 2 7 5 4 5 6 10 7 8 9 10 1 7 9 8 5 7 6 9 6 10 8 3 1 8 4 9 6 2 6 1 4 8 4 2 8 5 3 "
                   "7 9 3 9"),
         ReadStrip("3 8 7 5 3 8 6 1 5 3 8 4 8 9 4 10 7 2 10 2 4 2 8 9 7 9 7 9 10 9 7 1 4 10 6 8 3 7 9 6 1 5 "
                   "10 6 9 6 8 5 6")},
    .pays = {{10, {0, 0, 600, 3'000, 12'000}},
             {1, {0, 0, 350, 1'400, 6'200}},
             {2, {0, 0, 300, 1'050, 4'500}},
             {3, {0, 0, 260, 900, 3'600}},
             {4, {0, 0, 220, 700, 2'800}},
             {5, {0, 0, 220, 700, 2'800}},
             {6, {0, 0, 120, 380, 1'400}},
             {7, {0, 0, 120, 380, 1'400}},
             {8, {0, 0, 80, 250, 900}},
             {9, {0, 0, 80, 250, 900}}},
    .lines = ReadLines(kLinesOfFourRows),
    .wild = kWild,
    .scatter = kFree,
    .free_spins = {0, 0, 8, 10, 15},
    .extras = {0, 0, 0, 0, 0, 0, 0, 0, -1, 0, 0},
    .features = {{"big2", 201, 60, Freeze<2>},
                 {"big3", 202, 150, Freeze<3>},
                 {"big_free", 203, 0, FreezeAndStart},
                 {"penguins", 204, 0, StartWithPenguins}},
    .hold = Walk,
    .shape = RememberWilds,
});

}  // namespace
}  // namespace sandbox::slots
