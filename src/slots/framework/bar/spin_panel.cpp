/*
 * Passes touches on the panel on to whichever of the bar's spin and stop buttons is shown. A press
 * goes to that button's selector if the bar accepts one, and a click releases it with submit.
 * Leaving or hiding the panel releases it without submit, so nothing is triggered.
 */
#include "slots/framework/bar/spin_panel.h"

#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/bar/widgets/button_selector.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

using engine::Ref;

void SpinPanel::OnSlotMachineStart() { slotMachine = GetObject().GetAbove<MachineWins>(); }

void SpinPanel::OnHidden() {
    ReleaseButton(false);
    Control::OnHidden();
}

void SpinPanel::OnGesture(const engine::Gesture& gesture) {
    if (gesture.kind == engine::Gesture::Kind::Press && CanPress()) PressButton();
    if (gesture.kind == engine::Gesture::Kind::Exit) ReleaseButton(false);
    Control::OnGesture(gesture);
}

// A button that can't be used any more is released all the same, or it would go on looking pressed.
void SpinPanel::OnClick(const engine::Gesture&) { ReleaseButton(CanPress()); }

bool SpinPanel::CanPress() const {
    const BottomUI* bar = slotMachine ? slotMachine->MachineUI() : nullptr;
    return bar && (bar->GetSpinButtonInteractable() || bar->GetAutoSpinButtonInteractable());
}

Ref<ButtonSelector> SpinPanel::Selector() const {
    const BottomUI* bar = slotMachine ? slotMachine->MachineUI() : nullptr;
    if (!bar) return {};
    // The spin button is asked first; a button that is hidden or has no selector is passed over.
    for (const Ref<engine::Button>& button : {bar->GetSpinButton(), bar->GetStopButton()})
        if (button && button->GetObject().ActiveInTree())
            if (const Ref<ButtonSelector> selector = button->GetObject().Get<ButtonSelector>())
                return selector;
    return {};
}

void SpinPanel::PressButton() {
    if (const Ref<ButtonSelector> selector = Selector()) selector->Press();
}

void SpinPanel::ReleaseButton(bool submit) {
    if (const Ref<ButtonSelector> selector = Selector()) return selector->Release(submit);
    if (!submit) return;
    // The bar can't be null here: submit is true only when CanPress has just found one.
    BottomUI& bar = *slotMachine->MachineUI();
    const Ref<engine::Button> spin = bar.GetSpinButton();
    spin && spin->GetObject().ActiveInTree() ? bar.OnSpinButtonClick() : bar.OnStopButtonClick();
}

}  // namespace slots
