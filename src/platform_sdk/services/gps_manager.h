#pragma once
#include <string>

#include "net/packets/core/enumeration.h"
#include "studio/singleton.h"

namespace orvane {

ENUM(_e_gps, std::uint8_t, none = 0, gps = 1, network = 2, unable = 3)

// Where the device is, for tables that want to know. This is switched off: nothing reads the device's
// position, and requests that need one aren't sent.
class GPSManager : public studio::QNMonoSingleton<GPSManager> {
public:
    static bool CheckEnableGPS() { return false; }
    static _e_gps GetGPSType() { return _e_gps::none; }
    void LoadGPSInfo() {}

    double latitude = 0, longititude = 0, altitude = 0, timeStamp = 0;
    float horizontalAccuracy = 0;
    bool isLoadComplete = false, isTimeout = false;
    void Reset();

    // Asks a public service, over HTTPS only, where the player's address lies. Nobody does so now.
    void DoGetLocationInfoByIP(const std::string& service, const std::string& access_key);

    EXPOSE(GPSManager)
};

}  // namespace orvane
