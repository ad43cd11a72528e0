/*
 * Works out bet amounts in whole chips: what the presets offer, what a position from 0 to 1 stands
 * for, and what the number pad has typed. The two Offer functions scale the pot or the big blind
 * through Times, and AmountAt and PositionOf convert between amount and position. AmountEntry is
 * the part with state, so its keys have to come to Press in order, with the last answer passed
 * back in as the amount. Large products are taken in 128 bits and cut to 64 by Narrow.
 */
#include "table/input/bet_amounts.h"

#include <algorithm>
#include <cmath>

#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"

namespace table {
namespace {

using app::eNumericPad;
using engine::Terms;

// Stacks times billions don't fit 64 bits.
__extension__ using Wide = __int128;

int64_t Narrow(Wide amount, int64_t most = INT64_MAX) {
    // A negative limit counts as 0, since clamp needs its upper bound not to lie below the lower.
    return int64_t(std::clamp<Wide>(amount, 0, std::max<int64_t>(most, 0)));
}

// With the factor as the decimal number that it stands for: 2.3 times 100 is 230, not 229.
int64_t Times(int64_t amount, double factor, int divisor = 1) {
    constexpr int kDigits = 10'000;
    // Multiplies before the single division, so just the last fraction is lost: two thirds of
    // 1'000 is 1'000 * 20'000 / 30'000 = 666.
    return Narrow(Wide(amount) * std::llround(factor * kDigits) / (kDigits * divisor));
}

bool Affordable(int64_t amount, const BetRange& range) {
    return amount >= range.min && amount <= range.stack;
}

PresetOffer PartOfPot(std::string caption, int64_t amount, const BetRange& range) {
    return {std::move(caption), amount ? amount : range.max, Affordable(amount, range)};
}

Wide Typed(eNumericPad key, Wide amount, int64_t unit) {
    switch (key) {
        case eNumericPad::Number0:
            return amount * 10;
        case eNumericPad::Number00:
            return amount * 100;
        case eNumericPad::NumberK:
            return amount * 1'000;
        case eNumericPad::NumberM:
            return amount * 1'000'000;
        case eNumericPad::NumberB:
            return amount * 1'000'000'000;
        case eNumericPad::BackSpace:
            return amount / unit / 10 * unit;
        default:
            // Keys 1 to 9 are used by their enum value: 5 after 1'200 at a unit of 100 gives
            // 12'500.
            return key >= eNumericPad::Number1 && key <= eNumericPad::Number9
                       ? amount * 10 + Wide(unit) * int(key)
                       : amount;
    }
}

}  // namespace

int BetRange::Percent(int64_t amount) const {
    // Measured from zero, not from min: 200 of 1'000 is 20. A range with nothing to choose, or no
    // max, gives 0 and avoids a division by zero.
    return min == max || max <= 0 ? 0 : int(Narrow(Wide(amount) * 100 / max, 100));
}

PresetOffer Offer(app::PreFlopBet preset, const BetRange& range) {
    using enum app::PreFlopBetType;
    if (preset.type == Min) return {Terms::Text("common_min"), range.min};
    if (preset.type == Pot) return {Terms::Text("common_pot"), range.pot ? range.pot : range.max};
    if (preset.type == Max) return {Terms::Text("common_max"), range.AllIn()};
    const int64_t amount = Times(range.big_blind, preset.amount);
    return {engine::FillText("{0:#,0.#} {1}", double(preset.amount), Terms::Text("common_bb")), amount,
            Affordable(amount, range)};
}

PresetOffer Offer(app::PostFlopBet preset, const BetRange& range) {
    using enum app::PostFlopBetType;
    switch (preset.type) {
        case PotOneThird:
            // The divisor keeps thirds exact: 900 gives 300, where a factor of 0.3333 would give
            // 299.
            return PartOfPot("1/3", Times(range.pot, 1, 3), range);
        case PotOneSecond:
            return PartOfPot("1/2", Times(range.pot, 1, 2), range);
        case PotTwoThird:
            return PartOfPot("2/3", Times(range.pot, 2, 3), range);
        case PotThreeFourth:
            return PartOfPot("3/4", Times(range.pot, 3, 4), range);
        case PercentOfPot:
            return PartOfPot(engine::FillText("{0:F0}%", double(preset.amount)),
                             Times(range.pot, preset.amount, 100), range);
        case Pot:
            return PartOfPot(Terms::Text("common_pot"), range.pot, range);
        case Max:
            return {Terms::Text("common_max"), range.AllIn()};
        default:
            return {Terms::Text("common_min"), range.min};
    }
}

int64_t AmountAt(double position, int64_t min, int64_t max, int64_t step) {
    if (position <= 0) return min;
    if (position >= 1) return max;
    constexpr int kPlaces = 10'000'000;
    const int64_t amount = Narrow(min + (Wide(max) - min) * std::llround(position * kPlaces) / kPlaces);
    // Steps round down: 0.55 between 200 and 1'000 is 640, and 600 at a step of 100. The two ends
    // return above and so may lie off the step.
    return step > 0 ? amount / step * step : amount;
}

double PositionOf(int64_t amount, int64_t min, int64_t max) {
    return max > min ? std::clamp((double(amount) - double(min)) / (double(max) - double(min)), 0.0, 1.0) : 0;
}

// A point, and digits behind it. They count once K, M or B follows.
bool AmountEntry::TakeFraction(eNumericPad key) {
    using enum eNumericPad;
    if (fraction_.empty()) {
        if (key == NumberDot) fraction_ = ".";
        return key == NumberDot;
    }
    if (key == BackSpace) return fraction_.pop_back(), true;
    const bool is_digit = key >= Number1 && key <= Number0;
    constexpr size_t kLongest = 4;  // with the point
    if (is_digit && fraction_.size() < kLongest) fraction_ += char('0' + int(key) % 10);
    // K, M and B answer false, so Press goes on to apply them; a fourth digit, 00 or a second
    // point is swallowed.
    return is_digit || key == Number00 || key == NumberDot;
}

int64_t AmountEntry::Press(eNumericPad key, int64_t amount, int64_t max, int64_t unit, bool big_blinds) {
    using enum eInputDecimalState;
    eInputDecimalState& state = mInputDecimalState;
    amount = std::max<int64_t>(amount, 0);
    if (key == eNumericPad::Clear || unit <= 0) {
        *this = {};
        return 0;
    }
    const bool multiplies = key >= eNumericPad::NumberK && key <= eNumericPad::NumberB;
    if (big_blinds && multiplies) return amount;
    // The first key replaces the amount that was showing, but K, M and B multiply it: at a unit of
    // 1, 500 becomes 2 after a 2 and 500'000 after a K.
    if (std::exchange(mIsFirstInput, false) && !multiplies) amount = 0;
    if (big_blinds) fraction_.clear();
    if (!big_blinds && TakeFraction(key)) return amount;
    if (const std::string fraction = std::exchange(fraction_, {}); fraction.size() > 1) {
        // For 1, point, 2, 5 and K at a unit of 1, the part is 1'000 * 25 / 100 = 250, added to
        // 1'000 for 1'250.
        const Wide part = Typed(key, unit, unit) * std::stoi(fraction.substr(1));
        return Narrow(Typed(key, amount, unit) + part / std::llround(std::pow(10, fraction.size() - 1)), max);
    }
    if (!big_blinds) state = Numeric;  // the table may have gone back to chips in mid-entry

    if (state == Numeric) {
        if (key == eNumericPad::NumberDot) state = Decimal;
        return Narrow(Typed(key, amount, unit), max);
    }
    if (key == eNumericPad::BackSpace) {
        // Takes one step back: 12.5 big blinds, 1'250 at a unit of 100, becomes 1'200 with the
        // point kept; a second press removes the point and leaves the amount.
        const bool had_digit = state == MaxDecimal;
        state = had_digit ? Decimal : Numeric;
        return had_digit ? amount / unit * unit : amount;
    }
    if (state == MaxDecimal || key < eNumericPad::Number1 || key > eNumericPad::Number9) return amount;
    state = MaxDecimal;
    return Narrow(Wide(amount) + unit / 10 * int(key), max);
}

}  // namespace table
