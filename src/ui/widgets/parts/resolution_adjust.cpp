#include "ui/widgets/parts/resolution_adjust.h"

#include "app/constants.h"
#include "engine/ui/ui_canvas.h"

namespace ui {

void ResolutionAdjust::Apply() {
    using Fit = engine::UiCanvas::Fit;
    constexpr float kTallPhone = 414.f / 896;  // width by height
    const engine::Vec2 screen = engine::World::Get().ScreenSize();
    GetObject().Get<engine::UiCanvas>()->SetReference(
        {app::DefaultResolutionWidth, app::DefaultResolutionHeight},
        screen.x < screen.y * kTallPhone ? Fit::Width : Fit::Height);
}

}  // namespace ui
