/*
 * Sends the server the manager's settings document with the given keys replaced. The whole
 * document travels, not just the changes, and the settings held in this process aren't written
 * here.
 */
#include "app/settings/change_setting.h"

#include "app/game_setting_manager.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"

namespace app {

void RequestSettingChange(std::initializer_list<std::pair<const char*, int>> changes) {
    engine::Json document = GameSettingManager::Instance()->GetSettingData();
    // When a key is listed twice, the later value wins.
    for (const auto& [key, value] : changes) document[key] = value;
    packets::P_Setting_Change_REQ request;
    request.settingData = engine::JsonText(document);
    session::Send(request);
}

void RequestSettingChange(const char* key, int value) { RequestSettingChange({{key, value}}); }

}  // namespace app
