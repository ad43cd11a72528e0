/*
 * Connects each condition of auto play to its row, and passes start and stop to the bar through
 * Apply. The rows edit the conditions directly, so the view keeps a copy of the edited values in
 * kept. It is taken when the panel is shown, started or reset, and DiscardEdits puts it back when
 * the bar reports that the settings closed.
 */
#include "slots/framework/bar/auto_spin/auto_spin_setting_view.h"

#include "slots/framework/bar/bottom_ui.h"

namespace slots {

void AutoSpinSettingView::OnInitialize() {
    const std::pair<engine::Ref<AutoSpinConditionUI>, AutoPlayCondition*> rows[] = {
        {spinConditionUI, &info->spinCountCondition},
        {coinUpConditionUI, &info->coinUpCondition},
        {coinDownConditionUI, &info->coinDownCondition},
        {multipleWinConditionUI, &info->multipleWinCondition},
        {timeConditionUI, &info->timeCondition},
        {featureConditionUI, &info->featureCondition}};
    for (const auto& [row, condition] : rows) {
        // A panel may leave out rows. conditionList holds just those that exist, and kept follows
        // its order.
        if (!row) continue;
        row->Initialize(*info, *condition);
        conditionList.push_back(row);
    }
    if (playModeUI) playModeUI->Initialize(*info);
    if (const engine::Ref<BottomUI> bar = GetObject().GetAbove<BottomUI>())
        bar->OnAutoPlaySettingClose.Add(this, &AutoSpinSettingView::DiscardEdits);
}

void AutoSpinSettingView::UdpateAllConditions() {
    for (const engine::Ref<AutoSpinConditionUI>& row : conditionList) row->UpdateAll();
}

void AutoSpinSettingView::OnShown() {
    Component::OnShown();
    UdpateAllConditions();
    KeepEdits();
}

void AutoSpinSettingView::StartAutoSpin() {
    // Must come before Apply, which asks the bar to close the panel: closing runs DiscardEdits,
    // and an older copy would undo what was just started.
    KeepEdits();
    Apply(true, true);
}

void AutoSpinSettingView::KeepEdits() {
    kept.clear();
    for (const engine::Ref<AutoSpinConditionUI>& row : conditionList)
        kept.push_back(row->Condition().EditValue());
}

// Else a long press on the bar's button would start paid spins that the player has only looked at.
void AutoSpinSettingView::DiscardEdits() {
    // Typing ends first, because the end of it can still edit the condition and would otherwise
    // overwrite the restored value.
    for (const engine::Ref<AutoSpinConditionUI>& row : conditionList) row->EndTyping();
    // Runs over kept, which is empty until the panel has been shown, so an earlier close restores
    // nothing.
    for (size_t i = 0; i < kept.size(); ++i) {
        AutoPlayCondition& condition = conditionList[i]->Condition();
        // A condition whose applied state is on doesn't get the kept values back; only its pending
        // edit is cancelled.
        if (!condition.AppliedValue().isOn) condition.Edit(kept[i].isOn, kept[i].value);
        condition.CancelEdit();
    }
}

void AutoSpinSettingView::OnFrame() {
    if (!info) return;
    const bool runs = info->IsOnWithApply();
    if (startButton->Interactable() != info->IsOnWithoutApply())
        startButton->SetInteractable(info->IsOnWithoutApply());
    startButton->Show(!runs);
    stopButton->Show(runs);
}

void AutoSpinSettingView::ResetAutoSpin() {
    StopAutoSpin();
    info->ClearAll(true);
    UdpateAllConditions();
    // The cleared values become the new copy, or closing the panel would bring back those from
    // before the reset.
    KeepEdits();
}

void AutoSpinSettingView::SetSpinCount(int32 count) {
    info->spinCountCondition.Edit(true, count);
    if (info->IsOnWithApply()) info->spinCountCondition.Apply();
}

void AutoSpinSettingView::Close() {
    if (const engine::Ref<BottomUI> bar = GetObject().GetAbove<BottomUI>()) bar->CloseSetting();
}

}  // namespace slots
