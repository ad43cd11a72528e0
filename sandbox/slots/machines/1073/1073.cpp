/*
 * A paid spin with three scatters gives nine extras a count each and starts as many free spins as
 * they sum to, 9 to 27. Features plan a result by writing negative counts, which Play makes
 * positive as it awards them, so the sign tells planned counts from old ones. A tenth extra makes
 * free spins redraw until they win nothing. KeepWilds carries wilds over from the grid before, and
 * CountWildsAsOne lets both kinds count alike.
 */
#include "sandbox/slots/spin.h"

// Swing at Nine: nine paper horses each add one to three free spins. Wilds on the three middle reels stay
// until these end.
//
// Symbols: 1 to 6 the fiesta, 7 to 11 letters, 12 free spins, 21 and 22 wilds.
// Extras: what each horse adds; last, whether these free spins may win.
namespace sandbox::slots {
namespace {

constexpr int32 kFree = 12, kWild = 21, kLaterWild = 22;
// The horses' counts take indices 0 to 8, so the flag comes right after them; another horse would
// move it and lengthen .extras.
constexpr size_t kHorses = 9, kBarren = 9;

void KeepWilds(Spin& spin) {
    // The first free spin follows the paid grid, whose wilds must not stay. Of 9 spins 8 remain
    // during the first, and 8 + 1 == 9.
    const bool is_first = spin.state.free_remained + 1 == spin.state.free_total;
    if (!spin.IsFree() || is_first || spin.state.syms.size() != spin.result.syms.size()) return;
    spin.Change([&](int32 column, int32 row, int32 drawn) {
        const int32 before = spin.state.syms[size_t(row * spin.machine.columns + column)];
        const bool stays = column >= 1 && column <= 3 && (before == kWild || before == kLaterWild);
        return stays ? before : drawn;
    });
}

void CountWildsAsOne(const Spin&, List<int32>& syms) { std::ranges::replace(syms, kLaterWild, kWild); }

void Play(Spin& spin) {
    if (spin.IsFree()) {
        // Wilds are refused even where they win nothing, because KeepWilds would carry one on a
        // middle reel into the next spin.
        if (spin.Value(kBarren) != 0)
            spin.DrawUntil(
                [&] { return spin.WinOfGrid() == 0 && spin.Count(kWild) + spin.Count(kLaterWild) == 0; });
        return;
    }
    // One count is enough to look at, since Horses makes all nine negative. Without a plan, the
    // flag of an earlier barren series has to go, or the new one couldn't win.
    const bool is_planned = spin.Value(0) < 0;
    if (!is_planned) spin.Value(kBarren) = 0;
    if (spin.Count(kFree) < 3) return;
    int32 sum = 0;
    for (size_t i = 0; i < kHorses; ++i) {
        const int32 roll = spin.Roll(11);
        int64& count = spin.Value(i);
        // A planned count beats the roll: -3 becomes 3. Otherwise 8 of 11 rolls give 1, two give 2
        // and one gives 3.
        count = count < 0 ? -count : roll < 8 ? 1 : roll < 10 ? 2 : 3;
        sum += int32(count);
    }
    spin.StartFreeSpins(sum);
}

// All horses agree, or each count comes three times.
template <int32 kCount>
void Horses(Spin& spin) {
    FindFeature(spin.machine, "free")->start(spin);
    spin.Value(kBarren) = 0;
    // With kCount 0 the counts are -1, -2, -3 three times over, which Play turns into 18 free
    // spins; Horses<1> makes 9.
    for (size_t i = 0; i < kHorses; ++i) spin.Value(i) = kCount > 0 ? -kCount : -1 - int64(i % 3);
}

// Horses clears the barren flag, so it must be set afterwards; Play then leaves it because the
// counts are negative.
void WinNothing(Spin& spin) {
    Horses<1>(spin);
    spin.Value(kBarren) = 1;
}

// A reel full of wilds, in free spins; else it starts some.
void WildReel(Spin& spin) {
    if (!spin.IsFree()) return Horses<1>(spin);
    spin.Draw();
    // Column 2 is one that KeepWilds holds, so later free spins keep these wilds, too.
    spin.Fill(2, {kWild, kLaterWild, kWild});
}

// No free strip has a scatter, and Play starts nothing during free spins, so a series can't grow.
const RegisterMachine machine1073({
    .id = 1073,
    .title = "Swing at Nine",
    .strips = {ReadStrip("10 12 6 11 4 11 9 10 11 9 12 8 10 9 6 7 11 8 3 5 11 1 10 2 9 5 11 7 11 5 9 4 8 9 7 "
                         "10 3 7 2 6 9 8 12 10 1 8 11 10 4"),
               ReadStrip("10 1 11 9 21 9 11 10 9 5 9 7 21 8 10 9 10 4 8 6 3 2 5 3 9 8 11 7 21 11 1 7 9 11 6 "
                         "4 10 11 10 2 10 11 8 7 6 8 5 11 4"),
               ReadStrip("11 21 11 9 2 10 9 8 1 11 6 11 2 7 6 21 11 5 3 9 3 10 5 12 7 9 7 10 11 8 10 9 11 4 "
                         "11 8 4 10 8 10 12 8 5 9 12 4 7 9 21 6 1 10"),
               ReadStrip("21 9 6 10 11 5 10 9 6 21 5 10 9 10 7 2 9 7 11 6 8 7 11 10 7 9 11 8 9 4 21 3 11 3 2 "
                         "8 9 8 4 11 1 5 10 1 8 4 11 10 11"),
               ReadStrip("7 10 2 8 12 11 8 9 3 9 12 10 5 10 11 7 8 2 10 8 9 11 4 1 9 6 7 9 10 4 12 11 3 6 11 "
                         "9 11 12 5 10 11 1 10 6 9 11 8 7 5 4")},
    .free_strips = {ReadStrip("7 11 5 6 3 9 2 7 10 1 6 4 10 4 9 6 8 7 9 8 1 10 6 9 4 8 10 8 3 2 1 5 11 9 10 "
                              "2 11 5 10 7 9 11 8 7 11 4 11 3 5"),
                    ReadStrip("3 7 9 10 5 10 11 5 3 7 10 2 6 10 6 5 22 1 4 11 21 10 9 3 9 2 8 9 5 11 1 11 9 "
                              "10 7 4 8 2 6 11 7 9 8 4 7 4 8 6 11 1 8"),
                    ReadStrip("8 5 11 8 3 9 5 3 10 2 11 6 22 4 6 11 10 9 7 10 4 9 7 5 1 4 7 11 4 1 8 9 10 2 "
                              "8 9 6 10 9 3 6 5 11 21 11 1 8 7 2 10 7"),
                    ReadStrip("2 9 8 4 2 9 8 10 8 6 3 7 10 4 7 9 10 6 4 7 6 5 11 6 7 11 1 3 7 22 5 9 5 11 10 "
                              "1 11 9 4 5 10 8 10 21 11 9 2 3 11 8 1"),
                    ReadStrip("1 7 10 3 10 5 9 11 5 6 8 4 8 3 4 9 10 11 2 6 11 7 1 4 7 11 2 5 3 11 10 9 6 1 "
                              "9 10 9 11 8 5 9 4 2 8 6 7 10 8 7")},
    .pays = {{21, {0, 0, 500, 2'500, 10'000}},
             {1, {0, 0, 450, 1'500, 6'200}},
             {2, {0, 0, 360, 1'100, 4'200}},
             {3, {0, 0, 300, 900, 3'500}},
             {4, {0, 0, 265, 800, 2'800}},
             {5, {0, 0, 235, 700, 2'500}},
             {6, {0, 0, 235, 700, 2'500}},
             {7, {0, 0, 145, 450, 1'500}},
             {8, {0, 0, 145, 450, 1'500}},
             {9, {0, 0, 85, 270, 1'000}},
             {10, {0, 0, 85, 270, 1'000}},
             {11, {0, 0, 75, 220, 800}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .scatter = kFree,
    .extras = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
    .features = {{"ones", 201, 0, Horses<1>},
                 {"counts", 202, 0, Horses<0>},
                 {"nothing", 203, 0, WinNothing},
                 {"wilds", 204, 0, WildReel}},
    .offers = {{"free", 46}},
    .hold = KeepWilds,
    .shape = Play,
    .count_as = CountWildsAsOne,
});

}  // namespace
}  // namespace sandbox::slots
