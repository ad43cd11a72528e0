#pragma once

#include "engine/ui/button.h"

namespace slots {

class BottomUI;
class ButtonSelector;
class MachineWins;

// Lies over the reels, invisible, and is pressed in place of the bar's spin or stop button.
class SpinPanel : public engine::Control {
public:
    void OnSlotMachineStart();
    void OnGesture(const engine::Gesture& gesture) override;
    void OnHidden() override;

protected:
    void OnClick(const engine::Gesture& gesture) override;

private:
    bool CanPress() const;
    engine::Ref<ButtonSelector> Selector() const;  // of the button that is shown
    void PressButton();
    void ReleaseButton(bool submit);

    engine::Ref<MachineWins> slotMachine;
    EXPOSE(SpinPanel, OnSlotMachineStart)
};

}  // namespace slots
