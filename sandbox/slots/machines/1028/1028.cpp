#include "sandbox/slots/spin.h"

// Midnight Noodles: chillies fill a pot, which serves bowls to pick a jackpot from; in the link, lanterns
// draw in the coins around them.
//
// Symbols: 1 to 5 dishes, 6 to 10 letters, 11 bowl, 12 coin, 13 and 14 lanterns, 15 wild, 16 wild of three
// cells, 17 bowl that is wild, 18 likewise, and its whole reel turns wild.
namespace sandbox::slots {
namespace {

constexpr int32 kBowl = 11, kCoin = 12, kRedLantern = 13, kGoldLantern = 14, kWild = 15, kLongWild = 16,
                kWildBowl = 17, kSpreadingBowl = 18;
constexpr int32 kColumns = 5, kRows = 3, kCells = kColumns * kRows, kCoinsToStart = 6;
constexpr int32 kLinkWin = 1, kPotWin = 2;

// The extras: these three, and then what the feature needs. They are as long as that.
enum Value1028 : size_t { kPotLevel, kPotValue, kFeature, kData };
enum Feature1028 : int64 { kNone, kNudge, kLink, kNudgeAndLink, kPotBonus, kNudgeAndPotBonus };
constexpr int64 kFullPot = 6, kAskForLanterns = 1;  // in the pot's value, which is 0 in every result

// --- The grid

bool IsBowl(int32 symbol) { return symbol == kBowl || symbol == kWildBowl || symbol == kSpreadingBowl; }

bool TurnsWild(int32 symbol) { return symbol == kLongWild || symbol == kSpreadingBowl; }

// Reels with a bowl, from the left without a gap.
int32 BowlsInARow(const Spin& spin) {
    int32 reels = 0;
    while (reels < kColumns && std::ranges::any_of(spin.Column(reels), IsBowl)) ++reels;
    return reels;
}

// As it is once everything has moved: the wins are counted then.
void CountMoved(const Spin&, List<int32>& syms) {
    for (int32 column = 0; column < kColumns; ++column) {
        bool is_wild = false;
        for (int32 cell = column; cell < kCells; cell += kColumns)
            is_wild = is_wild || TurnsWild(syms[size_t(cell)]);
        for (int32 cell = column; cell < kCells; cell += kColumns)
            if (is_wild || syms[size_t(cell)] == kWildBowl) syms[size_t(cell)] = kWild;
    }
}

// Whoever comes back finds wilds where they had moved to: long ones whole, and a spreading bowl's reel full.
void MoveBeforeEntry(State& state) {
    if (state.syms.size() != kCells) return;
    for (int32 column = 0; column < kColumns; ++column) {
        int32 fills = 0;
        for (int32 cell = column; cell < kCells; cell += kColumns)
            if (TurnsWild(state.syms[size_t(cell)])) fills = state.syms[size_t(cell)];
        for (int32 cell = column; fills != 0 && cell < kCells; cell += kColumns)
            if (int32& symbol = state.syms[size_t(cell)]; symbol != fills)
                symbol = fills == kLongWild ? kLongWild : kWild;
    }
}

// For each reel a direction, 1 down and 2 up, and the rows by which a long wild is short of its place.
List<int64> Nudges(const Spin& spin) {
    List<int64> nudges;
    for (int32 column = 0; column < kColumns; ++column) {
        const std::vector<int32> symbols = spin.Column(column);
        const int64 missing = kRows - std::ranges::count(symbols, kLongWild);
        const bool moves = missing > 0 && missing < kRows;
        nudges.push_back(!moves ? 0 : symbols.front() == kLongWild ? 1 : 2);
        nudges.push_back(moves ? missing : 0);
    }
    return nudges;
}

// Nothing but what the feature then puts there.
void DrawPlain(Spin& spin) {
    spin.DrawUntil([&] {
        return spin.WinOfGrid() == 0 && BowlsInARow(spin) < 2 && spin.Count(kCoin) == 0 &&
               std::ranges::none_of(spin.result.syms, TurnsWild);
    });
}

void Put(Spin& spin, int32 column, int32 row, int32 symbol) {
    std::vector<int32> symbols = spin.Column(column);
    symbols[size_t(row)] = symbol;
    spin.Fill(column, symbols);
}

void ShowBowls(Spin& spin) {
    DrawPlain(spin);
    for (int32 column = 0; column < 3; ++column) Put(spin, column, spin.Roll(kRows), kBowl);
}

// On the reels from the left.
void ShowCoins(Spin& spin, int32 count, int32 reels = kColumns) {
    DrawPlain(spin);
    spin.Spread(kCoin, count, reels);
}

// One spin on the reels of the free spins, where these wilds are.
void ShowOnFreeReels(Spin& spin, const std::function<bool()>& test) {
    spin.strips = spin.machine.free_strips;
    spin.DrawUntil([&] { return BowlsInARow(spin) < 3 && test(); });
}

bool HasCutWild(const Spin& spin) {
    return std::ranges::any_of(Nudges(spin), [](int64 rows) { return rows > 0; });
}

// --- The link: all its respins come in one result

class LinkOfLanterns {
public:
    LinkOfLanterns(Spin& spin, bool only_lanterns) : spin_(spin), only_lanterns_(only_lanterns) {}

