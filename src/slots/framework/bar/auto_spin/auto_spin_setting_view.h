#pragma once

#include "engine/ui/button.h"
#include "slots/framework/bar/auto_spin/auto_spin_condition_ui.h"
#include "slots/framework/bar/auto_spin/auto_spin_play_mode_ui.h"
#include "slots/framework/bar/auto_spin/base_auto_spin_setting_view.h"

namespace slots {

// The panel with all conditions of auto play. What wasn't started is forgotten when it closes.
class AutoSpinSettingView : public BaseAutoSpinSettingView {
public:
    void StartAutoSpin();
    void StopAutoSpin() { Apply(false, false); }
    void ResetAutoSpin();
    void SetSpinCount(int32 count);  // a shortcut, without starting
    void Close();
    AutoSpinPlayModeUI& PlayModeUI() const { return *playModeUI; }

    void OnShown() override;
    void OnFrame() override;

protected:
    void OnInitialize() override;

private:
    void UdpateAllConditions();
    void KeepEdits();
    void DiscardEdits();

    engine::Ref<engine::Button> startButton, stopButton, clearButton;
    engine::Ref<AutoSpinConditionUI> spinConditionUI, coinUpConditionUI, coinDownConditionUI,
        multipleWinConditionUI, timeConditionUI, featureConditionUI;
    engine::Ref<AutoSpinPlayModeUI> playModeUI;
    std::vector<engine::Ref<AutoSpinConditionUI>> conditionList;
    std::vector<EditConditionValue> kept;  // of each, as it was when the panel opened or auto play started
    EXPOSE(AutoSpinSettingView, startButton, stopButton, clearButton, spinConditionUI, coinUpConditionUI,
           coinDownConditionUI, multipleWinConditionUI, timeConditionUI, featureConditionUI, playModeUI,
           StartAutoSpin, StopAutoSpin, ResetAutoSpin, SetSpinCount, Close)
};

}  // namespace slots
