#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/data/dates.h"

namespace app {

// A release's version has four parts. The third counts days since the year 2000 began, the fourth pairs of
// seconds since that day's midnight.
struct BuildDate {
    static std::array<int, 4> Version();  // of this program; parts that it doesn't have are 0
    static engine::LocalTime Date();
    static std::string ToString(std::string_view pattern) { return engine::DateText(Date(), pattern); }
};

}  // namespace app
