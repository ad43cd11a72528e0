#include "ui/popup/popup_sample.h"

#include "app/process_role.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"

namespace ui {

PopupSample::PopupSample(const std::string& screen, std::function<void()> show) {
    engine::World::RegisterScene(screen, [show = std::move(show)](engine::Object& root) {
        auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
        // A PC window shows everything at two thirds of a phone's size.
        const engine::Vec2 reference =
            app::ProcessRole::isMultiClient ? engine::Vec2{1920, 1200} : engine::Vec2{720, 1280};
        canvas.SetReference(reference, engine::UiCanvas::Fit::Expand);
        engine::Layouts::Build("PopupSampleGround", canvas.GetObject());
        engine::Layouts::Build("PopupController", canvas.GetObject());
        canvas.After(0, show);  // when the controller has started
    });
}

}  // namespace ui
