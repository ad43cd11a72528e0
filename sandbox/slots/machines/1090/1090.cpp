/*
 * Runs two features that share the extras: respins that hold wilds in place, and free spins in
 * which a middle reel with a wild becomes wild as a whole. StartHolding sets up the respins, then
 * Respin plays each one, with KeepWilds putting the held wilds back and HoldWilds noting new ones.
 * In free spins Shape1090 leads to TurnReels, which marks reels that stay wild. CountWilds and
 * Multiply read those marks and the symbols to value the wins. A paid spin that starts no respins
 * clears the extras.
 */
#include "sandbox/slots/spin.h"

// Tall Order: wilds have multipliers, which add up on a line. Three of them stay for respins. In free spins a
// wild turns its whole reel.
//
// Symbols: 1 to 5 animals, 6 to 10 letters, 11 to 24 wilds, 25 free spins.
namespace sandbox::slots {
namespace {

// The client's own list is in src/slots/machines/1090/slot_machine_info_1090.cpp.
enum Value1090 : size_t {
    kAreBoth = 0,  // respins and free spins were won together
    // One flag for each of the columns 1 to 3. The multipliers from kTimesOfReel on have the same
    // order, and kTimesOfReels is their sum.
    kIsWildReel = 1,
    kTimesOfReel = 4,
    kTimesOfReels = 7,
    kReelsToCome = 9,  // in the next free spin; the client doesn't read it
    // The wild held on each of the 20 cells, row by row, or 0.
    kHeldWilds = 10,
    // Four symbols for each of the three reels, 12 in all, up to kCount.
    kReelsAsTheyCame = 30,
    kCount = 42,
};

constexpr int32 kFirstWild = 11, kFree = 25;
constexpr int32 kColumns = 5, kRows = 4, kWildReels = 3, kFirstWildReel = 1, kRespins = 3, kFreeSpins = 6;
constexpr int32 kOneLands = 300, kOneIsBoth = 8, kOneInTheMiddle = 60;  // in so many
constexpr int32 kTimes[] = {1, 2, 3, 4, 5, 10, 15, 20, 25, 50, 75, 100, 150, 200};
// Weights for the entries of kTimes at the same index, so both lists must have the same length.
constexpr int32 kOften[] = {8000, 6400, 3200, 1200, 800, 240, 80, 40, 15, 6, 3, 2, 1, 1};

int32 TimesOf(int32 symbol) {
    // A symbol below kFirstWild wraps round to a huge number, so the one comparison rejects both
    // letters and kFree. The 0 it then gives is what IsWild relies on.
    const size_t place = size_t(symbol - kFirstWild);
    return place < std::size(kTimes) ? kTimes[place] : 0;
}
bool IsWild(int32 symbol) { return TimesOf(symbol) > 0; }

int32 AnyWild(Spin& spin) {
    int32 roll = spin.Roll(std::accumulate(std::begin(kOften), std::end(kOften), 0)), wild = kFirstWild;
    // A roll of 15000 falls to 7000, then 600, then below 0 at the third weight: wild 13, times 3.
    // The roll is less than the sum of the weights, so the loop ends within the list.
    for (const int32 often : kOften) {
        if ((roll -= often) < 0) break;
        ++wild;
    }
    return wild;
}

// Gives 0 for a reel that isn't wild, for the outer columns and outside free spins. Column 0 wraps
// round in size_t and fails the range check.
int32 TimesOfReel(const Spin& spin, int32 column) {
    const size_t place = size_t(column - kFirstWildReel);
    const bool is_wild = spin.IsFree() && place < kWildReels && spin.state.extras[kIsWildReel + place] == 1;
    return is_wild ? int32(spin.state.extras[kTimesOfReel + place]) : 0;
}

void CountWilds(const Spin& spin, List<int32>& syms) {
    for (size_t cell = 0; cell < syms.size(); ++cell)
        if (IsWild(syms[cell]) || TimesOfReel(spin, int32(cell) % kColumns) > 0) syms[cell] = kFirstWild;
}

int32 Multiply(const Spin& spin, int64 cells) {
    int32 sum = 0;
    for (int32 cell = 0; cell < kColumns * kRows; ++cell) {
        if (!(cells >> cell & 1)) continue;
        const int32 of_reel = TimesOfReel(spin, cell % kColumns);
        // A wild reel's multiplier takes the place of the symbol's own. A line through a reel of 3
        // and a wild of 5 pays 8 times.
        sum += of_reel > 0 ? of_reel : TimesOf(spin.result.syms[size_t(cell)]);
    }
    return std::max(sum, 1);
}

// On a cell where nothing special lies.
void Put(Spin& spin, int32 column, int32 symbol) {
    std::vector<int32> symbols = spin.Column(column);
    size_t row = 0;
    // Needs at least one ordinary cell in the column, or the loop would not end.
    do row = size_t(spin.Roll(kRows));
    while (IsWild(symbols[row]) || symbols[row] == kFree);
    symbols[row] = symbol;
    spin.Fill(column, symbols);
}

// --- Respins

// Answers whether there are new ones.
bool HoldWilds(Spin& spin) {
    bool any = false;
    for (size_t cell = 0; cell < spin.result.syms.size(); ++cell) {
        const int32 symbol = spin.result.syms[cell];
        // Must look before the next line stores the symbol, or no wild would ever be new.
        any = any || (IsWild(symbol) && spin.Value(kHeldWilds + cell) == 0);
        if (IsWild(symbol)) spin.Value(kHeldWilds + cell) = symbol;
    }
    return any;
}

void PayGrid(Spin& spin) {
    // Shape1090 also takes this as the sign to leave the extras alone. Otherwise it would clear
    // the wilds that StartHolding has just noted.
    spin.counts_grid = false;  // scatters start nothing
    spin.result.pays = spin.Wins();
}

template <bool kAlsoFreeSpins>
void StartHolding(Spin& spin) {
    spin.DrawUntil([&] { return spin.WinOfGrid() == 0 && spin.Count(kFree) == 0; });
    std::fill(spin.state.extras.begin(), spin.state.extras.end(), 0);
    const int32 first = spin.Roll(kColumns);
    // Steps of 2 around five columns give three different ones: from 3 they are 3, 0 and 2. Each
    // gets one wild, so Put finds room for a free spins symbol too.
    for (int32 i = 0; i < 3; ++i) Put(spin, (first + 2 * i) % kColumns, AnyWild(spin));
    spin.Value(kAreBoth) = kAlsoFreeSpins || spin.Roll(kOneIsBoth) == 0;
    for (int32 column = 0; spin.Value(kAreBoth) && column < kColumns; column += 2) Put(spin, column, kFree);
    HoldWilds(spin);
    spin.state.link_respin = kRespins;
    PayGrid(spin);
}

void KeepWilds(Spin& spin) {
    if (spin.state.link_respin == 0) return;
    spin.Change([&](int32 column, int32 row, int32 drawn) {
        const int64 held = spin.Value(kHeldWilds + size_t(row * kColumns + column));
        // Respin takes the wilds off the strips, so this roll is the only way for a new one to
        // land.
        return held > 0 ? int32(held) : spin.Roll(kOneLands) == 0 ? AnyWild(spin) : drawn;
    });
}

void Respin(Spin& spin) {
    State& state = spin.state;
    for (Strip& strip : spin.strips)
        std::erase_if(strip, [](int32 symbol) { return IsWild(symbol) || symbol == kFree; });
    spin.Draw();
    ++state.link_respin_cnt;
    // A new wild sets the count back to three. It is lowered only after the draw, because
    // KeepWilds does nothing at 0 and the last respin must still hold its wilds.
    state.link_respin = HoldWilds(spin) ? kRespins : state.link_respin - 1;
    PayGrid(spin);
    int64 win = 0;
    for (const SlotPay& pay : spin.result.pays) win += pay.pay;
    // The limit applies to each respin alone, not to their sum.
    state.free_coin += std::min(win, spin.machine.highest_win * spin.bet);
    if (state.link_respin > 0 || spin.Value(kAreBoth) == 0) return;
    state.free_coin = 0;  // the respins have paid
    spin.StartFreeSpins(kFreeSpins);
}

// --- Free spins

void TurnReels(Spin& spin) {
    // Taken and cleared at once, so the promised reels come in one free spin only.
    const int64 to_come = std::exchange(spin.Value(kReelsToCome), 0);
    for (size_t place = 0; place < kWildReels; ++place) {
        const int32 column = kFirstWildReel + int32(place);
        // A reel that is wild already keeps its multiplier until the extras are cleared.
        if (TimesOfReel(spin, column) > 0) continue;
        std::vector<int32> symbols = spin.Column(column);
        auto wild = std::ranges::find_if(symbols, IsWild);
        // The middle reel's free strip has no wild, so without promised reels it can turn only by
        // this roll.
        const bool comes = int64(place) < to_come || (place == 1 && spin.Roll(kOneInTheMiddle) == 0);
        if (wild == symbols.end() && comes) wild = symbols.begin() + spin.Roll(kRows);
        if (wild == symbols.end()) continue;
        *wild = AnyWild(spin);
        spin.Value(kIsWildReel + place) = 1;
        spin.Value(kTimesOfReel + place) = TimesOf(*wild);
        spin.Value(kTimesOfReels) += TimesOf(*wild);
        // Keeps the reel as drawn, with its one wild. Column 2 is place 1 and fills extras 34 to
        // 37.
        std::ranges::copy(symbols, spin.state.extras.begin() + long(kReelsAsTheyCame + place * kRows));
        spin.Fill(column, symbols);
    }
}

template <int32 kReels>
void StartFreeSpinsWith(Spin& spin) {
    FindFeature(spin.machine, "free")->start(spin);
    spin.Value(kReelsToCome) = kReels;
}

void Shape1090(Spin& spin) {
    if (!spin.counts_grid) return;  // a respin
    spin.state.link_respin_cnt = 0;
    if (spin.IsFree()) return TurnReels(spin);
    const int64 to_come = spin.Value(kReelsToCome);
    std::fill(spin.state.extras.begin(), spin.state.extras.end(), 0);
    // StartFreeSpinsWith sets this number on the spin that wins the free spins, so it has to
    // survive the clearing.
    spin.Value(kReelsToCome) = to_come;
}

const RegisterMachine machine1090({
    .id = 1090,
    .title = "Tall Order",
    .columns = kColumns,
    .rows = kRows,
    .icon = _e_slot_icon_type::New,
    .strips = {ReadStrip("10 3 9 8 4 6 9 10 5 8 2 4 7 8 10 4 1 9 10 8 5 3 4 6 9 5 7 1 8 5 7 10 3 9 6 2 25 3 "
                         "2 6 1 7 6 7 8 10 9"),
               ReadStrip("3 7 10 6 1 8 4 10 8 9 7 2 4 6 3 5 10 6 7 1 7 9 3 10 7 9 12 10 8 5 4 2 6 10 5 2 5 "
                         "25 8 9 3 9 4 6 1 8 9 8"),
               ReadStrip("5 4 9 8 1 10 6 5 7 9 3 10 8 4 2 7 2 7 3 10 6 7 25 10 6 9 8 5 1 6 5 9 7 9 2 8 6 1 "
                         "10 9 3 10 8 3 4 8 4"),
               ReadStrip("5 10 9 10 8 6 7 4 8 4 3 8 3 5 10 4 9 6 8 1 9 7 10 2 4 6 2 25 9 6 9 5 7 15 5 8 10 8 "
                         "6 3 9 1 2 7 3 10 1 7"),
               ReadStrip("3 10 8 9 8 6 2 3 4 5 3 7 10 9 4 10 1 4 9 10 5 1 7 2 6 8 6 8 5 9 6 7 1 25 6 9 2 7 9 "
                         "3 8 5 7 8 10 4 10")},
    .free_strips = {ReadStrip("8 10 6 2 9 10 6 3 9 1 9 6 1 5 4 8 2 8 4 3 5 8 5 4 10 6 9 7 9 8 9 7 5 8 10 7 3 "
                              "4 7 1 6 10 3 10 2 7"),
                    ReadStrip("10 6 4 5 11 10 1 2 9 4 2 8 5 9 1 5 8 6 8 6 7 10 3 1 5 9 8 9 4 6 3 10 2 4 3 7 "
                              "6 7 10 7 9 7 9 8 3 10 8"),
                    ReadStrip("6 8 6 4 7 3 10 9 8 9 10 1 7 2 5 7 6 8 5 9 3 5 9 10 7 2 10 2 3 8 6 8 9 4 1 8 "
                              "10 5 4 3 7 6 10 4 9 1"),
                    ReadStrip("5 6 3 6 9 2 4 9 10 2 1 10 9 6 4 6 2 4 3 5 9 8 7 10 5 3 6 4 7 1 8 7 11 10 7 8 "
                              "1 10 9 5 8 3 8 7 9 10 8"),
                    ReadStrip("5 6 1 8 4 8 7 10 6 5 8 5 7 6 9 3 2 1 4 2 9 7 3 10 9 5 7 8 7 4 6 9 8 4 9 3 10 "
                              "1 10 9 10 6 2 3 8 10")},
    .pays = {{11, {0, 0, 300, 1'200, 5'000}},
             {1, {0, 0, 300, 1'200, 5'000}},
             {2, {0, 0, 250, 900, 4'000}},
             {3, {0, 0, 200, 700, 3'000}},
             {4, {0, 0, 160, 600, 2'400}},
             {5, {0, 0, 120, 500, 2'000}},
             {6, {0, 0, 60, 250, 1'000}},
             {7, {0, 0, 60, 250, 1'000}},
             {8, {0, 0, 50, 200, 700}},
             {9, {0, 0, 50, 200, 700}},
             {10, {0, 0, 40, 150, 500}}},
    .lines = ReadLines(kLinesOfFourRows),
    .wild = kFirstWild,
    .scatter = kFree,
    .free_spins = {0, 0, kFreeSpins, 8, 10},
    .extras = Extras(List<int64>(kCount)),
    .link = {.go_on = Respin},
    .features = {{"respins", 201, 215, StartHolding<false>},
                 {"both", 202, 0, StartHolding<true>},
                 {"reel", 203, 0, StartFreeSpinsWith<1>},
                 {"reels", 204, 0, StartFreeSpinsWith<kWildReels>}},
    .offers = {{"free", 45}},
    .hold = KeepWilds,
    .shape = Shape1090,
    .count_as = CountWilds,
    .multiply = Multiply,
});

}  // namespace
}  // namespace sandbox::slots
