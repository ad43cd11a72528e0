/*
 * Closes the settings on a touch beside them and passes the touch on as a spin where it was meant
 * as one. A press stores what lies under it, and the release compares that with what lies there
 * then.
 */
#include "slots/framework/bar/auto_spin/auto_spin_setting_block_panel.h"

#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/bar/spin_panel.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

using engine::Gesture;

engine::Ref<engine::Widget> AutoSpinSettingBlockPanel::RaycastTarget(const BottomUI& bar,
                                                                     engine::Vec2 place) {
    const engine::Ref<engine::Control> targets[] = {
        bar.GetSpinButton().Get(), bar.GetStopButton().Get(),
        bar.GetSlotMachine().GetObject().GetBelow<SpinPanel>().Get()};
    for (const engine::Ref<engine::Control>& target : targets) {
        // Hidden controls are passed over, so the first active one that is hit wins.
        if (!target || !target->GetObject().ActiveInTree()) continue;
        if (target->Hits(target->GetObject().ToWorld().Inverse().Apply(place))) return target.Get();
    }
    return {};
}

void AutoSpinSettingBlockPanel::OnGesture(const Gesture& gesture) {
    if (gesture.kind == Gesture::Kind::Exit) return void(target = nullptr);  // another finger has acted
    const engine::Ref<BottomUI> bar = GetObject().GetAbove<BottomUI>();
    if (!bar) return;
    const engine::Ref<engine::Widget> here = RaycastTarget(*bar, gesture.position);
    if (gesture.kind == Gesture::Kind::Press) {
        target = here;
        return;
    }
    // Press and release must meet the same target. Sliding from the spin button to the reels, or
    // touching neither, only closes the settings.
    const bool meant = target && here.Get() == target.Get();
    target = nullptr;
    bar->CloseSetting();
    if (meant) bar->OnSpinButtonClick();
}

}  // namespace slots
