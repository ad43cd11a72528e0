/*
 * Writes whole numbers with commas, or shortened with a unit. ToKMB picks the unit by the count of
 * digits, or takes a forced one, and then cuts the digits out of the written number, so the result
 * is cut off and never rounded up. The general form switches to units of ten thousand when the
 * current language is "KO".
 */
#include "slots/framework/bar/numbers/string_utils.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/content/terms.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"

namespace slots {
namespace {

struct Unit {
    const char* name;
    int32 digits;  // of its first number
};
// Both tables must ascend, since the search in ToKMB stops at the first unit that is too large.
constexpr std::array<Unit, 5> kThousands{{{"K", 4}, {"M", 7}, {"B", 10}, {"T", 13}, {"Q", 16}}};
constexpr std::array<Unit, 5> kMyriads{{{"천", 4}, {"만", 5}, {"억", 9}, {"조", 13}, {"경", 17}}};

}  // namespace

std::string StringUtils::ToComma(int64 value) { return engine::NumberText(value, "#,##0"); }

// A minus sign counts as a digit: -50 gives 3.
int32 StringUtils::DigitCount(int64 value) { return int32(std::to_string(value).size()); }

KMBOption StringUtils::GeneralKMBOption(int64 startingValue, bool myriads) {
    return {.minLength = 3,
            .ignorZeroDecimalPoint = true,
            .startingValue = startingValue,
            .forceKMBUnitIndex = {},
            .myriads = myriads};
}

std::string StringUtils::ToGeneralKMB(int64 value) {
    return ToKMB(value, GeneralKMBOption(0, engine::Terms::Current().name == "KO"));
}

std::string StringUtils::ToKMB(int64 value, const KMBOption& option) {
    std::string text = ToComma(value);
    if (value < option.startingValue) return text;
    const std::span<const Unit> units = option.myriads ? kMyriads : kThousands;
    const int32 start = std::max(option.kiloStartingPoint, 0), digits = DigitCount(value);
    const bool forced = option.forceKMBUnitIndex.value_or(-1) >= 0;
    if (!forced && digits < start + 4) {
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
    const int32 unitDigits = forced ? 3 * int32(index) + 4 : units[index].digits;

    const std::string number = std::to_string(value);
    // How many digits stand before the point: 12,345,678 in "M" has 2, and with a minLength of 3
    // becomes "12.3M".
    const int32 leading = std::max(digits - unitDigits + 1, 1);
    text = ToComma(engine::NumberOr0<int64>(number.substr(0, size_t(leading))));
    if (unitDigits > digits) {
        // Happens when a forced unit is larger than the number: 50,000 in "M" becomes "0.05M",
        // with its first digit only.
        text = "0." + std::string(size_t(unitDigits - digits - 1), '0') + text;
    } else if (option.minLength > leading) {
        std::string decimals = number.substr(size_t(leading), size_t(option.minLength - leading));
        // From 1,200,000 the decimals "20" become "2", giving "1.2M". If all are zeros, nothing is
        // left and the point goes too: "1M".
        if (option.ignorZeroDecimalPoint) decimals.erase(decimals.find_last_not_of('0') + 1);
        if (!decimals.empty()) text += "." + decimals;
    }
    return text + (option.space ? " " : "") + units[index].name;
}

}  // namespace slots
