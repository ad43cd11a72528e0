#include "sandbox/slots/side_reel.h"

// Bottomless Cup: each refill of the pot lights a bulb on a gauge of four rows. The end of a row makes longer
// free spins, the end of the gauge the longest. Low bets have no gauge.
//
// Symbols: 1 seven, 2 to 5 the diner, 6 to 8 bars, 9 blank, 10 to 16 multipliers.
namespace sandbox::slots {
namespace {

constexpr size_t kStep = 3, kRow = 4, kPot = 5, kUnlockedFrom = 6;
constexpr int64 kRowEnds[] = {2, 6, 11, 18};

bool HasGauge(const Spin& spin) {
    return spin.bet >= TotalBets().at(size_t(spin.state.extras[kUnlockedFrom]));
}

int32 Refill(Spin& spin) {
    if (!HasGauge(spin)) return 8;
    const int64 step = ++spin.Value(kStep);
    if (step >= kRowEnds[3]) return 20;
    return std::ranges::find(kRowEnds, step) != std::end(kRowEnds) ? 12 : 8;
}

// What the gauge shows after the free spins.
void Settle(Spin& spin) {
    int64& step = spin.Value(kStep);
    if (step >= kRowEnds[3]) step = 0;
    spin.Value(kRow) = std::ranges::count_if(kRowEnds, [&](int64 end) { return end <= step; });
}

template <int64 kBefore>
void NextRefill(Spin& spin) {
    spin.Value(kStep) = kBefore;
    spin.Draw();
    spin.StartFreeSpins(Refill(spin));
}

void Turn(Spin& spin) {
    TurnSideReel(spin, kPot, Refill);
    if (spin.IsFree() && spin.state.free_remained == 0) Settle(spin);
}

const RegisterMachine machine1045({
    .id = 1045,
    .title = "Bottomless Cup",
    .columns = 3,
    .strips = {ReadStrip("2 8 5 7 4 8 6 1 5 8 7 6 8 6 5 8 1 7 3 4 5 8 7 2 3 7 6 4 2 3"),
               ReadStrip("4 8 3 8 7 3 6 5 6 5 7 8 1 8 5 1 7 4 6 8 4 7 3 2 7 2 5 2 6 8"),
               ReadStrip("2 6 4 2 7 8 5 8 7 4 5 3 1 6 8 1 8 6 7 8 6 7 2 5 3 5 8 4 3 7")},
    .free_strips = {ReadStrip("5 3 7 6 7 4 3 7 8 6 8 7 1 6 5 8 7 2 8 4 2 6 4 2 5 8 3 8 5 1"),
                    ReadStrip("3 8 4 8 4 8 6 5 7 1 6 2 7 8 7 5 4 7 2 6 1 3 5 7 2 3 8 5 8 6"),
                    ReadStrip("8 7 5 3 2 6 3 7 8 6 4 1 5 2 8 4 5 6 8 7 1 6 7 8 2 7 5 4 8 3")},
    .pays = {{1, {0, 0, 2'800}},
             {2, {0, 0, 1'500}},
             {3, {0, 0, 1'020}},
             {4, {0, 0, 760}},
             {5, {0, 0, 700}},
             {6, {0, 0, 640}},
             {7, {0, 0, 430}},
             {8, {0, 0, 280}}},
    .lines = ReadLines(kLinesOfThreeReels),
    .multipliers = {1, 2, 3, 4, 5, 8, 10, 20},
    .extras = {9, 10, 9, 0, 0, 2, 2},
    .features = {{"free", 201, 0, NextRefill<0>},
                 {"row", 202, 0, NextRefill<1>},
                 {"gauge", 203, 0, NextRefill<17>}},
    .shape = Turn,
});

}  // namespace
}  // namespace sandbox::slots
