/*
 * Ties the toggle, input field and step buttons of one settings row to one AutoPlayCondition. What
 * the player does becomes an edit of the condition, and is applied at once if auto play runs; the
 * events of the condition then bring the value back to the widgets through ShowValue. The
 * condition holds values in its own units, and only reading and writing the field goes through the
 * currency exchange. Initialize has to run before anything else, since the other methods use the
 * two pointers it stores.
 */
#include "slots/framework/bar/auto_spin/auto_spin_condition_ui.h"

#include "engine/anim/tween.h"
#include "engine/data/numbers.h"
#include "engine/ui/alpha_group.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

constexpr float kFirstHoldTime = 0.3f, kDisabledAlpha = 0.4f;

void AutoSpinConditionUI::Initialize(AutoPlayInfo& autoPlay, AutoPlayCondition& ofRow) {
    autoPlayInfo = &autoPlay;
    condition = &ofRow;
    ReadLists();
    const auto showEdited = [this](const EditConditionValue& value) { ShowValue(value.isOn, value.value); };
    const auto showApplied = [this](const AppliedConditionValue& value) {
        ShowValue(value.isOn, value.value);
        // Only an applied value that is on makes the toggle pop: it jumps to 1.2 times its size
        // and eases back to 1 in 0.3 seconds.
        if (!toggle || !value.isOn) return;
        toggle->GetObject().SetScale(1.2f);
        Animate(toggle->GetObject(), engine::Tween::Scale(1),
                {.seconds = 0.3, .ease = engine::Ease::OutBack});
    };
    ofRow.onClear.Add(this, [=](bool, const AppliedConditionValue&, const EditConditionValue& edited) {
        showEdited(edited);
    });
    ofRow.onEdit.Add(this, showEdited);
    ofRow.onUpdate.Add(
        this, [=](const AppliedConditionValue&, const EditConditionValue& edited) { showEdited(edited); });
    ofRow.onApply.Add(this, showApplied);
    // After a cancelled edit the applied value may be the one to show, so UpdateAll chooses again
    // instead of taking the edited one.
    ofRow.onEditCancel.Add(this,
                           [this](const AppliedConditionValue&, const EditConditionValue&) { UpdateAll(); });
    // A moved limit redraws only the buttons; the text in the field stays until the next
    // ShowValue.
    ofRow.onMinValueChange.Add(this, [this](int64) { UpdateButtons(); });
    ofRow.onMaxValueChange.Add(this, [this](int64) { UpdateButtons(); });

    if (toggle) toggle->Changed.Add(this, &AutoSpinConditionUI::OnToggleValueChnaged);
    SetUpStepButton(upButton, true);
    SetUpStepButton(downButton, false);
    if (inputField) {
        inputField->Changed.Add(this, &AutoSpinConditionUI::OnInputFieldTextChanged);
        inputField->Ended.Add(this, &AutoSpinConditionUI::OnInputFieldTextEndEdit);
    }
    UpdateAll();
    // A disabled row is still filled and connected, then dimmed and closed to input. This is
    // decided once, here.
    if (ofRow.enabled) return;
    auto group = GetObject().Get<engine::AlphaGroup>();
    if (!group) group = &GetObject().Add<engine::AlphaGroup>();
    group->SetOpacity(kDisabledAlpha);
    group->SetTakesInput(false);
}

// Appends to the lists in steps, so a second run would double their entries.
void AutoSpinConditionUI::ReadLists() {
    steps.mode = valueMode;
    // The step is set in the currency that the player sees, while Tap adds it to a value in the
    // condition's units.
    steps.valueStep =
        enableCurrencyExchange ? SlotMachineUtils::ReverseCurrencyExchange(valueStep) : valueStep;
    steps.holdValueStep = holdValueStep;
    steps.startDigitShiftIndex = startDigitShiftIndex;
    for (const std::string& item : valueList) {
        if (const auto value = engine::ReadNumber<int64>(item))
            steps.list.push_back(*value);
        else
            engine::LogError("valueList에는 숫자만 등록 할 수 있습니다.");
    }
    // "10:1" is cut at index 2 into 10 ticks and a step of 1. Hold uses that step for the ticks
    // below 10.
    for (const std::string& item : holdCountInfo) {
        const size_t colon = std::min(item.find(':'), item.size() - 1);
        steps.holdCounts.emplace_back(engine::NumberOr0<int64>(item.substr(0, colon)),
                                      engine::NumberOr0<int64>(item.substr(colon + 1)));
    }
}

void AutoSpinConditionUI::SetUpStepButton(engine::Ref<UIHoldButton> button, bool isUp) {
    if (!button) return;
    button->holdTriggerTime = kFirstHoldTime;
    button->continuousHoldTriggerTime = coutinuousHoldTime;
    button->skipReleaseWhenHoldTriggerd = true;
    button->ignoreInteractable = false;
    // Each press has to reset the ticks, or a new hold would go on at the speed and from the start
    // value of the last one.
    button->OnButtonPress.Add(this, [this] { steps.StartPress(); });
    button->OnButtonRelease.Add(this, [this, isUp] { OnButtonRelease(isUp); });
    button->OnButtonHold.Add(this, [this, isUp] { OnButtonHold(isUp); });
}

