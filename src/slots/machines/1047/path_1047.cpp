/*
 * Reads the way up the mountain out of a flat list of numbers that comes with the result. The
 * constants say where each value lies, and kStageEnds turns a step into its stage, its type and
 * the next hut. Nothing is cached, so an answer always follows the list as it is now. Steps and
 * wedge indices are clamped before they leave, because others use them as indices.
 */
#include "slots/machines/1047/path_1047.h"

#include <algorithm>

namespace slots::machine1047 {
namespace {

// For each stage: the step inside it whose wheels count more often, and how often.
constexpr Extra kMultiplierSteps{.index = 5, .count = 5, .missing = -1},
    kMultipliers{.index = 10, .count = 5};
// The added spins have an entry for each step, not just for the huts; step 1 is entry 0.
constexpr Extra kStep{.index = 15}, kAccumulated{.index = 16}, kAdded{.index = 17, .count = 25};
constexpr Extra kGaugeCount{.index = 42}, kGaugeTotal{.index = 43};
constexpr Extra kTotalSpin{.index = 44}, kTotalBet{.index = 45};
constexpr Extra kStickyWilds{.index = 46}, kIsPotStart{.index = 47}, kMode{.index = 48};
constexpr Extra kInner{.index = 49, .count = 8}, kOuter{.index = 57, .count = 8};
constexpr Extra kInnerIndex{.index = 65}, kOuterIndex{.index = 66};

// The last step of each stage, which hold 3, 4, 5, 6 and 7 steps. It must stay sorted, as it is
// searched by halves.
constexpr std::array<int32, Path1047::TOTAL_STAGE> kStageEnds{3, 7, 12, 18, 25};

int32 WedgeOf(int64 value) { return int32(std::clamp<int64>(value, 0, WheelData::WHEEL_WEDGE_COUNT - 1)); }

}  // namespace

int32 Path1047::GetStageIndexFrom(int32 stepOrder) {
    // A hut still belongs to the stage it ends: step 3 gives 0, step 4 gives 1. The upper limit
    // keeps the result a valid index even for steps beyond the top.
    const auto stage = std::ranges::lower_bound(kStageEnds, std::min(stepOrder, TOTAL_STEP_COUNT));
    return int32(stage - kStageEnds.begin());
}

StepType Path1047::GetStepType(int32 stepOrder) {
    if (stepOrder <= 0) return StepType::Empty;
    if (stepOrder >= TOTAL_STEP_COUNT) return StepType::Epic;
    return std::ranges::binary_search(kStageEnds, stepOrder) ? StepType::Mega : StepType::Wheel;
}

int32 Path1047::GetNearestMegaOrEpickStep(int32 stepOrder) {
    // Looking from one step further makes a hut point to the one after it: 7 gives 12. The top
    // gives itself, 25.
    return kStageEnds[size_t(GetStageIndexFrom(stepOrder + 1))];
}

int64 Path1047::GetMultiplierValue(int32 stepOrder) const {
    const int32 stage = GetStageIndexFrom(stepOrder), first = stage > 0 ? kStageEnds[size_t(stage) - 1] : 0;
    // Steps count from 0 inside their stage: step 5 lies in stage 1, which starts after 3, so it
    // matches an entry of 1. The start must be ruled out, since it would come to -1 and match a
    // missing entry.
    const bool isMultiplierStep = stepOrder > 0 && read.Get(kMultiplierSteps, stage) == stepOrder - 1 - first;
    return isMultiplierStep ? std::max<int64>(read.Get(kMultipliers, stage), 1) : 1;
}

int64 Path1047::GetAddedFreeSpin(int32 stepOrder) const {
    return stepOrder > 0 ? read.Get(kAdded, stepOrder - 1) : 0;
}

int32 Path1047::CurrentStepOrder() const {
    return int32(std::clamp<int64>(read.Get(kStep), 0, TOTAL_STEP_COUNT));
}
int64 Path1047::AccumulatedFreeSpinCount() const { return read.Get(kAccumulated); }
int64 Path1047::GaugeCount() const { return read.Get(kGaugeCount); }
int64 Path1047::GaugeTotal() const { return read.Get(kGaugeTotal); }
int64 Path1047::StickyWilds() const { return read.Get(kStickyWilds); }

int64 Path1047::AverageBet() const {
    const int64 spins = read.Get(kTotalSpin), bets = read.Get(kTotalBet);
    // Whole coins, rounded down: 1000 over 3 spins gives 333.
    return spins > 0 && bets > 0 ? bets / spins : 0;
}

bool Path1047::HasPotBonus() const {
    // Without the test of the total, an empty gauge of 0 out of 0 would count as full.
    return read.Get(kIsPotStart) == 1 && GaugeTotal() > 0 && GaugeCount() >= GaugeTotal();
}

bool Path1047::IsPotFreespin() const { return read.Get(kMode) == int64(FreeSpinMode::PotFreespin); }

WheelData Path1047::Wheels() const {
    WheelData data{.InnerIndex = WedgeOf(read.Get(kInnerIndex)),
                   .OuterIndex = WedgeOf(read.Get(kOuterIndex))};
    for (int32 i = 0; i < WheelData::WHEEL_WEDGE_COUNT; ++i) {
        data.InnerValues[size_t(i)] = read.Get(kInner, i);
        data.OuterValues[size_t(i)] = read.Get(kOuter, i);
    }
    return data;
}

}  // namespace slots::machine1047
