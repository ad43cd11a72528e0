/*
 * Fills the places of a text pattern with values and writes numbers in a wished form, working on
 * strings of decimal digits, so that rounding and grouping don't bring back binary fractions.
 * FillPattern finds the places and asks the value's Write, which reads the form through DrawnForm
 * or LetterForm and hands the digits to WriteNumber. A number form that isn't understood comes
 * back as nothing, and the caller then chooses what stands instead: FillPattern keeps the pattern
 * as written, NumberText gives the plain digits.
 */
#include "engine/data/text_pattern.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/data/numbers.h"

namespace engine {
namespace {

// How a number is to be written.
struct Form {
    size_t least_whole = 1;  // digits before the point
    size_t least_decimals = 0;
    size_t most_decimals = 0;
    bool groups = false;
    bool percent = false;
    bool dollars = false;
};

// "D2", "N0", "F1", "P", "C": a letter and how many digits.
std::optional<Form> LetterForm(std::string_view text) {
    // A letter alone means one digit for D and two for the others, so "N" writes 1234 as 1,234.00.
    // The text must not be empty, as its first letter is read in any case.
    auto digits = text.size() == 1 ? std::optional<uint32_t>(text[0] == 'D' || text[0] == 'd' ? 1 : 2)
                                   : ReadNumber<uint32_t>(text.substr(1));
    if (!digits || *digits > 99) return {};
    Form form;
    form.least_decimals = form.most_decimals = *digits;
    switch (text[0]) {
        case 'D':
        case 'd':
            return Form{.least_whole = *digits};
        case 'F':
        case 'f':
            return form;
        case 'P':
        case 'p':
            form.percent = true;
            break;
        case 'C':
        case 'c':
            form.dollars = true;
            break;
        case 'N':
        case 'n':
            break;
        default:
            return {};
    }
    form.groups = true;
    return form;
}

// "#,##0.0#": a 0 is a digit that is always there, a # one that may be.
std::optional<Form> DrawnForm(std::string_view text) {
    std::string whole(text.substr(0, text.find('.')));
    std::string_view decimals = text.substr(std::min(whole.size() + 1, text.size()));
    Form form;
    form.groups = std::erase(whole, ',') > 0;
    if ((whole + std::string(decimals)).find_first_not_of("#0") != whole.npos) return {};
    if (whole.empty() && decimals.empty()) return {};
    // Counts from the first 0 up to the point, so a # behind a 0 is a sure digit too. "#,##0.0#"
    // leaves "###0" here: 4 - 3 gives one whole digit, and the decimals are at least one and at
    // most two. Without a 0 the result is 0, and 0.5 in "#.##" is written ".5".
    form.least_whole = whole.size() - std::min(whole.find('0'), whole.size());
    form.least_decimals = decimals.find_last_of('0') + 1;  // npos + 1 is 0
    form.most_decimals = decimals.size();
    return form;
}

// Leaves `count` decimals. Halves go away from zero, which for bare digits means up.
void RoundDecimals(std::string& whole, std::string& decimals, size_t count) {
    if (decimals.size() <= count) return;
    bool up = decimals[count] >= '5';
    decimals.resize(count);
    std::string digits = whole + decimals;
    size_t at = digits.size();
    // The carry runs to the left across the point: "9.95" with one decimal is cut to "99", turns
    // into "00" and gets a 1 in front, which splits into "10" and "0".
    while (up && at > 0) {
        up = digits[--at] == '9';
        digits[at] = up ? '0' : static_cast<char>(digits[at] + 1);
    }
    if (up) digits.insert(0, 1, '1');
    whole = digits.substr(0, digits.size() - count);
    decimals = digits.substr(digits.size() - count);
}

std::string WriteNumber(std::string_view digits, const Form& form) {
    bool negative = digits.starts_with('-');
    if (negative) digits.remove_prefix(1);
    std::string whole(digits.substr(0, digits.find('.')));
    std::string decimals(digits.substr(std::min(whole.size() + 1, digits.size())));
    if (form.percent) {
        // Moves the point by two places, with zeros to fill up: "0.5" becomes "050" without
        // decimals. This must come before the rounding, so that decimals are counted in the
        // percent value.
        decimals.resize(std::max<size_t>(decimals.size(), 2), '0');
        whole += decimals.substr(0, 2);
        decimals.erase(0, 2);
    }
    RoundDecimals(whole, decimals, form.most_decimals);

    decimals.resize(std::max({decimals.find_last_not_of('0') + 1, form.least_decimals}), '0');
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    // Asked only after the rounding, so that -0.001 with two decimals is written 0.00 and not
    // -0.00.
    negative = negative && (!whole.empty() || decimals.find_first_not_of('0') != decimals.npos);
    if (whole.size() < form.least_whole) whole.insert(0, form.least_whole - whole.size(), '0');
    // Goes from the right, and after the padding, so zeros put in front are grouped too: 42 in
    // "0,000" gives 0,042.
    for (size_t at = whole.size(); form.groups && at > 3;) whole.insert(at -= 3, 1, ',');

    std::string text = negative ? "-" : "";
    if (form.dollars) text += '$';
    text += whole;
    if (!decimals.empty()) text += '.' + decimals;
    if (form.percent) text += '%';
    return text;
}

// All digits of the number, without an exponent. So many digits, and no more, hide the error of binary
// fractions: 0.1 + 0.2 is written 0.3.
std::string PlainDigits(double number, int significant) {
    if (!std::isfinite(number)) return {};
    std::string scientific = fmt::format("{:.{}e}", number, significant - 1);
    int exponent = NumberOr0<int>(std::string_view(scientific).substr(scientific.find('e') + 1));
    // The exponent tells how many decimals the significant digits leave. For 0.1 + 0.2 with 15
    // digits it is -1, so 15 - 1 + 1 = 15 decimals are written and the zeros behind 0.3 are cut
    // off below.
    std::string digits = fmt::format("{:.{}f}", number, std::max(0, significant - 1 - exponent));
    // Without a point the zeros at the end belong to the number, as in 100, and must stay.
    if (digits.find('.') == digits.npos) return digits;
    digits.erase(digits.find_last_not_of('0') + 1);
    if (digits.ends_with('.')) digits.pop_back();
    return digits == "-0" ? "0" : digits;
}

}  // namespace

PatternValue::PatternValue(double number) : value_(Digits{PlainDigits(number, 15)}) {}
PatternValue::PatternValue(float number) : value_(Digits{PlainDigits(number, 7)}) {}

// A text ignores the form. A number that isn't finite has no digits and becomes an empty text
// whatever the form says, while other numbers give no value for a form that isn't understood.
std::optional<std::string> PatternValue::Write(std::string_view form) const {
    if (auto* text = std::get_if<std::string>(&value_)) return *text;
    if (auto* time = std::get_if<LocalTime>(&value_)) {
        return DateText(*time, form.empty() ? "yyyy-MM-dd HH:mm:ss" : form);
    }
    const std::string& digits = std::get<Digits>(value_).text;
    if (form.empty() || digits.empty()) return digits;
    bool drawn = form.find_first_not_of("#0,.") == form.npos;
    auto known = drawn ? DrawnForm(form) : LetterForm(form);
    if (!known) return {};
    return WriteNumber(digits, *known);
}

std::string FillPattern(std::string_view pattern, std::initializer_list<PatternValue> values) {
    std::string text;
    while (!pattern.empty()) {
        size_t plain = std::min(pattern.find_first_of("{}"), pattern.size());
        text += pattern.substr(0, plain);
        pattern.remove_prefix(plain);
        if (pattern.size() > 1 && pattern[0] == pattern[1]) {  // a doubled brace
            text += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        size_t end = pattern.find('}');
        std::optional<std::string> written;
        if (pattern.starts_with('{') && end != pattern.npos) {
            std::string_view inside = pattern.substr(1, end - 1);
            std::string_view number = inside.substr(0, inside.find(':'));
            auto index = ReadNumber<uint32_t>(number);
            if (index && *index < values.size()) {
                written =
                    values.begin()[*index].Write(inside.substr(std::min(number.size() + 1, inside.size())));
            }
        }
        // Without a value just the brace is copied and the search goes on right behind it, so the
        // place in "{x {0}" is still filled. What a value wrote isn't searched again, so braces in
        // a nickname stay. When the pattern has run out, this is 0.
        size_t used = written ? end + 1 : std::min<size_t>(1, pattern.size());
        text += written ? *written : pattern.substr(0, used);
        pattern.remove_prefix(used);
    }
    return text;
}

std::string NumberText(const PatternValue& number, std::string_view form) {
    auto text = number.Write(form);
    return text ? *text : *number.Write({});
}

}  // namespace engine
