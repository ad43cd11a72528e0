// Texts with places for values, as the downloaded texts write them:
//
//   FillText("{0:#,##0} / {1}", chips, name)      "12,500 / Kim"
//
// `{0}` takes the first value. Behind a colon stands how to write it:
//   numbers   D2 N0 F1 P (percent) C (dollars), or digits drawn with 0 # , . as in "#,##0.0#"
//   dates     the letters of DateText, as in "yyyy-MM-dd"
// Dropped decimals round halves away from zero. Groups are always "," and the decimal mark ".". What has no
// value, or can't be understood, stays as it is; "{{" and "}}" give single braces.
#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

#include "engine/data/dates.h"

namespace engine {

// What a text pattern can write. Everything converts by itself.
class PatternValue {
public:
    PatternValue(std::string_view text) : value_(std::string(text)) {}
    PatternValue(const std::string& text) : value_(text) {}
    PatternValue(const char* text) : value_(std::string(text ? text : "")) {}
    PatternValue(bool value) : value_(std::string(value ? "True" : "False")) {}
    PatternValue(char letter) : value_(std::string(1, letter)) {}
    PatternValue(LocalTime time) : value_(time) {}
    PatternValue(UtcTime time) : value_(LocalTime(time.time_since_epoch())) {}
    PatternValue(double number);
    PatternValue(float number);
    template <std::integral Number>
    PatternValue(Number number) : value_(Digits{std::to_string(number)}) {}
    // A Decimal.
    template <class Number>
    requires requires(const Number& number) { number.Text(); }
    PatternValue(const Number& number) : value_(Digits{number.Text()}) {}

    // The value in the form, or nothing when it can't be written so.
    std::optional<std::string> Write(std::string_view form) const;

private:
    struct Digits {
        std::string text;  // "-12.5": no exponent, no groups
    };
    std::variant<std::string, Digits, LocalTime> value_;
};

std::string FillPattern(std::string_view pattern, std::initializer_list<PatternValue> values);

template <class... Values>
std::string FillText(std::string_view pattern, const Values&... values) {
    return FillPattern(pattern, {PatternValue(values)...});
}

// One number alone: NumberText(chips, "#,0").
std::string NumberText(const PatternValue& number, std::string_view form);

}  // namespace engine
