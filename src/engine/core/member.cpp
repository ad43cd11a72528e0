/*
 * Turns the text of settings into values and back, and event values into the argument an operation
 * takes. Plain numbers go through ParseNumber and PrintNumber everywhere, so settings, vectors and
 * text arguments follow the same rules. The conversions in detail report no failure but fall back
 * to zero, false, an empty text or an empty Ref. The one shared state is the colour look-up, which
 * NameColors must set before colours can be read by name.
 */
#include "engine/core/member.h"

#include <charconv>
#include <cstdio>
#include <optional>

#include "engine/core/component.h"

namespace engine {
namespace {

std::optional<Color> (*find_color)(std::string_view name) = nullptr;

// from_chars skips no blanks and takes no plus sign, and the text must be used up to its end: "12"
// is read, while " 12", "+12" and "12px" are refused.
template <class Number>
bool ParseNumber(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

constexpr std::string_view kAcross[] = {"left", "centre", "right"};
constexpr std::string_view kUp[] = {"bottom", "middle", "top"};

bool ParseSide(std::string_view text, const std::string_view (&sides)[3], float& place) {
    int side = 0;
    if (!ParseName(text, sides, side)) return false;
    // "left" gives 0, "centre" 0.5 and "right" 1. The cast comes before the division, which would
    // otherwise cut 0.5 down to 0.
    place = static_cast<float>(side) / 2;
    return true;
}

template <class Number>
std::string PrintNumber(Number number) {
    // Long enough for the longest int64_t (20 characters) and the longest shortest-form double
    // (24), so to_chars can't run out of room.
    char digits[32];
    return {digits, std::to_chars(digits, digits + sizeof digits, number).ptr};
}

}  // namespace

std::string_view TakePart(std::string_view& rest, char separator) {
    constexpr std::string_view kBlanks = " \t\r\n";
    const size_t end = std::min(rest.find(separator), rest.size());
    std::string_view part = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    part.remove_prefix(std::min(part.find_first_not_of(kBlanks), part.size()));
    // Of a part that was all blanks nothing is left here: find_last_not_of gives npos, npos + 1
    // wraps to 0, and the result is empty.
    return part.substr(0, part.find_last_not_of(kBlanks) + 1);
}

bool ParseSetting(std::string_view text, bool& setting) {
    if (text != "true" && text != "false") return false;
    setting = text == "true";
    return true;
}

bool ParseSetting(std::string_view text, int64_t& setting) { return ParseNumber(text, setting); }
bool ParseSetting(std::string_view text, double& setting) { return ParseNumber(text, setting); }

bool ParseSetting(std::string_view text, std::string& setting) {
    setting = text;
    return true;
}

bool ParseSetting(std::string_view text, Vec2& setting) {
    // A copy, so that a good first half with a bad second changes nothing. A lone word keeps the
    // other side: "top" on {3, 4} gives {3, 1}, while "10" gives {10, 10}.
    Vec2 read = setting;
    const size_t gap = text.find(' ');
    if (gap == text.npos) {
        if (ParseNumber(text, read.x))
            read.y = read.x;
        else if (!ParseSide(text, kAcross, read.x) && !ParseSide(text, kUp, read.y))
            return false;
    } else {
        const std::string_view first = text.substr(0, gap), second = text.substr(gap + 1);
        if (!ParseNumber(first, read.x) && !ParseSide(first, kAcross, read.x)) return false;
        if (!ParseNumber(second, read.y) && !ParseSide(second, kUp, read.y)) return false;
    }
    setting = read;
    return true;
}

void NameColors(std::optional<Color> (*find)(std::string_view name)) { find_color = find; }

bool ParseSetting(std::string_view text, Color& setting) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) {
        const std::optional<Color> named = find_color ? find_color(text) : std::nullopt;
        if (named) setting = *named;
        return named.has_value();
    }
    uint32_t digits = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data() + 1, end, digits, 16).ptr != end) return false;
    // Six digits carry no alpha: 0xe0bb6a moves up a byte and becomes 0xe0bb6aff, fully opaque.
    if (text.size() == 7) digits = digits << 8 | 0xff;
    setting = {uint8_t(digits >> 24), uint8_t(digits >> 16), uint8_t(digits >> 8), uint8_t(digits)};
    return true;
}

std::string PrintSetting(bool setting) { return setting ? "true" : "false"; }
std::string PrintSetting(int64_t setting) { return PrintNumber(setting); }
std::string PrintSetting(double setting) { return PrintNumber(setting); }
std::string PrintSetting(const std::string& setting) { return setting; }
std::string PrintSetting(Vec2 setting) { return PrintNumber(setting.x) + " " + PrintNumber(setting.y); }

std::string PrintSetting(Color setting) {
    char text[10];
    std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", setting.r, setting.g, setting.b, setting.a);
    return text;
}

Object* ObjectOf(Object* object) { return object; }
Object* ObjectOf(Component* component) { return &component->GetObject(); }

namespace detail {
namespace {

struct NumberOf {
    double operator()(std::monostate) const { return 0; }
    double operator()(bool value) const { return value; }
    double operator()(int64_t value) const { return static_cast<double>(value); }
    double operator()(double value) const { return value; }
    double operator()(const std::string& value) const {
        double number = 0;
        // The answer is ignored, as from_chars stores what it could read: "12px" counts as 12,
        // "abc" leaves the 0.
        ParseNumber(value, number);
        return number;
    }
    double operator()(const Ref<Object>& value) const { return bool(value); }
};

}  // namespace

// Of texts only "true" counts, so the text "1" is false where the number 1 is true.
bool ToBool(const Value& value) {
    const std::string* text = std::get_if<std::string>(&value);
    return text ? *text == "true" : ToFraction(value) != 0;
}

// Integers, also those in texts, are tried without a detour through double, which would lose
// digits above 2^53. "2.7" fails as an integer and is cut to 2 by way of ToFraction.
int64_t ToInteger(const Value& value) {
    if (const int64_t* exact = std::get_if<int64_t>(&value)) return *exact;
    int64_t read = 0;
    const std::string* text = std::get_if<std::string>(&value);
    return text && ParseNumber(*text, read) ? read : static_cast<int64_t>(ToFraction(value));
}

double ToFraction(const Value& value) { return std::visit(NumberOf(), value); }

std::string ToText(const Value& value) {
    if (const std::string* text = std::get_if<std::string>(&value)) return *text;
    if (const bool* truth = std::get_if<bool>(&value)) return PrintSetting(*truth);
    if (const int64_t* whole = std::get_if<int64_t>(&value)) return PrintSetting(*whole);
    if (const double* fraction = std::get_if<double>(&value)) return PrintSetting(*fraction);
    const Ref<Object>* object = std::get_if<Ref<Object>>(&value);
    return object && *object ? (*object)->Name() : "";
}

Ref<Object> ToObject(const Value& value) {
    const Ref<Object>* object = std::get_if<Ref<Object>>(&value);
    return object ? *object : Ref<Object>();
}

}  // namespace detail
}  // namespace engine
