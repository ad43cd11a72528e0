/*
 * Pays bears by how many lie on the grid, and in free spins lets a running count of golden bears
 * change the symbols. TurnToBears is the hold hook and Shape1083 the shape hook. They meet in the
 * extra kCollected, which Collect raises at the end of a free spin and TurnToBears reads to decide
 * which symbols become bears. Outside free spins only the bear pay applies. In free spins the line
 * wins are multiplied and listed here as well.
 */
#include <bit>

#include "sandbox/slots/spin.h"

// Bear With Us: bears pay wherever they lie. In free spins, golden ones fill a comb, and at each of its marks
// one more symbol turns into bears. Honey jars there multiply what they are part of.
//
// Symbols: 1 to 4 the forest, 6 to 10 letters, 11 bear, 12 tent, 13 honey jar, 14 to 17 the same with a
// multiplier, 18 golden bear.
namespace sandbox::slots {
namespace {

// The extras begin with the grid of free spins.
constexpr size_t kCollected = 20, kMultiple = 21, kCount = 22;
constexpr int32 kBear = 11, kTent = 12, kJar = 13, kLastJar = 17, kGoldenBear = 18;
constexpr int32 kFewestBears = 5, kBearPay = 1, kMoreSpins = 5;
// Marks and kTurned go by the same index: 3 golden bears turn symbol 4, 6 turn symbol 3, 10 turn
// symbol 2 and 15 turn symbol 1.
constexpr int64 kCells = 15, kMarks[] = {3, 6, 10, 15};
constexpr int32 kTurned[] = {4, 3, 2, 1}, kTimes[] = {0, 2, 3, 4, 5};
// The first entry is for kFewestBears cells and the last for 20, the whole grid of five reels and
// four rows. A larger grid would need more entries.
constexpr int64 kBearPays[] = {
    100,  160,  230,  320,  480,   700,   1000,  1600,
    2300, 3500, 5000, 8000, 12000, 18000, 25000, 50000};  // in hundredths of the total bet

// The marks ascend, so the loop ends at the first one not reached. With 10 collected, symbols 4, 3
// and 2 turn and symbol 1 stays. The strips are changed as well as the grid, so that both show the
// same symbols.
void TurnToBears(Spin& spin) {
    for (size_t i = 0; spin.IsFree() && i < std::size(kMarks) && spin.Value(kCollected) >= kMarks[i]; ++i) {
        std::ranges::replace(spin.result.syms, kTurned[i], kBear);
        for (Strip& strip : spin.strips) std::ranges::replace(strip, kTurned[i], kBear);
    }
}

bool IsJar(int32 symbol) { return symbol >= kJar && symbol <= kLastJar; }

// Bit n of cells stands for place n in result.syms. Multipliers add up: jars 14 and 15 give 2 + 3
// = 5, not 6. A plain jar adds 0, and the floor of 1 leaves a pay without multipliers as it is.
int32 MultipleOf(const Spin& spin, int64 cells) {
    int32 sum = 0;
    for (size_t cell = 0; cell < spin.result.syms.size(); ++cell)
        if (const int32 symbol = spin.result.syms[cell]; cells >> cell & 1 && IsJar(symbol))
            sum += kTimes[symbol - kJar];
    return std::max(sum, 1);
}

void PayBears(Spin& spin) {
    int64 cells = spin.Mask(kBear) | spin.Mask(kGoldenBear);
    // This must come before the jars join the mask, or jars without a bear would pay.
    if (cells == 0) return;
    for (int32 jar = kJar; jar <= kLastJar; ++jar) cells |= spin.Mask(jar);
    const int32 count = std::popcount(uint64_t(cells));
    if (count < kFewestBears) return;
    // Four bears and a jar 15 make 5 cells: 100 hundredths are one total bet, times 3. Multiplying
    // by the bet before dividing keeps the fractions of a bet.
    const int64 pay = kBearPays[count - kFewestBears] * spin.bet / 100;
    spin.AddPay(pay * MultipleOf(spin, cells), kBearPay, cells);
}

void PayLines(Spin& spin) {
    for (SlotPay pay : spin.Wins()) {
        pay.mul = MultipleOf(spin, pay.pos);
        pay.pay *= pay.mul;
        spin.result.pays.push_back(pay);
    }
    // The line wins are in result.pays already, with their multipliers, so the grid must not be
    // counted again. Collect therefore looks after the tents itself.
    spin.counts_grid = false;
}

// The last cell of the comb brings one more spin.
void Collect(Spin& spin) {
    if (spin.Raise(kCollected, kCells, spin.Count(kGoldenBear))) spin.StartFreeSpins(1);
    if (spin.Count(kTent) >= 3) spin.StartFreeSpins(kMoreSpins);
    // Checked after both grants, as they can prolong the round. The comb is emptied only when no
    // free spin is left.
    if (spin.state.free_remained == 0) spin.Value(kCollected) = 0;
}

void Shape1083(Spin& spin) {
    // The 20 symbols fill exactly the extras below kCollected. One more would overwrite the count.
    std::ranges::copy(spin.result.syms, spin.state.extras.begin());
    PayBears(spin);
    if (!spin.IsFree()) return;
    PayLines(spin);
    // All bits of -1 are set, so this sums the jars of the whole grid, whether they won or not.
    spin.Value(kMultiple) = MultipleOf(spin, -1);
    Collect(spin);
}

// --- What can be asked for

template <int32 kBears>
void ShowBears(Spin& spin) {
    spin.Draw();
    spin.Spread(spin.IsFree() ? kGoldenBear : kBear, kBears);
}

// Free spins with so many bears in the comb.
template <int32 kBears>
void StartWithBears(Spin& spin) {
    FindFeature(spin.machine, "free")->start(spin);
    // Written only outside free spins, so a running comb keeps its count. Shape1083 returns before
    // Collect on such a spin, so the number lasts into the free spins. From 14, a single golden
    // bear fills the comb.
    if (!spin.IsFree()) spin.Value(kCollected) = kBears;
}

void ShowJars(Spin& spin) {
    spin.DrawUntil([&] {
        return std::ranges::any_of(spin.Wins(),
                                   [&](const SlotPay& pay) { return MultipleOf(spin, pay.pos) > 1; });
    });
}

// The count_as hook makes jars 14 to 17 count as the wild 13, while MultipleOf still finds the
// real symbols in result.syms.
const RegisterMachine machine1083({
    .id = 1083,
    .title = "Bear With Us",
    .rows = 4,
    .strips = {ReadStrip("6 10 9 10 6 11 6 3 8 10 2 6 4 9 8 7 1 8 11 9 11 7 1 9 7 12 7 2 11 4 10 7 8 10 8 6 "
                         "9 3 4 2 3 11 10 3 9 4 11 1"),
               ReadStrip("6 10 4 6 1 4 9 11 13 11 8 9 6 12 2 8 2 11 7 10 11 10 4 7 6 3 10 9 7 4 11 8 10 11 2 "
                         "9 3 8 3 7 12 10 7 1 8 9 1 3 6 9"),
               ReadStrip("3 11 3 4 11 9 1 7 9 6 11 8 11 7 3 6 9 1 10 11 10 7 2 1 2 3 6 9 10 9 13 11 4 10 6 4 "
                         "12 7 4 8 9 10 7 10 8 2 8 6 8"),
               ReadStrip("3 1 8 6 10 9 10 11 8 10 6 10 7 8 7 11 1 2 9 12 7 9 3 2 11 6 10 2 7 9 11 4 8 7 3 4 "
                         "11 13 1 4 9 3 9 6 4 8 10 6 11"),
               ReadStrip("9 1 4 9 7 4 11 10 7 11 6 3 1 2 10 3 9 6 8 11 9 3 8 6 2 7 6 7 11 9 4 10 4 10 1 3 8 "
                         "9 11 6 2 8 7 10 8 11 10 12")},
    .free_strips = {ReadStrip("8 10 9 8 18 11 8 10 3 2 11 6 3 9 6 10 12 11 7 10 3 4 6 10 4 1 6 1 2 9 7 9 7 8 "
                              "18 2 7 4 9 8 6 7"),
                    ReadStrip("1 7 9 2 8 2 11 8 3 14 10 7 9 6 2 3 9 8 7 6 10 8 10 11 4 9 1 17 4 3 7 11 10 9 "
                              "10 6 18 7 4 6 18 8 6"),
                    ReadStrip("11 6 3 11 18 12 7 18 6 9 10 9 7 2 4 7 3 10 2 8 6 1 6 4 10 9 7 15 8 2 10 8 3 1 "
                              "11 8 6 4 7 10 18 9 8 9"),
                    ReadStrip("4 10 14 8 1 7 1 2 8 18 10 9 11 6 11 9 7 2 10 16 3 10 9 6 7 8 6 4 8 6 11 9 6 "
                              "10 2 3 4 9 8 7 3 7 18"),
                    ReadStrip("6 8 9 4 10 7 3 11 8 18 10 6 10 6 7 10 9 7 4 8 7 1 8 3 2 4 10 3 12 6 7 18 9 2 "
                              "9 6 11 8 9 1 11 2")},
    .pays = {{13, {0, 0, 400, 1'800, 7'500}},
             {1, {0, 0, 320, 1'200, 4'500}},
             {2, {0, 0, 260, 900, 3'400}},
             {3, {0, 0, 220, 750, 2'800}},
             {4, {0, 0, 200, 650, 2'400}},
             {6, {0, 0, 110, 360, 1'300}},
             {7, {0, 0, 110, 360, 1'300}},
             {8, {0, 0, 90, 280, 1'000}},
             {9, {0, 0, 90, 280, 1'000}},
             {10, {0, 0, 70, 220, 800}}},
    .lines = ReadLines(kTwentyLinesOfFourRows),
    .wild = kJar,
    .scatter = kTent,
    .free_spins = {0, 0, 10, 12, 16},
    .extras = Extras(List<int64>(kCount)),
    .features = {{"bears", 201, 0, ShowBears<9>},
                 {"comb", 202, 0, StartWithBears<2>},
                 {"lastcell", 203, 0, StartWithBears<14>},
                 {"jars", 204, 0, ShowJars}},
    .offers = {{"free", 43}},
    .hold = TurnToBears,
    .shape = Shape1083,
    .count_as = [](const Spin&, List<int32>& syms) { std::ranges::replace_if(syms, IsJar, kJar); },
});

}  // namespace
}  // namespace sandbox::slots
