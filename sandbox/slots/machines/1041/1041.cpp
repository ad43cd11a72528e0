/*
 * Keeps a small state machine for each reel in the extras and lets it decide which reels are
 * golden. PourGold, the hold step, turns the strips and visible cells of golden reels into golden
 * symbols; Collect, the shape step, reads the grid, moves each reel's counters on and keeps the
 * stars. CountGoldAsWild makes golden symbols count as wilds. The counters that Collect leaves
 * behind are what PourGold goes by on the next spin, so both must agree on what 0 and -1 mean.
 */
#include "sandbox/slots/spin.h"

// Two Bars Short: gold bars fill three places over each reel, at each bet anew. The third bar turns the reel
// golden for three spins, in which all its symbols are wild; bars that land meanwhile start it again. Trains
// bring free spins and stars. Ten stars make them super free spins, where a single bar is enough.
//
// Symbols: 1 to 5 letters, 6 to 11 the town, 12 wild, 13 train, 14 to 16 one to three bars. From 18 on the
// golden ones, in the same order. Extras: the stars; for each reel its bars; for each reel the golden spins
// still to come, or -1.
namespace sandbox::slots {
namespace {

// Adding kToGold makes a symbol golden: 1 becomes 18, and the triple bar 16 becomes 33. It has to
// stay above the highest plain symbol, because IsGolden tells the two kinds apart by this number
// alone.
constexpr int32 kWild = 12, kTrain = 13, kBar = 14, kToGold = 17;
constexpr size_t kStars = 0, kBars = 1, kGoldenSpins = 6;
// For a reel's golden spins, kNone is not the same as 0. With 0 the last golden spin has been
// played and the three bars are still stored; with kNone the reel is plain and collects bars.
constexpr int64 kFull = 3, kNone = -1, kStarsForSuper = 10;

bool IsGolden(int32 symbol) { return symbol > kToGold; }
// A train becomes a golden wild, 12 + 17 = 29, so golden reels never add to the count of trains.
int32 GoldOf(int32 symbol) { return (symbol == kTrain ? kWild : symbol) + kToGold; }
// Plain and golden bars give the same number: 15 is 15 - 14 + 1 = 2, and 32 is first taken back to
// 15. Symbols below the bars would come out at zero or less and are held at 0.
int64 BarsOf(int32 symbol) { return std::max((IsGolden(symbol) ? symbol - kToGold : symbol) - kBar + 1, 0); }

// The stars stay at ten or more for as long as the super free spins last, since this test is their
// only mark. Collect takes the ten away at the end.
bool IsSuper(const Spin& spin) { return spin.IsFree() && spin.state.extras[kStars] >= kStarsForSuper; }

void PourGold(Spin& spin) {
    // True on the first free spin only: of 12 in total, 11 remain.
    const bool super_starts = IsSuper(spin) && spin.state.free_remained + 1 == spin.state.free_total;
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        int64 &bars = spin.Value(kBars + size_t(column)), &left = spin.Value(kGoldenSpins + size_t(column));
        // Bars that were waiting are enough at once when super free spins start. A reel that is
        // still golden keeps its count, and one at 0 is left out, as its three bars are already
        // used up.
        if (super_starts && bars > 0 && left == kNone) bars = left = kFull;
        Strip& strip = spin.strips[size_t(column)];
        // The first symbol speaks for the whole strip, since a strip is converted all at once.
        // Without this test a second call would add kToGold again and make 35 out of 18.
        if (left <= 0 || IsGolden(strip.front())) continue;
        std::ranges::transform(strip, strip.begin(), GoldOf);
        for (int32 row = 0; row < spin.rows; ++row) {
            // The cells already in the result must change with the strip, or the reel would show
            // plain symbols while it counts as golden.
            int32& cell = spin.result.syms[size_t(row * spin.machine.columns + column)];
            cell = GoldOf(cell);
        }
    }
}

// Moves one reel on by a spin. A filled reel starts at 3 and goes to 2, 1 and 0 over its three
// golden spins; the spin after that clears the bars, goes to -1 and collects from nothing.
void CollectBars(Spin& spin, int32 column) {
    int64 &bars = spin.Value(kBars + size_t(column)), &left = spin.Value(kGoldenSpins + size_t(column));
    int64 landed = 0;
    for (const int32 symbol : spin.Column(column)) landed += BarsOf(symbol);
    // This has to come before the count goes down: after the third golden spin it also stands at
    // 0, but a bar landing in that very spin must still find the reel golden.
    if (left == 0) bars = 0;
    if (left >= 0) --left;
    if (landed == 0) return;
    // A count of 0 or more here means that this spin was golden, so one bar fills the reel again.
    // In super free spins one bar does so on a plain reel too. Otherwise bars add up, and any
    // beyond three are lost: 2 and a double bar give 3.
    bars = left >= 0 || IsSuper(spin) ? kFull : std::min(bars + landed, kFull);
    if (bars == kFull) left = kFull;
}

void Collect(Spin& spin) {
    // The reels come before the stars, so in the free spin that brings the tenth star a single bar
    // is not yet enough.
    for (int32 column = 0; column < spin.machine.columns; ++column) CollectBars(spin, column);
    const int32 trains = spin.Count(kTrain);
    // Three, four and five trains give one, two and three stars.
    if (spin.is_paid && trains >= 3) spin.Value(kStars) += trains - 2;
    // Three trains in the last spin prolong the free spins, so the stars are kept until a last
    // spin without them. Stars beyond ten stay for the next time: 12 become 2.
    if (IsSuper(spin) && spin.state.free_remained == 0 && trains < 3) spin.Value(kStars) -= kStarsForSuper;
}

void CountGoldAsWild(const Spin&, List<int32>& syms) { std::ranges::replace_if(syms, IsGolden, kWild); }

// --- What can be asked for

void LandBar(Spin& spin) {
    // Counts plain single bars only; a double or triple bar may still be in the grid.
    spin.DrawUntil([&] { return spin.Count(kBar) == 1; });
}

// The first reel that isn't golden gets its third bar.
void FillReel(Spin& spin) {
    spin.Draw();
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        // Golden reels are passed over. If all are golden, the result is just the draw.
        if (spin.Value(kGoldenSpins + size_t(column)) > 0) continue;
        spin.Value(kBars + size_t(column)) = kFull - 1;
        // With 0 left here, CollectBars would first clear the two bars, and the one shown below
        // would be the first instead of the third.
        spin.Value(kGoldenSpins + size_t(column)) = kNone;
        spin.Show(column, spin.Roll(spin.rows), kBar);
        return;
    }
}

