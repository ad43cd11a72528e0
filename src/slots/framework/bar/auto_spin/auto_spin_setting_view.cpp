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
        if (!row) continue;
        row->Initialize(*info, *condition);
        conditionList.push_back(row);
    }
    if (playModeUI) playModeUI->Initialize(*info);
}

void AutoSpinSettingView::UdpateAllConditions() {
    for (const engine::Ref<AutoSpinConditionUI>& row : conditionList) row->UpdateAll();
}

void AutoSpinSettingView::OnShown() {
    Component::OnShown();
    UdpateAllConditions();
}

void AutoSpinSettingView::OnHidden() {
    Component::OnHidden();
    for (const engine::Ref<AutoSpinConditionUI>& row : conditionList)
        if (row) row->Condition().CancelEdit();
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
}

void AutoSpinSettingView::SetSpinCount(int32 count) {
    info->spinCountCondition.Edit(true, count);
    if (info->IsOnWithApply()) info->spinCountCondition.Apply();
}

void AutoSpinSettingView::Close() {
    if (const engine::Ref<BottomUI> bar = GetObject().GetAbove<BottomUI>()) bar->CloseSetting();
}

}  // namespace slots
