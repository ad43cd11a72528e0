#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/stage/dim_panel.h"
#include "slots/framework/stage/signal_effect.h"

namespace slots {

using engine::Routine;

void MachineItem::SetupDimPannel() { dimPanel = GetObject().GetBelow<DimPanel>(); }

void MachineItem::ShowDimPanel() {
    if (dimPanel) dimPanel->Show();
}

void MachineItem::HideDimPanel() {
    if (dimPanel) dimPanel->Hide();
}

// --- What the machine shows before it stops on something great

void SlotMachine::SetupSignalEffect() {
    signalEffect = GetObject().GetBelow<SignalEffect>(true);
    if (signalEffect) signalEffect->StopAll();
}

Routine SlotMachine::WaitForSpinSignalEffect() {
    if (isBuyFetureSpin && ignoreSpinSignalEffectOnBuyFeature) co_return;
    if (signalEffect && signalEffect->GetObject().Active()) co_await signalEffect->Play(SignalPosition::Spin);
}

Routine SlotMachine::WaitForBigwinSignalEffect() {
    if (signalEffect) co_await signalEffect->Play(SignalPosition::BigWin);
}

}  // namespace slots
