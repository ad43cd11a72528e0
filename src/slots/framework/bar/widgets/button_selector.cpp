/*
 * Builds gestures at the object's own position and hands them to its button, so the button runs
 * its usual handling.
 */
#include "slots/framework/bar/widgets/button_selector.h"

namespace slots {

void ButtonSelector::Send(engine::Gesture::Kind kind) {
    engine::Gesture gesture;
    gesture.kind = kind;
    gesture.position = gesture.pressed_at = GetObject().WorldPosition();
    gesture.hit = GetObject();
    if (const engine::Ref<engine::Button> button = GetObject().Get<engine::Button>())
        button->OnGesture(gesture);
}

void ButtonSelector::Press() { Send(engine::Gesture::Kind::Press); }

void ButtonSelector::Release(bool submit) {
    // The click comes before the release, while the button is still pressed.
    if (submit) Send(engine::Gesture::Kind::Click);
    Send(engine::Gesture::Kind::Release);
}

engine::Routine ButtonSelector::Click(bool submit) {
    Press();
    co_await engine::Seconds(delay);
    Release(submit);
}

}  // namespace slots
