#pragma once

#include "engine/core/component.h"

namespace slots {

// Turns the screen for a machine that lies or stands.
class ScreenSystem : public engine::Component {
public:
    // Each ends when the screen has turned, or when another turn is asked for.
    engine::Routine SetPortrait();
    engine::Routine SetLandscape();
    static bool IsPortrait();
    static bool IsLandscape() { return !IsPortrait(); }

private:
    engine::Routine Turn(bool upright);

    int turns = 0;
    EXPOSE(ScreenSystem)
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
