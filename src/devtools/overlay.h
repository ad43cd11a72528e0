#pragma once

#include <optional>

#include "devtools/system/fps.h"
#include "engine/ui/widget.h"

namespace devtools {

class DeveloperToolsViewer;

// Lies over every machine of a developer's build. F12 opens the tools; while the developers' log is written
// (./run --verbose), a small handle does so too, and the tools are there from the start with the log's lines.
class Overlay : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;
    void Toggle();

private:
    DeveloperToolsViewer& Viewer();
    void FillMenu(DeveloperToolsViewer& viewer);
    void AddTestActions();

    engine::Ref<engine::Object> handle;
    engine::Ref<DeveloperToolsViewer> viewer;
    std::optional<FPS> fps;
    EXPOSE(Overlay, handle, Toggle)
};

}  // namespace devtools
