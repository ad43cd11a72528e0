/*
 * Counts golden bison over a run of free spins and lets more animals pay as bison as the count
 * grows. The shape step has to update the counter before wins are counted, since the open panels
 * are not stored but worked out from it each time. The swap is made in the list of symbols handed
 * over for counting.
 */
#include "sandbox/slots/spin.h"

// Dusk Herd: golden bison of the free spins fill panels, and each full panel turns one more animal into
// bison.
//
// Symbols: 1 bison, 2 to 5 other animals, 6 to 11 letters, 12 wild, 13 free spins, 14 golden bison.
// Extras: golden bison so far in these free spins.
namespace sandbox::slots {
namespace {

constexpr int32 kBison = 1, kFree = 13, kGolden = 14;
// The order matters: the first panel turns 5, the fourth turns 2.
constexpr int32 kTurning[] = {5, 4, 3, 2};  // with each panel one more
// 19 / 4 gives 4 panels, one for each entry of kTurning. A higher limit would open panels with
// nothing left to turn.
constexpr int64 kOfPanel = 4, kMost = 19;

void Collect(Spin& spin) {
    if (spin.IsFree())
        spin.Raise(0, kMost, spin.Count(kGolden));
    else
        spin.Value(0) = 0;
}

// What has landed counts at once.
void CountAsBison(const Spin& spin, List<int32>& syms) {
    // Golden ones count as bison even before a panel is full; 14 has no row in pays.
    std::replace(syms.begin(), syms.end(), kGolden, kBison);
    // Whole panels only: 3 golden bison give none, 4 to 7 turn the 5s, 8 to 11 the 4s as well, and
    // from 16 on all four animals are turned.
    const int64 panels = spin.IsFree() ? spin.state.extras.front() / kOfPanel : 0;
    for (int64 panel = 0; panel < std::min<int64>(panels, std::size(kTurning)); ++panel)
        std::replace(syms.begin(), syms.end(), kTurning[panel], kBison);
}

// A panel opens, in free spins; else it starts some.
void LandGold(Spin& spin) {
    if (!spin.IsFree()) return FindFeature(spin.machine, "free")->start(spin);
    // Drawn first, as a later draw would replace the golden bison set below.
    spin.Draw();
    // One on each of the first four reels adds at least 4 to the count, enough to fill a panel
    // from any remainder: 3 before become 7 or more. Since kOfPanel also serves as the number of
    // reels here, it can't exceed the five there are.
    for (int32 column = 0; column < int32(kOfPanel); ++column)
        spin.Show(column, spin.Roll(spin.rows), kGolden);
}

// 14 lies only on the free strips and 13 only on the paid ones, so golden bison aren't drawn in
// the base game, nor scatters in free spins.
const RegisterMachine machine1021({
    .id = 1021,
    .title = "Dusk Herd",
    .rows = 4,
    .icon = _e_slot_icon_type::Hot,
    .strips = {ReadStrip("9 3 6 1 8 1 10 11 7 9 10 11 6 2 6 1 5 10 7 6 11 9 3 2 7 5 9 11 3 8 5 8 1 11 8 13 8 "
                         "10 4 2 4 10 9 4 7 5"),
               ReadStrip("2 11 9 4 9 6 4 9 2 10 3 7 13 2 5 8 6 10 8 4 7 10 11 3 7 9 5 8 1 8 6 1 12 11 9 3 5 "
                         "6 5 10 11 13 7 1 8 11 1 10"),
               ReadStrip("1 4 1 12 8 1 5 3 1 6 2 6 9 8 9 7 6 7 2 11 9 10 3 6 11 5 9 10 4 5 9 8 7 11 10 2 10 "
                         "3 11 5 8 4 11 13 10 7 8"),
               ReadStrip("10 1 3 11 5 10 4 11 8 7 5 3 6 10 9 12 1 7 2 5 8 13 7 6 3 1 6 8 2 9 10 8 4 11 13 6 "
                         "9 11 5 10 1 9 2 8 4 11 9 7"),
               ReadStrip("1 11 7 13 11 9 5 2 7 8 5 7 4 10 7 10 11 3 1 9 1 11 9 5 6 8 2 5 10 9 6 4 1 10 8 6 "
                         "11 4 8 10 2 3 9 3 8 6")},
    .free_strips = {ReadStrip("9 6 10 8 1 1 14 6 11 10 6 11 9 7 3 7 4 5 4 7 6 7 10 11 9 2 14 2 4 11 8 11 7 1 "
                              "1 5 9 2 6 11 10 8 9 1 1 3 10 8 10 3 5 9 5 8 1 1 8"),
                    ReadStrip("8 10 8 7 8 5 2 7 3 9 12 6 3 9 1 1 10 1 1 11 14 5 1 1 8 11 9 14 6 9 8 5 7 1 1 "
                              "9 11 6 2 10 3 7 9 4 10 4 5 6 11 6 11 2 10 4 7 8 11 10"),
                    ReadStrip("4 10 4 8 7 10 5 11 3 6 7 6 10 1 1 11 5 8 4 8 10 7 2 9 14 1 1 11 8 9 5 11 1 1 "
                              "2 9 11 1 1 10 6 5 9 7 11 10 6 2 9 3 6 12 8 3 7 14 9 8"),
                    ReadStrip("6 12 7 10 14 8 7 3 8 5 8 11 8 5 9 11 1 1 10 7 9 11 7 6 3 9 5 11 14 1 1 10 11 "
                              "9 1 1 4 10 2 4 6 11 9 8 10 6 2 3 1 1 5 10 8 2 7 6 4 9"),
                    ReadStrip("1 1 4 8 5 3 6 4 9 10 11 9 11 2 11 4 14 7 8 1 1 7 3 7 11 2 10 6 8 14 10 11 7 "
                              "10 8 9 6 5 9 11 3 5 1 1 8 2 6 7 10 9 6 1 1 9 5 10 8")},
    .pays = {{12, {0, 0, 1'000, 4'500, 18'000}},
             {1, {0, 0, 800, 3'000, 12'000}},
             {2, {0, 0, 500, 1'800, 6'400}},
             {3, {0, 0, 450, 1'500, 5'600}},
             {4, {0, 0, 360, 1'200, 4'400}},
             {5, {0, 0, 320, 1'000, 3'600}},
             {6, {0, 0, 180, 600, 2'200}},
             {7, {0, 0, 180, 600, 2'200}},
             {8, {0, 0, 130, 450, 1'600}},
             {9, {0, 0, 130, 450, 1'600}},
             {10, {0, 0, 100, 300, 1'200}},
             {11, {0, 0, 100, 300, 1'200}}},
    .lines = ReadLines(kLinesOfFourRows),
    .wild = 12,
    .scatter = kFree,
    .free_spins = {0, 0, 9, 12, 16},
    .extras = {0},
    .features = {{"gold", 201, 0, LandGold}},
    .shape = Collect,
    .count_as = CountAsBison,
});

}  // namespace
}  // namespace sandbox::slots
