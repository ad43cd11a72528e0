// Moments and wall clocks. The standard library's types keep them apart, so that a time of one kind never
// passes for the other; they are added and compared as usual: `end - now < std::chrono::hours(24)`.
#pragma once
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;  // 100 ns each

using UtcTime = std::chrono::sys_time<Ticks>;      // a moment
using LocalTime = std::chrono::local_time<Ticks>;  // what a clock on some wall shows

// Stored and sent counts of ticks start with the year 1.
int64_t TicksSinceYear1(UtcTime time);
UtcTime FromTicksSinceYear1(int64_t ticks);

int64_t UnixSeconds(UtcTime time);
UtcTime FromUnixSeconds(int64_t seconds);

// The device's zone, by its rules at that moment. Of an hour that comes twice in autumn the first is meant.
LocalTime ToLocal(UtcTime time);
UtcTime FromLocal(LocalTime time);

// Server days begin at midnight in Korea: always nine hours ahead of UTC.
LocalTime ToKorea(UtcTime time);
UtcTime FromKorea(LocalTime time);

// Reads "2024-01-05", "2024-01-05 13:45:00.5", "2024-01-05T13:45:00Z", "...+09:00" and "01/05/2024 1:45:00
// PM". Nothing for every other text, an empty one included.
enum class Zone { Utc, Local, Korea };
std::optional<UtcTime> ReadDate(std::string_view text, Zone without_zone = Zone::Utc);
// The date as it stands in the text, whatever the zone.
std::optional<LocalTime> ReadWallTime(std::string_view text);

struct DateParts {
    int year, month, day;  // month and day from 1
    int hour, minute, second;
    int ticks;    // of the second
    int weekday;  // 0 is Sunday
};
DateParts PartsOf(LocalTime time);

// "yyyy-MM-dd HH:mm:ss", with y, M, d, H, h, m, s, f (parts of a second), tt (AM or PM), MMM and MMMM
// (English months), 'literal text'; everything else stands for itself. A UtcTime is written as UTC.
std::string DateText(LocalTime time, std::string_view pattern);
std::string DateText(UtcTime time, std::string_view pattern);

}  // namespace engine
