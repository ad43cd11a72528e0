#pragma once

#include <string>
#include <string_view>

namespace app {

// From content/deployment.ini, which says where the services are; empty when it doesn't.
std::string DeploymentSetting(std::string_view section, std::string_view key);

// From now on, this server stands in the place of all hosts of the deployment's pages.
void UsePagesOf(const std::string& root);

}  // namespace app
