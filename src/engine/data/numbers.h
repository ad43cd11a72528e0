// Reading and rounding numbers, the same in every language of the device. Shown numbers are written by
// text_pattern.h, money that needs fractions is counted in decimal.h.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Whole numbers may have blanks around them and a sign; fractions also an exponent. Nothing when the text is
// anything else, or when the number doesn't fit. With Groups::Allowed "1,234,567" is read too.
enum class Groups { Refused, Allowed };
template <class Number>  // int32_t, int64_t, uint32_t, uint64_t, float or double
std::optional<Number> ReadNumber(std::string_view text, Groups groups = Groups::Refused);

template <class Number>
Number NumberOr0(std::string_view text, Groups groups = Groups::Refused) {
    return ReadNumber<Number>(text, groups).value_or(Number{});
}

// "True" or "false" in any letter case.
std::optional<bool> ReadBool(std::string_view text);

// The shortest text that reads back as the same number.
std::string ShortestText(double number);
std::string ShortestText(float number);

double RoundToEven(double number, int decimals = 0);  // 0.5 gives 0, 1.5 gives 2

}  // namespace engine
