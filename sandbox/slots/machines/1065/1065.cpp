/*
 * Settles each spin in Garden, the shape hook, and keeps what must outlast a spin in the state's
 * extras, laid out by Value1065. A paid spin may open free spins through PrepareSeasons, or decide
 * both pick games in StartPicks, whose hidden results Pick hands out over two later requests. A
 * free spin goes to PlaySeasons, which draws four grids, while CloseSeasons blanks those that
 * don't pay. The features prepare a fitting grid or leave a mark in the extras, which Garden or
 * PrepareSeasons then uses up.
 */
#include "sandbox/slots/spin.h"

// Hare All Year: five carrots or more are a jackpot. Wild flowerpots grow a pot, which leads to two pick
// games in a row. Free spins play up to four grids, a season each: a wheel turns some of their reels wild,
// and carrots open the next one.
//
// Symbols: 1 to 5 the garden, 6 to 9 letters, 11 wild, 12 free spins, 21 carrot.
namespace sandbox::slots {
namespace {

constexpr int32 kWild = 11, kScatter = 12, kCarrot = 21, kReels = 5, kGrids = 4, kMostCarrots = 9,
                kFewestCarrots = 5;
constexpr int32 kSpinsOfSeason = 3;
// Garden stops the pot one short of this, at 4, and only Pick sets it back to 0.
constexpr int64 kFullPot = 5;

// The client's own list is in src/slots/machines/1065/values.h.
enum Value1065 : size_t {
    kPot = 0,
    kPickStarts = 1,
    kSuperPick = 2,    // its result, once it was asked for
    kJackpotPick = 3,  // likewise
    kPaying = 4,       // grids, in this result
    kOpensSoon = 5,    // a feature that was asked for: the seasons follow quickly
    kCarrots = 15,
    kWheel = 16,
    kOpen = 17,    // grids
    kNeeded = 18,  // carrots, for each of the later three
    // The kSpecialCount values from here end exactly at kCount: 21 + 15 = 36. The place of kMode
    // also carries a mode that a feature asked for, as a negative number.
    kPicked = 21,  // the values of the coming answers
    kCount = 36,
};
// Of the answers.
constexpr size_t kMode = 2, kFirst = 3, kFirstWin = 4, kFirstRest = 5, kFirstRestRaised = 6, kSecond = 7,
                 kSecondWin = 8, kSecondRest = 9, kRaised = 10, kSpecialCount = 15;
// Garden picks one with 1 + Roll(4), so these must stay 1 to 4 without a gap. Zero can't be a
// mode, as it means "not asked yet" in kSuperPick.
enum Mode { kNoFive = 1, kRaise = 2, kDouble = 3, kSingle = 4 };

// Reels that are wild in the free spins, by the wheel's sector, and how often each comes.
constexpr bool kWildReels[][kReels] = {{0, 1, 0, 1, 0}, {0, 1, 0, 0, 1}, {0, 1, 1, 1, 0}, {1, 1, 0, 1, 1},
                                       {1, 1, 1, 0, 0}, {1, 0, 0, 0, 0}, {0, 0, 0, 1, 1}, {1, 0, 1, 0, 0}};
// One share for each row of kWildReels, in the same order. They add up to 1,000, so sector 5,
// where just the first reel is wild, comes 76% of the time.
constexpr int32 kShares[] = {30, 60, 1, 1, 1, 760, 130, 17};

// --- The pick games

int32 AnyJackpot(Spin& spin, int32 fewest) {
    // Each further carrot has a chance of one in four, and the first miss ends it. Starting from
    // five, three in four results stay at five, and nine comes once in 256.
    int32 carrots = fewest;
    while (carrots < kMostCarrots && spin.Roll(4) == 0) ++carrots;
    return carrots;
}

// All of it is decided now, and told when the player asks.
void StartPicks(Spin& spin, int32 mode) {
    const auto value = [&](size_t place) -> int64& { return spin.Value(kPicked + place); };
    // Jackpots are listed from nine carrots downwards: nine reads index 0 and five reads index 4,
    // so only counts from 5 to 9 have an entry.
    const auto worth = [&](int32 carrots) {
        return spin.jackpots.at(size_t(kMostCarrots - carrots)) + spin.bet / 50;
    };
    const auto rest = [&](int32 carrots) {
        return spin.bet * spin.machine.jackpots.at(size_t(kMostCarrots - carrots));
    };
    // The second jackpot is written for kDouble alone. In the other modes these zeros tell Pick
    // that there is none, and add nothing to its coins.
    std::fill_n(spin.state.extras.begin() + kPicked, kSpecialCount, 0);
    const int64 times = mode == kRaise ? 2 : 1;
    const int32 first = AnyJackpot(spin, mode == kNoFive ? kFewestCarrots + 1 : kFewestCarrots);
    spin.Value(kPickStarts) = 1;
    value(kMode) = mode;
    value(kFirst) = first;
    value(kFirstWin) = worth(first) * times;
    value(kFirstRest) = value(kFirstRestRaised) = rest(first);
    // Doubled values for five to nine carrots, in places 10 to 14, whatever the mode.
    for (int32 i = 0; i < kGrids + 1; ++i) value(kRaised + size_t(i)) = worth(kFewestCarrots + i) * 2;
    if (mode != kDouble) return;
    // The two jackpots always differ: after a first of five the second is six, and after a higher
    // one it is five.
    const int32 second = first == kFewestCarrots ? kFewestCarrots + 1 : kFewestCarrots;
    value(kSecond) = second;
    value(kSecondWin) = worth(second);
    value(kSecondRest) = rest(second);
}

// Accepts "superPick" first and "jackpotPick" second, each once for every StartPicks, and returns
// false for anything else. Even then the answer holds the mode, but the jackpots are copied into
// it only by the second step, which also pays.
bool Pick(State& state, const P_SLOT_SPECIAL_REQ& request, SpecialData& data) {
    List<int64>& values = state.extras;
    const auto picked = values.begin() + kPicked;
    data.extras = Extras(List<int64>(kSpecialCount));
    data.extras[kMode] = picked[kMode];
    if (values[kPickStarts] != 1 || values[kJackpotPick] > 0) return false;
    if (request.act == "superPick" && values[kSuperPick] == 0) {
        values[kSuperPick] = picked[kMode];
        return true;
    }
    if (request.act != "jackpotPick" || values[kSuperPick] == 0) return false;
    // At least five, so from now on the check above turns down a repeated request, and the win
    // can't be paid twice.
    values[kJackpotPick] = picked[kFirst];
    values[kPot] = 0;
    std::copy_n(picked, kSpecialCount, data.extras.begin());
    data.coin += picked[kFirstWin] + picked[kSecondWin];
    for (const int64 carrots : {picked[kFirst], picked[kSecond]})
        if (carrots > 0) state.won_jackpots.push_back(kMostCarrots - int32(carrots));
    return true;
}

// --- Free spins

int64 AnySector(Spin& spin) {
    // A ticket of 95 loses 30, 60, 1, 1 and 1 on its way, and the 2 that are left fall into the
    // 760 of sector 5.
    int32 ticket = spin.Roll(std::accumulate(std::begin(kShares), std::end(kShares), 0));
    int64 sector = 0;
    for (const int32 share : kShares) {
        if (ticket < share) break;
        ticket -= share;
        ++sector;
    }
    return sector;
}

void PrepareSeasons(Spin& spin) {
    const bool is_soon = std::exchange(spin.Value(kOpensSoon), 0) > 0, has_two = spin.Roll(6) == 0;
    spin.Value(kWheel) = AnySector(spin);
    spin.Value(kOpen) = has_two ? 2 : 1;
    int64 needed = 0;
    for (size_t i = 0; i < kGrids - 1; ++i) {
        // The needs add up, counted from the first free spin: 3, 7 and 12 carrots with one open
        // grid, or 0, 4 and 9 with two. If the seasons are to follow quickly, they are 1, 2, 3 or
        // 0, 1, 2.
        if (i > 0 || !has_two) needed += is_soon ? 1 : 3 + int64(i);
        spin.Value(kNeeded + i) = needed;
    }
}

// In a season that opens just now, carrots count, too.
void CountCarrots(Spin& spin) {
    // A reference, so the loop's bound grows with each season that opens, and its grid is searched
    // in the same pass. Stopping at kGrids also keeps the index below from running past kNeeded
    // into kPicked.
    int64& open = spin.Value(kOpen);
    for (int64 grid = 0; grid < open && open < kGrids; ++grid) {
        const auto& done = spin.result.multi_result;
        // Finished grids are in multi_result, but the last one drawn is still in the result
        // itself.
        const List<int32>& syms = size_t(grid) < done.size() ? done[size_t(grid)].syms : spin.result.syms;
        for (int64 left = std::ranges::count(syms, kCarrot); left > 0 && open < kGrids; --left) {
            // Every carrot lowers all three needs, as they are totals. From 3, 7, 12 the third
            // carrot leaves 0, 4, 9 and opens the second grid, and the third grid then waits for
            // four more.
            for (size_t i = 0; i < kGrids - 1; ++i) --spin.Value(kNeeded + i);
            if (spin.Value(kNeeded + size_t(open) - 1) > 0) continue;
            ++open;
            spin.StartFreeSpins(kSpinsOfSeason);
        }
    }
}

// Those of all open seasons together.
void PayCarrots(Spin& spin) {
    // The fourth grid is the current one and counts only when all four pay. Up to three others are
    // read from multi_result.
    int64 carrots = spin.Value(kPaying) < kGrids ? 0 : spin.Count(kCarrot);
    for (int64 grid = 0; grid < std::min<int64>(spin.Value(kPaying), kGrids - 1); ++grid)
        carrots += std::ranges::count(spin.result.multi_result[size_t(grid)].syms, kCarrot);
    spin.Value(kCarrots) = carrots;
    if (carrots >= kFewestCarrots)
        spin.WinJackpot(int32(kMostCarrots - std::min<int64>(carrots, kMostCarrots)), 0);
}

void PlaySeasons(Spin& spin) {
    spin.result.allwins_mul = 0;
    // Fixed before CountCarrots can raise kOpen: a season that opens in this result pays from the
    // next one on.
    spin.Value(kPaying) = spin.Value(kOpen);
    for (int32 grid = 0; grid < kGrids; ++grid) {
        if (grid > 0) spin.NextGrid();
        for (size_t reel = 0; reel < kReels; ++reel)
            if (kWildReels[spin.Value(kWheel)][reel]) spin.strips[reel] = Strip(7, kWild);
        spin.Draw();
    }
    PayCarrots(spin);
    CountCarrots(spin);
}

// --- One spin

void Garden(Spin& spin) {
    if (spin.IsFree()) return PlaySeasons(spin);
    // Picks that weren't finished lapse with the next paid spin.
    for (const size_t value : {kPickStarts, kSuperPick, kJackpotPick}) spin.Value(value) = 0;
    const int32 carrots = spin.Count(kCarrot), wilds = spin.Count(kWild);
    spin.Value(kCarrots) = carrots;
    if (carrots >= kFewestCarrots)
        spin.WinJackpot(kMostCarrots - std::min(carrots, kMostCarrots), spin.Mask(kCarrot));
    if (spin.Count(kScatter) > 2) return PrepareSeasons(spin);
    // Taken out even if no picks follow. A negative value is a request from AskForPicks; a
    // positive one is just the mode of earlier picks and is ignored.
    const int64 asked = std::exchange(spin.Value(kPicked + kMode), 0);
    if (wilds == 0 || carrots >= kFewestCarrots) return;
    if (asked < 0 || spin.Roll(160) == 0)
        StartPicks(spin, asked < 0 ? int32(-asked) : 1 + spin.Roll(4));
    else if (spin.Roll(5) == 0)
        spin.Value(kPot) = std::min(spin.Value(kPot) + 1, kFullPot - 1);
}

// Seasons that are closed don't pay.
void CloseSeasons(const Spin& spin, List<int32>& syms) {
    // The number of finished grids is the index of the one being counted: with kPaying at 2, grids
    // 0 and 1 pay, and 2 and 3 are blanked.
    const bool is_closed = int64(spin.result.multi_result.size()) >= spin.state.extras[kPaying];
    if (spin.IsFree() && !spin.result.free_start && is_closed) std::ranges::fill(syms, 0);
}

template <int64 kPickMode>
void AskForPicks(Spin& spin) {
    // Garden returns before it starts picks if there is no wild, if there are three scatters, or
    // if carrots already win a jackpot, so such grids are drawn again.
    spin.DrawUntil([&] {
        return spin.Count(kWild) > 0 && spin.Count(kScatter) < 3 && spin.Count(kCarrot) < kFewestCarrots;
    });
    spin.Value(kPicked + kMode) = -kPickMode;
}

template <int32 kWanted>
void ShowCarrots(Spin& spin) {
    // Without carrots of its own, the grid ends up with exactly kWanted.
    spin.DrawUntil([&] { return spin.Count(kScatter) < 2 && spin.Count(kCarrot) == 0; });
    for (int32 reel = 0, left = kWanted; reel < kReels; ++reel) {
        std::vector<int32> symbols = spin.Column(reel);
        // What is left, shared among the remaining reels and rounded up: eight carrots become 2,
        // 2, 2, 1, 1.
        const int32 here = (left + kReels - reel - 1) / (kReels - reel);
        std::fill_n(symbols.begin(), here, kCarrot);
        left -= here;
        spin.Fill(reel, symbols);
    }
}

// Wilds are on the three middle paid reels only. The free strips have neither wilds nor scatters,
// so there wilds come from the wheel, and further free spins from carrots.
const RegisterMachine machine1065({
    .id = 1065,
    .title = "Hare All Year",
    .strips = {ReadStrip("7 21 6 7 6 21 8 6 3 12 7 9 2 7 6 1 5 8 5 8 7 6 3 4 3 5 4 21 9 4 21 8 6 7 8 9 2 9 8 "
                         "7 5 1 9 8 1 8 9 8 9 12 2 9 4 6"),
               ReadStrip("21 7 8 21 2 6 7 2 6 9 11 12 7 11 9 6 7 1 3 5 7 5 1 5 6 4 8 4 3 9 8 6 8 9 21 6 8 7 "
                         "2 1 9 7 8 4 9 21 8 9 4 3 9 8 6 8 9 5"),
               ReadStrip("1 11 9 6 9 8 4 12 7 9 5 21 8 4 8 5 6 21 7 9 8 3 2 1 2 6 21 2 7 9 3 6 7 5 6 7 9 8 7 "
                         "21 7 1 6 5 3 12 8 9 8 4 9 8 11 8 4 6"),
               ReadStrip("7 6 21 8 9 21 8 9 12 8 7 9 8 4 5 1 9 2 3 9 7 9 7 21 6 8 3 6 5 1 4 11 7 9 6 8 11 2 "
                         "5 9 4 5 7 4 6 8 9 2 7 1 3 6 21 8 6 8"),
               ReadStrip("4 12 7 8 6 8 6 2 7 9 4 1 9 6 7 9 5 6 2 8 9 4 5 6 8 3 21 3 9 1 9 5 21 9 8 5 2 8 21 "
                         "9 8 7 6 3 7 21 1 6 9 7 4 8 7 8")},
    .free_strips = {ReadStrip("21 5 4 6 1 7 6 9 7 8 3 8 7 6 5 7 8 9 6 21 8 9 2 9 8 9 4"),
                    ReadStrip("7 6 8 21 4 2 8 6 9 8 7 9 5 7 3 1 7 9 5 8 6 9 8 5 4 9 6"),
                    ReadStrip("5 8 6 4 8 4 6 7 9 3 7 9 5 9 21 8 9 7 6 8 2 3 1 6 9 7 8"),
                    ReadStrip("7 8 9 2 8 9 8 9 5 6 7 4 6 21 3 9 1 5 6 7 9 2 8 6 4 7 8"),
                    ReadStrip("9 6 8 6 5 7 8 7 21 6 8 9 4 2 9 8 3 9 6 8 5 7 1 9 4 21 7")},
    .pays = {{11, {0, 0, 500, 2'200, 10'000}},
             {1, {0, 0, 400, 1'600, 7'000}},
             {2, {0, 0, 300, 1'100, 4'500}},
             {3, {0, 0, 300, 1'100, 4'500}},
             {4, {0, 0, 240, 800, 3'200}},
             {5, {0, 0, 240, 800, 3'200}},
             {6, {0, 0, 110, 400, 1'500}},
             {7, {0, 0, 110, 400, 1'500}},
             {8, {0, 0, 80, 260, 1'000}},
             {9, {0, 0, 80, 260, 1'000}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .scatter = kScatter,
    .free_spins = {0, 0, 7, 10, 15},
    .jackpots = {1'000, 250, 80, 30, 12},
    .extras = Extras(List<int64>(kCount)),
    .features = {{"pick1", 201, 0, AskForPicks<kNoFive>},
                 {"pick2", 202, 0, AskForPicks<kRaise>},
                 {"pick3", 203, 0, AskForPicks<kDouble>},
                 {"pick4", 204, 0, AskForPicks<kSingle>},
                 {"seasons", 205, 0,
                  [](Spin& spin) {
                      FindFeature(spin.machine, "free")->start(spin);
                      // PrepareSeasons reads this mark and clears it, so it shortens the needs of
                      // one round only.
                      spin.Value(kOpensSoon) = 1;
                  }},
                 {"jackpot0", 21, 0, ShowCarrots<10>},
                 {"jackpot1", 22, 0, ShowCarrots<8>},
                 {"jackpot2", 23, 0, ShowCarrots<7>},
                 {"jackpot3", 24, 0, ShowCarrots<6>},
                 {"jackpot4", 25, 0, ShowCarrots<5>}},
    .shape = Garden,
    .count_as = CloseSeasons,
    .act = Pick,
});

}  // namespace
}  // namespace sandbox::slots
