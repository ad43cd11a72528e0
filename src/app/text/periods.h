#pragma once

#include <string>
#include <string_view>

#include "app/text/server_time.h"
#include "engine/ui/text.h"

// Days and spans of days.
namespace app {

// "Today", "Yesterday", "3 days ago", "2024.01.05". Messages of today have their time instead.
std::string GetDateString(UtcTime time, bool message);

// --- Periods of events: "2024-01-05~2024-02-01", or a single moment in UTC. What is neither gives an empty
// text. `format` gets year, month and day of both ends; without one they stand as "A~B".
//
// With the days as they stand in the text. Of a moment the second one shows the day alone.
std::string ConvertToStartEndTime_KRV(std::string_view period, std::string_view format);
std::string ConvertToRegistTime_KRV(std::string_view period, std::string_view format);
// The same days where the player is: they begin and end in Korea.
std::string ConvertToStartEndTime_KRV_Global(std::string_view period, std::string_view format, bool day_only);

// --- What a list of past days asks for
struct DayRange {
    std::string from, to;
};
// So many days until this midnight. As a preset: 0 is today, 1 yesterday, 2 the three days and 30 the thirty
// days before today.
DayRange GetDayFromTo(int days, bool preset);  // in UTC
// The same in local time, and on the screen by its first and last day.
DayRange GetDayFromToForDisplay(int days, bool preset, engine::Ref<engine::Text> from,
                                engine::Ref<engine::Text> to);

}  // namespace app
