#pragma once
#include "engine/anim/tween.h"

namespace engine {
class AlphaGroup;
}

namespace ui {

// Single moves of an object, each in place of whatever else moves it. Times are seconds.
struct TweenAction {
    using Done = std::function<void()>;

    static void FadeAction(engine::AlphaGroup& target, float from, float to, double time,
                           engine::Easing easeType, Done onComplete = {});
    static void ScaleAction(engine::Animated target, engine::Vec2 scale, double time, engine::Easing easeType,
                            Done onComplete = {});
    // To a place in the parent, by a way, or to where another object is.
    static void LocalMoveAction(engine::Animated target, float posX, float posY, double time, double delay,
                                engine::Easing easeType, Done onComplete = {});
    static void MoveAmountAction(engine::Animated target, float posX, float posY, double time, double delay,
                                 engine::Easing easeType, Done onComplete = {});
    // Stops nothing but other ways to places on the screen.
    static void TargetMoveAction(engine::Animated target, const engine::Object& moveTarget, double time,
                                 double delay, engine::Easing easeType, Done onComplete = {});
};

}  // namespace ui
