/*
 * Writes days and spans of days for the screen and works out the spans that lists ask for. Period
 * texts are cut at '~' and then either shown with their own days or moved from Korean to local
 * time; both ways meet in PeriodText. Spans of past days come from RangeOf, which counts in local
 * midnights, and its two callers differ in the zone and form of the result.
 */
#include "app/text/periods.h"

#include "app/text/dates.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"

namespace app {
namespace {

using std::chrono::days;

LocalTime DayOf(LocalTime time) { return std::chrono::floor<days>(time); }

// --- Periods

// Cuts at the first mark; the second part is missing when there is none.
std::pair<std::string_view, std::optional<std::string_view>> Cut(std::string_view text, char mark) {
    const size_t at = text.find(mark);
    if (at == text.npos) return {text, std::nullopt};
    return {text.substr(0, at), text.substr(at + 1)};
}

// These are views into the period's text, so a Day must not outlive that text.
struct Day {
    std::string_view year, month, day;
};

// Missing pieces become empty texts, and whatever follows the second '-' stays in the day.
Day SplitDay(std::string_view text) {
    const auto [year, rest] = Cut(text, '-');
    const auto [month, day] = Cut(rest.value_or(""), '-');
    return {year, month, day.value_or("")};
}

// Month and day become numbers, so that "01" reads the same as the 1 of the other overload.
std::string DayText(const Day& day) {
    return FillTerm("common_date_ymd", day.year, engine::NumberOr0<int>(day.month),
                    engine::NumberOr0<int>(day.day));
}

std::string DayText(const engine::DateParts& day) {
    return FillTerm("common_date_ymd", day.year, day.month, day.day);
}

// The parameter Day hides the struct of that name: this serves both the struct's pieces of text
// and engine::DateParts. With the struct, a format receives "01" as it was written.
template <class Day>
std::string PeriodText(const Day& first, const Day& last, std::string_view format) {
    if (format.empty()) return DayText(first) + "~" + DayText(last);
    return engine::FillText(format, first.year, first.month, first.day, last.year, last.month, last.day);
}

std::string MomentText(std::string_view utc, bool day_only) {
    const auto time = engine::ReadDate(utc);
    if (!time) return {};
    const LocalTime local = engine::ToLocal(*time);
    return DayText(engine::PartsOf(local)) + engine::DateText(local, day_only ? "" : " HH:mm");
}

// The days of a period are neither checked nor moved to another zone, but a lone moment is
// converted to local time. A second '~' makes the text invalid.
std::string AsItStands(std::string_view period, std::string_view format, bool day_only) {
    const auto [first, last] = Cut(period, '~');
    if (!last) return MomentText(period, day_only);
    if (last->find('~') != last->npos) return {};
    return PeriodText(SplitDay(first), SplitDay(*last), format);
}

// --- Ranges

struct Range {
    // `to` is the midnight at which the span stops. For a preset that is the one after its last
    // day, so `last_shown` names the day to display.
    LocalTime from, to;
    LocalTime last_shown;
};

// With a preset of 2 on 10 January, the span runs from the 7th to midnight of the 10th, and the
// 9th is shown as its last day. Presets without a case give no range.
std::optional<Range> RangeOf(int count, bool preset) {
    const LocalTime today = DayOf(GetCurrentTime());
    if (!preset) return Range{today - days(count), today, today};
    switch (count) {
        case 0:
            return Range{today, today + days(1), today};
        case 1:
            return Range{today - days(1), today, today - days(1)};
        case 2:
            return Range{today - days(3), today, today - days(1)};
        case 30:
            return Range{today - days(30), today, today - days(1)};
        default:
            return {};
    }
}

// Both ends of a range that there isn't: no day is as early.
constexpr const char* kNoDay = "0001-01-01 00:00:00";

}  // namespace

std::string GetDateString(UtcTime time, bool message) {
    const LocalTime then = engine::ToLocal(time);
    // Compares midnights rather than hours, so something from 23:59 is "yesterday" two minutes
    // later. A time on a coming day gives a negative number and falls through to the full date.
    const auto ago = (DayOf(GetCurrentTime()) - DayOf(then)) / days(1);
    if (ago == 0 && !message) return engine::Terms::Text("traderecord_btn_today");
    if (ago == 0) {
        // Noon counts as PM and stays 12, 15 becomes 03, and the hour after midnight is written as
        // 00.
        const int hour = engine::PartsOf(then).hour;
        return FillTerm(hour < 12 ? "common_am" : "common_pm") +
               engine::FillText(" {0:D2}", hour > 12 ? hour - 12 : hour) + engine::DateText(then, ":mm");
    }
    if (ago == 1) return engine::Terms::Text("traderecord_btn_yesterday");
    if (ago > 1 && ago < 7) return FillTerm("krv_gamefriend_date", ago);
    return engine::DateText(then, "yyyy.MM.dd");
}

std::string ConvertToStartEndTime_KRV(std::string_view period, std::string_view format) {
    return AsItStands(period, format, false);
}

std::string ConvertToRegistTime_KRV(std::string_view period, std::string_view format) {
    return AsItStands(period, format, true);
}

std::string ConvertToStartEndTime_KRV_Global(std::string_view period, std::string_view format,
                                             bool day_only) {
    const auto [first_text, last_text] = Cut(period, '~');
    if (!last_text) return MomentText(period, day_only);
    const auto first = engine::ReadWallTime(first_text), last = engine::ReadWallTime(*last_text);
    if (!first || !last) return {};
    // The last day runs to 23:59 in Korea, and converting its midnight instead could name a day
    // too early. For a player at UTC, 5 January to 1 February becomes 4 January to 1 February.
    const LocalTime end = DayOf(*last) + std::chrono::hours(23) + std::chrono::minutes(59);
    return PeriodText(engine::PartsOf(GetKoreaToLocalDate(DayOf(*first))),
                      engine::PartsOf(GetKoreaToLocalDate(end)), format);
}

DayRange GetDayFromTo(int count, bool preset) {
    const auto range = RangeOf(count, preset);
    if (!range) return {kNoDay, kNoDay};
    // Each end is converted by itself, after the days were counted in local time, so both remain
    // local midnights even if the offset to UTC changed in between.
    const auto utc = [](LocalTime time) {
        return engine::DateText(engine::FromLocal(time), "yyyy-MM-dd HH:mm:ss");
    };
    return {utc(range->from), utc(range->to)};
}

DayRange GetDayFromToForDisplay(int count, bool preset, engine::Ref<engine::Text> from,
                                engine::Ref<engine::Text> to) {
    // Without both texts nothing is written and both ends come back empty, unlike an unknown
    // preset, which gives kNoDay and leaves the texts as they were.
    if (!from || !to) return {};
    const auto range = RangeOf(count, preset);
    if (!range) return {kNoDay, kNoDay};
    from->Set(GetTimeString(range->from));
    to->Set(GetTimeString(range->last_shown));
    return {GetTimeString(range->from), GetTimeString(range->to)};
}

}  // namespace app
