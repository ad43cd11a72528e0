// The settings as "./run --screen GameSettingPopup" and the like show them.
#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "commands/host/client_host.h"
#include "login/login_popups.h"
#include "net/packets/shared/enums.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace settings {
namespace {

void ShowLobbySettings() {
    app::GameSettingManager::Instance()->Load(R"({"bgm_n":1,"bgm_ty":1,"voice":1,"voice_ty":201})");
    commands::ClientHost::Instance();  // the popup asks a server, which isn't there
    app::AccountManager::Instance()->accountType = app::AccountType::Guest;
    app::AccountManager::Instance()->UID = "1001-4482-19";
    ui::ShowGameSettingPopup();
    ui::PopupManager::Instance()->HideLoadingUI();
}

const ui::PopupSample settings_samples[] = {
    {"GameSettingPopup", ShowLobbySettings},
    {"GameSettingInGamePopup", [] { ui::ShowGameSettingInGamePopup(); }},
    {"LanguageSelect", [] { app::ShowLanguageSelectPopup(); }}};

}  // namespace
}  // namespace settings
