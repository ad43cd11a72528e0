#pragma once

#include <string>
#include <vector>

#include "slots/framework/base/types.h"

namespace slots {

// How a condition's value moves as its buttons are tapped and held.
ENUM(ValueMode, int, General = 0, List = 10, DigitShift = 20, DigitShift2 = 30, DigitShift3 = 40,
     Balance = 100, Balance2 = 110, HoldCount = 200, Spin = 300)

class ValueSteps {
public:
    // Settings
    ValueMode mode = ValueMode::General;
    int64 valueStep = 1, holdValueStep = 1;  // of a tap, and of each tick while it is held
    int64 startDigitShiftIndex = 2;
    std::vector<int64> list;
    std::vector<std::pair<int64, int64>> holdCounts;  // ticks, and the step up to them

    void StartPress() { ticks = 0; }
    // Never below 0, and never past what int64 holds.
    int64 Tap(int64 value, int64 balance, bool isUp) const;
    int64 Hold(int64 value, int64 balance, bool isUp);

    // The entry so many places from the value, or from the last one below it.
    int64 FromList(int64 value, int32 offset) const;
    // The largest power of ten within a hundredth of the balance.
    static int64 BalanceStep(int64 balance);

private:
    int64 ShiftedStep(int64 value, bool isUp);

    int64 ticks = 0, startValue = 0, startBalance = 0;
    int64 shiftStep = 1, digitIndex = 1, latestDigit = -1;  // of DigitShift3
};

}  // namespace slots
