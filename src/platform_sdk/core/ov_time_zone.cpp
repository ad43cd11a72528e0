#include "platform_sdk/core/ov_time_zone.h"

#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/log/default_log_data.h"

namespace orvane {
namespace {

using std::chrono::hours;
using std::chrono::minutes;

const std::map<OrvaneTimeZoneType, TimeZoneInfo> kZones = {
    {OrvaneTimeZoneType::UTC, {"UTC", hours(0), "Coordinated Universal Time"}},
    {OrvaneTimeZoneType::KST, {"KST", hours(9), "Korea Standard Time"}},
    {OrvaneTimeZoneType::CST, {"CST", hours(-6), "Central Standard Time"}},
    {OrvaneTimeZoneType::TST, {"TST", hours(8), "Taiwan Standard Time"}}};

struct ServiceZone {
    OrvaneTimeZoneType type = OrvaneTimeZoneType::KST;
};

engine::UtcTime Now() { return engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks()); }

}  // namespace

std::string TimeZoneInfo::DisplayName() const {
    const int64_t size = std::abs(offset.count());
    return fmt::format("{}{:02}:{:02}", offset.count() < 0 ? '-' : '+', size / 60, size % 60);
}

void OVTimeZone::SetOrvaneTimeZoneInfo(OrvaneTimeZoneType zone) {
    if (kZones.contains(zone)) Kept<ServiceZone>().type = zone;
    OrvaneDefaultLogData::SetLogData("I_TimeZone", GetOrvaneTimeZoneDisplayName());
}

TimeZoneInfo OVTimeZone::GetOrvaneTimeZoneInfo() { return kZones.at(Kept<ServiceZone>().type); }

std::string OVTimeZone::GetCurrentDateTime() {
    return engine::DateText(Now() + GetOrvaneTimeZoneInfo().offset, "yyyy-MM-dd HH:mm:ss");
}

TimeZoneInfo OVTimeZone::GetLocalTimeZoneInfo() {
    const engine::UtcTime now = Now();
    const auto offset = engine::ToLocal(now).time_since_epoch() - now.time_since_epoch();
    return {"Local", std::chrono::duration_cast<minutes>(offset), "Local Time"};
}

}  // namespace orvane
