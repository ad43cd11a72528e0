#pragma once

#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/shell/page_tabs.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "settings/options/save_bar.h"

namespace pc {

// The settings in the PC lobby. What the panels hold, their layouts say; whoever turns to another one drops
// what wasn't saved.
class PCPage_Setting : public BasePage {
public:
    using PCSETTING_TOGGLE_TYPE = PCLobbyMain::PCSETTING_TOGGLE_TYPE;
    // The pages below "Playing". They follow the general one, and so these are the panels' numbers, too.
    enum class PCSETTING_SUB_TOGGLE_TYPE { None, RingGame, TRGame, AOF };

    void GoToTap(PCSETTING_TOGGLE_TYPE tap);
    // The keys were saved: the lobby server is sent the settings as they are.
    void HotkeySave();

    void OnCreated() override;
    void OnShown() override;

private:
    void OnClickGamePlay() { GoToTap(PCSETTING_TOGGLE_TYPE::GamePlay); }
    void OnOpened(int panel);
    bool MaySave();
    void OnSent();

    engine::Ref<PageTabs> _togglelist;
    engine::Ref<engine::Text> _textGamePlay;
    engine::Ref<settings::SaveBar> _saveBar;
    EXPOSE(PCPage_Setting, _togglelist, _textGamePlay, _saveBar, OnClickGamePlay)
};

}  // namespace pc
