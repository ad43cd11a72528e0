#include "slots/framework/bar/auto_spin/auto_spin_setting_block_panel.h"

#include "slots/framework/bar/bottom_ui.h"

namespace slots {

engine::Ref<engine::Widget> AutoSpinSettingBlockPanel::RaycastTarget(const BottomUI& bar,
                                                                     engine::Vec2 place) {
    for (const engine::Ref<engine::Button>& button : {bar.GetSpinButton(), bar.GetStopButton()}) {
        if (!button || !button->GetObject().ActiveInTree()) continue;
        if (button->Hits(button->GetObject().ToWorld().Inverse().Apply(place))) return button.Get();
    }
    return {};
}

void AutoSpinSettingBlockPanel::OnGesture(const engine::Gesture& gesture) {
    const engine::Ref<BottomUI> bar = GetObject().GetAbove<BottomUI>();
    if (!bar) return;
    const engine::Ref<engine::Widget> here = RaycastTarget(*bar, gesture.position);
    if (gesture.kind == engine::Gesture::Kind::Press) {
        target = here;
        return;
    }
    const bool meant = target && here.Get() == target.Get();
    target = nullptr;
    bar->CloseSetting();
    if (meant) bar->OnSpinButtonClick();
}

}  // namespace slots
