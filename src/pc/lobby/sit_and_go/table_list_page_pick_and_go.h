#pragma once

#include "pc/lobby/sit_and_go/time_attack_info_panel.h"
#include "pc/lobby/sit_and_go/time_attack_list_panel.h"
#include "pc/lobby/tables/table_list_host.h"
#include "pc/lobby/tables/table_list_page_info_section.h"
#include "tournament/lists/pick_and_go/png_list_container.h"

namespace pc {

// The screen of pick-and-go: the buy-ins or the player's games, and beside them the tables of the selected
// one. The panels of the time attack cover the tables, one at a time.
class TableListPage_PickAndGo : public PickAndGoListHost {
public:
    void OnPage(const ListFocus& focus) override;
    void UpdatePage() override { _container->UpdateList(); }
    void ShowTimeAttackListPanel() override;
    void ShowTimeAttackInfoPanel() override;
    void HidePanels() override;

    TableListPage_InfoSection& GetInfoSection() const { return *_infoSection; }
    PickAndGoTimeAttackListPanel& GetTimeAttackListPanel() const { return *_timeAttackListPanel; }
    PickAndGoTimeAttackInfoPanel& GetTimeAttackInfoPanel() const { return *_timeAttackInfoPanel; }

    void OnCreated() override;

private:
    void OnClickTimeAttack();

    engine::Ref<tournament::PNG_ListContainer> _container;
    engine::Ref<TableListPage_InfoSection> _infoSection;
    engine::Ref<engine::Object> _sidePanels;
    engine::Ref<PickAndGoTimeAttackListPanel> _timeAttackListPanel;
    engine::Ref<PickAndGoTimeAttackInfoPanel> _timeAttackInfoPanel;
    EXPOSE(TableListPage_PickAndGo, _container, _infoSection, _sidePanels, _timeAttackListPanel,
           _timeAttackInfoPanel, OnClickTimeAttack)
};

}  // namespace pc
