/*
 * Writes lengths of time as digits, as letters or in the language's words. The functions for
 * seconds split them with Span or by hand, and those for minutes, milliseconds and 100 ns ticks
 * divide down to what they show. What is smaller than the last unit shown is cut off, not rounded.
 * The two functions for a server's end time first ask for the seconds left, then choose a form by
 * size. Negative input either gets a fixed zero text or keeps its sign on the leading part.
 */
#include "app/text/durations.h"

#include "app/text/server_time.h"
#include "app/text/term.h"

namespace app {
namespace {

using engine::FillText;

constexpr int32 kMinute = 60;
constexpr int32 kHour = 60 * kMinute;
constexpr int32 kDay = 24 * kHour;

// Each has the sign of the whole.
struct Span {
    // Division in C++ truncates towards zero, so -3661 gives -1, -1 and -1. Whoever prints more
    // than one part must turn the sign of the later ones, or each would show its own minus.
    explicit Span(int32 all) : hours(all / kHour), minutes(all % kHour / kMinute), seconds(all % kMinute) {}
    int32 hours, minutes, seconds;
};

std::string Days(int64 count) { return FillTerm("common_date_days", count); }

}  // namespace

std::string GetTimeStringHourMin_Digit(int32 all) {
    const auto [hours, minutes, seconds] = Span(all);
    // Must come before the forms below: with no minutes, the seconds are left out too, so 3605
    // gives "01:00" and -3605 gives "-1:00".
    if (hours != 0 && minutes == 0) return FillText(all < 0 ? "{0}:00" : "{0:D2}:00", hours);
    if (hours > 0) return FillText("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds);
    // Hours carry the minus and seconds are dropped: -3900 gives "-01:05".
    if (hours < 0) return FillText("{0:D2}:{1:D2}", hours, -minutes);
    if (minutes == 0) return FillText("00:{0:D2}", seconds);
    return FillText("{0:D2}:{1:D2}", minutes, std::abs(seconds));
}

std::string GetTimeStringHourMin_str(int32 all) {
    const auto [hours, minutes, seconds] = Span(all);
    // Only the hours keep the sign: -3900 gives "-1h 05m". Seconds are gone from an hour up, so
    // 3605 is "1h".
    if (hours != 0) return FillText(minutes == 0 ? "{0}h" : "{0}h {1:D2}m", hours, std::abs(minutes));
    if (minutes == 0) return FillText("{0}s", seconds);
    return FillText("{0}m {1:D2}s", minutes, std::abs(seconds));
}

std::string GetTimeStringDayHourMinSeconds_Digit(int32 all) {
    constexpr const char* kForm = "{0:D2} : {1:D2} : {2:D2}";
    const auto [hours, minutes, seconds] = Span(all);
    // The days take the whole days out, so the clock holds only the rest: 90061 is one day and "01
    // : 01 : 01".
    if (all >= kDay) return Days(all / kDay) + " " + FillText(kForm, hours % 24, minutes, seconds);
    if (all >= 0) return FillText(kForm, hours, minutes, seconds);
    if (hours != 0) return FillText(kForm, hours, -minutes, minutes == 0 ? 0 : -seconds);
    // A zero hour can't show a minus, so the minutes carry it: -65 gives "00 : -01 : 05".
    return minutes == 0 ? FillText("00:{0:D2}", seconds) : FillText(kForm, 0, minutes, -seconds);
}

std::string GetTimeStringHour(int32 all) {
    if (all < 0) return "00:00:00";
    // Hours aren't split into days and go past 24: 97261 gives "27 : 01 : 01".
    const auto [hours, minutes, seconds] = Span(all);
    return FillText("{0:D2} : {1:D2} : {2:D2}", hours, minutes, seconds);
}

// Minutes aren't split into hours. Mind the overload: with the second argument the number is
// seconds, without it minutes.
std::string GetTimeStringMinute(int32 seconds, bool unpadded) {
    if (seconds < 0) return "00:00";
    return FillText(unpadded ? "{0}:{1:D2}" : "{0:D2}:{1:D2}", seconds / kMinute, seconds % kMinute);
}

std::string GetTimeStringSecond(int32 seconds, bool letters) {
    if (seconds < 0) return "0s";
    if (seconds < kMinute) return FillText(letters ? "00 : {0:D2}s" : "00 : {0:D2}", seconds);
    return FillText(letters ? "{0:D2}m : {1:D2}s" : "{0:D2} : {1:D2}", seconds / kMinute, seconds % kMinute);
}

std::string GetTimeStringMinute(int32 minutes) {
    if (minutes < 0) return "0m";
    if (minutes < 60) return FillText("{0:D2}m", minutes);
    return FillText("{0:D2}h : {1:D2}m", minutes / 60, minutes % 60);
}

std::string GetTimeStringMinute2(int32 minutes) {
    if (minutes < 0) return "0m";
    if (minutes < 60) return FillText("{0}m", minutes);
    return FillText(minutes % 60 == 0 ? "{0}h" : "{0}h : {1}m", minutes / 60, minutes % 60);
}

std::string GetTimeStringDayHour_Digit(int64 milliseconds) {
    // Negative input counts as zero and gives "00:00". From here on all is in whole minutes:
    // 263,100,000 ms are 4385 minutes, which make 3 days and "01:05".
    const int64 minutes = std::max<int64>(milliseconds, 0) / 60'000;
    const std::string clock = FillText("{0:D2}:{1:D2}", minutes / 60 % 24, minutes % 60);
    const int64 days = minutes / (24 * 60);
    return days == 0 ? clock : Days(days) + " " + clock;
}

std::string GetRemainTimeString(int64 ticks) {
    if (ticks < 0) return "0 sec";
    // Ten million ticks of 100 ns make a second.
    const int64 seconds = ticks / 10'000'000;
    // Tried from the largest unit down, and only that one is told: 47 hours are one day.
    if (seconds >= kDay) return Days(seconds / kDay);
    if (seconds >= kHour) return FillTerm("common_time_hour", seconds / kHour);
    if (seconds >= kMinute) return FillTerm("common_time_minute", seconds / kMinute);
    return FillTerm("common_time_second", seconds);
}

std::string TimeLeftText(int64 ticks) { return FillTerm("common_time_left", GetRemainTimeString(ticks)); }

std::string GetLeftTimeStringByUTCTimeString(std::string_view utc_end) {
    const double left = GetLeftSecondByUTCTimeString(utc_end);
    if (left <= 0) return "00:00:00";
    // A full day still counts as digits: exactly 86400 seconds give "24:00". The cast cuts off the
    // fraction and can't overflow, as the value is at most a day.
    if (left <= kDay) return GetTimeStringHourMin_Digit(int32(left));
    // Beyond a day, minutes are dropped: 90000 seconds are 25 hours, shown as one day and one
    // hour.
    const auto hours = int64(left) / kHour;
    return Days(hours / 24) + " " + FillTerm("common_time_hour", hours % 24);
}

std::string GetEndTimeStringByUTCTimeString(std::string_view utc_end) {
    // Seconds left turn negative once the moment is past, so the minus gives the time since. A
    // moment still to come gives "00:00".
    const double passed = -GetLeftSecondByUTCTimeString(utc_end);
    if (passed <= 0) return "00:00";
    // The limits themselves belong to the smaller unit: exactly 3600 seconds are 60 minutes, and
    // 3601 are one hour.
    if (passed > kDay) return FillTerm("krv_gamefriend_date", int64(passed) / kDay);
    if (passed > kHour) return FillTerm("krv_time_before", int64(passed) / kHour);
    return FillTerm("krv_time_m_before", int64(passed) / kMinute);
}

}  // namespace app
