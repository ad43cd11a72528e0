/*
 * Checks how dates are read from text, moved between UTC, the device's zone and Korea, and written
 * again. Most cases go through UTC text: a date is read, perhaps as local to a zone, and compared
 * in one fixed format down to the millisecond. The device's zone is the TZ variable of the
 * process, which one test sets for its own duration.
 */
#include "engine/data/dates.h"

#include <gtest/gtest.h>

#include <ctime>

namespace engine {
namespace {

using namespace std::chrono_literals;

// The device stands in a zone for as long as this lives.
struct DeviceZone {
    // TZ belongs to the whole process, so two of these must not overlap: the first to end would
    // take the zone from the other.
    explicit DeviceZone(const char* rules) { setenv("TZ", rules, 1); }
    ~DeviceZone() { unsetenv("TZ"); }
};

// A date that couldn't be read becomes "none", so a failed case shows up as a differing text and
// no empty optional is dereferenced.
std::string Utc(std::optional<UtcTime> time) {
    return time ? DateText(*time, "yyyy-MM-dd HH:mm:ss.fff") : "none";
}

TEST(Dates, AreReadFromEveryFormThatServersSend) {
    struct Case {
        const char *text, *utc;
    };
    // An offset is taken off to reach UTC: 13:45 at +09:00 is 04:45, and 13:45 at -0330 is 17:15.
    // Without an offset the text counts as UTC.
    const Case cases[] = {
        {"2024-01-05 13:45:00", "2024-01-05 13:45:00.000"},
        {" 2024-01-05 ", "2024-01-05 00:00:00.000"},
        {"2024-01-05T13:45:00.1234567Z", "2024-01-05 13:45:00.123"},
        {"2024-01-05T13:45:00+09:00", "2024-01-05 04:45:00.000"},
        {"2024-01-05 13:45 -0330", "2024-01-05 17:15:00.000"},
        {"01/05/2024 1:45:00 PM", "2024-01-05 13:45:00.000"},
        {"1/5/2024 12:00:00 AM", "2024-01-05 00:00:00.000"},
        {"2024.1.5 9:05", "2024-01-05 09:05:00.000"},
        {"2024-02-29", "2024-02-29 00:00:00.000"},
    };
    for (auto [text, utc] : cases) EXPECT_EQ(Utc(ReadDate(text)), utc) << text;
    for (const char* bad : {"", " ", "2023-02-29", "2024-13-01", "2024-01-05 24:00", "2024-01-05 13",
                            "2024-01-05 13:45:00 or so", "2024-01/05", "0000-00-00 00:00:00", "13:45",
                            "20240105", "2024-01-05 13:00 PM", "99999999999-1-1", "-", "1/5/24"}) {
        EXPECT_FALSE(ReadDate(bad)) << bad;
    }
}

TEST(Dates, ZonesFollowTheRulesOfTheMoment) {
    // A POSIX rule: five hours behind UTC, with daylight time from the second Sunday of March to
    // the first Sunday of November.
    DeviceZone new_york("EST5EDT,M3.2.0,M11.1.0");
    auto local = [](const char* utc) { return DateText(ToLocal(*ReadDate(utc)), "MM-dd HH:mm"); };
    EXPECT_EQ(local("2024-01-05 12:00"), "01-05 07:00");
    EXPECT_EQ(local("2024-07-05 12:00"), "07-05 08:00");
    // Clocks go from 2:00 to 3:00 on March 10, and from 2:00 back to 1:00 on November 3.
    struct Case {
        const char *local, *utc;
    };
    // 02:30 on March 10 doesn't exist; it is read with the winter offset of five hours, giving
    // 07:30 UTC. 01:30 on November 3 comes twice, and the first one counts, four hours behind UTC,
    // giving 05:30.
    for (auto [wall, utc] : {Case{"2024-03-10 01:59", "2024-03-10 06:59:00.000"},
                             Case{"2024-03-10 03:00", "2024-03-10 07:00:00.000"},
                             Case{"2024-03-10 02:30", "2024-03-10 07:30:00.000"},
                             Case{"2024-11-03 00:59", "2024-11-03 04:59:00.000"},
                             Case{"2024-11-03 01:30", "2024-11-03 05:30:00.000"},
                             Case{"2024-11-03 02:00", "2024-11-03 07:00:00.000"}}) {
        EXPECT_EQ(Utc(ReadDate(wall, Zone::Local)), utc) << wall;
    }
}

TEST(Dates, KoreaDaysTicksAndTexts) {
    UtcTime time = *ReadDate("2024-01-05", Zone::Korea);
    EXPECT_EQ(Utc(time), "2024-01-04 15:00:00.000");
    EXPECT_EQ(DateText(ToKorea(time), "d/M/yy h:mm tt"), "5/1/24 12:00 AM");
    EXPECT_EQ(PartsOf(ToKorea(time)).weekday, 5);
    EXPECT_EQ(TicksSinceYear1(FromUnixSeconds(0)), 621'355'968'000'000'000);
    EXPECT_EQ(FromTicksSinceYear1(TicksSinceYear1(time)), time);
    // A millisecond before 1970 belongs to second -1: the division rounds down, not towards zero.
    EXPECT_EQ(UnixSeconds(FromUnixSeconds(0) - 1ms), -1);
    // Times beyond the calendar end in year 1 or 9999, and the shift to local time must not push
    // them over that edge or overflow.
    for (const int64_t wild : {INT64_MIN, INT64_MAX}) {
        const int year = wild < 0 ? 1 : 9999;
        EXPECT_EQ(PartsOf(ToLocal(FromUnixSeconds(wild))).year, year);
        EXPECT_EQ(PartsOf(ToLocal(FromTicksSinceYear1(wild))).year, year);
    }
    // Digits that don't fit are cut, not rounded: 25 ms in two digits is .02. Letters in quotes
    // are copied as they are, and a quote left open reaches to the end.
    EXPECT_EQ(DateText(time + 25ms, "yyyy-MM-dd'T'HH:mm:ss.ff'Z' MMM MMMM"),
              "2024-01-04T15:00:00.02Z Jan January");
    EXPECT_EQ(DateText(time, "'unclosed"), "unclosed");
}

}  // namespace
}  // namespace engine
