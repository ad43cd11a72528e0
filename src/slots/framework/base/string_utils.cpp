/*
 * Writes amounts and times as short texts for display. Whole amounts become decimal digits first,
 * and ToKMB and InThousands cut and fill that text, so a shortened amount loses its last digits
 * instead of being rounded. GeneralKMBOption and SetForceUnitKMB only prepare the option that
 * ToKMB reads. Times are split by whole division, with Clock as the shared form for hours, minutes
 * and seconds. No state is kept between calls.
 */
#include "slots/framework/base/string_utils.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/data/text_pattern.h"

namespace slots {
namespace {

struct Unit {
    const char* name;
    int32 digits;  // of its first number
};
// In rising order, as ToKMB walks up until the next unit is too large. Both tables need the same
// length, since one conditional expression chooses between them.
constexpr std::array<Unit, 5> kThousands{{{"K", 4}, {"M", 7}, {"B", 10}, {"T", 13}, {"Q", 16}}};
constexpr std::array<Unit, 5> kMyriads{{{"천", 4}, {"만", 5}, {"억", 9}, {"조", 13}, {"경", 17}}};

// Jackpots and wins are written anew in each frame, so without a pattern.
std::string InThousands(std::string digits) {
    // A minus sign takes one place, so that "-123456" becomes "-123,456" and no comma follows the
    // sign.
    const size_t first = digits.starts_with('-') ? 4 : 3;
    for (size_t at = digits.size(); at > first;) digits.insert(at -= 3, 1, ',');
    return digits;
}

}  // namespace

std::string StringUtils::ToComma(int64 value) { return InThousands(std::to_string(value)); }
std::string StringUtils::ToCommaWithSign(int64 value) { return (value < 0 ? "" : "+") + ToComma(value); }
std::string StringUtils::ToCurrency(double amount) {
    return (amount < 0 ? "-$" : "$") + engine::NumberText(std::abs(amount), "#,##0.00");
}
std::string StringUtils::ToSingleUnit(int64 count) { return count > 9 ? "9+" : std::to_string(count); }

int32 StringUtils::DigitCount(int64 value) { return int32(std::to_string(value).size()); }

KMBOption StringUtils::GeneralKMBOption(int64 startingValue, bool myriads) {
    return {.minLength = 3,
            .ignorZeroDecimalPoint = true,
            .startingValue = startingValue,
            .forceKMBUnitIndex = {},
            .myriads = myriads};
}

std::string StringUtils::ToGeneralKMB(int64 value) { return ToKMB(value, GeneralKMBOption()); }

std::string StringUtils::ToKMB(int64 value, const KMBOption& option) {
    // With a startingValue of 0 this also takes out negative amounts, so no sign is counted as a
    // digit below.
    if (value < option.startingValue) return ToComma(value);
    const std::span<const Unit> units = option.myriads ? kMyriads : kThousands;
    const std::string number = std::to_string(value);
    const int32 start = std::max(option.kiloStartingPoint, 0), digits = int32(number.size());
    const bool forced = option.forceKMBUnitIndex.value_or(-1) >= 0;
    // Without a forced index the length decides: a kiloStartingPoint of 2 leaves 12345 whole and
    // shortens 123456. A negative index means no unit at all.
    const bool plain = option.forceKMBUnitIndex ? !forced : digits < start + 4;
    if (plain) {
        std::string text = ToComma(value);
        // Fills up with zeros as decimals: 5 with a minLength of 3 becomes "5.00". Commas count as
        // length here.
        const int32 missing = option.minLength - int32(text.size());
        if (missing > 0 && !option.ignoreDecimalPointUnderKilos && !option.ignorZeroDecimalPoint)
            text += "." + std::string(size_t(missing), '0');
        return text;
    }

    size_t index = 0;
    if (forced)
        index = std::min(size_t(*option.forceKMBUnitIndex), units.size() - 1);
    else
        while (index + 1 < units.size() && digits >= start + units[index + 1].digits) ++index;
    const int32 unitDigits = units[index].digits;

    // The digits before the point: 1234567 in M has 7 - 7 + 1 = 1, and 999999 in K has 3.
    const int32 leading = std::max(digits - unitDigits + 1, 1);
    std::string text = InThousands(number.substr(0, size_t(leading)));
    // Only a forced unit can be larger than the amount. Just the first digit is kept: 5678 in M
    // becomes "0.005M".
    if (unitDigits > digits) {
        text = "0." + std::string(size_t(unitDigits - digits - 1), '0') + text;
    } else if (option.minLength > leading) {
        std::string decimals = number.substr(size_t(leading), size_t(option.minLength - leading));
        // If all are zeros, the search gives npos, and npos + 1 is 0, so everything goes: 1000000
        // becomes "1M", and 1200000 "1.2M".
        if (option.ignorZeroDecimalPoint) decimals.erase(decimals.find_last_not_of('0') + 1);
        if (!decimals.empty()) text.append(".").append(decimals);
    }
    if (option.space) text += ' ';
    text += units[index].name;
    return text;
}

void StringUtils::SetForceUnitKMB(KMBOption& option, int64 winCoins, int32 kmbMaxLength,
                                  int32 forceUnitIndex) {
    const int32 digits = winCoins < 1 ? 1 : DigitCount(winCoins);
    // Shorter amounts leave the option as it was. A negative index is raised to 0, the first unit,
    // because ToKMB would take it as no unit.
    if (digits >= kmbMaxLength) option.forceKMBUnitIndex = std::max(forceUnitIndex, 0);
}

int64 StringUtils::Ceiling(int64 value, int32 digits) {
    int64 unit = 1;
    for (int32 i = DigitCount(value); i > digits; --i) unit *= 10;
    // Only a remainder adds one: 12000 with 2 digits stays, while 99500 becomes 100000 and so
    // gains a digit. Amounts that are short enough have a unit of 1 and don't change.
    return (value / unit + (value % unit > 0)) * unit;
}

std::string StringUtils::InsertSpaceBeforeUppercase(std::string_view text) {
    std::string spaced;
    for (const char letter : text) {
        // Each capital is split off, also within a row of them: "ABTest" becomes "A B Test".
        if (letter >= 'A' && letter <= 'Z' && !spaced.empty() && spaced.back() != ' ') spaced += ' ';
        spaced += letter;
    }
    return spaced;
}

// --- Times

namespace {

constexpr int64 kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

std::string Clock(int64 seconds) {
    // Hours aren't wrapped at a day: 360000 seconds give "100:00:00". Callers keep negative times
    // out.
    return fmt::format("{:02}:{:02}:{:02}", seconds / kHour, seconds / kMinute % 60, seconds % 60);
}

}  // namespace

std::string StringUtils::ToHMS(int64 seconds) {
    if (seconds <= 0) return {};
    std::string text;
    if (seconds >= kHour) text += fmt::format("{}h ", seconds / kHour);
    // Minutes are written even when 0 if there are hours: 3605 gives "1h 0m 5s".
    if (seconds >= kMinute) text += fmt::format("{}m ", seconds / kMinute % 60);
    return text + fmt::format("{}s", seconds % 60);
}

std::string StringUtils::ToSummeryDHM(int64 seconds, int32 unitCount) {
    const std::pair<int64, char> parts[] = {
        {seconds / kDay, 'd'}, {seconds / kHour % 24, 'h'}, {seconds / kMinute % 60, 'm'}};
    std::string text;
    for (const auto& [value, unit] : parts)
        if (value > 0 && unitCount-- > 0) text += fmt::format("{}{}{}", text.empty() ? "" : " ", value, unit);
    return text;
}

std::string StringUtils::ToNDaysLeft(int64 seconds) {
    seconds = std::max<int64>(seconds, 0);
    return seconds >= kDay ? fmt::format("{}DAYS LEFT", seconds / kDay) : Clock(seconds);
}

std::string StringUtils::ToSummaryDHMS(int64 seconds, std::string_view endMessage) {
    if (seconds >= 2 * kDay) return ToSummeryDHM(seconds, 2);
    // The message replaces the clock only once time is up. Without one, the clock stays at
    // "00:00:00".
    return seconds > 0 || endMessage.empty() ? Clock(std::max<int64>(seconds, 0)) : std::string(endMessage);
}

std::string StringUtils::ToBoosterRewardHM(int64 minutes) {
    // From two hours on, the odd minutes are dropped: 119 gives "119min", 150 gives "2h".
    return minutes >= 120 ? fmt::format("{}h", minutes / 60) : fmt::format("{}min", minutes);
}

}  // namespace slots
