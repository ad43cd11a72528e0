// What web requests say about the player comes from the account and the settings, as they are now.
#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "app/text/program.h"
#include "net/packets/web/request.h"

namespace app {
namespace {

packets::WebUser SignedInUser() {
    packets::WebUser user;
    user.site = GetSite();
    user.platform = int(GetPlatform());
    if (!AccountManager::Exists()) return user;
    const auto account = AccountManager::Instance();
    user.userNo = account->userNumber;
    user.loginSessionKey = account->sessionKey;
    user.name = account->userName;
    user.avatar = account->avatarImageName;
    user.lang = int(GameSettingManager::Instance()->GetLanguage());
    return user;
}

const bool kConnected = (packets::WebUser::source = SignedInUser);

}  // namespace
}  // namespace app
