/*
 * Reads the present from the world's server clock, on which the other functions build, and
 * measures or converts the servers' date texts against it.
 */
#include "app/text/server_time.h"

#include "engine/core/world.h"

namespace app {

UtcTime GetCurrentUTCTime() {
    return engine::FromTicksSinceYear1(engine::World::Get().clock.ServerUtcTicks());
}

double GetLeftSecondByUTCTimeString(std::string_view utc) {
    const auto then = engine::ReadDate(utc);
    return then ? std::chrono::duration<double>(*then - GetCurrentUTCTime()).count() : 0;
}

LocalTime ConvertUTCToLocalTime_DateTime(std::string_view utc) {
    if (const auto time = engine::ReadDate(utc)) return engine::ToLocal(*time);
    return std::chrono::floor<std::chrono::days>(GetCurrentTime());
}

int IsLocalFasterThanKor() {
    // Both are wall clocks of the present, so the later one lies further east: UTC+10 gives 1, UTC
    // gives -1.
    const LocalTime here = GetCurrentTime();
    const LocalTime korea = engine::ToKorea(GetCurrentUTCTime());
    return int(here > korea) - int(here < korea);
}

}  // namespace app
