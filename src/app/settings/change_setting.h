#pragma once

#include <initializer_list>
#include <utility>

namespace app {

// Asks the server to change these settings and no others, also while a settings screen is open with changes
// that aren't saved. They hold from the server's answer on.
void RequestSettingChange(std::initializer_list<std::pair<const char*, int>> changes);
void RequestSettingChange(const char* key, int value);

}  // namespace app
