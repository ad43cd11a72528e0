#pragma once

#include <string>

namespace app {

// Opens what a server or a player named in the system's browser, if it is an http or https address.
bool OpenWebPage(const std::string& address);

}  // namespace app
