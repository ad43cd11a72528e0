// Secrets at rest, encrypted with a key that only this user of this device can get (device_keys.h).
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// `place` is the key or file name that the secret belongs to; it opens nowhere else. Nothing when no key can
// be made, which is logged.
std::optional<std::string> Protect(std::string_view place, std::string_view plain);
// Nothing when no key fits. While DeviceKeys::Locked, that isn't the last word.
std::optional<std::string> Unprotect(std::string_view place, std::string_view text);

}  // namespace engine
