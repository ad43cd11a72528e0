// The arithmetic of choosing an amount: presets, slider and keypad. Amounts are as servers send them.
#pragma once

#include <cstdint>
#include <string>

#include "app/hot_keys.h"
#include "app/settings/bet_presets.h"

namespace table {

// What may be bet in one turn.
struct BetRange {
    int64_t min = 0;
    int64_t max = 0;
    int64_t stack = 0;
    int64_t pot = 0;  // a bet of the size of the pot
    int64_t big_blind = 0;
    bool pot_limit = false;

    int64_t AllIn() const { return pot_limit && pot ? pot : max; }
    bool Allows(int64_t amount) const { return amount >= min && amount <= max; }
    // Where the bounds cross, the minimum holds.
    int64_t Bound(int64_t amount) const { return std::max(std::min(amount, max), min); }
    int Percent(int64_t amount) const;  // of the maximum; 0 where there is no choice
};

// What a quick-bet button says and does.
struct PresetOffer {
    std::string caption;
    int64_t amount = 0;
    bool enabled = true;
};
PresetOffer Offer(app::PreFlopBet preset, const BetRange& range);
PresetOffer Offer(app::PostFlopBet preset, const BetRange& range);

// The ends of a slider give the bounds themselves. Between them the amount is cut to a multiple of the step,
// which may leave it below the minimum.
int64_t AmountAt(double position, int64_t min, int64_t max, int64_t step);
double PositionOf(int64_t amount, int64_t min, int64_t max);

// An amount as it is typed, key by key.
class AmountEntry {
public:
    // An amount that wasn't typed stands there now. The first digit replaces it; K, M and B multiply it.
    void Choose() {
        mInputDecimalState = eInputDecimalState::Numeric;
        mIsFirstInput = true;
        fraction_.clear();
    }
    bool IsFirstInput() const { return mIsFirstInput; }

    // `unit` is what a typed "1" is worth. Big blinds take one decimal, chips the keys K, M and B, and before
    // these a fraction: "1.5K".
    int64_t Press(app::eNumericPad key, int64_t amount, int64_t max, int64_t unit, bool big_blinds = false);
    bool AwaitsDecimal() const { return mInputDecimalState == eInputDecimalState::Decimal; }
    const std::string& Fraction() const { return fraction_; }  // of chips, with its point

private:
    bool TakeFraction(app::eNumericPad key);

    enum class eInputDecimalState { Numeric, Decimal, MaxDecimal };
    eInputDecimalState mInputDecimalState = eInputDecimalState::Numeric;
    bool mIsFirstInput = false;
    std::string fraction_;
};

}  // namespace table
