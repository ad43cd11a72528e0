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

// For numbers that a server sends: what doesn't fit ends at the largest or smallest number.
constexpr int64_t CappedSum(int64_t a, int64_t b) {
    int64_t sum = 0;
    return !__builtin_add_overflow(a, b, &sum) ? sum : b > 0 ? INT64_MAX : INT64_MIN;
}
constexpr int64_t CappedProduct(int64_t a, int64_t b) {
    int64_t product = 0;
    return !__builtin_mul_overflow(a, b, &product) ? product : (a < 0) == (b < 0) ? INT64_MAX : INT64_MIN;
}

double RoundToEven(double number, int decimals = 0);  // 0.5 gives 0, 1.5 gives 2

}  // namespace engine
