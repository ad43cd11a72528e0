// What every log event says beside its own fields.
#pragma once
#include <string>

#include "engine/data/json.h"
#include "platform_sdk/auth/platforms.h"
#include "platform_sdk/store/store_platform.h"

namespace orvane {

class OrvaneDefaultLogData {
public:
    // Keys other than the 24 are ignored.
    static void SetLogData(const std::string& key, std::string value);
    static std::string GetLogDictData(const std::string& key);  // empty for an unknown key
    static std::string DicToJsonString();

    static void InitBaseLogData();  // about the device and the program
    static void SetLogProviderCode(Platform channel);
    static void SetPaymentPlatform(StorePlatform store);

    static engine::Json GetApplicationInsightsStaticProperties();
};

}  // namespace orvane
