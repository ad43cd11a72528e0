/*
 * Works out the next value of a condition for a tap or for one tick of a hold. Tap depends only on
 * its arguments and the settings, while Hold counts ticks and remembers where the press began, so
 * StartPress has to be called before each new hold. Sums are made in double and brought back by
 * Within; the limits of the condition are left to the caller.
 */
#include "slots/framework/bar/auto_spin/value_steps.h"

#include <algorithm>
#include <cmath>

namespace slots {
namespace {

// Clamps before the cast, because a double beyond int64 has no defined result. 9e18 is just below
// the int64 maximum.
int64 Within(double value) { return int64(std::clamp(value, 0.0, 9e18)); }
double PowerOfTen(int64 exponent) { return std::pow(10.0, double(std::clamp<int64>(exponent, 0, 18))); }
// Digits count from 1 at the ones: for 250 and index 2, 250 / 10 is 25, and its last digit is 5.
int64 DigitAt(int64 value, int64 index) { return int64(double(value) / PowerOfTen(index - 1)) % 10; }

}  // namespace

int64 ValueSteps::BalanceStep(int64 balance) {
    const double part = double(balance) * 0.01;
    // For a balance of 50000 the hundredth is 500, its logarithm is cut to 2, and the step is 100.
    // Below a balance of 100 the step is 1.
    return part < 1 ? 1 : int64(PowerOfTen(int64(std::log10(part))));
}

int64 ValueSteps::FromList(int64 value, int32 offset) const {
    if (list.empty()) return value;
    const auto exact = std::find(list.begin(), list.end(), value);
    int64 index = 0;
    if (exact != list.end()) {
        index = exact - list.begin() + offset;
    } else {
        // The list must ascend for this search. With 10, 20 and 50, a value of 30 and an offset of
        // 1 count from 20 and give 50. A value below the first entry gives the first, whatever the
        // offset.
        const auto next = std::find_if(list.begin(), list.end(), [&](int64 entry) { return entry >= value; });
        if (next != list.begin()) index = next - list.begin() - 1 + offset;
    }
    return list[size_t(std::clamp<int64>(index, 0, int64(list.size()) - 1))];
}

int64 ValueSteps::Tap(int64 value, int64 balance, bool isUp) const {
    if (mode == ValueMode::List) return FromList(value, isUp ? 1 : -1);
    const int64 step = mode == ValueMode::Balance ? BalanceStep(balance) : valueStep;
    return Within(double(value) + (isUp ? 1.0 : -1.0) * double(step));
}

int64 ValueSteps::Hold(int64 value, int64 balance, bool isUp) {
    // The first tick of a press stores the start values. From here on ticks is already raised, so
    // n is 1 in that first call.
    if (ticks++ == 0) {
        startValue = value;
        startBalance = balance;
        shiftStep = digitIndex = 1;
        latestDigit = -1;
    }
    const double sign = isUp ? 1 : -1, n = double(ticks);
    const auto by = [&](double step) { return Within(double(value) + sign * step); };
    switch (mode) {
        case ValueMode::General:
            return by(double(holdValueStep));
        case ValueMode::List:
            return FromList(value, isUp ? 1 : -1);
        case ValueMode::DigitShift:
            // Ticks 1 to 9 move by 1, 10 to 19 by 10, 20 to 29 by 100.
            return by(PowerOfTen(ticks / 10));
        case ValueMode::DigitShift2: {
            // The step changes the third digit from the left: 12345 has 5 digits and moves by
            // 1000.
            const int64 digits = value > 0 ? int64(std::log10(double(value))) + 1 : 0;
            return by(digits < 3 ? 1 : PowerOfTen(digits - 2));
        }
        case ValueMode::DigitShift3:
            return ShiftedStep(value, isUp);
        case ValueMode::Balance:
            return by(double(BalanceStep(balance)));
        case ValueMode::Balance2:
            // Counted from the start value and not from the current one, with a distance that
            // grows by the square of the ticks: a balance of 1000000 gives about 1400 at tick 10.
            return Within(double(startValue) + sign * double(startBalance) * 0.01 * n * n * 0.0014);
        case ValueMode::HoldCount: {
            if (holdCounts.empty()) return value;
            auto sorted = holdCounts;
            std::stable_sort(sorted.begin(), sorted.end(),
                             [](const auto& a, const auto& b) { return a.first < b.first; });
            // With 10:1 and 20:5, ticks 1 to 9 move by 1 and ticks 10 to 19 by 5.
            for (const auto& [count, step] : sorted)
                if (count > ticks) return by(double(step));
            return by(double(holdCounts.back().second));
        }
        case ValueMode::Spin:
            // Also counted from the start: from 50 upwards, tick 10 adds about 7.36, which is cut
            // to 57.
            return Within(double(startValue) + sign * 0.03 * std::pow(n, 2.39));
    }
    return 0;
}

// Ten times as fast each time the value has come round to zeros.
int64 ValueSteps::ShiftedStep(int64 value, bool isUp) {
    const int64 next = Within(double(value) + (isUp ? 1.0 : -1.0) * double(shiftStep));
    const int64 digit = DigitAt(next, digitIndex);
    // Going up from 95 with a start index of 2, the step is 1 until 100, then 10 until 1000, then
    // 100. Comparing with latestDigit keeps one zero from counting twice, and the bound of 18
    // keeps the powers within int64.
    if (digit == 0 && DigitAt(next, digitIndex + 1) == 0 && digit != latestDigit && digitIndex < 18) {
        if (++digitIndex >= startDigitShiftIndex) shiftStep *= 10;
    }
    latestDigit = digit;
    return next;
}

}  // namespace slots
