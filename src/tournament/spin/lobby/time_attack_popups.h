/*
 * Wraps the list panel and the info panel in a popup each. The popups open, close and connect
 * them; what is shown and sent is the work of the panels.
 */
#pragma once

#include "tournament/spin/lobby/time_attack_info_panel.h"
#include "tournament/spin/lobby/time_attack_list_panel.h"
#include "ui/popup/base_popup.h"

namespace tournament {

class SpinAndGoTimeAttackListPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<TimeAttackListPanel> _panel;
    EXPOSE(SpinAndGoTimeAttackListPopup, _panel)
};

class SpinAndGoTimeAttackInfoPopup : public ui::InstantiatePopup {
public:
    void OnCreated() override;
    bool ShowPopup() override;

private:
    engine::Ref<TimeAttackInfoPanel> _panel;
    EXPOSE(SpinAndGoTimeAttackInfoPopup, _panel)
};

}  // namespace tournament
