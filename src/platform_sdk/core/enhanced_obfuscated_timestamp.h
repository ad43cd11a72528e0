#pragma once
#include <functional>
#include <string>

namespace orvane {

// The service's time as 24 digits: each part of it moved by chance, with the distance behind it. Hides
// nothing from who knows that; two of the same moment just look different.
class EnhancedObfuscatedTimestamp {
public:
    // Empty when the time can't be had.
    static void ObfuscateByRearrangingAndAddingNoise(std::function<void(const std::string&)> done);
};

}  // namespace orvane