    List<int64> Play() {
        for (int32 cell = 0; cell < kCells; ++cell)
            if (spin_.result.syms[size_t(cell)] == kCoin) Land(0, cell, kCoin);
        for (int32 respin = 1, left = 3; left > 0 && held_ < kCells; ++respin) {
            const int32 before = held_, one_in = held_ + 1 < kCells ? 18 : 4;  // the last cell is hot
            for (int32 cell = 0; cell < kCells; ++cell)
                if (cells_[size_t(cell)].symbol == 0 && spin_.Roll(one_in) == 0)
                    Land(respin, cell, PickSymbol());
            for (const int32 lantern : {kRedLantern, kGoldLantern}) Absorb(respin, lantern);
            left = held_ > before ? 3 : left - 1;
        }
        return Records();
    }
    int64 Sum() const {
        int64 sum = 0;
        for (const Cell& cell : cells_) sum += cell.value;
        return sum;
    }

private:
    struct Cell {
        int32 symbol = 0, respin = 0;
        int64 value = 0;
    };

    void Land(int32 respin, int32 cell, int32 symbol) {
        ++held_;
        cells_[size_t(cell)] = {symbol, respin, symbol == kCoin ? CoinValue() : 0};
    }
    int32 PickSymbol() {
        const int32 roll = spin_.Roll(only_lanterns_ ? 5 : 30);
        return roll == 0 ? kGoldLantern : roll < 5 ? kRedLantern : kCoin;
    }
    int64 CoinValue() {
        const int32 roll = spin_.Roll(100);
        const int32 hundredths = roll < 3    ? 1'000
                                 : roll < 60 ? 100
                                 : roll < 70 ? 60
                                 : roll < 80 ? 40
                                 : roll < 90 ? 20
                                             : 10;
        return spin_.bet * hundredths / 100;
    }
    // Lanterns that have just landed are worth what they draw in: red ones the coins, gold ones everything
    // but gold ones that follow them.
    void Absorb(int32 respin, int32 lantern) {
        for (int32 at = 0; at < kCells; ++at) {
            Cell& own = cells_[size_t(at)];
            if (own.symbol != lantern || own.respin != respin) continue;
            for (int32 cell = 0; cell < kCells; ++cell) {
                const Cell& other = cells_[size_t(cell)];
                const bool follows = other.symbol == kGoldLantern && other.respin == respin && cell > at;
                if (cell != at && !follows && (other.symbol == kCoin || lantern == kGoldLantern))
                    own.value += other.value;
            }
        }
    }
    // Four values for each: respin, symbol, cell, coins.
    List<int64> Records() const {
        List<int64> records;
        for (int32 cell = 0; cell < kCells; ++cell)
            if (const Cell& here = cells_[size_t(cell)]; here.symbol != 0)
                records.insert(records.end(), {here.respin, here.symbol, cell, here.value});
        return records;
    }

