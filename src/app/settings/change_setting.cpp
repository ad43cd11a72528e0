#include "app/settings/change_setting.h"

#include "app/game_setting_manager.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"

namespace app {

void RequestSettingChange(std::string_view key, int value) {
    const auto settings = GameSettingManager::Instance();
    settings->ResetTempSettingData();
    settings->SetTempSettingData(key, value);
    packets::P_Setting_Change_REQ request;
    request.settingData = engine::JsonText(settings->GetTempSettingData());
    session::Send(request);
}

}  // namespace app
