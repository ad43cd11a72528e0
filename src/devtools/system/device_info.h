#pragma once

#include "net/packets/core/record.h"

namespace devtools {

// The facts about device and program that developers ask for. What this system doesn't tell is empty or 0.
struct DeviceInfo {
    std::string AppVersion, platform, systemLanguage, internetReachability;
    std::string operatingSystem, operatingSystemFamily;
    std::string deviceModel, deviceName, deviceType;  // the name is that in the network
    int32_t systemMemorySize = 0;                     // megabytes, as for the graphics
    int32_t screenWidth = 0, screenHeight = 0, screenDpi = 0;

    // As the driver calls itself. Without a window the processor draws.
    int32_t graphicsDeviceID = 0;
    std::string graphicsDeviceName, graphicsDeviceType, graphicsDeviceVendor;
    int32_t graphicsDeviceVendorID = 0;
    std::string graphicsDeviceVersion;
    int32_t graphicsMemorySize = 0;
    bool graphicsMultiThreaded = false;
    int32_t graphicsShaderLevel = 0;

    bool supportsGyroscope = false, supportsVibration = false, supportsAccelerometer = false,
         supportsLocationService = false, supportsARGB32RenderTexture = true, supportsAlpha8Texture = true;

    static DeviceInfo Read();

    FIELDS(AppVersion, platform, systemLanguage, internetReachability, operatingSystem, operatingSystemFamily,
           deviceModel, deviceName, deviceType, systemMemorySize, screenWidth, screenHeight, screenDpi,
           graphicsDeviceID, graphicsDeviceName, graphicsDeviceType, graphicsDeviceVendor,
           graphicsDeviceVendorID, graphicsDeviceVersion, graphicsMemorySize, graphicsMultiThreaded,
           graphicsShaderLevel, supportsGyroscope, supportsVibration, supportsAccelerometer,
           supportsLocationService, supportsARGB32RenderTexture, supportsAlpha8Texture)
};

}  // namespace devtools