// --- What it shows

void AutoSpinConditionUI::UpdateAll() {
    const AppliedConditionValue& applied = condition->AppliedValue();
    const EditConditionValue& edited = condition->EditValue();
    // Both parts come from the same side, so an applied value is never shown with an edited on
    // state.
    ShowValue(applied.isActive ? applied.isOn : edited.isOn, applied.isActive ? applied.value : edited.value);
}

void AutoSpinConditionUI::ShowValue(bool isOn, int64 value) {
    if (toggle) toggle->SetSilent(isOn);
    if (inputField) {
        const bool highest = !maxValueDisplay.empty() && value >= condition->MaxValue();
        // A focused field keeps its text, so that an update from the condition doesn't overwrite
        // what is being typed.
        if (!inputField->Focused()) inputField->SetSilent(highest ? maxValueDisplay : Written(value));
        // The field looks disabled only if the condition is off both as applied and as edited.
        inputField->SetDisabledLook(!condition->AppliedValue().isOn && !condition->EditValue().isOn);
    }
    UpdateButtons();
}

int64 AutoSpinConditionUI::Shown(int64 value) const {
    return enableCurrencyExchange ? SlotMachineUtils::CurrencyExchange(value) : value;
}

std::string AutoSpinConditionUI::Written(int64 value) const { return StringUtils::ToComma(Shown(value)); }

void AutoSpinConditionUI::UpdateButtons() {
    if (!upButton || !downButton) return;
    // The edited value counts here, even if the row shows the applied one, because taps and holds
    // start from the edited one.
    const int64 value = condition->EditValue().value;
    downButton->SetInteractable(value > condition->MinValue());
    upButton->SetInteractable(value < condition->MaxValue());
}

// --- What the player changes

void AutoSpinConditionUI::ApplyIfRunning() {
    if (autoPlayInfo->IsOnWithApply()) condition->Apply();
}

// Changing the value also turns the condition on. Callers may pass a value beyond the limits, as
// it is clamped here.
void AutoSpinConditionUI::Edit(int64 value) {
    condition->Edit(true, condition->ClampValue(value));
    ApplyIfRunning();
}

void AutoSpinConditionUI::OnToggleValueChnaged(bool isOn) {
    condition->EditIsOn(isOn);
    ApplyIfRunning();
}

// Keeps the digits and drops the rest, so "1,250" gives 1250. The result is in shown units and at
// most the shown maximum.
int64 AutoSpinConditionUI::ReadShown(const std::string& text) const {
    const int64 most = Shown(condition->MaxValue());
    std::string digits;
    for (const char letter : text)
        if (letter >= '0' && letter <= '9') digits += letter;
    // The text for the highest value may have no digits, and still has to be read back as the
    // maximum. An empty text must not match an empty maxValueDisplay.
    if (digits.empty()) return !text.empty() && text == maxValueDisplay ? most : -1;
    // More digits than fit are more than any limit.
    return std::min(engine::ReadNumber<int64>(digits).value_or(most), most);
}

// Rewrites the text at each change: "1250" becomes "1,250", a number above the maximum becomes the
// maximum, and a text without digits is cleared.
void AutoSpinConditionUI::OnInputFieldTextChanged(const std::string& text) {
    const int64 typed = ReadShown(text);
    inputField->SetSilent(typed < 0 ? std::string() : StringUtils::ToComma(typed));
}

void AutoSpinConditionUI::OnInputFieldTextEndEdit(const std::string& text) {
    const int64 typed = ReadShown(text);
    // A field left without a number falls back to the minimum.
    const int64 value = typed < 0                ? condition->MinValue()
                        : enableCurrencyExchange ? SlotMachineUtils::ReverseCurrencyExchange(typed)
                                                 : typed;
    // In List mode a typed value snaps to an entry: with 10, 20 and 50, typing 30 gives 20.
    Edit(valueMode == ValueMode::List ? steps.FromList(value, 0) : value);
    UpdateAll();
}

void AutoSpinConditionUI::OnButtonRelease(bool isUp) {
    steps.StartPress();
    Edit(steps.Tap(condition->EditValue().value, Balance(), isUp));
}

void AutoSpinConditionUI::OnButtonHold(bool isUp) {
    // UpdateButtons turns the button off when the hold reaches a limit. The ticks then start over,
    // so a hold that can go on later begins slowly again.
    if (!(isUp ? upButton : downButton)->GetInteractable()) return steps.StartPress();
    Edit(steps.Hold(condition->EditValue().value, Balance(), isUp));
}

}  // namespace slots
