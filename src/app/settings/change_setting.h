#pragma once

#include <string_view>

namespace app {

// Asks the server to change one setting and no other. It holds from the server's answer on.
void RequestSettingChange(std::string_view key, int value);

}  // namespace app
