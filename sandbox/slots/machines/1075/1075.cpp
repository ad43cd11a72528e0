/*
 * A paid spin with three scatters draws a symbol by weighted lot and keeps it in the extras for
 * the whole series. In free spins, Play finds the reels that show it and, from three on, flags
 * them and adds one pay for all lines. ForgetLead has to clear the old lead before a feature or
 * Play sets the next, as Play casts only while the lead is 0; that is also how a lead from Cast
 * survives.
 */
#include "sandbox/slots/spin.h"

// Leading Role: each series of free spins casts one symbol as its lead. On three reels or more it fills them,
// and all lines pay.
//
// Symbols: 1 to 5 the theatre, 6 to 9 letters, 10 free spins.
// Extras: the lead; for each reel, whether it is filled.
namespace sandbox::slots {
namespace {

constexpr int32 kFree = 10;
constexpr size_t kLead = 0, kFilled = 1, kEnough = 3;
constexpr int32 kShares[] = {2, 3, 3, 4, 4, 4, 4, 4, 4};  // of the symbols, in the castings

int32 AnyLead(Spin& spin) {
    int32 lead = 1, ticket = spin.Roll(std::accumulate(std::begin(kShares), std::end(kShares), 0));
    for (const int32 share : kShares) {
        // The shares sum to 32. A ticket of 6 passes symbol 1 (6 - 2 = 4) and symbol 2 (4 - 3 = 1)
        // and stops at 3, since 1 < 3. The ticket is below the sum, so the loop breaks at a symbol
        // from 1 to 9.
        if (ticket < share) break;
        ticket -= share;
        ++lead;
    }
    return lead;
}

std::vector<int32> ReelsWithLead(Spin& spin) {
    std::vector<int32> reels;
    for (int32 reel = 0; reel < spin.machine.columns; ++reel) {
        const std::vector<int32> symbols = spin.Column(reel);
        // A reel counts once, however many leads it shows, and the reels needn't be neighbours:
        // first, third and fifth will do.
        if (std::ranges::count(symbols, int32(spin.Value(kLead))) > 0) reels.push_back(reel);
    }
    return reels;
}

void ForgetLead(Spin& spin) {
    if (!spin.IsFree()) spin.Value(kLead) = 0;
}

void Play(Spin& spin) {
    // The flags belong to a single grid, so paid spins clear them, too, or those of the last free
    // spin would linger.
    for (int32 reel = 0; reel < spin.machine.columns; ++reel) spin.Value(kFilled + size_t(reel)) = 0;
    int64& lead = spin.Value(kLead);
    if (!spin.IsFree()) {
        if (lead == 0 && spin.Count(kFree) >= int32(kEnough)) lead = AnyLead(spin);
        return;
    }
    const std::vector<int32> reels = ReelsWithLead(spin);
    // No strip has a 0, so without a lead no reel matches, and the pays below are looked up only
    // for a real symbol.
    if (reels.size() < kEnough) return;
    for (const int32 reel : reels) spin.Value(kFilled + size_t(reel)) = 1;
    // The number of reels picks the pay: lead 3 on four reels finds 1,300 at index 3, so a bet of
    // 100 makes 1,300 for each line. Fractions are dropped before the lines are multiplied.
    const int64 line = spin.machine.pays.at(int32(lead))[reels.size() - 1] * spin.bet / 100;
    spin.AddPay(line * int64(spin.machine.lines.size()), 1, spin.Mask(int32(lead)));
}

template <int32 kSymbol>
void Cast(Spin& spin) {
    FindFeature(spin.machine, "free")->start(spin);
    spin.Value(kLead) = kSymbol;
}

// In free spins; else it starts some whose lead comes often.
template <bool kWithLine>
void Fill(Spin& spin) {
    if (!spin.IsFree()) return Cast<9>(spin);
    spin.DrawUntil([&] {
        // Without scatters the forced spin wins no further free spins; kWithLine tells whether the
        // drawn grid must also win by itself or must not.
        return spin.Count(kFree) == 0 && ReelsWithLead(spin).size() >= kEnough &&
               (spin.WinOfGrid() > 0) == kWithLine;
    });
}

// Each free strip has a scatter, so a series can grow; its lead stays the same, as neither
// ForgetLead nor Play changes it then.
const RegisterMachine machine1075({
    .id = 1075,
    .title = "Leading Role",
    .strips =
        {ReadStrip(
             "7 8 4 9 1 3 4 8 9 2 8 9 10 8 1 5 7 8 5 2 9 6 7 8 9 4 6 3 8 7 3 1 6 9 7 9 8 6 9 5 2 6 9 8"),
         ReadStrip(
             "7 8 3 7 9 7 8 4 8 9 1 9 7 9 5 9 2 8 9 8 9 2 3 8 6 9 1 6 10 3 6 4 6 7 9 8 1 8 5 10 2 4 6 5 8"),
         ReadStrip(
             "7 9 3 8 9 8 6 8 4 6 7 6 8 9 5 7 1 8 9 5 4 5 8 9 6 1 9 3 9 1 4 3 9 8 10 8 2 6 9 7 2 8 7 2"),
         ReadStrip(
             "7 3 8 6 8 3 2 9 10 1 9 5 9 5 4 8 6 8 4 1 9 8 7 6 2 9 3 7 8 9 4 9 5 9 2 6 8 7 6 10 8 1 7 8 9"),
         ReadStrip(
             "3 9 2 7 8 4 8 10 5 8 7 9 6 9 8 7 4 5 6 7 8 1 4 8 9 2 1 6 2 9 3 9 8 7 8 9 5 9 3 9 6 1 8 6")},
    .free_strips =
        {ReadStrip("1 5 7 8 5 6 9 6 1 8 3 2 9 3 6 4 7 9 10 4 2 8 1 8 6 9 2 5 4 9 8 7 9 8 3 6 7 9 8 7"),
         ReadStrip("8 5 2 8 6 7 9 2 9 10 7 6 9 6 3 7 5 8 1 9 2 8 6 9 8 4 7 1 3 8 1 7 9 5 4 6 4 3 8 9"),
         ReadStrip("2 6 9 6 8 1 9 8 5 3 7 1 8 9 2 9 2 6 3 5 3 8 7 4 8 7 4 6 8 9 5 9 4 7 9 10 1 6 7 8"),
         ReadStrip("1 8 7 1 9 5 6 1 5 7 8 9 8 2 9 3 8 6 3 7 9 4 6 8 7 8 4 6 9 8 6 5 2 9 2 7 3 4 9 10"),
         ReadStrip("3 1 7 8 7 9 8 4 8 9 3 6 8 7 4 8 1 6 9 6 9 2 8 1 6 5 7 9 3 8 5 4 9 2 10 6 2 7 5 9")},
    .pays = {{1, {0, 60, 600, 2'600, 12'000}},
             {2, {0, 50, 450, 1'500, 6'400}},
             {3, {0, 0, 400, 1'300, 5'000}},
             {4, {0, 0, 300, 1'000, 3'800}},
             {5, {0, 0, 300, 1'000, 3'800}},
             {6, {0, 0, 90, 500, 2'000}},
             {7, {0, 0, 90, 500, 2'000}},
             {8, {0, 0, 60, 350, 1'400}},
             {9, {0, 0, 60, 350, 1'400}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .scatter = kFree,
    .free_spins = {0, 0, 8, 10, 15},
    .extras = {0, 0, 0, 0, 0, 0},
    .features = {{"lead1", 201, 0, Cast<1>},
                 {"lead2", 202, 0, Cast<2>},
                 {"lead3", 203, 0, Cast<3>},
                 {"lead4", 204, 0, Cast<4>},
                 {"lead5", 205, 0, Cast<5>},
                 {"lead6", 206, 0, Cast<6>},
                 {"lead7", 207, 0, Cast<7>},
                 {"lead8", 208, 0, Cast<8>},
                 {"lead9", 209, 0, Cast<9>},
                 {"fill", 210, 0, Fill<false>},
                 {"fill_line", 211, 0, Fill<true>}},
    .hold = ForgetLead,
    .shape = Play,
});

}  // namespace
}  // namespace sandbox::slots
