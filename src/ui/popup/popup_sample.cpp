/*
 * Registers a scene that builds a canvas, a ground and a PopupController, and then calls the given
 * function to show a popup on them.
 */
#include "ui/popup/popup_sample.h"

#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "ui/popup/window_stage.h"

namespace ui {

PopupSample::PopupSample(const std::string& screen, std::function<void()> show) {
    // The scene keeps `show`; the PopupSample itself holds nothing afterwards.
    engine::World::RegisterScene(screen, [show = std::move(show)](engine::Object& root) {
        engine::Object& canvas = AddSceneCanvas(root);
        engine::Object& place = PlaceForPhoneLayouts(canvas);
        engine::Layouts::Build("PopupSampleGround", place);
        engine::Layouts::Build("PopupController", place);
        canvas.Get<engine::UiCanvas>()->After(0, show);  // when the controller has started
    });
}

}  // namespace ui
