/*
 * Shows the multiplier as a badge with a number, and counts it up. SetOn puts everything back to a
 * resting state at X1, whichever way it switches. CountAnimation lifts badge and text, steps
 * through the values and lowers them again. Both rely on the positions that OnCreated records.
 */
#include "slots/machines/1008/multiple_hud.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1008 {

using engine::Ease;
using engine::Tween;

void MultipleHUD::OnCreated() {
    Component::OnCreated();
    // Recorded before SetOn, which moves both objects to these positions.
    defaultMultipleObjectLocalPos = multipleObject->AnchoredPosition();
    defaultMultipleTextLocalPos = multipleTextRoot->AnchoredPosition();
    SetOn(false);
}

void MultipleHUD::SetOn(bool isOn) {
    onRoot->SetActive(isOn);
    if (offRoot) offRoot->SetActive(!isOn);
    // Routines and tweens end before the positions are written, or they could move the objects
    // again afterwards.
    StopAllRoutines();
    Tween::StopAll(*multipleObject);
    Tween::StopAll(*multipleTextRoot);
    multipleObject->SetAnchoredPosition(defaultMultipleObjectLocalPos);
    multipleTextRoot->SetAnchoredPosition(defaultMultipleTextLocalPos);
    multipleTextRoot->SetScale(1);
    highlightBg->Hide();
    // Callers that want another value have to call SetCount after SetOn, not before.
    SetCount(1);
}

void MultipleHUD::SetCount(int64 count) {
    currentCount = count;
    multipleText->Set(fmt::format("X{}", count));
    if (multipleAnimator) multipleAnimator->GetObject().SetActive(count > 1);
}

// The badge jumps up with its number, or comes back.
engine::Routine MultipleHUD::Lift(bool up) {
    // At speed 2 all times are halved, so a lift takes 0.35 seconds. The speed must not be zero.
    // The longest move, delay included, lasts 0.4 of the 0.7 waited for, so both have ended by
    // then.
    const float rate = 1 / animationSpeed;
    // Targets come from the recorded positions, not the present ones, so repeated lifts don't add
    // up.
    const engine::Vec2 badge = defaultMultipleObjectLocalPos, text = defaultMultipleTextLocalPos;
    Animate(*multipleObject, Tween::Y(badge.y + (up ? 20.f : 0.f)),
            {.seconds = rate * (up ? 0.15 : 0.35), .delay = up ? 0 : rate * 0.05, .ease = Ease::OutQuint});
    Animate(*multipleTextRoot, Tween::Y(text.y + (up ? 8.f : 0.f)),
            {.seconds = rate * (up ? 0.35 : 0.3), .delay = up ? rate * 0.05 : 0, .ease = Ease::OutQuint});
    co_await engine::Seconds(0.7 * rate);
}

engine::Routine MultipleHUD::CountAnimation(int64 count) {
    co_await Lift(true);
    if (multipleAnimator) multipleAnimator->SetTrigger("Multiple");
    highlightBg->Show();
    constexpr int64 kMostSteps = 10;  // one for each value of the present rules, and more
    // From 1 to 4 this shows 2, 3 and 4. From 1 to 50 it begins at 40, which keeps a large jump
    // short.
    for (int64 now = std::max(currentCount + 1, count - kMostSteps); now <= count; ++now) {
        SetCount(now);
        SoundSystem::PlayEffect(multipleSFX);
        // Ends what is left of the last step's shrinking before the text is enlarged again.
        Tween::FinishAll(*multipleTextRoot);
        multipleTextRoot->SetScale(5);
        Animate(*multipleTextRoot, Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutQuint});
        highlightBg->SetTint({255, 233, 173, 255});
        Animate(*highlightBg, Tween::Tint({255, 233, 173, 0}), {.seconds = 0.3});
        co_await engine::Seconds(0.3);
    }
    highlightBg->Hide();
    co_await engine::Seconds(0.3);
    co_await Lift(false);
    SetCount(count);  // also one below the last, to which nothing counts
}

}  // namespace slots::machine1008
