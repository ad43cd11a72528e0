#pragma once

#include <array>
#include <optional>
#include <string_view>

namespace app {

// "1.12.0", for comparing.
using AppVersion = std::array<int, 3>;

// Nothing when one of the three numbers is missing. What follows them doesn't count.
std::optional<AppVersion> ReadAppVersion(std::string_view text);

enum class UpdateNeed { None, Recommended, Forced };
// The service names the newest version that is too old. Versions that can't be read demand nothing.
UpdateNeed CheckAppVersion(std::string_view own, std::string_view recommended, std::string_view forced);

}  // namespace app
