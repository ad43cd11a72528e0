#include <algorithm>

#include "sandbox/slots/spin.h"

// Piggies that pay what they carry: at once when a collector lands beside them, or in respins that six of
// them start. Machine 1069 plays the same with pictures of its own, and has its grand jackpot open at every
// bet.
//
// Symbols: 1 to 3 letters, 4 to 8 pictures (8 the best one), 11 collector (last reel), 12 gold piggy (on no
// strip), 21 to 25 piggies with a value, 31 to 34 with a jackpot, 41 wild, 10000 an empty cell of the
// respins. The client has the same table of piggies in src/slots/machines/1043/piggies.cpp.
namespace sandbox::slots {
namespace {

enum Value1043 : size_t {
    kCellValues = 0,       // in coins, of each cell
    kJackpotsWon = 15,     // by piggies
    kJackpotsBefore = 16,  // this result
    kValues = 17,
};
constexpr int32 kCollectPay = 1, kVaultPay = 2, kRespinPay = 3;  // features of wins
constexpr int32 kSeven = 8, kCollector = 11, kGold = 12, kBlank = 10'000;
constexpr int32 kStartingPiggies = 6, kRespins = 3, kCells = 15;

struct Piggy {
    int32 symbol;
    int64 bets;     // that it pays
    int32 grade;    // of its jackpot, 0: none
    int32 chances;  // in a thousand, when one lands in the respins
};
constexpr Piggy kPiggies[] = {{21, 1, 0, 460}, {22, 2, 0, 280},  {23, 3, 0, 120}, {24, 5, 0, 60},
                              {25, 10, 0, 15}, {34, 0, 4, 20},   {33, 0, 3, 8},   {32, 0, 2, 2},
                              {31, 0, 1, 1},   {kGold, 0, 0, 34}};

const Piggy* FindPiggy(int32 symbol) {
    const auto* const found = std::ranges::find(kPiggies, symbol, &Piggy::symbol);
    return found == std::end(kPiggies) ? nullptr : found;
}

int64 ValueOf(const Spin& spin, const Piggy& piggy) {
    return piggy.grade > 0 ? spin.jackpots.at(size_t(piggy.grade)) : piggy.bets * spin.bet;
}

bool IsGrandOpen(const Spin& spin) {
    const auto& ranges = spin.machine.benefit_ranges;
    return ranges.empty() || spin.bet >= TotalBets().at(size_t(ranges.back()));
}

// All piggies on the grid, with their jackpots.
void PayPiggies(Spin& spin, int32 feature) {
    int64 sum = 0;
    for (size_t cell = 0; cell < kCells; ++cell) {
        sum += spin.Value(kCellValues + cell);
        const Piggy* const piggy = FindPiggy(spin.result.syms[cell]);
        if (piggy && piggy->grade > 0) spin.won_grades.push_back(piggy->grade);
    }
    spin.Value(kJackpotsWon) += int64(spin.won_grades.size());
    spin.AddPay(sum, feature, 0);
}

void Shape1043(Spin& spin) {
    if (!spin.is_paid) return;
    spin.Value(kJackpotsBefore) = spin.Value(kJackpotsWon);
    int32 piggies = 0;
    for (size_t cell = 0; cell < kCells; ++cell) {
        const Piggy* const piggy = FindPiggy(spin.result.syms[cell]);
        spin.Value(kCellValues + cell) = piggy ? ValueOf(spin, *piggy) : 0;
        piggies += piggy != nullptr;
    }
    if (piggies > 0 && spin.Count(kCollector) > 0) PayPiggies(spin, kCollectPay);
    if (piggies < kStartingPiggies) return;
    spin.state.link_respin = kRespins;
    spin.state.link_respin_cnt = 0;
}

const Piggy& DrawPiggy(Spin& spin) {
    int32 roll = spin.Roll(1'000);
    for (const Piggy& piggy : kPiggies) {
        if (roll < piggy.chances) return piggy;
        roll -= piggy.chances;
    }
    return kPiggies[0];
}

// Piggies stay. A gold one takes the sum of all that carry a number, those of its first respin among them.
void Respin1043(Spin& spin) {
    State& state = spin.state;
    spin.counts_grid = false;
    spin.Value(kJackpotsBefore) = spin.Value(kJackpotsWon);
    std::vector<int32> cells = state.syms;
    std::vector<size_t> gold;
    bool is_new = false;
    int64 numbers = 0;
    // The last cells are the hardest.
    const int32 sides = std::ranges::count_if(cells, FindPiggy) < 11 ? 15 : 25;
    for (size_t cell = 0; cell < kCells; ++cell) {
        int32& symbol = cells[cell];
        if (!FindPiggy(symbol)) {
            symbol = kBlank;
            if (spin.Roll(sides) > 0) continue;
            is_new = true;
            symbol = DrawPiggy(spin).symbol;
            spin.Value(kCellValues + cell) = ValueOf(spin, *FindPiggy(symbol));
        }
        if (symbol == kGold && spin.Value(kCellValues + cell) == 0) gold.push_back(cell);
        numbers += FindPiggy(symbol)->bets * spin.bet;
    }
    for (const size_t cell : gold) spin.Value(kCellValues + cell) = numbers;
    spin.Change(
        [&](int32 column, int32 row, int32) { return cells[size_t(row * spin.machine.columns + column)]; });

    const bool is_full = std::ranges::count(cells, kBlank) == 0;
    ++state.link_respin_cnt;
    state.link_respin = is_full ? 0 : is_new ? kRespins : state.link_respin - 1;
    if (state.link_respin > 0) return;
    PayPiggies(spin, kRespinPay);
    if (is_full && IsGrandOpen(spin)) spin.WinJackpot(0, 0, kRespinPay);
    spin.next_strips = spin.machine.strips;
}

// --- What can be asked for

void DrawWithoutPiggies(Spin& spin) {
    spin.DrawUntil([&] {
        return std::ranges::none_of(spin.result.syms,
                                    [](int32 s) { return FindPiggy(s) || s == kCollector; });
    });
}

template <int32 kFirst, int32 kSecond>
void Collect(Spin& spin) {
    DrawWithoutPiggies(spin);
    spin.Show(1, 1, kFirst);
    spin.Show(2, spin.Roll(3), kSecond);
    spin.Show(4, 1, kCollector);
}

void OpenVault(Spin& spin) {
    DrawWithoutPiggies(spin);
    int32 grade = 4;
    while (grade > (IsGrandOpen(spin) ? 0 : 1) && spin.Roll(4) == 0) --grade;
    spin.WinJackpot(grade, 0, kVaultPay);
}

// The last reel decides.
void StackSevens(Spin& spin) {
    DrawWithoutPiggies(spin);
    for (int32 column = 0; column < 4; ++column) spin.Fill(column, {kSeven, kSeven, kSeven});
}

// One or two piggies on each reel.
void WinRespins(Spin& spin) {
    DrawWithoutPiggies(spin);
    for (int32 column = 0; column < 5; ++column) {
        std::vector<int32> symbols = spin.Column(column);
        for (int32 i = 0; i < 2; ++i) symbols[size_t(spin.Roll(3))] = DrawPiggy(spin).symbol;
        if (column == 4) symbols = {24, 22, 4};
        spin.Fill(column, symbols);
    }
}

void WinGold(Spin& spin) {
    WinRespins(spin);
    spin.Fill(2, {kGold, 22, 6});
}

// All cells but one: the next piggy wins the grand jackpot.
void FillButOne(Spin& spin) {
    for (int32 column = 0; column < 5; ++column) spin.Fill(column, {21, column == 2 ? 4 : 22, 21});
}

Machine PiggyMachine(int32 id, std::string title, List<int32> benefit_ranges) {
    return {
        .id = id,
        .title = std::move(title),
        .poster = _e_slot_poster_type::Special,
        .strips =
            {ReadStrip(
                 "21 6 2 4 1 5 3 1 6 2 4 8x3 3 1 5 2 7x3 1 4 3 22 2 6 1 5 3 2 6 1 4 3 7 2 21 1 6 3 8 2"),
             ReadStrip("5 41 1 2 22 3 4 1 6 2 8x3 1 3 4 2 21 1 7x3 5 2 3 1 23 4 2 6 3 1 33 5 2 7 1 3 41 4 2"),
             ReadStrip(
                 "2 7 22 3 6 1 21 5 3 2 41 4 8x3 2 1 6 3 22 5 1 7x3 2 4 3 1 22 2 5 1 3 34 6 2 1 7 3 41 5 1"),
             ReadStrip(
                 "8 3 6 1 5 22 2 4 1 6 3 41 8x3 1 2 5 3 21 4 2 7x3 1 6 3 2 25 1 4 2 3 41 5 1 2 7 3 6 2 1"),
             ReadStrip(
                 "3 11 5 1 2 4 21 3 5 2 1 6 3 8x3 4 2 1 6 5 3 2 7x3 1 6 4 3 22 2 5 1 3 8 2 4 1 6 3 7 2 5 1")},
        .pays = {{1, {0, 0, 8, 20, 60}},
                 {2, {0, 0, 8, 20, 60}},
                 {3, {0, 0, 10, 25, 75}},
                 {4, {0, 0, 15, 40, 125}},
                 {5, {0, 0, 15, 50, 150}},
                 {6, {0, 0, 20, 60, 200}},
                 {7, {0, 0, 25, 80, 300}},
                 {8, {0, 0, 40, 120, 500}}},
        .lines = ReadLines(
            "11111 00000 22222 01210 21012 10001 12221 00122 22100 12101 10121 01110 21112 01010 21212 "
            "11011 11211 00200 22022 02220"),
        .wild = 41,
        .jackpots = {1'000, 250, 100, 30, 10},
        .benefit_ranges = std::move(benefit_ranges),
        .extras = Extras(List<int64>(kValues)),
        .link = {.go_on = Respin1043},
        .features = {{"link", 11, 170, WinRespins},
                     {"collect", 101, 0, Collect<23, 22>},
                     {"collectjackpot", 102, 0, Collect<33, 34>},
                     {"vault", 103, 800, OpenVault},
                     {"sevens", 104, 400, StackSevens},
                     {"lastcell", 105, 0, FillButOne},
                     {"gold", 106, 0, WinGold}},
        .shape = Shape1043,
    };
}

// The grand jackpot takes a bet of 10,000; the others are open at once.
const RegisterMachine machine1043(PiggyMachine(1043, "Piggy Vault", {0, 0, 0, 3}));
const RegisterMachine machine1069(PiggyMachine(1069, "Truffle Hunt", {}));

}  // namespace
}  // namespace sandbox::slots
