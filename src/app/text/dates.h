#pragma once

#include <string>
#include <string_view>

#include "app/text/server_time.h"

// Dates and times of day as players read them. The ConvertUTC... functions take a server's text and show it
// in the device's zone; a text that is no date gives an empty one.
//
// Some end in ":00" where seconds would stand: screens cut that off.
namespace app {

// --- With a fixed form
std::string GetTimeString(LocalTime time);                 // 2024-01-05 13:45:59
std::string GetTimeString(LocalTime time, bool hour_min);  // 2024-01-05 13:45:00
std::string GetTimeString_noSec(LocalTime time);           // 2024-01-05 13:45
std::string GetTimeStringMonthDayHourMin(LocalTime time);  // 01-05 13:45
std::string GetDateToTimeString(LocalTime time);           // 13:45:59
std::string GetDateTime(int unix_seconds);                 // 2024-01-05 13:45:59
// 2024.01.05 13:45:00
std::string GetTimeString_PC_Renewal(LocalTime time, bool hour_min, bool year, bool seconds);
std::string GetTimeString_MonthDate_PC_Renewal(LocalTime time, bool year, bool day);

// --- In the words of the player's language
std::string GetTimeString_KRV(LocalTime time, bool hour_min, bool year, bool seconds);
// In English "Jan. 05 2024" or "01/05/2024".
std::string GetTimeString_KRV_Global(LocalTime time, bool hour_min, bool year, bool seconds, bool english,
                                     bool month_name);
std::string GetMonthChar(int month);              // "Jan.", whatever the language
std::string GetMonthOfString(int month);          // from 1
std::string GetDayOfWeekstring(int day_of_week);  // 0 is Sunday

// --- For a server
std::string ConvertLocalToUTCTime(std::string_view local);
std::string GetLocalToKoreaDateString(LocalTime time);

// --- From a server's text
std::string ConvertUTCToLocalTime(std::string_view utc, bool hour_min);
std::string ConvertUTCToLocalAllTime(std::string_view utc);
std::string ConvertUTCToLocalTime_KRV(std::string_view utc, bool hour_min, bool year, bool seconds);
std::string ConvertUTCToLocalTime_PC_Renewal(std::string_view utc, bool hour_min, bool year, bool seconds);
std::string ConvertUTCToLocalTimeImmediately(std::string_view utc, bool krv, bool hour_min, bool english,
                                             bool month_name);
std::string ConvertUTCToLocalTimeImmediately_PC_Renewal(std::string_view utc, bool pc, bool hour_min);
std::string ConvertUTCToLocalTimeImmediately_MonthDate_PC_Renewal(std::string_view utc, bool year, bool day);
// "2024", or "2023~2024".
std::string ConvertUTCToLocalTimeImmediately_YearDate_PC_Renewal(std::string_view start,
                                                                 std::string_view end);

}  // namespace app
