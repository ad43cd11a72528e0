#include "slots/framework/stage/screen/screen_system.h"

#include "engine/core/world.h"
#include "engine/platform/device.h"

namespace slots {

using engine::Screen;

engine::Routine ScreenSystem::SetPortrait() { return Turn(true); }
engine::Routine ScreenSystem::SetLandscape() { return Turn(false); }

engine::Routine ScreenSystem::Turn(bool upright) {
    const auto wanted = upright ? Screen::Orientation::Portrait : Screen::Orientation::Landscape;
    const int turn = ++turns;
    Screen::Native().Turn(wanted);
    co_await engine::Until([&] { return turn != turns || Screen::Native().Held() == wanted; });
}

bool ScreenSystem::IsPortrait() { return Screen::Native().Held() == Screen::Orientation::Portrait; }

void ScreenOrienationTransform::OnCreated() {
    anchoredPosP = GetObject().AnchoredPosition();
    localScaleP = GetObject().Scale();
    OnFrame();
}

void ScreenOrienationTransform::OnFrame() {
    const engine::Vec2 screen = engine::World::Get().ScreenSize();
    if (std::exchange(lastScreen, screen) == screen) return;
    const bool upright = screen.x < screen.y;
    GetObject().SetAnchoredPosition(upright ? anchoredPosP : anchoredPosL);
    GetObject().SetScale(upright ? localScaleP : localScaleL);
}

}  // namespace slots
