#include "sandbox/slots/spin.h"

// Goat Path: crystals fill a gauge, and each full one is a step up the mountain. Most steps turn two wheels;
// the last one of each height is a hut with free spins, played at the average of the bets before it. Low bets
// have no gauge, but more free spins.
//
// Symbols: 1 to 5 what a hiker needs, 6 to 10 letters, 11 wild, 12 crystal, 13 cable car, 14 a golden one,
// which becomes a wild that stays, 21 two cable cars.
namespace sandbox::slots {
namespace {

enum Value1047 : size_t {
    kWildsOfHuts = 0,  // masks, for each height
    kTimesStep = 5,    // at each height: the step whose wheels count more often, from 0
    kTimes = 10,
    kStep = 15,      // reached
    kGathered = 16,  // free spins that wait in the next hut
    kAdded = 17,     // for each step
    kCrystals = 42,
    kGoal = 43,
    kSpins = 44,  // for the average bet
    kBets = 45,
    kWilds = 46,  // that stay, as a mask
    kBonus = 47,  // this result has brought a step
    kMode = 48,   // of the free spins
    kInner = 49,
    kOuter = 57,
    kInnerStop = 65,
    kOuterStop = 66,
    kHeld = 67,  // for the server alone: the wilds that count in this spin
    kCount = 68,
};
enum FreeSpins1047 : int64 { kNoSpins, kSpinsOfCars, kSpinsOfHut };

constexpr int32 kWild = 11, kCrystal = 12, kCar = 13, kGoldenCar = 14, kTwoCars = 21;
constexpr int32 kFewestReels = 3, kWedges = 8, kMoreSpins = 5, kWheelWin = 1;
constexpr size_t kFirstBetOfPath = 2, kHeights = 5;
constexpr int64 kHuts[] = {3, 7, 12, 18, 25}, kSpinsInHuts[] = {3, 3, 3, 3, 4},
                kWildsInHuts[] = {8448, 266248, 282880, 536848, 275080};
constexpr int64 kExtraSpins[] = {1, 2, 1, 1, 2, 1, 1, 3},
                kFactors[] = {3, 5, 4, 8, 3, 10, 4, 20};  // on the inner wheel, and on the outer one
constexpr int32 kSpinsForCars[] = {0, 0, 0, 8, 10, 12, 15, 20};

size_t HeightOf(int64 step) { return size_t(std::ranges::lower_bound(kHuts, step) - std::begin(kHuts)); }

// Before each hut, the wheels count twice.
void BeginPath(Extras& values) {
    std::fill_n(values.begin() + kAdded, kHuts[kHeights - 1], 0);
    for (size_t height = 0; height < kHeights; ++height) {
        values[kWildsOfHuts + height] = kWildsInHuts[height];
        values[kTimesStep + height] = kHuts[height] - (height > 0 ? kHuts[height - 1] : 0) - 2;
        values[kTimes + height] = 2;
        values[kAdded + size_t(kHuts[height]) - 1] = kSpinsInHuts[height];
    }
    values[kGathered] = kSpinsInHuts[0];
}

Extras StartingValues() {
    Extras values;
    values.resize(kCount);
    BeginPath(values);
    values[kGoal] = 50;
    return values;
}

// Of an unbroken row of reels that have some, from the left.
int32 CarsInARow(const Spin& spin) {
    int32 cars = 0;
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        int32 here = 0;
        for (const int32 id : spin.Column(column))
            here += id == kTwoCars ? 2 : id == kCar || id == kGoldenCar;
        if (here == 0) return column < kFewestReels ? 0 : cars;
        cars += here;
    }
    return cars;
}

int64 AverageBet(const State& state) {
    return state.extras.at(kBets) / std::max<int64>(state.extras.at(kSpins), 1);
}

// --- The path

// What the last result has told, and is over.
void Settle(Spin& spin) {
    if (std::exchange(spin.Value(kBonus), 0) == 1) spin.Value(kCrystals) = 0;
    if (!spin.IsFree()) {
        const bool was_on_top = spin.Value(kMode) == kSpinsOfHut && spin.Value(kStep) == kHuts[kHeights - 1];
        if (was_on_top) spin.Value(kStep) = 0;
        spin.Value(kMode) = kNoSpins;
        spin.Value(kWilds) = 0;
    }
    spin.Value(kHeld) = spin.Value(kWilds);
}

void TurnWheels(Spin& spin, int64 step, size_t height) {
    const int64 times = step + 1 == kHuts[height] ? spin.Value(kTimes + height) : 1;
    for (size_t wedge = 0; wedge < kWedges; ++wedge) {
        spin.Value(kInner + wedge) = kExtraSpins[wedge] * times;
        spin.Value(kOuter + wedge) = kFactors[wedge] * times;
    }
    const size_t inner = size_t(spin.Roll(kWedges)), outer = size_t(spin.Roll(kWedges));
    spin.Value(kInnerStop) = int64(inner);
    spin.Value(kOuterStop) = int64(outer);
    const int64 extra = spin.Value(kAdded + size_t(step) - 1) = spin.Value(kInner + inner);
    spin.Value(kGathered) = spin.Value(kAdded + size_t(kHuts[height]) - 1) += extra;
    spin.AddPay(spin.Value(kOuter + outer) * AverageBet(spin.state), kWheelWin, 0);
}

void TakeStep(Spin& spin) {
    if (spin.Value(kSpins) == 0) spin.Value(kSpins) = 1, spin.Value(kBets) = spin.bet;
    const int64 step = ++spin.Value(kStep);
    const size_t height = HeightOf(step);
    spin.Value(kBonus) = 1;
    if (step != kHuts[height]) return TurnWheels(spin, step, height);
    spin.Value(kMode) = kSpinsOfHut;
    spin.Value(kWilds) = spin.Value(kWildsOfHuts + height);
    spin.StartFreeSpins(int32(spin.Value(kGathered)));
}

void LeaveHut(Spin& spin) {
    const size_t next = HeightOf(spin.Value(kStep) + 1);
    spin.Value(kCrystals) = spin.Value(kSpins) = spin.Value(kBets) = 0;
    if (next == kHeights)
        BeginPath(spin.state.extras);
    else
        spin.Value(kGathered) = kSpinsInHuts[next];
}

// --- The spins

void ShapePaid(Spin& spin) {
    int64& crystals = spin.Value(kCrystals);
    const int64 goal = spin.Value(kGoal);
    if (spin.bet >= TotalBets()[kFirstBetOfPath]) {
        crystals = std::min(crystals + spin.Count(kCrystal), goal);
        ++spin.Value(kSpins);
        spin.Value(kBets) += spin.bet;
    }
    if (const int32 cars = CarsInARow(spin); cars > 0) {
        crystals = std::min(crystals, goal - 1);  // one feature at a time
        spin.Value(kMode) = kSpinsOfCars;
        spin.Value(kWilds) = spin.Mask(kGoldenCar);
        spin.StartFreeSpins(kSpinsForCars[std::min(size_t(cars), std::size(kSpinsForCars) - 1)]);
    } else if (crystals == goal) {
        TakeStep(spin);
    }
}

void Shape1047(Spin& spin) {
    Settle(spin);
    if (!spin.IsFree()) return ShapePaid(spin);
    if (CarsInARow(spin) > 0) {
        spin.Value(kWilds) |= spin.Mask(kGoldenCar);
        spin.StartFreeSpins(kMoreSpins);
    }
    if (spin.state.free_remained == 0 && spin.Value(kMode) == kSpinsOfHut) LeaveHut(spin);
}

// What stays lies over the reels.
void CountWilds(const Spin& spin, List<int32>& syms) {
    if (spin.state.free_total == 0) return;
    for (size_t cell = 0; cell < syms.size(); ++cell)
        if (spin.state.extras.at(kHeld) >> cell & 1) syms[cell] = kWild;
}

// --- What can be asked for

template <int64 kStepBefore>
void FillGauge(Spin& spin) {
    if (spin.IsFree()) return spin.Draw();
    spin.DrawUntil([&] { return CarsInARow(spin) == 0 && spin.Count(kCrystal) > 0; });
    Settle(spin);
    spin.Value(kStep) = kStepBefore;
    spin.Value(kGathered) = spin.Value(kAdded + size_t(kHuts[HeightOf(kStepBefore + 1)]) - 1);
    spin.Value(kCrystals) = spin.Value(kGoal);
}

// In free spins they come below the wilds that stay.
void ShowCars(Spin& spin) {
    spin.DrawUntil([&] { return spin.WinOfGrid() == 0 && CarsInARow(spin) == 0; });
    for (int32 column = 0; column < kFewestReels; ++column) {
        std::vector<int32> symbols = spin.Column(column);
        size_t row = size_t(spin.Roll(spin.rows));
        for (size_t i = 0; spin.IsFree() && i < symbols.size(); ++i)
            if (spin.Value(kWilds) >> (i * size_t(spin.machine.columns) + size_t(column)) & 1) row = i;
        symbols[row] = column + 1 < kFewestReels ? kCar : kGoldenCar;
        spin.Fill(column, symbols);
    }
}

// Where there is no gauge to fill, they come more often.
void ShowCarsAtLowBets(Spin& spin) { spin.bet < TotalBets()[kFirstBetOfPath] ? ShowCars(spin) : spin.Draw(); }

void ShowCrystals(Spin& spin) {
    spin.DrawUntil(
        [&] { return spin.WinOfGrid() == 0 && CarsInARow(spin) == 0 && spin.Count(kCrystal) >= 4; });
}

const RegisterMachine machine1047({
    .id = 1047,
    .title = "Goat Path",
    .rows = 4,
    .strips = {ReadStrip("2 5 2 1 9 10 7 10 7 6 12 13 8 7 12 5 3 10 1 4 9 8 13 6 10 8 9 7 10 4 6 9 8 5 6 13 "
                         "3 1 4 7 5 6 9 4 3 9 10 2 8"),
               ReadStrip("12 6 10 5 11 6 4 9 7 10 9 7 10 6 7 6 8 5 3 8 9 10 4 7 5 1 9 7 3 9 4 8 10 13 12 8 1 "
                         "2 6 3 8 1 5 10 9 2 21 2 4"),
               ReadStrip("9 4 10 7 6 2 7 10 12 14 6 10 9 5 10 14 6 8 7 8 6 12 8 1 3 9 7 10 9 1 9 8 5 3 5 3 5 "
                         "2 6 4 7 4 11 1 10 9 4 8 2"),
               ReadStrip("10 7 5 2 7 4 13 6 12 11 9 14 3 8 7 1 12 6 8 6 8 2 5 9 5 2 9 6 10 8 9 10 1 7 9 4 10 "
                         "7 10 3 6 4 9 3 5 10 1 8 4"),
               ReadStrip("10 9 6 9 21 2 9 3 1 6 3 10 7 8 5 7 2 10 5 4 8 12 10 12 8 9 1 7 9 4 6 4 10 7 10 5 3 "
                         "6 8 4 5 14 6 2 9 1 8 7")},
    .free_strips = {ReadStrip("1 7 9 3 1 9 10 6 7 10 13 9 5 3 8 2 8 1 9 4 10 8 2 8 9 10 2 6 5 4 10 5 7 13 4 "
                              "7 6 9 3 7 6 4 6 10 5 8"),
                    ReadStrip("3 4 8 13 5 6 9 1 5 10 4 9 6 7 6 11 7 8 1 3 8 5 9 10 1 7 21 6 2 7 2 10 8 2 4 "
                              "10 7 10 3 9 10 9 6 9 4 5 8"),
                    ReadStrip("5 7 2 6 5 6 9 8 10 4 14 9 1 8 6 7 3 9 6 7 8 10 7 10 7 5 1 10 4 14 8 6 5 10 9 "
                              "11 9 4 3 1 2 10 8 9 4 3 2"),
                    ReadStrip("13 9 4 8 3 8 10 8 6 4 6 10 5 6 7 10 7 5 11 1 6 3 4 10 9 5 9 2 5 1 10 7 9 3 8 "
                              "6 9 8 14 10 2 7 2 4 7 9 1"),
                    ReadStrip("7 8 2 8 4 1 3 21 2 1 7 10 9 8 10 4 7 5 3 6 10 14 7 8 10 6 5 9 7 5 2 6 3 9 1 6 "
                              "10 4 6 9 10 4 9 8 9 5")},
    .pays = {{11, {0, 0, 500, 2'200, 9'000}},
             {1, {0, 0, 400, 1'700, 7'000}},
             {2, {0, 0, 260, 950, 3'500}},
             {3, {0, 0, 220, 800, 2'800}},
             {4, {0, 0, 190, 650, 2'200}},
             {5, {0, 0, 170, 600, 2'000}},
             {6, {0, 0, 100, 300, 1'100}},
             {7, {0, 0, 100, 300, 1'100}},
             {8, {0, 0, 80, 240, 800}},
             {9, {0, 0, 80, 240, 800}},
             {10, {0, 0, 60, 190, 700}}},
    .lines = ReadLines(kTwentyLinesOfFourRows),
    .wild = kWild,
    .scatter = kCar,
    .benefit_ranges = {kFirstBetOfPath},
    .extras = StartingValues(),
    .features = {{"free", 10, 0, ShowCars},
                 {"low_bets", 206, 42, ShowCarsAtLowBets},
                 {"crystals", 201, 0, ShowCrystals},
                 {"wheel", 202, 0, FillGauge<0>},
                 {"wheel2", 203, 0, FillGauge<1>},
                 {"hut", 204, 0, FillGauge<2>},
                 {"top", 205, 0, FillGauge<24>}},
    .shape = Shape1047,
    .count_as = CountWilds,
    .average_bet =
        [](const State& state) {
            const bool is_in_hut = state.free_total > 0 && state.extras.at(kMode) == kSpinsOfHut;
            return is_in_hut ? AverageBet(state) : 0;
        },
});

}  // namespace
}  // namespace sandbox::slots
