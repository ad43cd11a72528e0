#include "sandbox/slots/spin.h"

// Hotel Carat: five rooms above the reels, each a small slot machine. Every diamond of three or more is a
// spin in the room above its reel, where three diamonds win the room's jackpot. Tips pay wherever they lie,
// and five win a jackpot, too. Each tenth free game is a super one, at the average bet of those before it.
//
// Symbols: 1 to 5 a guest's things, 6 to 10 letters, 11 free spins, 12 diamond, 13 tip, 14 the same and wild;
// in the rooms 26 to 28 and 29, 30, which also pay mixed, and 0 wild.
namespace sandbox::slots {
namespace {

enum Value1051 : size_t {
    kGauge = 0,    // free games, up to the super one
    kCurrent = 1,  // the room that plays next, from 1 on; -1 once all have played
    kSpins = 2,    // that each room has left
    kTotal = 7,    // what the rooms have won so far; at other times the bet from which the gauge fills
    kAverageBet = 8,
    kDiamonds = 9,  // the rooms' jackpots
    kBetOfDiamonds = 14,
    kBetSum = 15,       // for the server alone: of the free games in the gauge
    kJackpotNext = 16,  // likewise: the next spin in a room wins it
    kCount = 17,
};

constexpr int32 kFree = 11, kDiamond = 12, kTip = 13, kWildTip = 14;
constexpr int32 kReelsOfRoom = 3, kRowsOfRoom = 3, kTipPay = 1;
constexpr int32 kFirstBetOfGauge = 2;
constexpr int64 kFullGauge = 10, kMiddleRow = 0b111'000;
constexpr int32 kDiamondJackpots[] = {500, 300, 200, 150, 100};

int32 Tips(const Spin& spin) { return spin.Count(kTip) + spin.Count(kWildTip); }

void SetDiamondJackpots(Extras& extras, int64 bet) {
    for (size_t room = 0; room < std::size(kDiamondJackpots); ++room)
        extras[kDiamonds + room] = kDiamondJackpots[room] * bet;
    extras[kBetOfDiamonds] = bet;
}

// --- The rooms

// What a middle row pays, in total bets; -1: the jackpot.
int64 PayOfRoom(std::vector<int32> row) {
    std::erase(row, 0);
    if (row.empty()) return -1;
    const auto [low, high] = std::ranges::minmax(row);
    constexpr int64 kAlike[] = {150, 75, 50, 15, 9};
    if (low == high) return kAlike[low - 26];
    return high <= 28 ? 30 : low >= 29 ? 4 : 0;
}

int64 NextRoom(Spin& spin) {
    for (int64 room = 1; room <= spin.machine.columns; ++room)
        if (spin.Value(kSpins + size_t(room) - 1) > 0) return room;
    return -1;
}

void PlayRoom(Spin& spin) {
    static const Strip strip = ReadStrip("30 29 30 28 30 29 26 30 29 30 27 29 30 28 29 30 0 30 29 27");
    constexpr int32 kStopAtJackpot = 15;
    const size_t room = size_t(spin.Value(kCurrent)) - 1;
    const bool wins_jackpot = std::exchange(spin.Value(kJackpotNext), 0) > 0;
    spin.strips.assign(kReelsOfRoom, strip);
    spin.result.syms.assign(kReelsOfRoom * kRowsOfRoom, 0);
    spin.result.reel_stops.assign(kReelsOfRoom, kStopAtJackpot);
    for (size_t reel = 0; reel < kReelsOfRoom; ++reel) {
        int32& stop = spin.result.reel_stops[reel];
        if (!wins_jackpot) stop = spin.Roll(int32(strip.size()));
        for (size_t row = 0; row < kRowsOfRoom; ++row)
            spin.result.syms[row * kReelsOfRoom + reel] = strip[(size_t(stop) + row) % strip.size()];
    }
    const auto middle = spin.result.syms.begin() + kReelsOfRoom;
    const int64 pay = PayOfRoom({middle, middle + kReelsOfRoom});
    const int64 coins = pay < 0 ? spin.Value(kDiamonds + room) : pay * spin.bet;
    if (coins > 0) spin.AddPay(coins, 0, kMiddleRow);
    if (pay < 0) spin.result.pays.back().jp = int32(room);

    --spin.Value(kSpins + room);
    spin.Value(kCurrent) = NextRoom(spin);
    spin.Value(kTotal) += coins;
    // Whoever comes back needs the machine's own strips, too.
    for (const Strip& own : spin.machine.strips) spin.state.next_reels.push_back(StripText(own));
    if (spin.Value(kCurrent) > 0) return;
    spin.result.next_reels = spin.state.next_reels;
    spin.Value(kTotal) = kFirstBetOfGauge;
}

void LightRooms(Spin& spin) {
    for (int32 column = 0; column < spin.machine.columns; ++column)
        spin.Value(kSpins + size_t(column)) = std::ranges::count(spin.Column(column), kDiamond);
    spin.Value(kCurrent) = NextRoom(spin);
    spin.Value(kTotal) = 0;
    spin.StartRespins(2, spin.Count(kDiamond));
}

// --- The reels

void StartFree(Spin& spin) {
    constexpr int32 kFreeSpins = 8, kSuperSpins = 15;
    if (spin.IsFree() || spin.bet < TotalBets()[kFirstBetOfGauge]) return spin.StartFreeSpins(kFreeSpins);
    spin.Value(kBetSum) += spin.bet;
    if (!spin.Raise(kGauge, kFullGauge)) return spin.StartFreeSpins(kFreeSpins);
    spin.Value(kAverageBet) = std::exchange(spin.Value(kBetSum), 0) / kFullGauge / 100 * 100;
    spin.StartFreeSpins(kSuperSpins);
}

void PayTips(Spin& spin) {
    const int32 tips = Tips(spin);
    const int64 cells = spin.Mask(kTip) | spin.Mask(kWildTip);
    if (tips >= 5) return spin.WinJackpot(std::max(9 - tips, 0), cells, kTipPay);
    if (tips >= 3) spin.AddPay((tips == 3 ? 1 : 3) * spin.bet, kTipPay, cells);
}

void PlayReels(Spin& spin) {
    // What rooms have won before the first free spin is paid already.
    if (spin.IsFree() && spin.state.free_total - spin.state.free_remained == 1) spin.state.free_coin = 0;
    spin.Value(kCurrent) = 0;
    spin.Value(kTotal) = kFirstBetOfGauge;
    SetDiamondJackpots(spin.state.extras, spin.bet);
    for (const SlotPay& pay : spin.Wins()) spin.result.pays.push_back(pay);
    PayTips(spin);
    const bool is_free = spin.Count(kFree) >= 3;
    if (is_free) StartFree(spin);
    // Beside free spins it takes more of them.
    if (spin.Count(kDiamond) >= (is_free ? 5 : 3)) LightRooms(spin);
}

void Shape1051(Spin& spin) {
    spin.counts_grid = false;
    spin.state.next_reels.clear();
    spin.Value(kCurrent) > 0 ? PlayRoom(spin) : PlayReels(spin);
    if (spin.Value(kGauge) == kFullGauge && !spin.state.IsInFeature())
        spin.Value(kGauge) = spin.Value(kAverageBet) = 0;
}

// Rooms that play before the first free spin do so at the player's bet.
int64 AverageBet(const State& state) {
    const bool waits = state.respin > 0 && state.free_remained == state.free_total;
    return state.free_total > 0 && !waits ? state.extras.at(kAverageBet) : 0;
}

// While rooms play, and after them, the machine's own reels show any symbols.
List<int32> Board(const EnterData& entry) {
    return entry.respin > 0 || entry.syms.size() != 15 ? List<int32>() : entry.syms;
}

// --- What can be asked for

void ShowDiamonds(Spin& spin) {
    spin.DrawUntil([&] { return spin.Count(kDiamond) >= 3 && spin.Count(kFree) < 3; });
}

void ShowDiamondsForJackpot(Spin& spin) {
    ShowDiamonds(spin);
    spin.Value(kJackpotNext) = 1;
}

void ShowFree(Spin& spin) {
    spin.DrawUntil([&] { return spin.Count(kFree) >= 3; });
}

void ShowSuper(Spin& spin) {
    ShowFree(spin);
    if (spin.IsFree()) return;
    spin.Value(kGauge) = kFullGauge - 1;
    spin.Value(kBetSum) = (kFullGauge - 1) * spin.bet;
}

// Free spins, and a diamond on each reel.
void ShowBoth(Spin& spin) {
    ShowFree(spin);
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        std::vector<int32> symbols = spin.Column(column);
        symbols[symbols.front() == kFree ? 1 : 0] = kDiamond;
        spin.Fill(column, symbols);
    }
}

// On lines alone.
template <int32 kLeast, int32 kMost>
void ShowWin(Spin& spin) {
    spin.DrawUntil([&] {
        const int64 win = spin.WinOfGrid();
        const bool starts = spin.Count(kFree) > 2 || spin.Count(kDiamond) > 2 || Tips(spin) > 2;
        return !starts && win >= kLeast * spin.bet && win <= kMost * spin.bet;
    });
}

template <int32 kTips>
void ShowTips(Spin& spin) {
    spin.DrawUntil([&] {
        const bool starts = spin.Count(kFree) > 1 || spin.Count(kDiamond) > 1;
        return !starts && spin.WinOfGrid() == 0 && Tips(spin) == 0;
    });
    for (int32 column = 0, left = kTips; column < spin.machine.columns; ++column) {
        const int32 reels_left = spin.machine.columns - column, here = (left + reels_left - 1) / reels_left;
        std::vector<int32> symbols = spin.Column(column);
        std::fill_n(symbols.begin(), here, kTip);
        spin.Fill(column, symbols);
        left -= here;
    }
}

Extras StartingValues() {
    Extras values;
    values.resize(kCount);
    values[kTotal] = kFirstBetOfGauge;
    SetDiamondJackpots(values, TotalBets().front());
    return values;
}

const RegisterMachine machine1051({
    .id = 1051,
    .title = "Hotel Carat",
    .strips = {ReadStrip("5 8 5 7 9 2 8 10 6 5 10 1 10 11 3 10 11 6 4 10 9 7 6 9 6 12 4 9 8 12 1 3 5 3 4 7 9 "
                         "1 7 6 8 2 9 10 2 7 8 13 4 8"),
               ReadStrip("4 5 9 6 3 4 7 10 8 13 5 8 10 7 8 11 10 14 2 4 9 5 3 9 2 1 6 5 10 3 9 12 8 10 9 2 1 "
                         "7 6 8 6 11 10 9 4 14 6 7 1 8 7"),
               ReadStrip("10 8 9 7 10 9 2 8 6 7 3 4 9 10 9 1 8 6 4 6 5 14 5 11 10 8 9 12 10 1 2 5 1 4 7 3 10 "
                         "9 6 4 13 5 8 2 6 11 7 12 7 3 8"),
               ReadStrip("8 10 4 3 6 7 6 5 7 10 9 2 3 4 9 10 7 4 10 5 14 12 6 1 8 1 5 8 5 9 14 8 3 4 13 8 12 "
                         "11 9 7 9 1 7 6 10 2 6 11 2 8 10 9"),
               ReadStrip("7 11 3 5 8 4 10 13 4 7 5 9 1 8 7 8 7 4 5 10 8 7 10 6 10 12 9 12 4 2 3 9 11 8 6 10 "
                         "9 3 9 8 1 5 6 2 6 9 6 1 10 2")},
    .pays = {{14, {0, 0, 500, 2'000, 8'000}},
             {1, {0, 0, 400, 1'400, 5'500}},
             {2, {0, 0, 300, 1'000, 4'000}},
             {3, {0, 0, 250, 800, 3'200}},
             {4, {0, 0, 200, 700, 2'600}},
             {5, {0, 0, 200, 700, 2'600}},
             {6, {0, 0, 120, 400, 1'600}},
             {7, {0, 0, 120, 400, 1'600}},
             {8, {0, 0, 90, 280, 1'100}},
             {9, {0, 0, 90, 280, 1'100}},
             {10, {0, 0, 70, 220, 900}}},
    .lines = ReadLines("11111 00000 22222 01210 21012 00122 22100 10001 12221 10121 12101 01010 21212 11011 "
                       "11211 01110 21112 00100 22122 10012"),
    .wild = kWildTip,
    .scatter = kFree,
    .free_spins = {0, 0, 8, 8, 8},
    .jackpot_symbol = kTip,
    .jackpots = {1'000, 250, 75, 30, 12},
    .benefit_ranges = {kFirstBetOfGauge},
    .extras = StartingValues(),
    .link = {.coin = kDiamond, .coins = 3},  // for the features that all machines have
    .features = {{"rooms", 201, 0, ShowDiamonds},
                 {"diamond", 202, 0, ShowDiamondsForJackpot},
                 {"super", 203, 0, ShowSuper},
                 {"both", 204, 0, ShowBoth},
                 {"mini", 3, 0, ShowWin<5, 9>},
                 {"big", 4, 0, ShowWin<10, 25>},
                 {"jackpot", 20, 0, ShowTips<5>},
                 {"jackpot0", 21, 0, ShowTips<9>},
                 {"jackpot1", 22, 0, ShowTips<8>},
                 {"jackpot2", 23, 0, ShowTips<7>},
                 {"jackpot3", 24, 0, ShowTips<6>},
                 {"jackpot4", 25, 0, ShowTips<5>}},
    .shape = Shape1051,
    .board = Board,
    .average_bet = AverageBet,
});

}  // namespace
}  // namespace sandbox::slots
