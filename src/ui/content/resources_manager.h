#pragma once

#include <optional>
#include <string>

#include "studio/singleton.h"

namespace app {

// Finds the layout behind the path of a popup's template. The engine reads and keeps the files.
class ResourcesManager : public studio::QNMonoSingleton<ResourcesManager> {
public:
    // The name for Layouts::Build; nothing when there is no such layout.
    std::optional<std::string> LoadResource(const std::string& resourceName) const;
    void UnloadResource();

    // Whether the layouts in "pc/" come first. ProcessRole::Set chooses that at the start.
    void SetMobilePath();
    void SetPCPath();

private:
    EXPOSE(ResourcesManager)
};

}  // namespace app