    Spin& spin_;
    const bool only_lanterns_;
    std::array<Cell, kCells> cells_;
    int32 held_ = 0;
};

// --- The pot

// Grades in the order in which the bowls show them: the third one of a grade wins it.
List<int64> Picks(Spin& spin, int32 winner) {
    List<int64> grades{winner};
    for (int64 grade = 0; grade < 4; ++grade) grades.insert(grades.end(), 2, grade);
    for (size_t i = 0; i < grades.size(); ++i)
        std::swap(grades[i], grades[i + size_t(spin.Roll(int32(grades.size() - i)))]);
    while (grades.back() != winner) grades.pop_back();
    return grades;
}

template <int32 kGrade>
void BoilOver(Spin& spin) {
    DrawPlain(spin);
    Put(spin, 2, spin.Roll(kRows), kWild);
    spin.jackpot_grade = kGrade;
    if (kGrade < 0)  // the small ones come more often
        for (spin.jackpot_grade = 3; spin.jackpot_grade > 0 && spin.Roll(6) == 0;) --spin.jackpot_grade;
}

int64 RaisePot(Spin& spin, int64 level) {
    List<int32> syms = spin.result.syms;
    CountMoved(spin, syms);
    const bool has_wild = std::ranges::count(syms, kWild) > 0;
    return has_wild && spin.Roll(5) == 0 ? std::min(level + 1, kFullPot - 1) : level;
}

void Shape1028(Spin& spin) {
    constexpr int32 kFreeSpins[] = {0, 0, 0, 8, 12, 20};
    const Extras before = spin.state.extras;
    List<int64> extras{RaisePot(spin, before.empty() ? 0 : before[kPotLevel]), 0, kNone};
    if (const int32 count = kFreeSpins[BowlsInARow(spin)]; count > 0) spin.StartFreeSpins(count);

    const auto append = [&](const List<int64>& values) {
        extras.insert(extras.end(), values.begin(), values.end());
    };
    if (HasCutWild(spin)) {
        extras[kFeature] = kNudge;
        append(Nudges(spin));
    }
    const bool nudges = extras[kFeature] == kNudge;
    if (spin.is_paid && spin.jackpot_grade >= 0) {
        extras[kPotLevel] = 0;
        extras[kFeature] = nudges ? kNudgeAndPotBonus : kPotBonus;
        append(Picks(spin, spin.jackpot_grade));
        spin.WinJackpot(spin.jackpot_grade, 0, kPotWin);
    } else if (spin.is_paid && spin.Count(kCoin) >= kCoinsToStart) {
        LinkOfLanterns link(spin, !before.empty() && before[kPotValue] == kAskForLanterns);
        extras[kFeature] = nudges ? kNudgeAndLink : kLink;
        append(link.Play());
        spin.AddPay(link.Sum(), kLinkWin, spin.Mask(kCoin));
    }
    spin.state.extras = Extras(extras);
}

int64 ValueOfCoin(const EnterData& entry, int32 cell) {
    if (entry.extras.size() <= kData || entry.extras[kFeature] != kLink) return 0;
    for (size_t i = kData; i + 3 < entry.extras.size(); i += 4)
        if (entry.extras[i] == 0 && entry.extras[i + 2] == cell) return entry.extras[i + 3];
    return 0;
}

const RegisterMachine machine1028({
    .id = 1028,
    .title = "Midnight Noodles",
    .upright = false,
    .strips =
        {ReadStrip(
             "7 9 8 5 3 2 8 1 9 8 11 7 10 6 3 10 6 5 7 2 11 9 2 1 9 3 4 9 6 7 11 10 5 10 4 10 12 4 8 12 6"),
         ReadStrip("8 2 10 9 10 7 11 9 7 5 3 8 10 4 1 10 15 4 5 12 1 9 7 9 6 2 12 6 3 2 6 4 8 7 5 11 3 10 8 "
                   "11 9 15 6"),
         ReadStrip("4 6 5 9 2 10 8 11 9 6 10 7 10 9 12 9 8 11 3 15 1 4 6 15 7 5 8 4 7 10 7 12 9 3 5 11 6 8 1 "
                   "3 2 10 2"),
         ReadStrip("5 1 10 3 6 10 11 4 9 10 3 5 4 17 9 6 8 7 8 10 3 7 12 5 7 15 2 10 7 6 4 9 6 8 15 1 2 9 12 "
                   "9 2 8"),
         ReadStrip(
             "1 6 2 15 3 6 9 7 9 5 6 8 12 1 5 8 2 7 9 4 7 10 9 3 10 11 9 2 10 4 8 4 17 10 6 5 10 8 7 3 12")},
    .free_strips =
        {ReadStrip("4 6 7 6 2 8 1 3 8 10 1 8 2 10 5 7 9 5 6 9 3 10 4 10 9 5 4 9 6 7 11 6 3 9 8 2 10 7 8 7"),
         ReadStrip("4 2 10 7 5 4 8 6 2 4 6 9 10 8 10 6 15 8 7 9 6 5 10 9 3 8 11 1 7 9 8 5 16 16 16 7 6 10 1 "
                   "3 9 3 2 7"),
         ReadStrip("4 11 7 6 9 10 8 5 9 6 7 9 8 7 9 3 6 9 10 7 8 4 10 3 1 2 5 6 8 10 18 15 2 7 10 4 6 1 5 8 "
                   "3 2 16 16 16"),
         ReadStrip("9 7 6 8 6 2 8 7 10 15 6 4 3 1 9 5 6 7 8 1 8 5 9 4 2 7 10 2 16 16 16 5 10 7 3 9 8 6 9 3 "
                   "10 4 10"),
         ReadStrip("8 6 18 10 2 3 9 7 3 7 8 7 6 10 8 5 6 10 3 5 15 8 5 1 4 6 4 7 9 10 2 9 7 16 16 16 8 9 10 "
                   "2 1 6 9 4")},
    .pays = {{15, {0, 0, 600, 3'000, 15'000}},
             {1, {0, 0, 400, 1'600, 8'000}},
             {2, {0, 0, 320, 1'200, 6'000}},
             {3, {0, 0, 250, 1'000, 5'000}},
             {4, {0, 0, 200, 800, 4'000}},
             {5, {0, 0, 200, 800, 4'000}},
             {6, {0, 0, 80, 300, 1'500}},
             {7, {0, 0, 80, 300, 1'500}},
             {8, {0, 0, 60, 250, 1'000}},
             {9, {0, 0, 60, 250, 1'000}},
             {10, {0, 0, 50, 200, 800}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .jackpots = {1'000, 200, 50, 15},
    .extras = {0, 0, 0},
    .features =
        {{"free", 10, 0, ShowBowls},
         {"jackpot", 20, 400, BoilOver<-1>},
         {"jackpot0", 21, 0, BoilOver<0>},
         {"jackpot1", 22, 0, BoilOver<1>},
         {"jackpot2", 23, 0, BoilOver<2>},
         {"jackpot3", 24, 0, BoilOver<3>},
         {"coins", 201, 170, [](Spin& spin) { ShowCoins(spin, kCoinsToStart + spin.Roll(3)); }},
         {"almost", 202, 60, [](Spin& spin) { ShowCoins(spin, 5, kColumns - 1); }},  // suspense, and nothing
         {"fullcoins", 203, 40'000, [](Spin& spin) { ShowCoins(spin, 14); }},
         {"lanterns", 207, 0,
          [](Spin& spin) {
              ShowCoins(spin, 10);
              spin.Value(kPotValue) = kAskForLanterns;
          }},
         {"nudge", 204, 70, [](Spin& spin) { ShowOnFreeReels(spin, [&] { return HasCutWild(spin); }); }},
         {"expand", 205, 120,
          [](Spin& spin) { ShowOnFreeReels(spin, [&] { return spin.Count(kSpreadingBowl) > 0; }); }},
         {"longwild", 206, 0,
          [](Spin& spin) {
              ShowOnFreeReels(spin, [&] { return spin.Count(kLongWild) >= kRows && !HasCutWild(spin); });
          }}},
    .shape = Shape1028,
    .count_as = CountMoved,
    .enter = MoveBeforeEntry,
    .coin_value = ValueOfCoin,
});

}  // namespace
}  // namespace sandbox::slots
