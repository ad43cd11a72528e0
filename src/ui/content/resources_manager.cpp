#include "ui/content/resources_manager.h"

#include "engine/ui/layout.h"

namespace app {

std::optional<std::string> ResourcesManager::LoadResource(const std::string& resourceName) const {
    const std::string layout = resourceName.substr(resourceName.rfind('/') + 1);
    if (!engine::Layouts::Exists(layout)) return {};
    return layout;
}

void ResourcesManager::UnloadResource() { engine::Layouts::Forget(); }
void ResourcesManager::SetMobilePath() { engine::Layouts::SetVariant(""); }
void ResourcesManager::SetPCPath() { engine::Layouts::SetVariant("pc"); }

}  // namespace app
