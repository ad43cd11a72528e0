/*
 * Turns the device's screen and fits objects to how it lies. Turn asks the platform for an
 * orientation and waits until it is held or a second has passed. ScreenOrienationTransform works
 * from the size of the screen instead, and checks it each frame.
 */
#include "slots/framework/stage/screen/screen_system.h"

#include "engine/core/world.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace slots {

using engine::Screen;

static engine::Routine Turn(Screen::Orientation wanted) {
    constexpr double kLongest = 1;  // seconds
    const double since = engine::World::Get().clock.RealTime();
    engine::Platform<Screen>().Turn(wanted);
    co_await engine::Until([wanted, since] {
        // The time limit keeps a caller from waiting forever on a device that stays as it is, so
        // the end of the routine doesn't prove that the screen has turned.
        return engine::Platform<Screen>().Held() == wanted ||
               engine::World::Get().clock.RealTime() > since + kLongest;
    });
}

engine::Routine ScreenSystem::SetPortrait() { return Turn(Screen::Orientation::Portrait); }
engine::Routine ScreenSystem::SetLandscape() { return Turn(Screen::Orientation::Landscape); }

bool ScreenSystem::IsPortrait() {
    return engine::Platform<Screen>().Held() == Screen::Orientation::Portrait;
}

void ScreenOrienationTransform::OnCreated() {
    // The layout's values serve as the upright ones and must be read before OnFrame overwrites
    // them.
    anchoredPosP = GetObject().AnchoredPosition();
    localScaleP = GetObject().Scale();
    OnFrame();
}

void ScreenOrienationTransform::OnFrame() {
    const engine::Vec2 screen = engine::World::Get().ScreenSize();
    // Sets place and scale only when the size has changed, so what others do to the object in
    // between stays.
    if (std::exchange(lastScreen, screen) == screen) return;
    // A square screen counts as lying.
    const bool upright = screen.x < screen.y;
    GetObject().SetAnchoredPosition(upright ? anchoredPosP : anchoredPosL);
    GetObject().SetScale(upright ? localScaleP : localScaleL);
}

}  // namespace slots
