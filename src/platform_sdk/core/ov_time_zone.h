#pragma once
#include <chrono>
#include <string>

#include "net/packets/core/enumeration.h"

namespace orvane {

ENUM(OrvaneTimeZoneType, std::int32_t, UTC = 0, KST = 1, CST = 2, TST = 3)

struct TimeZoneInfo {
    std::string id;
    std::chrono::minutes offset;  // from UTC
    std::string standard_name;

    std::string DisplayName() const;  // "+09:00"
};

class OVTimeZone {
public:
    // The zone in which the service counts its days: Korea's, unless a game sets another.
    static void SetOrvaneTimeZoneInfo(OrvaneTimeZoneType zone);
    static TimeZoneInfo GetOrvaneTimeZoneInfo();
    static std::string GetOrvaneTimeZoneDisplayName() { return GetOrvaneTimeZoneInfo().DisplayName(); }
    static std::string GetCurrentDateTime();  // now, there: "yyyy-MM-dd HH:mm:ss"

    // Of the device, as it is now.
    static TimeZoneInfo GetLocalTimeZoneInfo();
    static std::string GetLocalTimeZoneDisplayName() { return GetLocalTimeZoneInfo().DisplayName(); }
};

}  // namespace orvane
