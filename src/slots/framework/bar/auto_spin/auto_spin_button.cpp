/*
 * Ties the auto spin button to the slot machine. A release opens or closes the settings, while a
 * hold starts or stops auto spin with the conditions set there. The looks follow the machine and
 * its auto play conditions through events, so the handlers change the state and leave most of the
 * drawing to the callbacks. OnFirstRun must have found its BottomUI before any of this works.
 */
#include "slots/framework/bar/auto_spin/auto_spin_button.h"

#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

void AutoSpinButton::OnFirstRun() {
    bottomUI = GetObject().GetAbove<BottomUI>();
    // Without a BottomUI above it nothing is connected, and machine and autoPlayInfo stay unset.
    if (!bottomUI) return engine::LogError("해당 컴포넌트는 BottomUI 컴포넌트 하위 객체에서만 사용 가능함.");
    button = GetObject().Get<engine::Button>();
    holdButton = GetObject().Get<UIHoldButton>();
    if (!holdButton) holdButton = &GetObject().Add<UIHoldButton>();
    // With holding enabled, the release that ends a hold is skipped; otherwise it would also
    // toggle the settings.
    holdButton->skipReleaseWhenHoldTriggerd = useHold;
    holdButton->ignoreInteractable = false;
    holdButton->holdTriggerTime = useHold ? holdTriggerTime : 0;
    holdButton->OnButtonRelease.Add(this, &AutoSpinButton::OnButtonRelease);
    holdButton->OnButtonHold.Add(this, &AutoSpinButton::OnButtonHold);
    if (stopButton) stopButton->Clicked.Add(this, &AutoSpinButton::OnStopButtonClickHandler);

    machine = &bottomUI->GetSlotMachine();
    autoPlayInfo = &machine->Info().AutoPlay();
    // Each spin changes the count that is left, so the display is renewed as one starts.
    machine->OnStateChange.Add(this, [this](const std::string& state) {
        if (state == "SpinStartState") UpdateDisplay();
    });
    machine->OnAutoSpin.Add(this, [this](bool) {
        UpdateDisplay();
        UpdateStopButton();
    });
    SpinCountCondition& spins = autoPlayInfo->spinCountCondition;
    spins.onApply.Add(this, [this](const AppliedConditionValue&) { UdpateText(); });
    spins.onUpdate.Add(this,
                       [this](const AppliedConditionValue&, const EditConditionValue&) { UdpateText(); });
    // Clearing the count can also switch off the effect, so this redraws everything and not just
    // the text.
    spins.onClear.Add(
        this, [this](bool, const AppliedConditionValue&, const EditConditionValue&) { UpdateDisplay(); });
    autoPlayInfo->playModeCondition.onEdit.Add(this, [this](const EditConditionValue&) { UpdateDisplay(); });
    // The events report changes only, so the state at the start has to be drawn by hand.
    UpdateDisplay();
    UpdateStopButton();
    bottomUI->UpdateButtons();
}

void AutoSpinButton::SetInteractable(bool isOn) {
    // The hold button is looked up in OnFirstRun, so a call before that does nothing.
    if (holdButton) holdButton->SetInteractable(isOn);
}

void AutoSpinButton::OnButtonRelease() {
    if (bottomUI->IsSettingOpen())
        bottomUI->CloseSetting();
    else
        bottomUI->OpenSetting();
}

// Holding turns auto spin the other way. To start, the edited conditions are applied first, since
// the check after it looks at applied ones. If none is on, the hold acts like a release and auto
// spin stays off.
void AutoSpinButton::OnButtonHold() {
    const bool start = !machine->AutoSpin();
    if (start) {
        autoPlayInfo->ApplyAll();
        if (!autoPlayInfo->IsOnWithApply()) return OnButtonRelease();  // nothing is set yet
    }
    bottomUI->CloseSetting();
    machine->SetAutoSpin(start);
}

void AutoSpinButton::OnStopButtonClickHandler() {
    if (autoPlayInfo->IsOnWithApply()) machine->SetAutoSpin(false);
}

// --- Looks

void AutoSpinButton::UpdateDisplay() {
    const PlayMode mode = autoPlayInfo->playModeCondition.GetPlayMode(false);
    const std::string& style = mode == PlayMode::Fast    ? fastAutoDisplay
                               : mode == PlayMode::Turbo ? turboAutoDisplay
                                                         : normalAutoDisplay;
    // Each play mode has its own style, and "-play" picks its variant for a running auto spin.
    if (button) button->SetStyle(style + (machine->AutoSpin() ? "-play" : ""));
    if (effect) effect->SetActive(autoPlayInfo->IsOnWithApply());
    UdpateText();
}

void AutoSpinButton::UdpateText() {
    if (!spinText) return;
    const SpinCountCondition& spins = autoPlayInfo->spinCountCondition;
    // Without an applied spin count the text is hidden, even if another condition keeps auto spin
    // on.
    spinText->Show(spins.IsOnWithApply());
    if (spins.IsOnWithApply())
        spinText->Set(spins.IsInfinitySpins() ? "∞" : std::to_string(spins.AppliedValue().value));
}

void AutoSpinButton::UpdateStopButton() {
    const bool runs = machine->AutoSpin();
    if (stopButton) stopButton->SetInteractable(runs);
    // An unlock still waiting from an earlier stop is dropped. If auto spin restarted within the
    // delay, it would otherwise free the objects in the middle of the run.
    CancelCalls("unlock");
    if (runs) return SetStopButtonObjectListInteractable(false);
    // Locking is immediate, but unlocking waits for the delay in game time, so a tap meant for the
    // stop button doesn't reach these objects right after the stop.
    After(
        stopButtonObjectOnDelay, [this] { SetStopButtonObjectListInteractable(true); },
        engine::CallClock::Game, "unlock");
}

void AutoSpinButton::SetStopButtonObjectListInteractable(bool isOn) {
    // Empty entries in the list are skipped.
    for (const engine::Ref<engine::AlphaGroup>& group : stopButtonObjectList)
        if (group) group->SetTakesInput(isOn);
}

}  // namespace slots
