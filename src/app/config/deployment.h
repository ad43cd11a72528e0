#pragma once

#include <string>
#include <string_view>

namespace app {

// From content/deployment.ini, which says where the services are; empty when it doesn't.
std::string DeploymentSetting(std::string_view section, std::string_view key);

}  // namespace app
