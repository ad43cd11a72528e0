#pragma once

#include <array>

#include "slots/framework/info/extras.h"

namespace slots::machine1047 {

ENUM(StepType, int, Empty = 0, Wheel = 1, Mega = 2, Epic = 3)
ENUM(FreeSpinMode, int, None = 0, Freespin = 1, PotFreespin = 2)

// What the two wheels show, and where they stop.
struct WheelData {
    static constexpr int32 WHEEL_WEDGE_COUNT = 8;

    std::array<int64, WHEEL_WEDGE_COUNT> InnerValues{};  // free spins for the next hut
    std::array<int64, WHEEL_WEDGE_COUNT> OuterValues{};  // times the average bet
    int32 InnerIndex = 0, OuterIndex = 0;

    int64 ExtraSpin() const { return InnerValues[size_t(InnerIndex)]; }
};

// The way up the mountain as the last result has it: 25 steps in five stages. Each stage ends with a hut, the
// last one at the top. Step 0 is the start.
class Path1047 {
public:
    static constexpr int32 TOTAL_STEP_COUNT = 25, TOTAL_STAGE = 5;

    explicit Path1047(const std::vector<int64>& extras) : read(extras) {}  // must outlive the path

    static int32 GetStageIndexFrom(int32 stepOrder);
    static StepType GetStepType(int32 stepOrder);
    static bool IsHut(int32 stepOrder) { return GetStepType(stepOrder) > StepType::Wheel; }
    static int32 GetNearestMegaOrEpickStep(int32 stepOrder);  // beyond it
    int64 GetMultiplierValue(int32 stepOrder) const;          // 1: none
    int64 GetAddedFreeSpin(int32 stepOrder) const;            // of a hut: what waits there

    int32 CurrentStepOrder() const;
    int64 AccumulatedFreeSpinCount() const;
    int64 GaugeCount() const;
    int64 GaugeTotal() const;
    int64 AverageBet() const;    // 0: unknown
    int64 StickyWilds() const;   // a mask of cells, for after this result
    bool HasPotBonus() const;    // the gauge is full, and a step is won
    bool IsPotFreespin() const;  // free spins of a hut, also after their last one
    WheelData Wheels() const;

private:
    ExtrasReader read;
};

}  // namespace slots::machine1047
