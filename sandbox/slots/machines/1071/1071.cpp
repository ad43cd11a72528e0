#include "sandbox/slots/spin.h"

// Wet Paint: a can of paint on the left reel buys the pictures on all reels that follow without a gap. A can
// may tip over: blue paint raises their prices, purple paint multiplies them, and gold paint starts respins,
// which go on as long as they win. A seal among them is a jackpot.
//
// Symbols: 1 a bare wall, 2 an empty can, 12 free spins, 21 to 23 blue, gold and purple cans, 31 to 36 seals,
// 41 to 50 pictures. Their prices are hundredths of the total bet.
namespace sandbox::slots {
namespace {

constexpr int32 kScatter = 12, kFirstCan = 21, kFirstSeal = 31, kFirstPicture = 41, kReels = 5, kCans = 3;
constexpr int64 kBlue = 1, kGold = 2, kPurple = 4, kAsItLies = 8, kFullCan = 4;
constexpr int64 kPrices[] = {100, 60, 40, 30, 20, 15, 10, 8, 5, 4};
constexpr int32 kMostPictures = 16;

// The client's own list is in src/slots/machines/1071/values.h.
enum Value1071 : size_t {
    kLevels = 0,   // of the cans
    kRunWin = 3,   // what the respins have won so far
    kRaised = 4,   // coins, for each picture that was bought: reel by reel, from the top
    kTimes = 20,   // and what its price is multiplied by
    kAsked = 36,   // of a feature that was asked for: its cans, and kAsItLies
    kWanted = 37,  // total bets that it must win
    kSoldAt = 38,  // the bet at which prices were raised
    kTipped = 40,  // the cans, as bits
    kIsRunning = 41,
    kStartWin = 42,
    kWholeRun = 43,
    kBought = 44,  // the pictures' cells, or -1
    kCount = 60,
};

bool IsSeal(int32 symbol) { return symbol >= kFirstSeal && symbol < kFirstPicture; }

int64 CansInSight(const Spin& spin) {
    int64 cans = 0;
    for (int32 row = 0; row < spin.rows; ++row)
        if (const int32 can = spin.At(0, row) - kFirstCan; can >= 0) cans |= int64(1) << can;
    return cans;
}

// The first reel with nothing to buy.
int32 EndOfRow(const Spin& spin) {
    const auto is_for_sale = [](int32 symbol) { return symbol >= kFirstSeal; };
    int32 reel = 1;
    while (reel < kReels && std::ranges::any_of(spin.Column(reel), is_for_sale)) ++reel;
    return reel;
}

bool Buys(const Spin& spin) { return CansInSight(spin) > 0 && EndOfRow(spin) > 1; }

void ForEachInRow(const Spin& spin, const std::function<void(int32 symbol, int32 cell)>& call) {
    const int32 end = EndOfRow(spin);
    for (int32 reel = 1; reel < end; ++reel)
        for (int32 row = 0; row < spin.rows; ++row) call(spin.At(reel, row), row * kReels + reel);
}

int64 PlainPrice(const Spin& spin) {
    int64 sum = 0;
    ForEachInRow(spin, [&](int32 symbol, int32) {
        if (symbol >= kFirstPicture) sum += kPrices[symbol - kFirstPicture];
    });
    return sum;
}

// Most seals that would be won turn away.
void KeepJackpotsRare(Spin& spin) {
    constexpr int32 kOneIn[] = {2'000, 400, 140, 60, 20, 9};
    const auto may_stay = [&](int32 symbol) {
        return !IsSeal(symbol) || spin.Roll(kOneIn[symbol - kFirstSeal]) == 0;
    };
    const Strip& strip = spin.strips.back();
    while (EndOfRow(spin) == kReels && !std::ranges::all_of(spin.Column(kReels - 1), may_stay))
        spin.Show(kReels - 1, 0, strip[size_t(spin.Roll(int32(strip.size())))]);
}

// Cans that stay upright may fill up.
int64 TipCans(Spin& spin, int64 asked) {
    constexpr int32 kOneIn[][kCans] = {{7, 14, 12}, {1, 6, 2}};
    const int64 in_sight = CansInSight(spin);
    const bool starts_free_spins = spin.Count(kScatter) > 2;
    int64 tipped = 0;
    for (int32 can = 0; can < kCans; ++can) {
        const int64 bit = int64(1) << can;
        if ((in_sight & bit) == 0) continue;
        int64& level = spin.Value(kLevels + size_t(can));
        const bool tips = asked > 0 ? (asked & bit) > 0 : spin.Roll(kOneIn[spin.IsFree()][can]) == 0;
        if (tips && Buys(spin) && !(bit == kGold && starts_free_spins)) {
            tipped |= bit;
            level = 0;
        } else if (spin.Roll(3) == 0) {
            level = std::min(level + 1, kFullCan);
        }
    }
    return tipped;
}

int64 AnyTimes(Spin& spin) {
    const int32 roll = spin.Roll(100);
    return roll < 50 ? 2 : roll < 75 ? 3 : roll < 90 ? 5 : roll < 96 ? 8 : 10;
}

// One that the bet hasn't opened pays only half.
void WinSeal(Spin& spin, int32 grade, int32 cell) {
    spin.WinJackpot(grade, int64(1) << cell, 1);
    const List<int32>& ranges = spin.machine.benefit_ranges;
    const int64 opens = TotalBets()[size_t(ranges[ranges.size() - 1 - size_t(grade)])];
    SlotPay& pay = spin.result.pays.back();
    if (spin.bet < opens) pay.ori = pay.pay = pay.pay / 2;
}

int64 SellPictures(Spin& spin) {
    constexpr int64 kRaises[] = {5, 10, 15, 20, 30, 50};
    const int64 tipped = spin.Value(kTipped), wanted = std::exchange(spin.Value(kWanted), 0) * 100;
    const int64 plain = std::max<int64>(PlainPrice(spin), 1), times_for_all = (wanted + plain - 1) / plain;
    int64 coins = 0, cells = 0;
    spin.Value(kSoldAt) = spin.bet;
    size_t place = 0;
    ForEachInRow(spin, [&](int32 symbol, int32 cell) {
        if (IsSeal(symbol)) WinSeal(spin, symbol - kFirstSeal, cell);
        if (symbol < kFirstPicture) return;
        const int64 raise = (tipped & kBlue) > 0 ? kRaises[spin.Roll(6)] * spin.bet / 100 : 0;
        const int64 times = wanted > 0 ? times_for_all : (tipped & kPurple) > 0 ? AnyTimes(spin) : 1;
        spin.Value(kRaised + place) = raise;
        spin.Value(kTimes + place) = times;
        spin.Value(kBought + place++) = cell;
        coins += (kPrices[symbol - kFirstPicture] * spin.bet / 100 + raise) * times;
        cells |= int64(1) << cell;
    });
    for (int32 row = 0; row < spin.rows; ++row)
        if (spin.At(0, row) >= kFirstCan) cells |= int64(1) << (row * kReels);
    if (coins > 0) spin.AddPay(coins, 0, cells);
    int64 sum = 0;
    for (const SlotPay& pay : spin.result.pays) sum += pay.pay;
    return std::min(sum, spin.machine.highest_win * spin.bet);
}

void GoOnRunning(Spin& spin) {
    const bool wins = spin.Roll(5) > 0;
    spin.DrawUntil([&] { return (EndOfRow(spin) > 1) == wins && spin.Count(kScatter) < 3; });
    if (!wins) {
        spin.Value(kIsRunning) = 0;
        spin.Value(kWholeRun) = spin.Value(kStartWin) + spin.Value(kRunWin);
        return;
    }
    KeepJackpotsRare(spin);
    spin.Value(kRunWin) += SellPictures(spin);
    spin.StartRespins(2, 1);
    spin.result.respin_start = false;
}

void Paint(Spin& spin) {
    std::fill_n(spin.state.extras.begin() + kRaised, 2 * kMostPictures, 0);
    std::fill_n(spin.state.extras.begin() + kBought, kMostPictures, -1);
    if (spin.Value(kIsRunning) > 0) return GoOnRunning(spin);
    const int64 asked = std::exchange(spin.Value(kAsked), 0);
    if (asked == 0 && Buys(spin)) KeepJackpotsRare(spin);
    spin.Value(kTipped) = TipCans(spin, asked);
    spin.Value(kRunWin) = spin.Value(kWholeRun) = 0;
    spin.Value(kStartWin) = Buys(spin) ? SellPictures(spin) : 0;
    if ((spin.Value(kTipped) & kGold) == 0) return;
    spin.Value(kIsRunning) = 1;
    spin.StartRespins(2, 1);
}

// The client shows raises as parts of the bet, which may be another one by now.
void KeepPrices(State& state) {
    const int64 sold_at = std::exchange(state.extras[kSoldAt], state.bet);
    if (sold_at == 0) return;
    for (size_t place = kRaised; place < kRaised + kMostPictures; ++place)
        state.extras[place] = state.extras[place] * state.bet / sold_at;
}

// The left reel stands still in respins.
void HoldCans(Spin& spin) {
    if (spin.Value(kIsRunning) == 0) return;
    for (size_t cell = 0; cell < spin.result.syms.size(); cell += kReels)
        spin.result.syms[cell] = spin.state.syms[cell];
}

// --- What can be asked for

// Pictures are bought, for less than so many hundredths.
void ShowSale(Spin& spin, int64 cans, int32 reels, int64 below) {
    spin.DrawUntil([&] {
        const bool has_seal = std::ranges::any_of(spin.result.syms, IsSeal);
        return (CansInSight(spin) & cans) == cans && Buys(spin) && EndOfRow(spin) > reels && !has_seal &&
               spin.Count(kScatter) < 2 && PlainPrice(spin) < below;
    });
    spin.Value(kAsked) = kAsItLies | cans;
}

template <int64 kTotalBets>
void WinAtLeast(Spin& spin) {
    ShowSale(spin, kPurple, 1, kTotalBets * 50);
    spin.Value(kWanted) = kTotalBets;
}

template <int64 kCansThatTip>
void Tip(Spin& spin) {
    ShowSale(spin, kCansThatTip, 2, 10'000);
}

template <int32 kGrade, int32 kSeals = 1>
void ShowSeals(Spin& spin) {
    ShowSale(spin, 0, 3, 10'000);
    for (int32 i = 0; i < 100 && spin.Count(kFirstSeal + kGrade) != kSeals; ++i)
        spin.Show(kReels - 1, 0, kFirstSeal + kGrade);
}

const RegisterMachine machine1071({
    .id = 1071,
    .title = "Wet Paint",
    .rows = 4,
    .strips = {ReadStrip("12 2 23 2x3 22 2x8 12 2x5 23 2 21 2x2 21 2x3 12 2x10 21 2x2 21 22 23 2x2"),
               ReadStrip(
                   "41 42 50 49 1 12 1x3 49 46 50 49 1x6 48 45 44 47 1x3 12 1x3 46 50 48 43 1x5 47 49 50 49 "
                   "1x4 12 1 46x2 47 48 1x7 44 49 50 47 1x5 44 43 45 50 1 12 1x4 48 45 47 48 1x7"),
               ReadStrip("49 44 48 43 49 46 1 12 1x3 42 50 49 47 45 1x4 12 1 46 45 48 50x2 1x7 48 44 49 47x2 "
                         "1x2 12 1x2 43 48 47 50 49 1x6 50 49 48 45 46 1x2 12 1x4 41 50 44 47 46 1x5"),
               ReadStrip("44 42 47 49 47 49 1x5 46 48 45 47 50 1x6 48 49 48 49x2 1x7 50 46 45 50x2 1x5 43 50 "
                         "43 44 45 1x6 50 46 49 47x2 1x7 41 48x2 46 44 1x5"),
               ReadStrip("44 48 50x2 44 49 31 1x4 41 49 47 42 44 32 1x4 46 49 43 45 46 33 1x4 48 46 43 45x2 "
                         "34 1x4 49 50 49 50 49 35 1x4 48 50 48 47x2 36 50 36 1x4 50 48 47x2 46 1x4")},
    .scatter = kScatter,
    .free_spins = {0, 0, 8},
    .jackpots = {1'000, 250, 100, 50, 20, 10},
    .benefit_ranges = {0, 0, 0, 0, 1, 2},
    .extras = Extras([] {
        List<int64> extras(kCount);
        std::fill_n(extras.begin() + kBought, kMostPictures, -1);
        return extras;
    }()),
    .direct_pays = {.syms = {41, 42, 43, 44, 45, 46, 47, 48, 49, 50},
                    .pays = {std::begin(kPrices), std::end(kPrices)}},
    .features = {{"loss", 1, 0,
                  [](Spin& spin) {
                      spin.DrawUntil([&] { return CansInSight(spin) == 0 && spin.Count(kScatter) < 2; });
                  }},
                 {"win", 2, 0, [](Spin& spin) { ShowSale(spin, 0, 1, 500); }},
                 {"mini", 3, 0, WinAtLeast<5>},
                 {"big", 4, 0, WinAtLeast<10>},
                 {"huge", 5, 0, WinAtLeast<30>},
                 {"mega", 6, 0, WinAtLeast<50>},
                 {"epic", 7, 0, WinAtLeast<100>},
                 {"capped", 8, 0, WinAtLeast<5'010>},
                 {"blue", 201, 0, Tip<kBlue>},
                 {"gold", 202, 0, Tip<kGold>},
                 {"purple", 203, 0, Tip<kPurple>},
                 {"allcans", 204, 0, Tip<kBlue | kGold | kPurple>},
                 {"jackpot0", 21, 0, ShowSeals<0>},
                 {"jackpot1", 22, 0, ShowSeals<1>},
                 {"jackpot2", 23, 0, ShowSeals<2>},
                 {"jackpot3", 24, 0, ShowSeals<3>},
                 {"jackpot4", 25, 0, ShowSeals<4>},
                 {"jackpot5", 26, 0, ShowSeals<5>},
                 {"twojackpots", 27, 0, ShowSeals<5, 2>}},
    .hold = HoldCans,
    .shape = Paint,
    .enter = KeepPrices,
});

}  // namespace
}  // namespace sandbox::slots