// A bar lands on a golden reel, or else on one that becomes golden with it.
void RefillReel(Spin& spin) {
    // The symbol asked for is 14 + 17 = 31, which is on a strip only after PourGold has turned it
    // golden. If no reel can show it, FillReel draws anew and fills a plain one.
    spin.Draw();
    for (int32 column = 0; column < spin.machine.columns; ++column)
        if (spin.Show(column, spin.Roll(spin.rows), kBar + kToGold)) return;
    FillReel(spin);
}

template <int32 kTrains, int64 kStarsBefore>
void SendTrains(Spin& spin) {
    if (!spin.IsFree()) spin.Value(kStars) = kStarsBefore;  // else it would decide whether they are super
    // The draw must have no trains of its own, or there could be more than were asked for.
    spin.DrawUntil([&] { return spin.Count(kTrain) == 0 && spin.WinOfGrid() == 0; });
    // Only a reel that did show a train is counted. A golden strip has none left, so the next reel
    // takes its turn.
    for (int32 column = 0, shown = 0; column < spin.machine.columns && shown < kTrains; ++column)
        if (spin.Show(column, spin.Roll(spin.rows), kTrain)) ++shown;
}

// The bars and golden spins, extras 1 to 10, are kept for each bet, while the stars at 0 are
// shared by all bets. On the free strips reels two and four have no train, so three reels at most
// can bring trains there.
const RegisterMachine machine1041({
    .id = 1041,
    .title = "Two Bars Short",
    .upright = false,
    .strips =
        {ReadStrip("7 3 9 1 4 3 5 6 3 11 1 13 8 6 8 7 6 8 6 1 1 11 8 3 5 11 5 2 3 5 4 1 2 7 5 2 9 2 10 8 4 "
                   "10 5 2 10 2 4 7 5 2 4 3 1 2 6 3 9 2 9 6 8 2 1 5 11 2 3 1 4 2 13 4 3 1 7 3 8 5 1 7 4 5 1 "
                   "10 3 14 9 1 11 9 7 4 13 11 2 1 7 10 2 5 4 5 6 9 4 6 4 10 1 9 8 3 14"),
         ReadStrip("1 5 2 7 11 6 14 4 5 1 12 3 2 8 1 5 1 2 3 7 8 2 11 2 1 10 5 4 9 5 13 8 1 3 8 13 2 6 1 9 6 "
                   "10 3 7 4 2 8 11 2 4 14 2 1 6 9 7 4 10 5 2 5 12 3 4 8 3 11 3 11 5 3 7 3 10 13 9 10 4 9 1 "
                   "12 8 1 6 10 2 7 1 1 3 5 1 4 9 6 7 9 4 8 5 3 9 2 6 4 5 1 6 7 4 5 2 2 12 11 4 3"),
         ReadStrip("10 2 1 10 1 4 10 1 10 2 7 2 6 4 5 12 10 8 3 1 6 8 6 13 1 5 9 6 11 9 7 3 11 7 9 13 2 14 4 "
                   "13 9 8 1 6 12 1 3 6 8 3 9 2 3 2 1 5 1 4 2 8 9 5 7 3 11 6 3 2 4 2 5 1 5 4 12 4 11 2 9 3 "
                   "14 5 4 2 2 5 4 7 8 2 7 4 7 6 11 8 13 1 3 12 3 11 5 4 9 3 7 8 5 1 10 4 3 5 2 1 5 1"),
         ReadStrip("12 1 8 4 7 10 6 5 11 7 9 3 8 3 2 13 5 2 1 2 12 2 1 5 3 4 10 6 9 2 4 11 10 4 2 6 3 2 7 2 "
                   "3 5 4 2 3 4 5 11 12 8 3 10 9 4 11 5 1 6 5 4 1 7 5 8 10 7 8 7 3 2 13 2 6 4 3 1 5 15 9 1 5 "
                   "7 2 1 11 6 11 1 9 1 3 14 1 2 8 4 1 7 9 6 3 1 13 9 1 8 4 6 5 9 12 8 5 2 3 10 4"),
         ReadStrip("1 5 1 8 3 5 2 6 3 13 1 9 4 6 11 10 1 9 7 4 2 1 13 2 8 5 1 8 16 6 4 3 4 3 1 11 2 4 5 4 1 "
                   "9 5 10 1 10 10 11 3 9 3 5 8 6 2 7 5 1 6 4 3 1 7 8 3 2 8 2 3 1 9 7 2 4 14 7 11 9 2 5 9 10 "
                   "5 7 11 5 4 3 13 7 6 9 10 6 3 2 7 2 8 4 5 4 2 4 2 5 2 3 1 6 8 1 11")},
    .free_strips =
        {ReadStrip("7 8 2 7 11 3 8 6 10 11 2 1 6 9 4 7 6 4 10 9 6 2 5 2 5 2 11 13 1 1 7 3 4 1 4 2 5 8 3 2 1 "
                   "2 4 9 5 8 5 9 10 2 1 2 5 8 3 14 10 6 3 11 9 3 1 10 9 11 10 5 9 4 7 3 1 3 4 7 5 8 2 6 8 "
                   "11 6 1 6 8 7 4 10 3 8 9 4 6 5 11 13 5 10 3 11 7 4 1 7 9 1"),
         ReadStrip("3 9 5 8 7 2 9 7 12 7 9 3 8 1 2 5 8 7 12 14 1 2 1 4 8 5 1 7 3 9 10 6 2 3 2 6 12 6 12 2 9 "
                   "7 5 10 3 6 7 4 10 6 2 6 12 4 11 1 7 1 12 6 2 9 5 11 4 2 9 4 10 7 6 3 8 1 8 4 10 2 9 4 12 "
                   "3 10 5 8 5 1 11 3 6 12 10 4 10 5 2 1 3 11 4 8 1 5 11 5 11 1 3 9 4 12 11 11 8"),
         ReadStrip("10 11 4 2 11 1 7 12 6 7 3 4 10 8 1 8 6 11 12 4 9 2 4 9 1 15 3 13 8 10 11 5 9 3 12 6 1 7 "
                   "5 10 9 3 9 10 11 7 3 7 1 10 6 5 2 9 1 6 5 7 4 12 5 4 5 2 1 2 8 8 4 8 2 11 3 9 3 5 7 5 12 "
                   "1 4 2 6 1 12 9 11 2 5 6 8 4 3 13 1 2 8 1 12 2 6 7 6 5 12 2 12 10 8 10 4 3 9 7 11 3"),
         ReadStrip("1 6 2 7 2 1 9 11 4 9 4 1 4 2 5 8 4 3 1 7 11 2 1 8 3 12 8 4 5 9 12 10 7 5 10 1 5 2 6 8 12 "
                   "11 12 7 5 9 4 6 5 8 4 7 3 12 11 5 9 3 9 14 8 1 3 6 3 11 6 6 5 2 7 2 6 1 12 6 12 7 11 5 3 "
                   "10 2 7 6 4 10 8 11 2 10 12 11 1 8 3 10 1 9 2 9 3 10 12 10 2 5 1 8 4 9 4 3 7"),
         ReadStrip("1 7 9 10 1 5 3 9 6 1 7 10 2 8 4 10 2 1 8 11 4 3 8 11 3 2 7 11 2 4 11 10 7 8 6 1 6 4 11 8 "
                   "7 6 10 1 3 2 4 10 13 4 11 3 11 5 11 5 10 2 9 1 8 1 6 4 2 3 6 8 7 9 5 8 7 14 9 7 5 8 4 3 "
                   "13 3 7 3 2 4 1 6 5 2 9 6 1 5 4 6 5 2 10 9 9 5 9 1 3 2 5")},
    .pays = {{12, {0, 0, 280, 1'100, 5'000}},
             {11, {0, 0, 280, 1'100, 5'000}},
             {10, {0, 0, 220, 800, 3'500}},
             {9, {0, 0, 180, 600, 2'200}},
             {8, {0, 0, 150, 500, 1'800}},
             {7, {0, 0, 130, 400, 1'400}},
             {6, {0, 0, 130, 400, 1'400}},
             {5, {0, 0, 80, 220, 700}},
             {4, {0, 0, 80, 220, 700}},
             {3, {0, 0, 60, 160, 500}},
             {2, {0, 0, 60, 160, 500}},
             {1, {0, 0, 50, 120, 400}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .scatter = kTrain,
    .free_spins = {0, 0, 12, 25, 50},
    .extras = {0, 0, 0, 0, 0, 0, kNone, kNone, kNone, kNone, kNone},
    .extras_of_bet = {{kBars, 11}},
    .features = {{"bar", 201, 0, LandBar},
                 {"gold", 202, 0, FillReel},
                 {"refill", 203, 0, RefillReel},
                 {"super", 204, 0, SendTrains<3, 9>},
                 {"free25", 205, 0, SendTrains<4, 4>},
                 {"super50", 206, 0, SendTrains<5, 9>}},
    .hold = PourGold,
    .shape = Collect,
    .count_as = CountGoldAsWild,
});

}  // namespace
}  // namespace sandbox::slots
