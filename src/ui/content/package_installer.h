#pragma once

#include <filesystem>
#include <string>

#include "engine/platform/platform.h"

namespace app {

// Puts a newer version of the program in this one's place. The system asks the player first.
class PackageInstaller {
public:
    static PackageInstaller& Native();
    virtual ~PackageInstaller() = default;
    // Elsewhere players get it from a store.
    virtual bool Offered() = 0;
    // Answers what went wrong, or an empty text when the installation has begun.
    virtual std::string Install(const std::filesystem::path& package) = 0;
};

}  // namespace app
