/*
 * Checks how values are put into the numbered places of a text, with an optional format after a
 * colon. One table goes through the formats with one value each; the second test holds what must
 * come out unchanged because there is no value or format for it. NumberText takes such a format
 * alone, without the braces.
 */
#include "engine/data/text_pattern.h"

#include <gtest/gtest.h>

#include "engine/data/decimal.h"

namespace engine {
namespace {

TEST(TextPattern, WritesEveryFormThatTheTextsUse) {
    struct Case {
        const char* pattern;
        PatternValue value;
        const char* text;
    };
    // Halves go away from zero: 2.5 becomes 3. The decimal digits count, so 2.675 becomes 2.68
    // although its double lies slightly below. A result of zero loses its minus sign. Where #
    // stands, digits that aren't needed vanish: 0.5 is ".5" and 0 is empty in "#,###". A number
    // format does nothing to a text. The Decimal row has more digits than a double holds.
    const Case cases[] = {
        {"{0}", 12500, "12500"},
        {"{0}", 0.1 + 0.2, "0.3"},
        {"{0}", 0.1f, "0.1"},
        {"{0}", 1e20, "100000000000000000000"},
        {"{0}", 1.5e-7, "0.00000015"},
        {"{0}", "name", "name"},
        {"{0:N0}", "name", "name"},
        {"{0}", true, "True"},
        {"{0:D2}", 7, "07"},
        {"{0:D2}", -7, "-07"},
        {"{0:0000}", 42, "0042"},
        {"{0:00}", 123, "123"},
        {"{0:N0}", INT64_MIN, "-9,223,372,036,854,775,808"},
        {"{0:n0}", 1234.5, "1,235"},
        {"{0:N1}", 1234.25, "1,234.3"},
        {"{0:N4}", 2, "2.0000"},
        {"{0:F0}", 2.5, "3"},
        {"{0:F1}", 1234.56, "1234.6"},
        {"{0:P}", 0.12345, "12.35%"},
        {"{0:P0}", 1, "100%"},
        {"{0:C}", -1234.5, "-$1,234.50"},
        {"{0:#,0}", 0, "0"},
        {"{0:#,##0}", 1234567, "1,234,567"},
        {"{0:###,##0}", 999, "999"},
        {"{0:#,0.#}", 1234.04, "1,234"},
        {"{0:#,0.00}", 0.005, "0.01"},
        {"{0:#,0.#0}", 12345, "12,345.00"},
        {"{0:0.00}", 2.675, "2.68"},
        {"{0:0.00}", -0.001, "0.00"},
        {"{0:0.###}", 1.25, "1.25"},
        {"{0:##.##}", 0.5, ".5"},
        {"{0:#,###}", 0, ""},
        {"{0:#,#}", 0, ""},
        {"{0:#,###}", 1000, "1,000"},
        {"{0:0.0}", 9.95, "10.0"},
        {"{0:#,0.00}", Decimal(123456789012345678) / 100, "1,234,567,890,123,456.78"},
        {"{0:yyyy-MM-dd HH:mm}", FromUnixSeconds(86400 + 3660), "1970-01-02 01:01"},
    };
    for (const Case& row : cases) EXPECT_EQ(FillPattern(row.pattern, {row.value}), row.text) << row.pattern;
    EXPECT_EQ(NumberText(12500, "#,0"), "12,500");
    // An unknown format gives the plain number here, while in a pattern the whole place is left
    // standing.
    EXPECT_EQ(NumberText(12500, "unknown"), "12500");
}

TEST(TextPattern, LeavesWhatItCantFill) {
    struct Case {
        const char *pattern, *text;
    };
    // {2} has no value, Q7 is no format and the huge precision is refused, so these stay as they
    // are. Doubled braces give one: "{{0}} {0}" becomes "{0} 5". A space before the index is
    // allowed, a minus sign isn't.
    for (auto [pattern, text] :
         {Case{"{1} of {0}, {2}", "b of 5, {2}"}, Case{"{0:Q7}", "{0:Q7}"},
          Case{"{0:N999999999999}", "{0:N999999999999}"}, Case{"a { b } c", "a { b } c"}, Case{"{0", "{0"},
          Case{"{name} {}", "{name} {}"}, Case{"{{0}} {0}", "{0} 5"}, Case{"}", "}"},
          Case{"{-1}{ 0}", "{-1}5"}, Case{"", ""}}) {
        EXPECT_EQ(FillText(pattern, 5, "b"), text);
    }
    // What was filled in isn't searched for places again, so braces in a player's name, say, can't
    // pull in other values.
    EXPECT_EQ(FillText("{0}", std::string("{1}"), "not read again"), "{1}");
    // Not a number is shown as nothing.
    EXPECT_EQ(FillText("{0:N0}", std::nan("")), "");
}

}  // namespace
}  // namespace engine
