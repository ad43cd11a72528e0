#include "engine/ui/layout.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/stage/dim_panel.h"
#include "slots/framework/stage/signal_effect.h"

namespace slots {

using engine::Routine;

// The machine's own, or the common one. That lies in the grid, over which its winners are lifted.
engine::Ref<DimPanel> MachineItem::SetupDimPannel() {
    const engine::Ref<ReelGroup> grid = GetReelGroup();
    for (const engine::Ref<DimPanel>& panel : GetObject().GetAllBelow<DimPanel>(true)) {
        const engine::Ref<ReelGroup> around = panel->GetObject().GetAbove<ReelGroup>();
        if (!around || around == grid) return panel;
    }
    if (!dimPanelAutoSetup) return {};
    return engine::Layouts::Build("CommonDimPanel", grid->GetObject())->Get<DimPanel>();
}

void MachineItem::ShowDimPanel() {
    if (const auto panel = SetupDimPannel()) panel->Show();
}

void MachineItem::HideDimPanel() {
    if (const auto panel = SetupDimPannel()) panel->Hide();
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
