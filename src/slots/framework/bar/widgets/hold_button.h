#pragma once

#include "engine/ui/button.h"

namespace slots {

// Tells presses, holds, repeated holds and releases of the button on its object apart. Times are real ones.
//
//     <Button class="UIHoldButton" .../>
class UIHoldButton : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;
    void OnHidden() override;

    bool GetInteractable() const { return selectable && selectable->Interactable(); }
    void SetInteractable(bool isOn);
    void StopContinuousHold() { CancelCalls(kRepeat); }
    void Reset() { IsPressed = IsHoldTriggerd = false; }
    double PressElapsedtime() const;

    engine::Event<> OnButtonPress, OnButtonHold, OnButtonRelease, OnButtonCancel;

    float holdTriggerTime = 0;            // 0: no hold
    float continuousHoldTriggerTime = 0;  // 0: one hold only
    bool skipReleaseWhenHoldTriggerd = false;
    bool ignoreInteractable = true;  // reports also while the button is disabled
    bool holdOnPointerExit = false;  // leaving the button doesn't stop the repeats
    bool IsPressed = false, IsHoldTriggerd = false;

private:
    static constexpr char kRepeat[] = "repeat";
    bool IsRefused() const { return !ignoreInteractable && !GetInteractable(); }
    void Hold();
    void OnPointerDown();
    void OnPointerUp(const engine::Gesture& gesture);
    void OnPointerExit();

    engine::Ref<engine::Control> selectable;
    double pressStartTime = 0;
    EXPOSE(UIHoldButton, holdTriggerTime, continuousHoldTriggerTime, skipReleaseWhenHoldTriggerd,
           ignoreInteractable, holdOnPointerExit)
};

}  // namespace slots
