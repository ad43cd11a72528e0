#include "sandbox/slots/spin.h"

// High Tide. Five reels, all ways pay. Some coins stay for three spins; six on the board start a link. Wilds
// raise the tide, and high tide is a free game with a fourth row, played at the average of the bets before
// it.
//
// Symbols: 1 to 4 pictures, 5 to 9 letters, 10 wild, 11 to 16 coins, 17 to 21 jackpots from the grand one
// down, 22 to 33 the same with a wheel, but they stay; 34 a wheel that doesn't, 35 one more respin, 36
// compass (three start free spins), 0 an empty cell of the link.
namespace sandbox::slots {
namespace {

enum Value1052 : size_t {
    kBadges = 0,      // of each cell of the base game: spins for which its coin stays
    kBaseCoins = 15,  // what the coins there are worth: an amount, -1 to -5 a jackpot, -6 a wheel
    kTide = 30,
    kHighTide = 31,  // at which it starts
    kInner = 33,     // where the wheels stop, from 1 on
    kOuter = 34,
    kBetSum = 35,  // of the bets that the tide has risen with
    kBetCount = 36,
    kCoins = 37,      // as kBaseCoins, of link and free games, which have up to four rows
    kJackpots = 57,   // won on that cell
    kWheels = 77,     // what the wheel there shows at last
    kRestore = 97,    // the base game's board, for when the feature is over
    kBaseHeld = 112,  // for the server alone: the symbols that are held
    kHeld = 127,
    kCount = 147,
};

constexpr int32 kWild = 10, kExtraRespin = 35, kCompass = 36, kWheel = -6;
constexpr int32 kCoinsForLink = 6, kRespins = 3, kLinkFeature = 1;
constexpr int32 kFirstBetOfTide = 3;                       // the lower ones don't raise it
constexpr int32 kPays[] = {20, 50, 100, 200, 500, 2'000};  // of 11 to 16, in hundredths of the total bet
constexpr int32 kSuperSpins[] = {3, 4, 5, 6, 7, 8};        // on the inner wheel

// The wilds of high tide, by the outer wheel: column and row, from the top.
const std::vector<std::pair<int32, int32>> kWedges[] = {
    {{1, 1}, {3, 1}},
    {{2, 2}, {2, 1}, {4, 3}, {4, 2}, {4, 1}, {4, 0}},
    {{1, 2}, {1, 1}, {3, 2}, {3, 1}},
    {{1, 3}, {1, 2}, {1, 1}, {1, 0}, {3, 3}, {3, 2}, {3, 1}, {3, 0}},
    {{1, 2}, {1, 1}, {2, 2}, {2, 1}, {3, 2}, {3, 1}},
    {{1, 1}, {2, 1}, {3, 1}},
    {{2, 3}, {2, 2}, {2, 1}, {2, 0}},
    {{1, 2}, {1, 0}, {2, 1}, {3, 2}, {3, 0}},
};

// --- Coins

bool IsCoin(int64 id) { return id >= 11 && id <= 34; }
bool Stays(int64 id) { return id >= 22 && id <= 33; }

int64 ValueOf(int32 id, int64 bet) {
    const int32 kind = id == 34 ? 11 : id - (Stays(id) ? 22 : 11);
    return kind < 6 ? kPays[kind] * bet / 100 : 5 - kind;
}

int32 DrawCoin(Spin& spin) {
    constexpr int32 kChances[] = {382, 268, 180, 96, 18, 2,
                                  1,   1,   2,   5,  13, 32};  // of 22 to 33, in thousandths
    int32 left = spin.Roll(1'000), kind = 0;
    while (left >= kChances[kind]) left -= kChances[kind++];
    return 22 + kind;
}

bool IsSuper(Spin& spin) { return spin.IsFree() && spin.Value(kOuter) > 0; }

int32 CoinsOnBoard(const Spin& spin) {
    return int32(std::count_if(spin.result.syms.begin(), spin.result.syms.end(), IsCoin));
}

// Until there are so many. That one is among them.
void AddCoins(Spin& spin, int32 count, int32 first = 0) {
    while (CoinsOnBoard(spin) < count || first > 0) {
        int32& symbol = spin.result.syms[size_t(spin.Roll(int32(spin.result.syms.size())))];
        if (IsCoin(symbol) || symbol == kCompass) continue;
        symbol = first > 0 ? std::exchange(first, 0) : DrawCoin(spin);
    }
}

void ShowCoins(Spin& spin, int32 count, int32 first = 0) {
    spin.DrawUntil([&] { return spin.WinOfGrid() == 0 && spin.Count(kCompass) == 0; });
    AddCoins(spin, count, first);
}

template <int32 kGrade>
void ShowJackpotCoin(Spin& spin) {
    ShowCoins(spin, kCoinsForLink, 28 + kGrade);
}

void Clear(Spin& spin, size_t from, size_t to) {
    std::fill(spin.state.extras.begin() + long(from), spin.state.extras.begin() + long(to), 0);
}

// --- The link

// What has been held is worth something now.
void CollectCoins(Spin& spin) {
    constexpr int32 kOnWheel[] = {3, 3, 3, 3, 4, 4, -5, -4};  // places in kPays, or jackpots
    int64 sum = 0, cells = 0;
    for (size_t cell = 0; cell < spin.result.syms.size(); ++cell) {
        int64 value = spin.Value(kCoins + cell);
        if (value == 0) continue;
        cells |= int64(1) << cell;
        if (value == kWheel) {
            const int32 shown = kOnWheel[spin.Roll(8)];
            value = spin.Value(kWheels + cell) = shown < 0 ? shown : kPays[shown] * spin.bet / 100;
        }
        if (value < 0) {
            spin.won_grades.push_back(int32(-value - 1));
            value = spin.Value(kJackpots + cell) = spin.jackpots.at(size_t(-value - 1));
        }
        sum += value;
    }
    spin.AddPay(sum, kLinkFeature, cells);
    Clear(spin, kHeld, kCount);
}

// They are part of the link now. A full board needs no respins.
void StartLink(Spin& spin) {
    if (!spin.IsFree()) {
        for (size_t cell = 0; cell < spin.result.syms.size(); ++cell) {
            spin.Value(kCoins + cell) = spin.Value(kBaseCoins + cell);
            spin.Value(kHeld + cell) = spin.Value(kBaseHeld + cell);
            const int32 symbol = spin.result.syms[cell];
            spin.Value(kRestore + cell) = IsCoin(symbol) ? 1 + spin.Roll(9) : symbol;
        }
        Clear(spin, kBaseHeld, kHeld);
        Clear(spin, kBadges, kBaseCoins);
    }
    if (CoinsOnBoard(spin) == int32(spin.result.syms.size())) return CollectCoins(spin);
    spin.state.link_respin = kRespins;
    spin.state.link_respin_cnt = 0;
}

// Of the spins at high tide, and of their links.
int64 AverageBet(const State& state) {
    const auto value = [&](size_t extra) { return state.extras.at(extra); };
    if (state.free_total == 0 || value(kOuter) == 0) return 0;
    return std::max<int64>(value(kBetSum) / std::max<int64>(value(kBetCount), 1) / 100 * 100, 100);
}

// Once a feature is over, the base game's coins are back, though the feature's values are still there.
int64 ValueOfCoin(const EnterData& entry, int32 cell) {
    const bool is_back = std::equal(entry.syms.begin(), entry.syms.end(), entry.extras.begin() + kRestore);
    const int64 value = is_back ? 0 : entry.extras.at(kCoins + size_t(cell));
    return value != 0 || cell >= 15 ? value : entry.extras.at(kBaseCoins + size_t(cell));
}

// After a link, the base game's board is back. High tide begins on any board.
List<int32> BoardOnEntry(const EnterData& entry) {
    if (entry.free_total > 0 && entry.extras.at(kOuter) > 0 && entry.syms.size() == 15) return {};
    const auto first = entry.extras.begin() + kRestore;
    const bool is_back = entry.free_total == 0 && entry.link_respin == 0 && *first != 0;
    return is_back ? List<int32>(first, first + 15) : entry.syms;
}

void EndSuper(Spin& spin) {
    if (spin.state.free_remained == 0 && spin.state.link_respin == 0) spin.Value(kTide) = 0;
}

void Respin(Spin& spin) {
    const bool is_super = IsSuper(spin);
    if (is_super) spin.SetRows(4);
    spin.counts_grid = false;
    for (Strip& strip : spin.strips) strip = ReadStrip("0x3 22 0x2 33 0 24 0x2 22 0 35 0x2 23 0 32");
    int32 left = spin.state.link_respin - 1;
    bool is_full = true;
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        std::vector<int32> symbols;
        for (int32 row = 0; row < spin.rows; ++row) {
            const size_t cell = size_t(row * spin.machine.columns + column);
            int64& held = spin.Value(kHeld + cell);
            if (held == 0 && spin.Roll(11) == 0) {
                held = DrawCoin(spin);
                spin.Value(kCoins + cell) = ValueOf(int32(held), spin.bet);
            }
            const bool is_extra = held == 0 && spin.Roll(22) == 0;
            left += is_extra;
            is_full = is_full && held != 0;
            symbols.push_back(is_extra ? kExtraRespin : int32(held));
        }
        spin.Fill(column, symbols);
    }
    ++spin.state.link_respin_cnt;
    spin.state.link_respin = is_full ? 0 : left;
    if (spin.state.link_respin == 0) CollectCoins(spin);
    // Free spins that came with the link wait for its end.
    spin.result.free_start = spin.IsFree() && spin.state.free_remained == spin.state.free_total;
    if (is_super) EndSuper(spin);
}

// --- The spins

// What stays on its cell while the others spin.
void HoldCoins(Spin& spin) {
    for (size_t cell = 0; cell < spin.result.syms.size(); ++cell) {
        const int64 held = spin.IsFree() ? spin.Value(kHeld + cell) : spin.Value(kBaseHeld + cell);
        if (held != 0 && (spin.IsFree() || spin.Value(kBadges + cell) > 1))
            spin.result.syms[cell] = int32(held);
    }
}

void SaveBoard(Spin& spin) {
    for (size_t cell = 0; cell < 15; ++cell) spin.Value(kRestore + cell) = spin.result.syms[cell];
}

// All coins that stay do so for as long as the newest one.
void CountBadges(Spin& spin) {
    constexpr int64 kLongest = 3;
    bool is_new = false;
    for (size_t cell = 0; cell < spin.result.syms.size(); ++cell) {
        const int32 id = spin.result.syms[cell];
        int64 &held = spin.Value(kBaseHeld + cell), &badge = spin.Value(kBadges + cell);
        badge = held != 0 && badge > 1 ? badge - 1 : 0;
        if (badge > 0) continue;
        held = IsCoin(id) ? id : 0;
        spin.Value(kBaseCoins + cell) = held != 0 ? ValueOf(id, spin.bet) : 0;
        badge = Stays(id) ? kLongest : 0;
        is_new = is_new || badge > 0;
    }
    for (size_t cell = 0; is_new && cell < 15; ++cell)
        if (spin.Value(kBadges + cell) > 0) spin.Value(kBadges + cell) = kLongest;
}

void RaiseTide(Spin& spin) {
    int64& tide = spin.Value(kTide);
    if (spin.bet >= TotalBets()[kFirstBetOfTide]) {
        tide += spin.Count(kWild);
        spin.Value(kBetSum) += spin.bet;
        ++spin.Value(kBetCount);
    }
    if (tide < spin.Value(kHighTide)) return;
    // One feature at a time: the others come first.
    if (spin.state.link_respin > 0 || !spin.result.pays.empty() || spin.Count(kCompass) >= 3) {
        tide = spin.Value(kHighTide) - 1;
        return;
    }
    tide = spin.Value(kHighTide);
    if (spin.Value(kBetCount) == 0) spin.Value(kBetSum) = spin.bet, spin.Value(kBetCount) = 1;
    spin.Value(kOuter) = 1 + spin.Roll(8);
    spin.Value(kInner) = 1 + spin.Roll(6);
    SaveBoard(spin);
    spin.StartFreeSpins(kSuperSpins[spin.Value(kInner) - 1]);
}

void ShapeBase(Spin& spin) {
    if (spin.Value(kOuter) > 0) Clear(spin, kBetSum, kCoins);  // that tide has gone out
    Clear(spin, kInner, kBetSum);
    Clear(spin, kCoins, kBaseHeld);
    Clear(spin, kHeld, kCount);
    CountBadges(spin);
    if (CoinsOnBoard(spin) >= kCoinsForLink) {
        StartLink(spin);
    } else if (spin.Count(kCompass) >= 3) {
        SaveBoard(spin);
    }
    RaiseTide(spin);
}

// In free games, all coins stay until a link collects them.
void KeepCoins(Spin& spin) {
    for (size_t cell = 0; cell < spin.result.syms.size(); ++cell) {
        int64& held = spin.Value(kHeld + cell);
        if (held != 0) continue;
        const int32 id = spin.result.syms[cell];
        held = IsCoin(id) ? id : 0;
        spin.Value(kCoins + cell) = held != 0 ? ValueOf(id, spin.bet) : 0;
        spin.Value(kJackpots + cell) = spin.Value(kWheels + cell) = 0;
    }
    if (CoinsOnBoard(spin) < kCoinsForLink) return;
    std::replace(spin.result.syms.begin(), spin.result.syms.end(), kCompass, 9);
    StartLink(spin);
}

void ShapeSuper(Spin& spin) {
    const bool wants_link = CoinsOnBoard(spin) >= kCoinsForLink;  // it was asked for
    spin.SetRows(4);
    spin.Draw();
    while (wants_link && CoinsOnBoard(spin) < kCoinsForLink)
        spin.result.syms[size_t(spin.Roll(20))] = DrawCoin(spin);
    // A coin on one of the wilds counts as a wild, too.
    std::vector<int32> covered;
    for (const auto& [column, row] : kWedges[spin.Value(kOuter) - 1]) {
        int32& symbol = spin.result.syms[size_t(row * 5 + column)];
        covered.push_back(IsCoin(symbol) ? symbol : kWild);
        symbol = kWild;
    }
    for (const SlotPay& pay : spin.Wins()) spin.result.pays.push_back(pay);
    for (const auto& [column, row] : kWedges[spin.Value(kOuter) - 1]) {
        spin.result.syms[size_t(row * 5 + column)] = covered.front();
        covered.erase(covered.begin());
    }
    spin.counts_grid = false;
    KeepCoins(spin);
    if (spin.Count(kCompass) >= 3) spin.StartFreeSpins(3);
    EndSuper(spin);
}

void Shape1052(Spin& spin) {
    if (!spin.counts_grid) return;  // a respin
    spin.state.link_respin_cnt = 0;
    if (IsSuper(spin))
        ShapeSuper(spin);
    else if (spin.IsFree())
        KeepCoins(spin);
    else
        ShapeBase(spin);
    for (int32 column = 0; column < spin.machine.columns; ++column) spin.Fill(column, spin.Column(column));
}

// --- The machine

void ShowCompasses(Spin& spin) {
    spin.DrawUntil(
        [&] { return spin.WinOfGrid() == 0 && CoinsOnBoard(spin) < 3 && spin.Count(kCompass) == 0; });
    for (int32 column = 0, shown = 0; column < spin.machine.columns && shown < 3; ++column) {
        std::vector<int32> symbols = spin.Column(column);
        const auto place = std::find_if(symbols.begin(), symbols.end(), [](int32 id) { return !IsCoin(id); });
        if (place == symbols.end()) continue;
        *place = kCompass;
        spin.Fill(column, symbols);
        ++shown;
    }
}

void ShowCompassesAndCoins(Spin& spin) {
    ShowCompasses(spin);
    AddCoins(spin, kCoinsForLink);
}

void FillTide(Spin& spin) {
    spin.DrawUntil([&] {
        return spin.Count(kWild) > 0 && spin.Count(kCompass) == 0 && CoinsOnBoard(spin) < kCoinsForLink;
    });
    if (!spin.IsFree()) spin.Value(kTide) = spin.Value(kHighTide);  // one feature at a time
}

Extras StartingValues() {
    Extras values;
    values.resize(kCount);
    values[kHighTide] = 170;
    return values;
}

packets::DirectPayData CoinPays() {
    packets::DirectPayData pays;
    for (const int32 i : {2, 0, 1, 3, 4, 5}) {  // the first one is the measure of average bets
        for (const int32 first : {11, 22}) {
            pays.syms.push_back(first + i);
            pays.pays.push_back(kPays[i]);
        }
    }
    return pays;
}

const RegisterMachine machine1052({
    .id = 1052,
    .title = "High Tide",
    .icon = _e_slot_icon_type::Normal,
    .poster = _e_slot_poster_type::Basic,
    .strips = {ReadStrip("7 2 8 5 6 22 5 7 9 5 6 7 5 1 5 9 8 1 7 5 2 9 8 2 9 7 4 36 6 8 4 7 11 36 3 8 9 4 6 "
                         "4 3 6 4 1 9 3 2 8 7 3 9 8 6"),
               ReadStrip("7 6 4 3 1 8 6 7 8 7 2 9 4 10 3 10 36 8 9 6 5 8 9 4 9 8 5 6 5 7 5 9 7 4 7 5 3 8 2 1 "
                         "6 9 6 9 33 5 1 4 23 3 2 7 2 36 8"),
               ReadStrip("1 6 5 36 9 7 22 10 5 7 2 4 6 2 5 1 3 6 5 4 5 4 9 6 36 8 3 9 3 7 9 8 7 8 4 3 1 7 9 "
                         "8 9 2 8 7 8 10 7 6 8 4 9 11 6 5 2"),
               ReadStrip("36 8 7 8 5 6 9 7 5 3 12 9 2 8 9 8 1 10 7 9 6 7 3 5 4 2 5 3 9 4 7 22 4 7 6 4 36 2 6 "
                         "9 8 3 8 34 6 9 4 1 5 2 1 6 10 8 7 5"),
               ReadStrip("2 5 36 9 8 4 3 9 6 8 5 1 9 6 8 7 9 1 8 9 6 8 5 7 4 3 6 7 2 4 2 9 7 5 7 9 2 36 5 10 "
                         "24 3 6 7 6 10 8 5 3 4 1 7 13 4 8")},
    .free_strips = {ReadStrip("5 6 3 7 1 8 7 5 7 9 1 8 5 9 6 8 6 8 9 7 2 8 12 5 3 22 4 7 6 36 7 9 6 2 8 2 8 "
                              "9 8 6 7 4 5 7 6 5 24 9 7 9 5 4 6 9 5 8 4 9 3"),
                    ReadStrip("7 6 9 6 2 4 23 8 9 4 7 8 5 8 3 6 8 6 7 9 7 2 7 6 9 5 8 5 7 3 8 3 9 5 9 7 9 5 "
                              "8 6 11 5 36 5 4 7 8 4 6 7 1 6 9 22 2 8 1 5 9"),
                    ReadStrip("7 9 8 6 5 4 5 6 2 7 5 4 9 1 8 5 6 1 9 33 7 8 7 9 3 8 5 3 7 6 8 2 5 8 24 7 5 6 "
                              "5 9 36 6 8 9 8 9 4 7 6 22 7 2 7 6 12 9 4 3 9 8"),
                    ReadStrip("2 1 8 5 9 7 5 2 7 23 9 7 9 3 6 8 22 8 9 8 5 6 5 7 8 3 7 4 5 9 4 7 5 6 3 8 6 5 "
                              "2 6 8 1 6 9 4 36 8 9 6 5 8 7 9 11 7 9 7 6 4"),
                    ReadStrip("5 7 24 8 9 7 8 9 6 7 4 3 12 2 6 4 22 8 5 7 8 7 36 2 5 8 1 5 7 4 7 5 9 8 9 3 7 "
                              "9 6 1 8 9 6 5 9 8 6 5 2 6 8 5 9 4 6 9 6 7 3")},
    .pays = {{1, {0, 0, 120, 360, 1000}},
             {2, {0, 0, 70, 210, 560}},
             {3, {0, 0, 60, 160, 430}},
             {4, {0, 0, 45, 130, 340}},
             {5, {0, 0, 22, 58, 155}},
             {6, {0, 0, 22, 58, 155}},
             {7, {0, 0, 18, 44, 115}},
             {8, {0, 0, 18, 44, 115}},
             {9, {0, 0, 15, 36, 90}}},
    .wild = kWild,
    .scatter = kCompass,
    .free_spins = {0, 0, 8, 10, 12},
    .jackpots = {1'000, 250, 100, 30, 10},
    .benefit_ranges = {0, 1, kFirstBetOfTide},
    .extras = StartingValues(),
    .extras_of_bet = {{kBadges, kTide}, {kBaseHeld, kHeld}},
    .direct_pays = CoinPays(),
    .link = {.go_on = Respin},
    .features = {{"free", 10, 0, ShowCompasses},
                 {"link", 11, 0, [](Spin& spin) { ShowCoins(spin, kCoinsForLink); }},
                 {"jackpot", 20, 0, ShowJackpotCoin<4>},
                 {"jackpot0", 21, 0, ShowJackpotCoin<0>},
                 {"jackpot1", 22, 0, ShowJackpotCoin<1>},
                 {"jackpot2", 23, 0, ShowJackpotCoin<2>},
                 {"jackpot3", 24, 0, ShowJackpotCoin<3>},
                 {"jackpot4", 25, 0, ShowJackpotCoin<4>},
                 {"wheelcoin", 101, 0, [](Spin& spin) { ShowCoins(spin, kCoinsForLink, 33); }},
                 {"fullboard", 102, 0, [](Spin& spin) { ShowCoins(spin, 15); }},
                 {"hightide", 103, 0, FillTide},
                 {"coins", 104, 0, [](Spin& spin) { ShowCoins(spin, 4); }},
                 {"linkandfree", 105, 0, ShowCompassesAndCoins}},
    .hold = HoldCoins,
    .shape = Shape1052,
    .board = BoardOnEntry,
    .coin_value = ValueOfCoin,
    .average_bet = AverageBet,
});

}  // namespace
}  // namespace sandbox::slots
