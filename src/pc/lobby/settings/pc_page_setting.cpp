/*
 * Turns a requested settings tab into the number of a panel and opens it, whether the request
 * comes with the page's parameters, from a click or as a message. Each opened panel passes through
 * OnOpened, which resets the pending settings. The save bar asks MaySave before it sends, and
 * OnSent follows up once it has.
 */
#include "pc/lobby/settings/pc_page_setting.h"

#include "app/config/game_config.h"
#include "app/settings/change_setting.h"
#include "app/toasts.h"
#include "engine/store/preferences.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/shell/lobby_hooks.h"
#include "settings/options/pending.h"

namespace pc {
namespace {

using SettingTab = PCPage_Setting::PCSETTING_TOGGLE_TYPE;
using SettingSubTab = PCPage_Setting::PCSETTING_SUB_TOGGLE_TYPE;

constexpr int kLastGame = int(SettingSubTab::AOF);

bool IsOfGames(int panel) { return int(SettingSubTab::RingGame) <= panel && panel <= kLastGame; }

// The game panels sit between GamePlay and the tabs after it, so those move up. With kLastGame at
// 3, the tab one above GamePlay gets panel 1 + 3 = 4.
int FirstPanelOf(SettingTab tab) {
    return tab <= SettingTab::GamePlay ? int(tab) : int(tab) - int(SettingTab::GamePlay) + kLastGame;
}

}  // namespace

static const PageClass<PCPage_Setting> setting_page(E_PCLOBBY_TYPE::SETTING);

static const studio::Receiver go_to_setting_tab(
    GoToSettingTab, [](PCPage_Setting::PCSETTING_TOGGLE_TYPE tab) {
        const auto lobby = PCLobbyMain::Current();
        // A request does nothing while there is no lobby or it has no settings page.
        if (const auto page = lobby ? lobby->Get_Page<PCPage_Setting>(E_PCLOBBY_TYPE::SETTING)
                                    : engine::Ref<PCPage_Setting>())
            page->GoToTap(tab);
    });

void PCPage_Setting::OnCreated() {
    _togglelist->Opened.Add(this, &PCPage_Setting::OnOpened);
    _saveBar->Allows = [this] { return MaySave(); };
    _saveBar->Sent.Add(this, &PCPage_Setting::OnSent);
}

// The tabs below it are made after this page, so they are opened in the next frame.
void PCPage_Setting::OnShown() {
    After(
        0,
        [this] {
            // The page may have been left again before the delayed call runs.
            if (!IsActive()) return;
            _togglelist->ShowTab(kLastGame, app::GameConfig::Current().isShowAOF);
            // A negative type counts as 0 and opens the first panel.
            _togglelist->Open(FirstPanelOf(PCSETTING_TOGGLE_TYPE(std::max(0, GetParam().GetInt("type")))));
        },
        engine::CallClock::Real);
}

void PCPage_Setting::OnOpened(int panel) {
    settings::Reset();
    _textGamePlay->SetStyle(IsOfGames(panel) ? "pc-tab-selected" : "pc-tab");
}

void PCPage_Setting::GoToTap(PCSETTING_TOGGLE_TYPE tap) {
    const int open = _togglelist->Current(), first = FirstPanelOf(tap);
    // Opening a panel resets what is pending, so one that already shows is left alone. GamePlay
    // stands for all of its game panels: asked for while panel 2 is open, it stays at 2 and
    // doesn't go back to 1.
    if (open != first && !(tap == PCSETTING_TOGGLE_TYPE::GamePlay && IsOfGames(open)))
        _togglelist->Open(first);
}

void PCPage_Setting::HotkeySave() { app::RequestSettingChange({}); }

// While reserved tables open one after another, their windows must not be changed. Whether to sign in by
// itself is kept on the device.
bool PCPage_Setting::MaySave() {
    auto& stored = engine::StoredPreferences();
    if (stored.GetInteger("MultiTableOpening") == 1) {
        app::Toast::Wanted().Raise({engine::Terms::Text("common_table_trans"), 2, app::Toast::Icon::Info});
        return false;
    }
    // Written only after the check above, so a refused save leaves the stored choice as it was.
    stored.SetInteger("PC_KeepLogin_Global", settings::PendingNumber("autologin"));
    return true;
}

void PCPage_Setting::OnSent() {
    const auto lobby = PCLobbyNetworkManager::Instance();
    // The open tables hear of this setting only when it stands at 0; for other values nothing is
    // broadcast here.
    if (lobby && !settings::PendingNumber("run_it_multi_time")) lobby->Broadcast_P_RIT_OFF(0);
}

}  // namespace pc
