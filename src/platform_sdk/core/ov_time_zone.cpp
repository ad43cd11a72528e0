#include "platform_sdk/core/ov_time_zone.h"

#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/log/default_log_data.h"

namespace orvane {
namespace {

using std::chrono::hours;
using std::chrono::minutes;

struct ServiceZone {
    minutes offset = hours(9);
};

engine::UtcTime Now() { return engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks()); }

std::string OffsetText(minutes offset) {
    const int64_t size = std::abs(offset.count());
    return fmt::format("{}{:02}:{:02}", offset.count() < 0 ? '-' : '+', size / 60, size % 60);
}

}  // namespace

void OVTimeZone::SetOrvaneTimeZoneInfo(OrvaneTimeZoneType zone) {
    static const std::map<OrvaneTimeZoneType, minutes> kOffsets = {{OrvaneTimeZoneType::UTC, hours(0)},
                                                                   {OrvaneTimeZoneType::KST, hours(9)},
                                                                   {OrvaneTimeZoneType::CST, hours(-6)},
                                                                   {OrvaneTimeZoneType::TST, hours(8)}};
    if (const auto found = kOffsets.find(zone); found != kOffsets.end())
        Kept<ServiceZone>().offset = found->second;
    OrvaneDefaultLogData::SetLogData("I_TimeZone", GetOrvaneTimeZoneDisplayName());
}

std::string OVTimeZone::GetOrvaneTimeZoneDisplayName() { return OffsetText(Kept<ServiceZone>().offset); }

std::string OVTimeZone::GetCurrentDateTime() {
    return engine::DateText(Now() + Kept<ServiceZone>().offset, "yyyy-MM-dd HH:mm:ss");
}

std::string OVTimeZone::GetLocalTimeZoneDisplayName() {
    const engine::UtcTime now = Now();
    const auto offset = engine::ToLocal(now).time_since_epoch() - now.time_since_epoch();
    return OffsetText(std::chrono::duration_cast<minutes>(offset));
}

}  // namespace orvane
