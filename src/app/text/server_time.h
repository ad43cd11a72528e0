#pragma once

#include <string_view>
#include <utility>

#include "engine/data/dates.h"

// What time it is, by the servers' clock, and the times that servers write. Dates without a zone are UTC;
// days alone are days in Korea. To show one, see dates.h.
namespace app {

using engine::LocalTime;
using engine::UtcTime;

UtcTime GetCurrentUTCTime();
inline LocalTime GetCurrentTime() { return engine::ToLocal(GetCurrentUTCTime()); }

// Seconds until then; negative when it has passed, 0 when the text is no date.
double GetLeftSecondByUTCTimeString(std::string_view utc);

// The local time of what a server's text says, or this morning's midnight when it says nothing.
LocalTime ConvertUTCToLocalTime_DateTime(std::string_view utc);

inline LocalTime GetKoreaToLocalDate(LocalTime korea) { return engine::ToLocal(engine::FromKorea(korea)); }
// Whose day begins first: 1 here, -1 in Korea, 0 neither.
int IsLocalFasterThanKor();

template <class Time>
void TimeFromToCheckAndSwap(Time& from, Time& to) {
    if (to < from) std::swap(from, to);
}

}  // namespace app
