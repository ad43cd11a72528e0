// Secrets at rest. They are encrypted with a key that was made on this device and that only this user can
// read.
//
// The key is a file: the system's own key ring forgets at every restart, and with it a guest would lose the
// account.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// `place` is the key or file name that the secret belongs to; it opens nowhere else. Nothing when no key can
// be made, which is logged.
std::optional<std::string> Protect(std::string_view place, std::string_view plain);
std::optional<std::string> Unprotect(std::string_view place, std::string_view text);

}  // namespace engine
