#include "platform_sdk/core/enhanced_obfuscated_timestamp.h"

#include <fmt/format.h>

#include "engine/data/dates.h"
#include "engine/data/random.h"
#include "platform_sdk/core/ov_utils.h"

namespace orvane {
namespace {

std::string Obfuscated(int value, int low, int high) {
    const int range = high - low + 1;
    const int distance = static_cast<int>(engine::RandomInteger(0, range));
    return fmt::format("{:02}{:02}", low + (value - low + distance) % range, distance);
}

}  // namespace

void EnhancedObfuscatedTimestamp::ObfuscateByRearrangingAndAddingNoise(
    std::function<void(const std::string&)> done) {
    OVUtils::GetOrvaneTime([done = std::move(done)](const OrvaneTimeResult& result) {
        const auto date = engine::ReadWallTime(result.OrvaneTimeInfo.UTCTime);
        if (!date) return done("");
        const engine::DateParts now = engine::PartsOf(*date);
        done(Obfuscated(now.minute, 0, 59) + Obfuscated(now.hour, 0, 23) + Obfuscated(now.day, 1, 31) +
             Obfuscated(now.second, 0, 59) + Obfuscated(now.year % 100, 0, 99) +
             Obfuscated(now.month, 1, 12));
    });
}

}  // namespace orvane
