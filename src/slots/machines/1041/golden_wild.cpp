/*
 * Covers a reel with gold row by row, or removes it again. The animated ways share one routine
 * slot, so a new one replaces the old, and the immediate ways stop it before they set the final
 * state. isShow tells what is wanted, not what is visible yet.
 */
#include "slots/machines/1041/golden_wild.h"

#include "engine/anim/tween.h"

namespace slots::machine1041 {

using engine::Routine;

void GoldenWild1041::Show(float interval, float delay) {
    // Set before the delay is over, so a caller that asks IsShow doesn't start the pouring twice.
    isShow = true;
    running.Restart(*this, Pour(interval, delay));
}

void GoldenWild1041::ShowImmediately() {
    isShow = true;
    // Otherwise a pouring under way would go on to change the fronts.
    running.Stop();
    back->GetObject().SetActive(true);
    back->Play("Idle");
    SetFronts(true);
}

void GoldenWild1041::HideImmediately() {
    isShow = false;
    running.Stop();
    back->GetObject().SetActive(false);
}

Routine GoldenWild1041::Pour(float interval, float delay) {
    if (delay > 0) co_await engine::Seconds(delay);
    back->GetObject().SetActive(true);
    back->Play("Pour");
    SetFronts(false);
    for (const engine::Ref<engine::Object>& front : frontList) {
        front->SetActive(true);
        front->SetScale(0.5f);
        // Each row waits for the one before: at an interval of 0.2 they start at 0, 0.2 and 0.4.
        Animate(*front, engine::Tween::Scale(1), {.seconds = interval, .ease = engine::Ease::OutBack});
        co_await engine::Seconds(interval);
    }
}

Routine GoldenWild1041::FadeOut() {
    isShow = false;
    back->Play("Off");
    co_await engine::Seconds(hideDuration);
    back->GetObject().SetActive(false);
}

void GoldenWild1041::SetFronts(bool on) {
    for (const engine::Ref<engine::Object>& front : frontList) {
        front->SetActive(on);
        // A pouring that was cut short may have left a front smaller.
        front->SetScale(1);
    }
}

}  // namespace slots::machine1041
