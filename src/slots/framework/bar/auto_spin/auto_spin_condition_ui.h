#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "slots/framework/bar/auto_spin/value_steps.h"
#include "slots/framework/bar/widgets/hold_button.h"
#include "slots/framework/info/auto_play_info.h"

namespace slots {

// One row of the auto play settings: whether the condition is on, and its value. While auto play runs, each
// change counts at once.
class AutoSpinConditionUI : public engine::Component {
public:
    void Initialize(AutoPlayInfo& autoPlay, AutoPlayCondition& condition);
    AutoPlayCondition& Condition() const { return *condition; }
    void UpdateAll();
    void EndTyping() { inputField->Unfocus(); }

private:
    void SetUpStepButton(engine::Ref<UIHoldButton> button, bool isUp);
    void ReadLists();
    void ShowValue(bool isOn, int64 value);
    void UpdateButtons();
    void Edit(int64 value);
    void ApplyIfRunning();
    void OnToggleValueChnaged(bool isOn);
    void OnInputFieldTextChanged(const std::string& text);
    void OnInputFieldTextEndEdit(const std::string& text);
    void OnButtonRelease(bool isUp);
    void OnButtonHold(bool isUp);
    int64 Balance() const { return autoPlayInfo->coinUpCondition.GetCoins(); }
    int64 Shown(int64 value) const;  // what he reads and types for a value
    std::string Written(int64 value) const;
    int64 ReadShown(const std::string& text) const;  // below 0 without a digit

    engine::Ref<engine::Toggle> toggle;
    engine::Ref<UIHoldButton> upButton, downButton;
    engine::Ref<engine::InputField> inputField;
    std::string maxValueDisplay;  // in place of the highest value
    bool enableCurrencyExchange = false;
    ValueMode valueMode = ValueMode::General;
    int64 valueStep = 1, holdValueStep = 1, startDigitShiftIndex = 2;
    float coutinuousHoldTime = 0.03f;
    std::vector<std::string> valueList;
    std::vector<std::string> holdCountInfo;  // "10:1,20:5": ticks, and the step up to them

    AutoPlayInfo* autoPlayInfo = nullptr;
    AutoPlayCondition* condition = nullptr;
    ValueSteps steps;
    EXPOSE(AutoSpinConditionUI, toggle, upButton, downButton, inputField, maxValueDisplay,
           enableCurrencyExchange, valueMode, valueStep, holdValueStep, startDigitShiftIndex,
           coutinuousHoldTime, valueList, holdCountInfo)
};

}  // namespace slots
