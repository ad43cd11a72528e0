/*
 * Starts single tweens on a target, with times in seconds and an optional call at the end. Fading,
 * scaling and the two local moves go through Replace, which clears the target's running tweens
 * first. The move to another object starts its tween directly.
 */
#include "ui/widgets/motion/tween_action.h"

#include "engine/ui/alpha_group.h"

namespace ui {

using engine::Animated;
using engine::Easing;
using engine::Tween;

namespace {

void Replace(Animated target, Tween tween, double time, double delay, Easing ease, TweenAction::Done done) {
    // Not limited to one kind of tween: a scale also ends a move that is under way, so two such
    // calls in a row don't add up.
    Tween::StopAll(target);
    Animate(target, std::move(tween),
            {.seconds = time, .delay = delay, .ease = ease, .done = std::move(done)});
}

}  // namespace

void TweenAction::FadeAction(engine::AlphaGroup& target, float from, float to, double time, Easing easeType,
                             Done onComplete) {
    // Fade knows only where it ends, so the start is set here, at once and without easing.
    target.SetOpacity(from);
    Replace(target, Tween::Fade(to), time, 0, easeType, std::move(onComplete));
}

void TweenAction::ScaleAction(Animated target, engine::Vec2 scale, double time, Easing easeType,
                              Done onComplete) {
    Replace(target, Tween::Scale(scale), time, 0, easeType, std::move(onComplete));
}

void TweenAction::LocalMoveAction(Animated target, float posX, float posY, double time, double delay,
                                  Easing easeType, Done onComplete) {
    Replace(target, Tween::Local({posX, posY}), time, delay, easeType, std::move(onComplete));
}

void TweenAction::MoveAmountAction(Animated target, float posX, float posY, double time, double delay,
                                   Easing easeType, Done onComplete) {
    // Added makes the numbers a distance: from (10, 0) an amount of (5, 0) leads to (15, 0), where
    // LocalMoveAction would go to (5, 0).
    Replace(target, Tween::Local({posX, posY}).Added(), time, delay, easeType, std::move(onComplete));
}

void TweenAction::TargetMoveAction(Animated target, const engine::Object& moveTarget, double time,
                                   double delay, Easing easeType, Done onComplete) {
    // The place is read once, now. If moveTarget moves during the delay or the flight, the target
    // still goes to the old place, and moveTarget needn't outlive the call.
    Animate(target, Tween::World(moveTarget.WorldPosition()),
            {.seconds = time, .delay = delay, .ease = easeType, .done = std::move(onComplete)});
}

}  // namespace ui
