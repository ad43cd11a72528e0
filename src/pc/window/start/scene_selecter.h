#pragma once

#include <vector>

#include "engine/core/component.h"
#include "pc/window/start/start_arguments.h"

namespace pc {

// The first scene of every process of the PC program: it hands the command line's values to those who need
// them, fetches the content that the role lacks, and gives way to the role's own scene.
class SceneSelecter : public engine::Component {
public:
    static constexpr const char* kScene = "SceneSelecter";
    // Before that scene is loaded. The process has its role from here on.
    static void SetArguments(const StartArguments& arguments);

    void OnFirstRun() override;

private:
    engine::Routine OnDownload_AssetBundle();
    engine::Routine OnDownload_SlotAssetBundle();
    EXPOSE(SceneSelecter)
};

}  // namespace pc
