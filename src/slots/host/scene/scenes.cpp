// The scene of a machine, and the one in which a slot window of the PC program ends.
#include "app/constants.h"
#include "app/text/program.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "login/scene_manager.h"
#include "slots/host/scene/krv_slot_scene.h"

namespace slots {
namespace {

void BuildSlotScene(engine::Object& root) {
    const bool upright = app::SceneManager::Instance()->mSlot_Vertical == 1;
    auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
    canvas.SetReference(upright ? engine::Vec2{720, 1280} : engine::Vec2{1280, 720},
                        engine::UiCanvas::Fit::Expand);
    engine::Layouts::Build<KRVSlotScene>(canvas.GetObject());
}

const bool kRegistered = [] {
    engine::World::RegisterScene(app::_StringSlotScene, BuildSlotScene);
    engine::World::RegisterScene(app::_StringSlotSceneEnd, [](engine::Object&) { app::ApplicationQuit(); });
    return true;
}();

}  // namespace
}  // namespace slots
