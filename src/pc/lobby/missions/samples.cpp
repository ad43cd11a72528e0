/*
 * Registers scenes that show the mission and rakeback pages with sample content. The scene's name
 * and the page's layout are separate arguments, so several scenes can use one page and differ only
 * in how they fill it.
 */
#include "missions/board/samples.h"
#include "commands/host/client_host.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "missions/board/mission_page.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/window_stage.h"

namespace pc {
namespace {

bool RegisterMissionSample(const char* screen, const char* page, void (*fill)()) {
    // The pointers are copied, not the text, so both names must outlive the scene's registration.
    // String literals do.
    engine::World::RegisterScene(screen, [=](engine::Object& root) {
        commands::ClientHost::Instance();  // the page asks, although nobody answers
        engine::Object& canvas = ui::AddSceneCanvas(root);
        engine::Object& room = canvas.AddChild("room");
        room.SetSize({1272, 720});
        engine::Layouts::Build(page, room);
        engine::Layouts::Build("PopupController", ui::PlaceForPhoneLayouts(canvas));
        canvas.Get<engine::UiCanvas>()->After(0.1, [fill] {
            fill();
            // Nobody answers the page's request, so the loading display is ended here.
            ui::PopupManager::Instance()->HideForceLoading();
        });
    });
    return true;
}

const bool kMissionSamplesRegistered =
    RegisterMissionSample("PCPage_Mission", "PCPage_Mission", missions::ShowSampleMissions) &&
    RegisterMissionSample(
        "PCPage_Mission_Road", "PCPage_Mission",
        [] {
            missions::ShowSampleRoad(true);
            using missions::MissionPage;
            // The page can be found because this runs after the delay, when the layout has been
            // built.
            engine::World::Get().FindFirst<MissionPage>()->Open(MissionPage::E_MISSION_TAP_TYPE::SHARKROAD);
            missions::ShowSampleMissions();
        }) &&
    RegisterMissionSample("PCPage_RakeBack", "PCPage_RakeBack", missions::ShowSampleCubes);

}  // namespace
}  // namespace pc
