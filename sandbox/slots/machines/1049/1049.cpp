#include "sandbox/slots/spin.h"

// Soft Paws: three vaults above the reels, each with free spins of its own, which may come together. In the
// red one, golden safes hold coins, spins and letters of the jackpots' names. In the green one all wins count
// three times, and green safes hold something, too. The purple one has tall reels, on which wilds come six at
// a time and are nudged into view. Raccoons fill a gauge; a full one is a step on a map of 25, and each fifth
// step a house full of loot. Low bets have no map, but more free spins.
//
// Symbols: 1 to 5 a burglar's things, 6 to 10 letters, 11 raccoon, 21 to 24 safes in red, green, purple and
// gold, 41 wild.
namespace sandbox::slots {
namespace {

enum Value1049 : size_t {
    kStep = 0,  // on the map
    kGauge = 1,
    kGoal = 2,
    kBets = 3,  // since the last step, for the average bet
    kSpins = 4,
    kDefaultJackpots = 5,  // only as somebody enters: what locked ones are worth, in total bets
    kItems = 5,            // only in results: kind and value of each in the house
    kAwarded = 53,         // on each floor, from 1 on
    kStepWins = 59,
    kVaultSteps = 84,  // red, green, purple
    kLetters = 87,     // masks, from the grand one down
    kOpen = 91,        // the vaults whose free spins run
    kNudges = 93,
    kMystery = 98,
    kPrizes = 99,
    kFirstPrize = 100,  // kind and value of each
    kNextWord = 160,    // for the server alone: the word, from 1 on, that the next red spin completes
    kCount = 161,
};
enum Vault1049 : int64 { kRed = 1, kGreen = 2, kPurple = 4 };
enum Prize1049 : int64 { kCoins = 1, kMoreSpins = 2, kFirstWord = 3 };
enum Loot1049 : int64 { kLoot = 1, kTimes = 2, kAll = 3, kDog = 4 };

constexpr int32 kRaccoon = 11, kRedSafe = 21, kGreenSafe = 22, kGoldenSafe = 24, kWild = 41;
constexpr int32 kTallRows = 6, kMostPrizes = 30, kTopOfMap = 25, kMapWin = 1, kPrizeWin = 2,
                kTimesInGreen = 3;
constexpr size_t kFirstBetOfMap = 2, kWords = 4, kFloors = 6;
constexpr int32 kLengths[] = {5, 5, 5, 4};  // of GRAND, MAJOR, MINOR and MINI
constexpr int32 kJackpots[] = {1'000, 200, 50, 15};

bool IsOpen(const State& state, int64 vault) { return (state.extras.at(kOpen) & vault) != 0; }
int64 AverageBet(Spin& spin) { return spin.Value(kBets) / std::max<int64>(spin.Value(kSpins), 1); }

// --- What belongs to one result

void Settle(Spin& spin) {
    std::fill(spin.state.extras.begin() + kItems, spin.state.extras.begin() + kStepWins, 0);
    std::fill(spin.state.extras.begin() + kNudges, spin.state.extras.begin() + kNextWord, 0);
    if (!spin.IsFree()) spin.Value(kOpen) = 0;
}

void TurnVaults(Spin& spin) {
    constexpr int64 kAlmostOpen = 4;
    for (int32 vault = 0; vault < 3; ++vault) {
        int64& step = spin.Value(kVaultSteps + size_t(vault));
        if (spin.result.free_start && IsOpen(spin.state, int64(1) << vault))
            step = 0;
        else if (spin.Count(kRedSafe + vault) > 0 && step < kAlmostOpen && spin.Roll(6) == 0)
            ++step;
    }
}

// --- The map

// One thing on each floor, until the dog wakes up.
int64 PlunderHouse(Spin& spin, int64 average_bet) {
    const std::vector<std::vector<Loot1049>> floors{{kLoot, kLoot, kTimes, kLoot, kDog},
                                                    {kLoot, kTimes, kDog, kLoot, kTimes},
                                                    {kTimes, kLoot, kAll, kLoot},
                                                    {kLoot, kTimes, kDog, kLoot},
                                                    {kLoot, kTimes, kDog},
                                                    {kLoot, kTimes, kLoot}};
    size_t next = kItems;
    int64 loot = 0, times = 0;
    bool is_over = false;
    for (size_t floor = 0; floor < kFloors; ++floor) {
        const std::vector<Loot1049>& items = floors[floor];
        const size_t awarded = floor == 0 ? size_t(spin.Roll(2)) : size_t(spin.Roll(int32(items.size())));
        spin.Value(kAwarded + floor) = int64(awarded) + 1;
        for (size_t i = 0; i < items.size(); ++i) {
            const int64 value = items[i] == kLoot    ? (1 + spin.Roll(3) + int64(floor) / 2) * average_bet
                                : items[i] == kTimes ? 1 + spin.Roll(2)
                                                     : 0;
            spin.Value(next++) = items[i];
            spin.Value(next++) = value;
            if (is_over || (i != awarded && items[awarded] != kAll)) continue;
            if (items[i] == kLoot) loot += value;
            if (items[i] == kTimes) times += value;
        }
        is_over = is_over || items[awarded] == kDog;
    }
    return loot * std::max<int64>(times, 1);
}

void TakeStep(Spin& spin) {
    const int64 average_bet = spin.Value(kSpins) > 0 ? AverageBet(spin) : spin.bet;
    const int64 step = ++spin.Value(kStep);
    const int64 coins = step % 5 == 0 ? PlunderHouse(spin, average_bet) : (2 + spin.Roll(4)) * average_bet;
    spin.Value(kStepWins + size_t(step) - 1) = coins;
    spin.Value(kGauge) = spin.Value(kBets) = spin.Value(kSpins) = 0;
    spin.AddPay(coins, kMapWin, 0);
}

void FeedMap(Spin& spin) {
    if (spin.is_paid && spin.Value(kStep) == kTopOfMap) {  // it begins anew
        spin.Value(kStep) = 0;
        std::fill_n(spin.state.extras.begin() + kStepWins, kTopOfMap, 0);
    }
    int64& gauge = spin.Value(kGauge);
    if (spin.bet >= TotalBets()[kFirstBetOfMap]) {
        gauge += spin.Count(kRaccoon);
        spin.Value(kBets) += spin.is_paid ? spin.bet : 0;
        spin.Value(kSpins) += spin.is_paid;
    }
    if (gauge < spin.Value(kGoal)) return;
    if (spin.is_paid && !spin.result.free_start) return TakeStep(spin);
    gauge = spin.Value(kGoal) - 1;  // one feature at a time
}

// --- The vaults

std::vector<Strip> StripsOf(const Machine& machine, int64 open) {
    std::vector<Strip> strips = machine.strips;
    for (size_t column = 0; column < strips.size(); ++column) {
        Strip& strip = strips[column];
        for (int32& id : strip) {
            const bool is_safe = id >= kRedSafe && id < kGoldenSafe,
                       stays = id == kGreenSafe && (open & kGreen) != 0;
            if (is_safe && !stays && (open & (kRed | kGreen)) != 0) id = kGoldenSafe;
        }
        if ((open & kPurple) == 0) continue;
        std::erase(strip, kWild);
        if (column % 2 == 1) strip.insert(strip.begin() + long(strip.size() / 2), kTallRows, kWild);
    }
    return strips;
}

// Wilds that are seen in part are nudged into view.
void NudgeWilds(Spin& spin) {
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        const auto wilds = std::ranges::count(spin.Column(column), kWild);
        if (wilds == 0 || wilds == kTallRows) continue;
        const int32 stop = spin.result.reel_stops[size_t(column)];
        spin.Fill(column, std::vector<int32>(kTallRows, kWild));
        spin.result.reel_stops[size_t(column)] = stop;
        spin.Value(kNudges + size_t(column)) = 1;
    }
}

void AddPrize(Spin& spin, int64 kind, int64 value) {
    const size_t place = kFirstPrize + 2 * size_t(spin.Value(kPrizes)++);
    spin.Value(place) = kind;
    spin.Value(place + 1) = value;
}

// One that the word lacks. A word that is complete is paid.
void AddLetter(Spin& spin, size_t word, int64 cell) {
    int64& letters = spin.Value(kLetters + word);
    int32 bit = spin.Roll(kLengths[word]);
    while (letters >> bit & 1) bit = (bit + 1) % kLengths[word];
    letters |= int64(1) << bit;
    AddPrize(spin, kFirstWord + int64(word), bit);
    if (letters != (int64(1) << kLengths[word]) - 1) return;
    const bool is_unlocked = spin.bet >= TotalBets()[kWords - 1 - word];
    if (is_unlocked)
        spin.WinJackpot(int32(word), cell, kPrizeWin);
    else
        spin.AddPay(kJackpots[word] * spin.bet, kPrizeWin, cell);
    spin.result.pays.back().jp = int32(word);
}

void AddAnyPrize(Spin& spin, int64 cell, int64 done) {
    constexpr int64 kCoinsInBets[] = {1, 1, 1, 2, 2, 3, 5};
    if (const int64 wanted = spin.Value(kNextWord); wanted > 0 && (done >> wanted & 1) == 0)
        return AddLetter(spin, size_t(wanted) - 1, cell);
    const int32 roll = spin.Roll(100);
    const size_t word = roll < 2 ? 0 : roll < 6 ? 1 : roll < 13 ? 2 : 3;
    if (roll < 27 && IsOpen(spin.state, kRed) && (done >> (word + 1) & 1) == 0)
        return AddLetter(spin, word, cell);
    if (roll > 93) {
        spin.StartFreeSpins(1);
        return AddPrize(spin, kMoreSpins, 1);
    }
    const int64 coins = kCoinsInBets[spin.Roll(7)] * spin.bet;
    AddPrize(spin, kCoins, coins);
    spin.AddPay(coins, kPrizeWin, cell);
}

// Reel by reel, each from its lowest row.
void FillSafes(Spin& spin) {
    int64 done = 0;  // words that this result has completed
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        for (int32 row = spin.rows - 1; row >= 0; --row) {
            const int32 id = spin.At(column, row);
            const bool holds = id == kGoldenSafe || (id == kGreenSafe && IsOpen(spin.state, kGreen));
            if (!holds || spin.Value(kPrizes) == kMostPrizes) continue;
            AddAnyPrize(spin, int64(1) << (row * spin.machine.columns + column), done);
            for (size_t word = 0; word < kWords; ++word) {
                int64& letters = spin.Value(kLetters + word);
                if (letters != (int64(1) << kLengths[word]) - 1) continue;
                letters = 0;
                done |= int64(1) << (word + 1);
            }
        }
    }
    if (done > 0) spin.Value(kNextWord) = 0;
}

void SpinInVaults(Spin& spin) {
    const bool is_red = IsOpen(spin.state, kRed), is_tall = IsOpen(spin.state, kPurple);
    spin.strips = StripsOf(spin.machine, spin.Value(kOpen));
    if (is_tall) spin.SetRows(kTallRows);
    const int64 word = is_red ? spin.Value(kNextWord) : 0;
    spin.DrawUntil([&] { return word == 0 || spin.Count(kGoldenSafe) >= kLengths[word - 1]; });
    if (is_tall) NudgeWilds(spin);
    if (is_red || IsOpen(spin.state, kGreen)) FillSafes(spin);
    spin.result.allwins_mul = IsOpen(spin.state, kGreen) ? kTimesInGreen : 0;
}

void Shape1049(Spin& spin) {
    Settle(spin);
    if (spin.result.free_start) {
        spin.next_strips = StripsOf(spin.machine, spin.Value(kOpen));
        std::fill_n(spin.state.extras.begin() + kLetters, kWords, 0);
        spin.Value(kMystery) = spin.Roll(2);
    } else if (spin.IsFree()) {
        SpinInVaults(spin);
    }
    TurnVaults(spin);
    FeedMap(spin);
}

// Whoever comes back between two grids of different height sees any symbols.
List<int32> Board(const EnterData& entry) {
    const bool is_tall = entry.free_total > 0 && (entry.extras.at(kOpen) & kPurple) != 0;
    return entry.syms.size() == size_t(5 * (is_tall ? kTallRows : 4)) ? entry.syms : List<int32>();
}

void TellJackpots(State& state) { std::ranges::copy(kJackpots, state.extras.begin() + kDefaultJackpots); }

// --- What can be asked for

template <int64 kVaults, int64 kWord = 0>
void OpenVaults(Spin& spin) {
    const auto has = [&](int64 vault, int32 safe) { return (kVaults & vault) == 0 || spin.Count(safe) > 0; };
    spin.DrawUntil(
        [&] { return has(kRed, kRedSafe) && has(kGreen, kGreenSafe) && has(kPurple, kGreenSafe + 1); });
    if (spin.IsFree()) return;
    spin.Value(kOpen) = kVaults;
    spin.Value(kNextWord) = kWord;
    spin.StartFreeSpins(kVaults == kPurple ? 6 : 8);
}

// Where there is no map, they open more often.
void OpenVaultAtLowBets(Spin& spin) {
    spin.bet < TotalBets()[kFirstBetOfMap] ? OpenVaults<kRed>(spin) : spin.Draw();
}

template <int64 kStepBefore>
void FillGauge(Spin& spin) {
    spin.DrawUntil([&] { return spin.Count(kRaccoon) > 1; });
    if (spin.IsFree()) return;
    spin.Value(kStep) = kStepBefore;
    spin.Value(kGauge) = spin.Value(kGoal);
}

Extras StartingValues() {
    Extras values;
    values.resize(kCount);
    values[kGoal] = 40;
    return values;
}

const RegisterMachine machine1049({
    .id = 1049,
    .title = "Soft Paws",
    .rows = 4,
    .strips = {ReadStrip("2 8 3 7 4 23 9 6 4 6 2 21 8 7 10 9 8 1 10 4 11 1 6 5 1 3 6 7 10 9 7 11 3 22 6 8 4 "
                         "5 10 5 10 9 2 7 9 10 9 8 5"),
               ReadStrip("2 5 6 9 5 22 4 5 1 7 4 8 7 8 4 9 3 9 6 10 2 10 9 10 6 23 41 10 3 8 2 1 10 6 8 1 10 "
                         "21 6 5 7 9 11 9 3 7 11 8 4 7"),
               ReadStrip("7 10 4 6 4 9 7 9 1 5 8 1 4 10 5 23 6 8 11 3 7 2 10 6 2 8 1 9 22 5 7 8 9 6 2 21 11 "
                         "3 7 41 10 5 3 4 9 10 9 6 8 10"),
               ReadStrip("9 7 5 10 6 5 9 4 10 8 10 5 23 3 8 10 11 8 6 7 9 41 9 21 7 6 10 4 22 8 3 2 8 4 7 5 "
                         "9 1 6 4 2 9 3 1 10 7 2 1 11 6"),
               ReadStrip("5 8 21 1 8 3 10 2 7 4 2 7 4 3 7 8 6 9 2 3 7 5 1 6 5 23 10 9 6 10 6 1 9 10 9 4 5 8 "
                         "6 7 10 11 10 9 4 9 11 22 8")},
    .pays = {{41, {0, 0, 240, 840, 3'600}},
             {1, {0, 0, 180, 600, 2'400}},
             {2, {0, 0, 144, 480, 1'920}},
             {3, {0, 0, 120, 384, 1'440}},
             {4, {0, 0, 96, 312, 1'200}},
             {5, {0, 0, 84, 264, 960}},
             {11, {0, 0, 180, 600, 2'400}},
             {6, {0, 0, 36, 120, 480}},
             {7, {0, 0, 36, 120, 480}},
             {8, {0, 0, 30, 96, 360}},
             {9, {0, 0, 30, 96, 360}},
             {10, {0, 0, 24, 84, 300}}},
    .lines = ReadLines(
        "00000 11111 22222 33333 12111 23332 21012 33211 10001 32211 00011 11211 22212 11121 11101 10101 "
        "32223 32111 01010 32222 23222 01110 00100 11233 10000 00111 12121 21232 22221 12222 22233 01212 "
        "32323 01122 11100 22232 33322 00122 01000 33222 11222 32333 21111 11000 11112 12333 11011 22100 "
        "12323 22111 44444 55555 45434 54433 54444 44544 54445 44454 43434 23444 33334 43322 45555 44333 "
        "55554 34455 33433 34343 44322 55544 43222 23432 34555 54545 33444 44455 55545 34323 43232 34443 "
        "32343 43334 55455 34543 23434 33455 34545 23344 44433 44434 33344 44555 43333 55444 34333 44445 "
        "43234 43454 45554 44443"),
    .wild = kWild,
    .jackpots = {std::begin(kJackpots), std::end(kJackpots)},
    .benefit_ranges = {0, 1, kFirstBetOfMap, 3},
    .extras = StartingValues(),
    .features = {{"free", 10, 260, OpenVaults<kRed>},
                 {"low_bets", 207, 150, OpenVaultAtLowBets},
                 {"green", 201, 350, OpenVaults<kGreen>},
                 {"purple", 202, 350, OpenVaults<kPurple>},
                 {"vaults", 203, 2'500, OpenVaults<kRed | kGreen | kPurple>},
                 {"word", 204, 0, OpenVaults<kRed, 4>},
                 {"map", 205, 0, FillGauge<2>},
                 {"house", 206, 0, FillGauge<4>}},
    .shape = Shape1049,
    .board = Board,
    .enter = TellJackpots,
});

}  // namespace
}  // namespace sandbox::slots
