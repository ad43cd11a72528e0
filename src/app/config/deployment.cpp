/*
 * Looks up settings in deployment.ini, where one common root can take the place of the page
 * addresses.
 */
#include "app/config/deployment.h"

#include "engine/base/files.h"
#include "engine/data/ini.h"

namespace app {

namespace {
std::string pages_root;
}

void UsePagesOf(const std::string& root) { pages_root = root; }

std::string DeploymentSetting(std::string_view section, std::string_view key) {
    // Read once, at the first call; later changes to the file go unnoticed.
    static const engine::IniText file(
        engine::ReadFile(engine::ContentFolder() / "deployment.ini").value_or(""));
    const std::string setting = file.Get(section, key).value_or("");
    // The root replaces only a page that has a setting; a missing one stays empty.
    return section == "pages" && !setting.empty() && !pages_root.empty() ? pages_root : setting;
}

}  // namespace app
