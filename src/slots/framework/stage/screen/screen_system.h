#pragma once

#include "engine/core/component.h"

namespace slots {

// Turns the screen for a machine that lies or stands.
struct ScreenSystem {
    // Each ends when the screen has turned. One that can't turn isn't waited for longer than a moment.
    static engine::Routine SetPortrait();
    static engine::Routine SetLandscape();
    static bool IsPortrait();
    static bool IsLandscape() { return !IsPortrait(); }
};

// Gives its object another place and size on lying screens than the one that the layout gives it.
class ScreenOrienationTransform : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    engine::Vec2 anchoredPosL, localScaleL{1, 1};
    engine::Vec2 anchoredPosP, localScaleP;
    engine::Vec2 lastScreen;
    EXPOSE(ScreenOrienationTransform, anchoredPosL, localScaleL)
};

}  // namespace slots
