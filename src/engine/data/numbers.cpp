/*
 * Reads and writes numbers with std::from_chars and std::to_chars, which ignore the locale.
 * ReadNumber first brings the text into the form that from_chars accepts, then insists that all of
 * it was used.
 */
#include "engine/data/numbers.h"

#include <charconv>
#include <cmath>

#include "engine/data/text.h"

namespace engine {
namespace {

// Takes "," out of the whole part; false where one stands behind the point.
bool DropGroups(std::string& text) {
    // "1,234.5" becomes "1234.5", while "1.2,3" is refused. Without a point the search starts at
    // the end and finds nothing. How many digits stand between the commas is not checked.
    size_t point = text.find('.');
    if (text.find(',', point == text.npos ? text.size() : point) != text.npos) return false;
    std::erase(text, ',');
    return true;
}

template <class Number>
std::string Shortest(Number number) {
    // Ample: the shortest form of a double takes at most 24 characters.
    char text[64];
    return std::string(text, std::to_chars(text, text + sizeof text, number).ptr);
}

}  // namespace

template <class Number>
std::optional<Number> ReadNumber(std::string_view text, Groups groups) {
    text = Trim(text);
    std::string without_groups;
    if (groups == Groups::Allowed && text.find(',') != text.npos) {
        // Declared outside the block because `text` looks into it from here on.
        without_groups = text;
        if (!DropGroups(without_groups)) return {};
        text = without_groups;
    }
    // from_chars knows "-" but no "+". Once the plus is gone, "+-5" would pass as -5, so that is
    // refused here.
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return {};
    }
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // An empty text and a number too large set the error. "12px", or "1.5" read as a whole number,
    // stop before the end.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    if constexpr (std::is_floating_point_v<Number>) {
        if (!std::isfinite(number)) return {};  // the words "inf" and "nan" are no numbers here
    }
    return number;
}

// The template's body is only in this file, so each type that callers use needs its line here, or
// linking fails.
template std::optional<int32_t> ReadNumber(std::string_view, Groups);
template std::optional<int64_t> ReadNumber(std::string_view, Groups);
template std::optional<uint32_t> ReadNumber(std::string_view, Groups);
template std::optional<uint64_t> ReadNumber(std::string_view, Groups);
template std::optional<float> ReadNumber(std::string_view, Groups);
template std::optional<double> ReadNumber(std::string_view, Groups);

std::optional<bool> ReadBool(std::string_view text) {
    text = Trim(text);
    if (EqualIgnoringCase(text, "true")) return true;
    if (EqualIgnoringCase(text, "false")) return false;
    return {};
}

std::string ShortestText(double number) { return Shortest(number); }
std::string ShortestText(float number) { return Shortest(number); }

double RoundToEven(double number, int decimals) {
    double scale = std::pow(10.0, decimals);
    // nearbyint() follows the rounding mode, which by default sends halves to the even side: 0.125
    // with 2 decimals is 12.5, then 12, then 0.12.
    return std::nearbyint(number * scale) / scale;
}

}  // namespace engine
