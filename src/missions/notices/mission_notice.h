#pragma once

#include "engine/ui/text.h"
#include "ui/openers/enums.h"
#include "ui/popup/base_popup.h"

namespace missions {

// The lobby's missions; from a PC table's window, the lobby window comes forward with them. At a table on a
// phone nothing happens.
void GoToMissions(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE tab);

// Tells of a mission for a moment, over whatever the player does. A press leads to the missions.
class MissionNotice : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

protected:
    // Writes the texts; the layout has those of a plain mission.
    virtual void Write() {}
    engine::Ref<engine::Text> _textMain, _textSub;

private:
    void OnClick();
    engine::CallId end_ = 0;
    EXPOSE(MissionNotice, _textMain, _textSub, OnClick)
};

}  // namespace missions
