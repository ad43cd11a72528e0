// Popups that stand in no feature's samples, since each needs a server for what it tells.
#include "app/account/account_manager.h"
#include "commands/host/client_host.h"
#include "table/model/user_info.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_sample.h"

namespace devtools {
namespace {

using Scene = ui::enums::ProfilePopup::E_SCENE_TYPE;

// Wraps a popup's opener into a sample under its screen's name. The opener is a plain function
// pointer, so the lambdas in the table below capture nothing and carry their values inside. Host
// and user name are set at each opening, before show runs, so a popup that reads them while it
// opens finds them.
ui::PopupSample WithHost(const char* screen, void (*show)()) {
    return {screen, [show] {
                commands::ClientHost::Instance();  // the popup asks, although nobody answers
                app::AccountManager::Instance()->userName = "Riverstone";
                show();
            }};
}

// The values are made inside the lambdas, at the opening. Each in-game profile thus gets a fresh,
// empty UserInfo, and nothing carries over from the last one.
const ui::PopupSample more_samples[] = {
    WithHost("ProfilePopup", [] { ui::ShowProfilePopup(Scene::Lobby, 0); }),
    WithHost("InGameProfilePopup",
             [] { ui::ShowInGameProfilePopup(1, 1, 0, Scene::Ingame, std::make_shared<table::UserInfo>()); }),
    WithHost("InGameMyProfilePopup",
             [] {
                 ui::ShowInGameMyProfilePopup(0, 1, 0, 0, Scene::Ingame, std::make_shared<table::UserInfo>(),
                                              0);
             }),
    WithHost("SpecialSuccessPurchasePopup",
             [] {
                 using enum ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE;
                 ui::ShowSpecialSuccessPurchasePopup(SPECIAL_PURCHASE_SUCCESS, "Test", {}, true);
             }),
    WithHost("NewsAndTVPopup", [] { ui::ShowNewsAndTVPopup(ui::enums::NewsAndTVPopup::E_TAB_TYPE::NEWS); }),
    WithHost("AchievementsInfoPopup", [] { ui::ShowAchievementsInfoPopup(1); }),
};

}  // namespace
}  // namespace devtools
