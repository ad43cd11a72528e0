// The lobby's scene, and its popups with something in them, for "./run --screen
// LobbyMenuPopup" and the like. The home page with something in it is the
// screen "LobbyHome".
#include "app/constants.h"
#include "app/data_manager.h"
#include "app/table_joints.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "lobby/home/ad_reward_popup.h"
#include "lobby/home/lobby_menu_popup.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_sample.h"

namespace lobby {
namespace {

const bool kRegistered = [] {
    engine::World::RegisterScene(app::_StringLobbyScene, [](engine::Object& root) {
        auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
        canvas.SetReference({720, 1280}, engine::UiCanvas::Fit::Expand);
        const auto scene = engine::Layouts::Build("LobbyScene", canvas.GetObject());
        app::BuildTablePool(*scene->Find("tables"));
    });
    return true;
}();

const ui::PopupSample samples[] = {
    {"LobbyMenuPopup",
     [] {
         app::DataManager::Instance()->_friendMessageAlramCount = 3;
         ui::ShowLobbyMenuPopup();
     }},
    {"GlobalAdRewardPopup", [] { ui::ShowAdRewardPopup(); }},
    {"ReconnectPopup", [] { ui::ShowReconnectPopup(ui::ReconnectType::GetWebConfig); }},
    {"ReconnectPopupFailed", [] { ui::ShowReconnectPopup(ui::ReconnectType::Fail); }},
};

}  // namespace
}  // namespace lobby
