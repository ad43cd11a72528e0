#pragma once

#include "engine/lists/scroll_view.h"
#include "engine/ui/text.h"

namespace devtools {

// Lines that a test screen writes over itself. LogContents has the whole log.
class DebugUIController : public engine::Component {
public:
    void OnFirstRun() override;  // drops what came before
    void AddLog(const std::string& message);

    engine::Vec2 ScrollPosition() const { return scroll->Position(); }
    void ScrollPosition(engine::Vec2 position) { scroll->SetPosition(position); }
    std::string TextStyle() const { return text->Style(); }

private:
    std::vector<std::string> listDebugMsg;
    engine::Ref<engine::ScrollView> scroll;
    engine::Ref<engine::Text> text;
    EXPOSE(DebugUIController, scroll, text, AddLog)
};

}  // namespace devtools
