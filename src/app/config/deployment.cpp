#include "app/config/deployment.h"

#include "engine/base/files.h"
#include "engine/data/ini.h"

namespace app {

std::string DeploymentSetting(std::string_view section, std::string_view key) {
    static const engine::IniText file(
        engine::ReadFile(engine::ContentFolder() / "deployment.ini").value_or(""));
    return file.Get(section, key).value_or("");
}

}  // namespace app
