#include <charconv>

#include "sandbox/slots/spin.h"

// Nine reels of one cell. A symbol pays by how many of it there are, wherever they stand, and three cards
// open a pick game.
//
// Symbols: 1 to 3 and 4, 5 (low), 6 lantern, 7 fox, 8 red seven, 9 blue seven, 10 cards, 11 moon (three start
// free spins).
namespace sandbox::slots {
namespace {

constexpr int32 kCells = 9, kRedSeven = 8, kBlueSeven = 9, kCards = 10, kMoon = 11;
constexpr int32 kDifferentWin = 1, kQuickHitWin = 2;
constexpr int32 kGrandJackpot = 2'000;  // total bets

// The state of the pick game, as the client's slot_machine_info_1085.cpp reads it.
enum Value1085 : size_t {
    kIsOpen = 0,
    kSymbols = 1,     // of the cards in the order in which they open
    kMultiples = 10,  // likewise
    kEnd = 19,        // the place in that order that completes three of a kind
    kOpened = 20,
    kWinCoins = 22,
    kPositions = 24,  // 1 to 12, of the open cards
    kBlueSevenJackpot = 33,
    kCount = 34,
};

// What 3, 4, 5 ... of a symbol pay, in hundredths of the total bet.
constexpr int64 kLowPays[] = {20, 100, 500, 3'000, 7'500, 20'000, 100'000};
constexpr int64 kHighPays[] = {50, 250, 1'500, 6'000, 40'000, 100'000, 200'000};
constexpr int64 kDifferentPays = 1'500;

int64 PayOf(int32 symbol, int32 count) {
    if (count < 3 || symbol >= kCards) return 0;
    return (symbol < 6 ? kLowPays : kHighPays)[count - 3];
}

void Put(Spin& spin, const std::vector<int32>& symbols) {
    std::vector<int32> left = symbols;
    for (int32 column = 0; column < kCells; ++column) {
        const auto taken = left.begin() + spin.Roll(int32(left.size()));
        spin.Fill(column, {*taken});
        left.erase(taken);
    }
}

// So many of a symbol, and pairs that pay nothing.
void ShowHit(Spin& spin, int32 symbol, int32 count) {
    std::vector<int32> symbols(size_t(count), symbol);
    for (int32 other = 1 + spin.Roll(4); int32(symbols.size()) < kCells; ++other)
        if (other != symbol) symbols.insert(symbols.end(), 2, other);
    symbols.resize(kCells);
    Put(spin, symbols);
}

// The smallest hit that pays so many total bets.
template <int32 kTotalBets>
void HitAtLeast(Spin& spin) {
    int32 count = 3, symbol = 1 + spin.Roll(5);
    for (; PayOf(symbol, count) < kTotalBets * 100; ++count) {
        symbol = 6 + spin.Roll(4);
        if (PayOf(symbol, count) >= kTotalBets * 100) break;
        symbol = 1 + spin.Roll(5);
    }
    ShowHit(spin, symbol, count);
}

void ShowDifferent(Spin& spin) { Put(spin, {1, 2, 3, 4, 5, 6, 7, 8, 9}); }

// --- The pick game

// Nine cards hold three of the winner and two of each other, so its third one ends the game.
void StartPicks(Spin& spin, int32 grade) {
    const int32 winner = kBlueSeven - grade;
    std::vector<int32> cards{6, 6, 7, 7, 8, 8, 9, 9, winner};
    int64 win = spin.jackpots.at(size_t(grade)) + spin.bet / 50;  // this spin feeds it, too
    for (size_t i = 0; i < cards.size(); ++i) {
        std::swap(cards[i], cards[i + size_t(spin.Roll(int32(cards.size() - i)))]);
        spin.Value(kSymbols + i) = cards[i];
        const bool is_multiple = spin.Roll(5) == 0;
        spin.Value(kMultiples + i) = is_multiple;
        if (cards[i] != winner) continue;
        spin.Value(kEnd) = int64(i);
        if (is_multiple) win *= 2;
    }
    spin.Value(kIsOpen) = 1;
    spin.Value(kWinCoins) = win;
}

template <int32 kGrade>
void ShowCards(Spin& spin) {
    ShowHit(spin, kCards, 3);
    spin.jackpot_grade = kGrade;
}

bool Pick(State& state, const P_SLOT_SPECIAL_REQ& request, SpecialData& data) {
    constexpr std::string_view kAct = "pick";
    int32 card = 0;
    const std::string_view act = request.act;
    if (act.starts_with(kAct)) std::from_chars(act.data() + kAct.size(), act.data() + act.size(), card);
    List<int64>& values = state.extras;
    const auto positions = values.begin() + kPositions;
    if (values[kIsOpen] != 1 || card < 1 || card > 12 || std::count(positions, positions + kCells, card) > 0)
        return false;

    const int64 opened = values[kOpened]++;
    positions[opened] = card;
    data.extras = state.extras;
    if (opened < values[kEnd]) return true;
    data.coin += values[kWinCoins];
    const int32 won = kBlueSeven - int32(values[kSymbols + size_t(opened)]);
    state.won_jackpots = {won};
    if (won == 0) data.extras[kBlueSevenJackpot] = state.bet * kGrandJackpot;
    values[kIsOpen] = 0;
    return true;
}

// --- Wins

void Shape1085(Spin& spin) {
    std::map<int32, int64> cells;
    for (int32 i = 0; i < kCells; ++i) cells[spin.At(i, 0)] |= int64(1) << i;
    for (const auto& [symbol, mask] : cells) {
        const int64 pay = PayOf(symbol, spin.Count(symbol));
        if (symbol == kBlueSeven && spin.Count(symbol) == kCells)
            spin.WinJackpot(0, mask, kQuickHitWin);
        else if (pay > 0)
            spin.AddPay(pay * spin.bet / 100, kQuickHitWin, mask);
    }
    // Red and blue sevens together pay less than three of a colour.
    const int32 red = spin.Count(kRedSeven), blue = spin.Count(kBlueSeven);
    if (std::max(red, blue) < 3 && red + blue >= 3)
        spin.AddPay(kLowPays[red + blue - 3] * spin.bet / 100, kQuickHitWin,
                    spin.Mask(kRedSeven) | spin.Mask(kBlueSeven));
    if (cells.size() == kCells)
        spin.AddPay(kDifferentPays * spin.bet / 100, kDifferentWin, (1 << kCells) - 1);
    if (!spin.is_paid || spin.Count(kCards) < 3 || spin.Count(kMoon) >= 3) return;  // one at a time
    int32 grade = spin.jackpot_grade;
    if (grade < 0)  // the small ones come more often
        for (grade = 3; grade > 0 && spin.Roll(6) == 0;) --grade;
    StartPicks(spin, grade);
}

// All reels have the same strip, each from another place on.
std::vector<Strip> Strips() {
    Strip strip = ReadStrip("1 7 2 5 10 3 8 4 1 6 2 9 3 5 11 4 7 1 8 2 6 3 9 4 5");
    std::vector<Strip> strips;
    for (int32 column = 0; column < kCells; ++column) {
        strips.push_back(strip);
        std::rotate(strip.begin(), strip.begin() + 4, strip.end());
    }
    return strips;
}

const RegisterMachine machine1085({
    .id = 1085,
    .title = "Nine Tails",
    .columns = kCells,
    .rows = 1,
    .strips = Strips(),
    .scatter = kMoon,
    .free_spins = {0, 0, 8},
    .jackpots = {kGrandJackpot, 250, 60, 20},
    .extras = Extras(List<int64>(kCount)),
    .fleeting_extras = kCount,
    .features = {{"loss", 1, 0, [](Spin& spin) { ShowHit(spin, 5, 2); }},
                 {"win", 2, 0, HitAtLeast<1>},
                 {"mini", 3, 0, HitAtLeast<5>},
                 {"big", 4, 0, HitAtLeast<10>},
                 {"huge", 5, 0, HitAtLeast<30>},
                 {"mega", 6, 0, HitAtLeast<50>},
                 {"epic", 7, 0, HitAtLeast<100>},
                 {"jackpot", 20, 0, ShowCards<-1>},
                 {"jackpot0", 21, 0, ShowCards<0>},
                 {"jackpot1", 22, 0, ShowCards<1>},
                 {"jackpot2", 23, 0, ShowCards<2>},
                 {"jackpot3", 24, 0, ShowCards<3>},
                 {"pick", 201, 400, ShowCards<-1>},
                 {"different", 202, 600, ShowDifferent}},
    .shape = Shape1085,
    .act = Pick,
});

}  // namespace
}  // namespace sandbox::slots
