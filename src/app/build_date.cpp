/*
 * Reads the program's version from the device facts and works out the build time from its last two
 * parts.
 */
#include "app/build_date.h"

#include <cstdio>

#include "engine/platform/device.h"

namespace app {

std::array<int, 4> BuildDate::Version() {
    const std::string text = engine::Platform<engine::Device>().Facts().version;
    std::array<int, 4> parts{};
    // Reading stops at the first part that doesn't fit, so "1.2" gives 1, 2, 0, 0.
    std::sscanf(text.c_str(), "%5d.%5d.%5d.%5d", &parts[0], &parts[1], &parts[2], &parts[3]);
    return parts;
}

engine::LocalTime BuildDate::Date() {
    using namespace std::chrono;
    const auto [major, minor, build, revision] = Version();
    // Build 366 and revision 1800 give 2001-01-01 01:00:00, as 2000 had 366 days.
    return local_days(year(2000) / 1 / 1) + days(build) + seconds(revision * 2);
}

}  // namespace app
