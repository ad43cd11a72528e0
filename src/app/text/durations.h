#pragma once

#include <string>
#include <string_view>

#include "net/packets/core/types.h"

// Countdowns and times passed, as players read them.
namespace app {

using packets::int32;
using packets::int64;

// --- From seconds
// 01:01:01 and 01:01. Whole hours and the seconds after them are 01:00, negative ones -01:05.
std::string GetTimeStringHourMin_Digit(int32 seconds);
std::string GetTimeStringHourMin_str(int32 seconds);              // 1h 05m, 5m 09s, 9s
std::string GetTimeStringDayHourMinSeconds_Digit(int32 seconds);  // 3 days 01 : 01 : 01
std::string GetTimeStringHour(int32 seconds);                     // 27 : 01 : 01
std::string GetTimeStringMinute(int32 seconds, bool unpadded);    // 90:05
std::string GetTimeStringSecond(int32 seconds, bool letters);     // 90m : 05s

// --- From other units
std::string GetTimeStringMinute(int32 minutes);              // 01h : 05m
std::string GetTimeStringMinute2(int32 minutes);             // 1h : 5m
std::string GetTimeStringDayHour_Digit(int64 milliseconds);  // 3 days 01:05
std::string GetRemainTimeString(int64 ticks);                // 3 days: the largest unit alone; 100 ns each
std::string TimeLeftText(int64 ticks);  // 3 days left: the same where nothing else says so

// --- Until and since a moment, as a server writes it
std::string GetLeftTimeStringByUTCTimeString(std::string_view utc_end);
std::string GetEndTimeStringByUTCTimeString(std::string_view utc_end);  // "5 min ago"

}  // namespace app
