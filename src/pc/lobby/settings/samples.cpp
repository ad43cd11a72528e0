// The page as "./run --pc --screen PCPage_Setting" shows it.
#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "commands/host/client_host.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "ui/popup/window_stage.h"

namespace pc {
namespace {

// The settings and account are filled in before the page is built, so it finds them when it is
// first shown.
void ShowSettingPage(engine::Object& root) {
    commands::ClientHost::Instance();
    app::GameSettingManager::Instance()->Load(R"({"bgm_n":1,"bgm_ty":1,"voice":1,"voice_ty":201})");
    app::AccountManager::Instance()->accountType = app::AccountType::Google;
    app::AccountManager::Instance()->UID = "1001-4482-19";
    engine::Object& canvas = ui::AddSceneCanvas(root);
    engine::Object& room = canvas.AddChild("room");
    room.SetSize({1272, 710});
    engine::Layouts::Build("PCPage_Setting", room);
    // Popups get their own place on the canvas, outside the room of the page.
    engine::Layouts::Build("PopupController", ui::PlaceForPhoneLayouts(canvas));
}

// Registers the scene during static initialization; the comma gives the constant its value, true.
const bool kSettingSampleRegistered = (engine::World::RegisterScene("PCPage_Setting", ShowSettingPage), true);

}  // namespace
}  // namespace pc
