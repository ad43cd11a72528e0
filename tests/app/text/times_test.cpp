/*
 * Checks how durations, countdowns, dates and periods are worded, and how a country is guessed
 * from language or zone. Each test starts with the server's clock at noon UTC on 10 July 2024 and
 * the device in London, which is one hour ahead of UTC in July and level with it in January. Most
 * expected values follow from that hour. Some tests move the clock, the zone or the language
 * midway, so the order of their lines matters.
 */
#include "app/text/dates.h"
#include "app/text/durations.h"
#include "app/text/home_country.h"
#include "app/text/periods.h"
#include "engine/platform/scripted.h"
#include "tests/app/text/text_test.h"

namespace app {
namespace {

using engine::Terms;
using namespace std::chrono_literals;

class Times : public TextTest {
protected:
    Times() { SetNow("2024-07-10 12:00:00"); }
    // The clock counts ticks of 100 nanoseconds since year 1, so ten million make a second.
    void SetNow(const char* utc) { world.clock.SetServerUtcTicks(engine::TicksSinceYear1(At(utc))); }
    static UtcTime At(const char* utc) { return engine::ReadDate(utc).value(); }
};

TEST_F(Times, DurationsAreWrittenAsScreensKnowThem) {
    // Digits change meaning with size: 61 is "01:01" in minutes and seconds, but 3'605 is "01:00"
    // in hours and minutes, its five seconds dropped because no full minute has passed since the
    // hour. 3'660 has such a minute and shows all three parts. Only the last column splits off
    // days: 90'061 seconds are 25 hours, 1 minute and 1 second, or a day and 01 : 01 : 01.
    const struct {
        int32 seconds;
        const char *digits, *letters, *with_days;
    } kCases[] = {
        {0, "00:00", "0s", "00 : 00 : 00"},
        {59, "00:59", "59s", "00 : 00 : 59"},
        {61, "01:01", "1m 01s", "00 : 01 : 01"},
        {3'605, "01:00", "1h", "01 : 00 : 05"},
        {3'660, "01:01:00", "1h 01m", "01 : 01 : 00"},
        {3'661, "01:01:01", "1h 01m", "01 : 01 : 01"},
        {90'061, "25:01:01", "25h 01m", "1d 01 : 01 : 01"},
        {-5, "00:-05", "-5s", "00:-05"},
        {-65, "-01:05", "-1m 05s", "00 : -01 : 05"},
        {-3'600, "-1:00", "-1h", "-01 : 00 : 00"},
        {-3'665, "-01:01", "-1h 01m", "-01 : 01 : 05"},
    };
    for (const auto& row : kCases) {
        EXPECT_EQ(GetTimeStringHourMin_Digit(row.seconds), row.digits);
        EXPECT_EQ(GetTimeStringHourMin_str(row.seconds), row.letters);
        EXPECT_EQ(GetTimeStringDayHourMinSeconds_Digit(row.seconds), row.with_days);
    }
    EXPECT_EQ(GetTimeStringHour(90'061), "25 : 01 : 01");
    EXPECT_EQ(GetTimeStringMinute(3'665, true), "61:05");
    EXPECT_EQ(GetTimeStringSecond(65, true), "01m : 05s");
    EXPECT_EQ(GetTimeStringSecond(5, false), "00 : 05");
    // Without the flag the number counts minutes, not seconds: 65 is an hour and five minutes.
    EXPECT_EQ(GetTimeStringMinute(65), "01h : 05m");
    EXPECT_EQ(GetTimeStringMinute2(120), "2h");
    // Here the number is in milliseconds, and anything negative shows as zero.
    EXPECT_EQ(GetTimeStringDayHour_Digit(90'061'000), "1d 01:01");
    EXPECT_EQ(GetTimeStringDayHour_Digit(-5'000), "00:00");
    // Here it is in ticks: 590'000'000 / 10'000'000 = 59 seconds.
    EXPECT_EQ(GetRemainTimeString(590'000'000), "59s");
    EXPECT_EQ(GetRemainTimeString(86'400LL * 3 * 10'000'000), "3d");
    EXPECT_EQ(GetRemainTimeString(-1), "0 sec");
}

TEST_F(Times, CountdownsFollowTheServersClock) {
    EXPECT_EQ(GetLeftTimeStringByUTCTimeString("2024-07-10 13:01:01"), "01:01:01");
    // 900'000'000 ticks are 90 seconds. The 3'661 seconds that were left become 3'571, which is
    // 59:31, and the checks below count from 12:01:30.
    world.clock.SetServerUtcTicks(world.clock.ServerUtcTicks() + 900'000'000);
    EXPECT_EQ(GetLeftTimeStringByUTCTimeString("2024-07-10 13:01:01"), "59:31");
    EXPECT_EQ(GetLeftTimeStringByUTCTimeString("2024-07-12 15:01:30"), "2d 3h");
    // An end already past, an incomplete date, an empty one and plain words all show the same
    // zero.
    for (const char* none : {"2024-07-10 12:00:00", "2024", "", "soon"})
        EXPECT_EQ(GetLeftTimeStringByUTCTimeString(none), "00:00:00");

    // Only the largest unit is kept, rounded down: 11:56:00 is five and a half minutes before
    // 12:01:30. An end still to come gives "00:00".
    EXPECT_EQ(GetEndTimeStringByUTCTimeString("2024-07-10 11:56:00"), "5 min ago");
    EXPECT_EQ(GetEndTimeStringByUTCTimeString("2024-07-10 09:56:00"), "2 h ago");
    EXPECT_EQ(GetEndTimeStringByUTCTimeString("2024-07-07 09:56:00"), "3 d ago");
    EXPECT_EQ(GetEndTimeStringByUTCTimeString("2024-07-11 00:00:00"), "00:00");
}

TEST_F(Times, DatesAreShownByTheZonesRuleForThatDay) {
    // The offset comes from the date shown, not from today: it is July on the clock, yet the
    // January time stays as it is.
    EXPECT_EQ(ConvertUTCToLocalAllTime("2024-01-05 13:45:59"), "2024-01-05 13:45:59");
    EXPECT_EQ(ConvertUTCToLocalAllTime("2024-07-05 13:45:59"), "2024-07-05 14:45:59");
    EXPECT_EQ(ConvertLocalToUTCTime("2024-07-05 14:45:59"), "2024-07-05 13:45:59");
    // The seconds are written as 00, not as the 59 that went in.
    EXPECT_EQ(ConvertUTCToLocalTime("2024-07-05 13:45:59", true), "2024-07-05 14:45:00");
    // 23:45 UTC is 00:45 in London, so the day moves on as well.
    EXPECT_EQ(ConvertUTCToLocalTime_PC_Renewal("2024-07-05 23:45:59", false, true, true), "2024.07.06");
    EXPECT_EQ(ConvertUTCToLocalTime_PC_Renewal("2024-07-05 13:45:59", true, false, true), "07.05 14:45:00");
    EXPECT_EQ(ConvertUTCToLocalTime_KRV("2024-07-05 13:45:59", true, true, false), "2024/07/05 14:45");
    EXPECT_EQ(ConvertUTCToLocalTime_KRV("2024-07-05 13:45:59", false, true, false), "2024/07/05");
    EXPECT_EQ(ConvertUTCToLocalTimeImmediately("2024-07-05 13:45:59", true, false, true, true),
              "Jul. 05 2024");
    EXPECT_EQ(ConvertUTCToLocalTimeImmediately("2024-07-05 13:45:59", true, true, true, false),
              "07/05/2024 14:45:00");
    // The language changes the order and the signs of a date. It stays Korean until the fixture's
    // destructor sets English again.
    Terms::SetLanguage("KO");
    EXPECT_EQ(ConvertUTCToLocalTimeImmediately("2024-07-05 13:45:59", true, false, false, false),
              "2024년 07월 05일");
    EXPECT_EQ(ConvertUTCToLocalTime_KRV("2024-07-05 13:45:59", true, true, true),
              "2024년 07월 05일 14:45:00");
    for (const char* none : {"", "soon"}) EXPECT_EQ(ConvertUTCToLocalTime_KRV(none, true, true, true), "");

    // Two different years are joined with "~". Without a first date, the second year stands alone.
    EXPECT_EQ(ConvertUTCToLocalTimeImmediately_YearDate_PC_Renewal("2023-12-31", "2024-01-01"), "2023~2024");
    EXPECT_EQ(ConvertUTCToLocalTimeImmediately_YearDate_PC_Renewal("", "2024-01-01"), "2024");
    // Months run from 1 to 12 and weekdays from 0 to 6 at most. The sum is empty only if each of
    // the three out-of-range numbers gives an empty text.
    EXPECT_EQ(GetMonthChar(13) + GetMonthOfString(0) + GetDayOfWeekstring(7), "");
    EXPECT_EQ(GetDateTime(0), "1970-01-01 01:00:00") << "London had summer time all that year";
}

TEST_F(Times, PastDaysHaveNames) {
    // Days are counted between local dates, not in spans of 24 hours: 22:59 UTC on the 9th is
    // 23:59 in London and so yesterday, while 23:01 is already 00:01 on the 10th. Words reach back
    // six days. The seventh day, the same day a year earlier and a day to come are written as
    // dates.
    const struct {
        const char *now, *then, *text;
    } kCases[] = {
        {"2024-07-10 12:00:00", "2024-07-10 01:00:00", "Today"},
        {"2024-07-10 12:00:00", "2024-07-09 22:59:00", "Yesterday"},
        {"2024-07-10 12:00:00", "2024-07-09 23:01:00", "Today"},  // where the player is
        {"2024-07-10 12:00:00", "2024-07-04 12:00:00", "6 d ago"},
        {"2024-07-10 12:00:00", "2024-07-03 12:00:00", "2024.07.03"},
        {"2024-07-10 12:00:00", "2023-07-10 12:00:00", "2023.07.10"},
        {"2024-07-10 12:00:00", "2024-07-12 12:00:00", "2024.07.12"},
        {"2024-01-01 12:00:00", "2023-12-31 12:00:00", "Yesterday"},
        {"2024-01-05 12:00:00", "2024-01-02 12:00:00", "3 d ago"},
        {"2025-01-01 12:00:00", "2024-12-28 12:00:00", "4 d ago"},  // after a leap year
    };
    for (const auto& row : kCases) {
        SetNow(row.now);
        EXPECT_EQ(GetDateString(At(row.then), false), row.text) << row.now << " " << row.then;
    }
    // The last row left the clock in 2025, and the times below are shown as such only if they fall
    // on today.
    SetNow("2024-07-10 12:00:00");
    EXPECT_EQ(GetDateString(At("2024-07-10 13:05:00"), true), "PM 02:05");
    EXPECT_EQ(GetDateString(At("2024-07-10 11:05:00"), true), "PM 12:05");
    // The hour after midnight is written 00, though the one after noon is 12.
    EXPECT_EQ(GetDateString(At("2024-07-09 23:05:00"), true), "AM 00:05");
}

TEST_F(Times, PeriodsBeginAndEndInKorea) {
    EXPECT_EQ(ConvertToStartEndTime_KRV("2024-7-5~2024-07-31", ""), "2024-07-05~2024-07-31");
    // The places are year, month and day of the start, then of the end. They are filled with the
    // text as it was given, so D2 doesn't pad the 7.
    EXPECT_EQ(ConvertToStartEndTime_KRV("2024-7-5~2024-07-31", "{1:D2}.{2}-{4}.{5}"), "7.5-07.31");
    EXPECT_EQ(ConvertToStartEndTime_KRV("2024-07-05 13:45:59", ""), "2024-07-05 14:45");
    EXPECT_EQ(ConvertToRegistTime_KRV("2024-07-05 13:45:59", ""), "2024-07-05");
    // Korea is nine hours ahead of UTC, so midnight there on 5 July is 16:00 in London on the 4th.
    // The last day counts to its end, which is still 31 July in London.
    EXPECT_EQ(ConvertToStartEndTime_KRV_Global("2024-7-5~2024-07-31", "", false), "2024-07-04~2024-07-31");
    // After the conversion the parts are numbers, and D2 pads the month to 07. The day has no such
    // format and stays 4.
    EXPECT_EQ(ConvertToStartEndTime_KRV_Global("2024-7-5~2024-07-31", "{1:D2}.{2}", false), "07.4");
    for (const char* none : {"", "a~b~c", "soon"}) {
        EXPECT_EQ(ConvertToStartEndTime_KRV(none, ""), "");
        EXPECT_EQ(ConvertToStartEndTime_KRV_Global(none, "", true), "");
    }
    // Auckland is three hours ahead of Korea in July: the start stays on the 5th, but the end of
    // 31 July falls on 1 August.
    SetZone("Pacific/Auckland");
    EXPECT_EQ(ConvertToStartEndTime_KRV_Global("2024-07-05~2024-07-31", "", false), "2024-07-05~2024-08-01");
}

TEST_F(Times, HistoriesAskForWholeLocalDays) {
    // A range runs from one local midnight to another, written in UTC, hence 23:00 on the day
    // before. Without the preset, 7 means the seven days before today. As presets, 0 is today, 1
    // yesterday, 2 the last three days and 30 the last thirty. An unknown preset gives year 1 at
    // both ends.
    const struct {
        int days;
        bool preset;
        const char *from, *to;
    } kCases[] = {{7, false, "2024-07-02 23:00:00", "2024-07-09 23:00:00"},
                  {0, true, "2024-07-09 23:00:00", "2024-07-10 23:00:00"},
                  {1, true, "2024-07-08 23:00:00", "2024-07-09 23:00:00"},
                  {2, true, "2024-07-06 23:00:00", "2024-07-09 23:00:00"},
                  {30, true, "2024-06-09 23:00:00", "2024-07-09 23:00:00"},
                  {5, true, "0001-01-01 00:00:00", "0001-01-01 00:00:00"}};
    for (const auto& row : kCases) {
        const DayRange range = GetDayFromTo(row.days, row.preset);
        EXPECT_EQ(range.from, row.from);
        EXPECT_EQ(range.to, row.to);
    }
    auto& first = world.ServiceRoot().AddChild("first").Add<engine::Text>();
    auto& last = world.ServiceRoot().AddChild("last").Add<engine::Text>();
    // For display the range is in local time. Its end is the midnight after the last day, but the
    // second text names the last day itself, one day earlier.
    EXPECT_EQ(GetDayFromToForDisplay(2, true, &first, &last).to, "2024-07-10 00:00:00");
    EXPECT_EQ(first.Get() + " " + last.Get(), "2024-07-07 00:00:00 2024-07-09 00:00:00");
}

TEST_F(Times, TheHomeCountryIsGuessed) {
    engine::ScriptedDevice device;
    // The language's code often differs from the country's, as with et and EE or sv and SE.
    const std::pair<const char*, NationalCode> kLanguages[] = {
        {"et", NationalCode::EE}, {"id", NationalCode::ID}, {"sl", NationalCode::SI},
        {"sv", NationalCode::SE}, {"ko", NationalCode::KR}, {"en", NationalCode::US},
        {"", NationalCode::US}};
    for (const auto& [language, country] : kLanguages) {
        device.facts.language = language;
        EXPECT_EQ(GetNationalCodeBySystemLanguage(), country) << language;
    }
    // Only the distance from UTC counts, not the zone's name: Kolkata, at five and a half hours,
    // is taken for Pakistan, which is at five.
    const std::pair<const char*, NationalCode> kZones[] = {{"Asia/Seoul", NationalCode::KR},
                                                           {"Asia/Kolkata", NationalCode::PK},
                                                           {"America/Los_Angeles", NationalCode::US},
                                                           {"America/Sao_Paulo", NationalCode::BR}};
    for (const auto& [zone, country] : kZones) {
        SetZone(zone);
        EXPECT_EQ(GetNationalCodeByUTCOffset(), country) << zone;
    }
    // Relies on the last zone of the loop: São Paulo is behind Korea.
    EXPECT_EQ(IsLocalFasterThanKor(), -1);
}

}  // namespace
}  // namespace app
