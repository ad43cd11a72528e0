// The lobby's scene, and its pages with something in them, for "./run --screen Lobby" and the like.
#include "app/account/account_manager.h"
#include "app/constants.h"
#include "app/data_manager.h"
#include "commands/host/client_host.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "lobby/home/ad_reward_popup.h"
#include "lobby/home/lobby_menu_popup.h"
#include "lobby/home/lobby_popup.h"
#include "ui/popup/popup_sample.h"

namespace lobby {
namespace {

void Build(engine::Object& root) {
    auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
    canvas.SetReference({720, 1280}, engine::UiCanvas::Fit::Expand);
    engine::Layouts::Build("LobbyScene", canvas.GetObject());
}

void FillAccount() {
    commands::ClientHost::Instance();
    const auto account = app::AccountManager::Instance();
    account->userName = "Riverstone";
    account->level = 12;
    account->avatarImageName = "avata_003";
    account->SetCurrency(packets::_e_currency::gold, 100'000'000);
    account->SetCurrency(packets::_e_currency::poker_chip, 25'400);
    account->SetCurrency(packets::_e_currency::jewel, 320);
}

const bool kRegistered = [] {
    engine::World::RegisterScene(app::_StringLobbyScene, Build);
    engine::World::RegisterScene("Lobby", [](engine::Object& root) {
        FillAccount();
        Build(root);
    });
    return true;
}();

const ui::PopupSample samples[] = {
    {"LobbyMenuPopup",
     [] {
         app::DataManager::Instance()->_friendMessageAlramCount = 3;
         ShowLobbyMenuPopup();
     }},
    {"GlobalAdRewardPopup", [] { ShowAdRewardPopup(); }},
};

}  // namespace
}  // namespace lobby
