/*
 * Turns the control's gestures into press, hold, release and cancel events. A press starts the
 * clock, OnFrame raises the hold once its time has passed, and lifting or leaving ends it.
 * IsPressed and IsHoldTriggerd carry the state between these steps.
 */
#include "slots/framework/bar/widgets/hold_button.h"

#include "engine/ui/ui.h"

namespace slots {

void UIHoldButton::OnCreated() {
    Component::OnCreated();
    selectable = GetObject().Get<engine::Control>();
    if (!selectable) return;
    selectable->Pressed.Add(this, [this](const engine::Gesture&) { OnPointerDown(); });
    selectable->Released.Add(this, &UIHoldButton::OnPointerUp);
    selectable->Left.Add(this, [this](const engine::Gesture&) { OnPointerExit(); });
}

double UIHoldButton::PressElapsedtime() const {
    return engine::World::Get().clock.RealTime() - pressStartTime;
}

void UIHoldButton::OnPointerDown() {
    StopContinuousHold();
    if (IsRefused()) return Reset();
    if (IsPressed) return;
    IsPressed = true;
    IsHoldTriggerd = false;
    pressStartTime = engine::World::Get().clock.RealTime();
    OnButtonPress.Raise();
}

void UIHoldButton::OnFrame() {
    // Without listeners the hold isn't marked, so skipReleaseWhenHoldTriggerd can't swallow the
    // release.
    if (!IsPressed || IsHoldTriggerd || holdTriggerTime <= 0 || PressElapsedtime() <= holdTriggerTime ||
        !OnButtonHold.HasListeners())
        return;
    IsHoldTriggerd = true;
    // The repeats are set up before the first hold, so a listener can already stop them in it.
    // With times of 0.5 and 0.1, holds come at about 0.5, 0.6 and 0.7 seconds.
    if (continuousHoldTriggerTime > 0)
        Every(
            continuousHoldTriggerTime, [this] { Hold(); }, engine::CallClock::Real, kRepeat);
    Hold();
}

// SPIN, under another finger, costs something else from now on.
void UIHoldButton::Hold() {
    engine::Ui::Get().input.ForgetOtherHolds(*selectable);
    OnButtonHold.Raise();
}

void UIHoldButton::OnPointerUp(const engine::Gesture& gesture) {
    StopContinuousHold();
    if (!IsPressed) return Reset();
    // Lifted elsewhere, the press ends without a release event.
    if (!gesture.hit || !gesture.hit->IsBelow(GetObject()) || IsRefused()) return Reset();
    IsPressed = false;
    // Listeners may ask whether it was held.
    if (!IsHoldTriggerd || !skipReleaseWhenHoldTriggerd) OnButtonRelease.Raise();
    IsHoldTriggerd = false;
}

void UIHoldButton::OnPointerExit() {
    if (IsHoldTriggerd && !holdOnPointerExit) StopContinuousHold();
    if (!IsPressed) return;
    Reset();
    OnButtonCancel.Raise();
}

void UIHoldButton::SetInteractable(bool isOn) {
    if (selectable) selectable->SetInteractable(isOn);
    if (isOn || !IsPressed) return;
    StopContinuousHold();
    Reset();
    OnButtonCancel.Raise();
}

void UIHoldButton::OnHidden() {
    StopContinuousHold();
    Reset();
}

}  // namespace slots
