#pragma once
#include <string>

#include "net/packets/core/enumeration.h"

namespace orvane {

ENUM(OrvaneTimeZoneType, std::int32_t, UTC = 0, KST = 1, CST = 2, TST = 3)

class OVTimeZone {
public:
    // The zone in which the service counts its days: Korea's, unless a game sets another.
    static void SetOrvaneTimeZoneInfo(OrvaneTimeZoneType zone);
    static std::string GetOrvaneTimeZoneDisplayName();  // "+09:00"
    static std::string GetCurrentDateTime();            // now, there: "yyyy-MM-dd HH:mm:ss"

    static std::string GetLocalTimeZoneDisplayName();  // of the device
};

}  // namespace orvane
