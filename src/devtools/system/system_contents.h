#pragma once

#include "devtools/frame/developer_tools_contents.h"
#include "engine/ui/text.h"

namespace devtools {

// How long the overlay has been there, and facts about program, device, screen and memory. They are read anew
// every second of game time.
class SystemContents : public DeveloperToolsContents {
public:
    void OnCreated() override;
    void Initialize() override;
    void SetActive(bool isOn) override;

private:
    engine::Routine UpdateSystemInfo();
    std::string SystemInfo() const;

    engine::Ref<engine::Text> systemText;
    std::string slotVersion;
    double createdInReal = 0, createdInGame = 0;
    engine::RoutineSlot updating;
    EXPOSE(SystemContents, systemText)
};

}  // namespace devtools
