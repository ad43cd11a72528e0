/*
 * Formats dates and times in fixed patterns or through the language's terms, and moves them
 * between a server's text and the device's zone. The formatters take a LocalTime and convert
 * nothing. The ConvertUTC... functions reach one of them through Local, which reads the text,
 * shifts it to the device's zone and answers an empty string for text that is no date. The year
 * range at the end goes its own way: it reads the digits as written, with no shift. Nothing is
 * kept between calls.
 */
#include "app/text/dates.h"

#include "app/text/term.h"

namespace app {
namespace {

using engine::DateText;

// Used twice: as the tail of a term's key ("common_month_jan") and as the English name itself.
// GetMonthChar counts on the first letter being a small ASCII one.
constexpr const char* kMonths[] = {"jan", "feb", "mar", "apr", "may", "jun",
                                   "jul", "aug", "sep", "oct", "nov", "dec"};
// Sunday comes first because GetDayOfWeekstring uses the day's number as the index.
constexpr const char* kDays[] = {"sun", "mon", "tue", "wed", "thu", "fri", "sat"};

std::string Year(LocalTime time) { return DateText(time, "yyyy"); }
// Not "common_date_days": that is a number of days, "5d".
std::string DayOfMonth(LocalTime time) { return FillTerm("ranking_date_days", DateText(time, "dd")); }

// Reads the text, shifts it to the device's zone and hands the result to `write`. For text that
// can't be read, `write` isn't called, so the formatters passed in needn't check.
template <class Write>
std::string Local(std::string_view utc, const Write& write) {
    const auto time = engine::ReadDate(utc);
    return time ? write(engine::ToLocal(*time)) : std::string();
}

}  // namespace

// --- With a fixed form

std::string GetTimeString(LocalTime time) { return DateText(time, "yyyy-MM-dd HH:mm:ss"); }
std::string GetTimeString(LocalTime time, bool hour_min) {
    // The "00" stands in the pattern itself, so real seconds are dropped: 13:45:59 becomes
    // 13:45:00.
    return DateText(time, hour_min ? "yyyy-MM-dd HH:mm:00" : "yyyy-MM-dd");
}
std::string GetTimeString_noSec(LocalTime time) { return DateText(time, "yyyy-MM-dd HH:mm"); }
std::string GetTimeStringMonthDayHourMin(LocalTime time) { return DateText(time, "MM-dd HH:mm"); }
std::string GetDateToTimeString(LocalTime time) { return DateText(time, "HH:mm:ss"); }
std::string GetDateTime(int unix_seconds) {
    return GetTimeString(engine::ToLocal(engine::FromUnixSeconds(unix_seconds)));
}

// `seconds` counts only together with `hour_min`, and adds a fixed ":00". The date part keeps its
// day whatever the flags: without a year and with the clock it is "01.05 13:45".
std::string GetTimeString_PC_Renewal(LocalTime time, bool hour_min, bool year, bool seconds) {
    const char* clock = !hour_min ? "" : seconds ? " HH:mm:00" : " HH:mm";
    return GetTimeString_MonthDate_PC_Renewal(time, year, true) + DateText(time, clock);
}

// The year brings its own dot, so the parts join without a separator: "2024." + "01.05", or
// "2024.01" without the day.
std::string GetTimeString_MonthDate_PC_Renewal(LocalTime time, bool year, bool day) {
    return DateText(time, year ? "yyyy." : "") + DateText(time, day ? "MM.dd" : "MM");
}

// --- In the words of the player's language

std::string GetTimeString_KRV(LocalTime time, bool hour_min, bool year, bool seconds) {
    // The year has a term of its own and is put in front, so it can be left out without touching
    // the rest.
    std::string text = year ? FillTerm("common_date_years", Year(time)) : "";
    const std::string month = DateText(time, "MM"), day = DateText(time, "dd");
    // With a time, one term takes month, day, hour and minute, in that order of arguments, so the
    // language can arrange them. Without one, the month's and the day's terms are joined.
    if (hour_min)
        text += FillTerm("krv_mds_tournament", month, day, DateText(time, "HH"), DateText(time, "mm"));
    else
        text += FillTerm("common_date_months", month) + DayOfMonth(time);
    // Not tied to `hour_min`, unlike in the other formatters: ":00" is added to a bare date as
    // well.
    return seconds ? text + ":00" : text;
}

// `english` comes from the caller and isn't looked up here. It also moves the year: last in
// English, first otherwise. `month_name` matters in English only.
std::string GetTimeString_KRV_Global(LocalTime time, bool hour_min, bool year, bool seconds, bool english,
                                     bool month_name) {
    std::string text;
    if (english) {
        // With the year, 5 January 2024 is put together as "Jan." + " 05 " + "2024", or as
        // "01/05/" + "2024" in digits.
        text = month_name ? GetMonthChar(engine::PartsOf(time).month) + DateText(time, " dd ")
                          : DateText(time, "MM/dd/");
        if (year) text += Year(time);
    } else {
        if (year) text = FillTerm("common_date_years", Year(time));
        text += FillTerm("common_date_months", DateText(time, "MM"));
        text += DayOfMonth(time);
    }
    if (hour_min) text += DateText(time, seconds ? " HH:mm:00" : " HH:mm");
    return text;
}

std::string GetMonthChar(int month) {
    // The month indexes the table less one, so anything outside 1 to 12 has to stop here.
    if (month < 1 || month > 12) return {};
    std::string name = std::string(kMonths[month - 1]) + ".";
    // Shifts an ASCII letter from small to capital: 'j' becomes 'J'.
    name[0] = char(name[0] - 'a' + 'A');
    return name;
}

std::string GetMonthOfString(int month) {
    if (month < 1 || month > 12) return {};
    return engine::Terms::Text(std::string("common_month_") + kMonths[month - 1]);
}

std::string GetDayOfWeekstring(int day_of_week) {
    if (day_of_week < 0 || day_of_week > 6) return {};
    return engine::Terms::Text(std::string("common_day_") + kDays[day_of_week]);
}

// --- For a server

std::string ConvertLocalToUTCTime(std::string_view local) {
    // Zone::Local says that the digits are the device's time. The result is printed without
    // another conversion.
    const auto time = engine::ReadDate(local, engine::Zone::Local);
    return time ? DateText(*time, "yyyy-MM-dd HH:mm:ss") : "";
}

std::string GetLocalToKoreaDateString(LocalTime time) {
    // Goes from the device's time back to the common one first, and only then to Korea's, so the
    // device's zone doesn't matter to the result.
    return GetTimeString(engine::ToKorea(engine::FromLocal(time)));
}

// --- From a server's text

std::string ConvertUTCToLocalTime(std::string_view utc, bool hour_min) {
    return Local(utc, [=](LocalTime time) { return GetTimeString(time, hour_min); });
}

std::string ConvertUTCToLocalAllTime(std::string_view utc) {
    return Local(utc, [](LocalTime time) { return GetTimeString(time); });
}

std::string ConvertUTCToLocalTime_KRV(std::string_view utc, bool hour_min, bool year, bool seconds) {
    return Local(utc, [=](LocalTime time) { return GetTimeString_KRV(time, hour_min, year, seconds); });
}

std::string ConvertUTCToLocalTime_PC_Renewal(std::string_view utc, bool hour_min, bool year, bool seconds) {
    return Local(utc,
                 [=](LocalTime time) { return GetTimeString_PC_Renewal(time, hour_min, year, seconds); });
}

std::string ConvertUTCToLocalTimeImmediately(std::string_view utc, bool krv, bool hour_min, bool english,
                                             bool month_name) {
    // Without `krv` the other flags are ignored and the full form with its real seconds comes out.
    // With it, the year is always there and the clock, if wanted, ends in ":00".
    return Local(utc, [=](LocalTime time) {
        return krv ? GetTimeString_KRV_Global(time, hour_min, true, true, english, month_name)
                   : GetTimeString(time);
    });
}

std::string ConvertUTCToLocalTimeImmediately_PC_Renewal(std::string_view utc, bool pc, bool hour_min) {
    return pc ? ConvertUTCToLocalTime_PC_Renewal(utc, hour_min, true, true)
              : ConvertUTCToLocalTime_KRV(utc, hour_min, true, true);
}

std::string ConvertUTCToLocalTimeImmediately_MonthDate_PC_Renewal(std::string_view utc, bool year, bool day) {
    return Local(utc, [=](LocalTime time) { return GetTimeString_MonthDate_PC_Renewal(time, year, day); });
}

std::string ConvertUTCToLocalTimeImmediately_YearDate_PC_Renewal(std::string_view start,
                                                                 std::string_view end) {
    const auto year = [](std::string_view text) {
        // No shift to the device's zone: a season that starts on 2024-01-01 00:00 would otherwise
        // show 2023 west of the server.
        const auto time = engine::ReadWallTime(text);
        return time ? Year(*time) : std::string();
    };
    const std::string first = year(start), last = year(end);
    // One year is enough if both are the same or one can't be read: "2024" and "2024" give "2024",
    // "" and "2024" give "2024", "2023" and "2024" give "2023~2024". Two unreadable texts give an
    // empty one.
    return first == last || last.empty() ? first : first.empty() ? last : first + "~" + last;
}

}  // namespace app
