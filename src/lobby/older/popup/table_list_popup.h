#pragma once

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// The ring games of one family at a time. The parameter "GameType" is the tab to begin with.
class TableListPopup : public ui::AlwaysPopup {
public:
    enum class PanelType { Unknown = 0, Holdem = 0, Omaha, AoF, OFC, Club, Max };

    static void CloseIfThere();
    static engine::Color GetGameTypeColor(PanelType panelType);

    bool ShowPopup() override;
    void ClosePopup() override;
    void OnClickChangeTab(int index);

private:
    void ShowTab(int index);
    void OnClickArrow() { _goDropBoxList->SetActive(true); }
    void OnClickCloseDropBox() { _goDropBoxList->SetActive(false); }

    std::vector<engine::Ref<engine::Object>> _goGroupPanel;
    engine::Ref<engine::Object> _goDropBoxList;
    engine::Ref<engine::Text> _textGameType, _textUserGold;
    PanelType _panelType = PanelType::Holdem;
    EXPOSE(TableListPopup, _goGroupPanel, _goDropBoxList, _textGameType, _textUserGold, OnClickArrow,
           OnClickCloseDropBox, OnClickChangeTab)
};

// One tab of it, with a list of tables and one of groups. It keeps the choice while it is hidden.
class TableListTabPanel : public engine::Component {
public:
    void OnCreated() override { ShowChosen(); }

private:
    void ShowChosen();

    engine::Ref<engine::Object> _goTablePanel, _goGroupList;
    engine::Ref<engine::Toggle> _toggleTablePanel;
    EXPOSE(TableListTabPanel, _goTablePanel, _goGroupList, _toggleTablePanel, ShowChosen)
};
using TableList_HoldemPanel = TableListTabPanel;
using TableList_OmahaPanel = TableListTabPanel;
using TableList_AoFPanel = TableListTabPanel;

}  // namespace lobby
