/*
 * Asks before quitting and warns about tables that are still open. The auto-login toggle is stored
 * as soon as it changes, apart from the answer. The button and the EndGame command both quit
 * through OnClick_EndGame.
 */
#include "lobby/welcome/game_end_popup.h"

#include "app/game_setting_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "commands/lobby/settings_calls.h"
#include "commands/pc_windows.h"
#include "engine/store/preferences.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"

namespace lobby {
namespace {

const ui::PopupClass<GameEndPopup> game_end_popup_row(ui::PopupType::GameEndPopup);

constexpr int kSound = 37;

// Acts only while the popup exists. Without it nothing quits, and the result is false.
const studio::Receiver end_game(commands::EndGame, [] {
    const auto popup = ui::PopupManager::Instance()->Find<GameEndPopup>();
    if (popup) popup->OnClick_EndGame();
    return bool(popup);
});

}  // namespace

bool GameEndPopup::ShowPopup() {
    const bool tables = ui::ReadInverted(GetParam(), "exist");
    if (_go_table) _go_table->SetActive(tables);
    if (_go_notable) _go_notable->SetActive(!tables);
    const auto* windows = commands::PcWindows::OfLobby();
    // The number is filled in only when the lobby's windows report at least one open table;
    // otherwise the text stays as it is.
    if (tables && windows && windows->OpenTables() > 0)
        _text_table->Set(app::FillTerm("setting_exit_playgame", windows->OpenTables()));
    // Set silently, so that showing the stored choice doesn't run OnChangeAutoLogin and write it
    // again.
    _toggle_autologin->SetSilent(app::GameSettingManager::Instance()->IsAutoLogin());
    return InstantiatePopup::ShowPopup();
}

// At once, whatever the player then answers.
void GameEndPopup::OnChangeAutoLogin(bool on) {
    app::GameSettingManager::Instance()->Set_AutoLogin(on);
    engine::StoredPreferences().SetInteger("PC_KeepLogin_Global", on);
}

void GameEndPopup::OnClick_EndGame() {
    // Quitting doesn't pass through ClosePopup, so it plays the sound itself.
    app::SoundManager::Instance()->PlaySound(kSound);
    app::ApplicationQuit();
}

void GameEndPopup::ClosePopup() {
    app::SoundManager::Instance()->PlaySound(kSound);
    InstantiatePopup::ClosePopup();
}

}  // namespace lobby
