// What can be pressed now, and what a press does.
#include "engine/ui/ui.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/bar/spin_panel.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

bool BottomUI::IsAutoSpin() const { return slotMachine->Info().AutoPlay().IsOnWithApply(); }

// A new spin that costs the bet.
bool BottomUI::OffersPaidSpin() const {
    const SlotMachineInfo& info = slotMachine->Info();
    const std::string& state = slotMachine->CurrentState();
    // EnterState counts too, so the spin button works as soon as the machine is entered, while
    // UpdateBetControls still keeps the bet locked in that state.
    return (state == "IdleState" || state == "EnterState") && !info.IsFreespin && !info.IsLinkRespin &&
           !info.IsRespin;
}

// The first test that holds decides, so the order is the rule: the machine's own spin UI goes
// before auto play, auto play before free spins, and only then do the other flags and the state
// count. For example, an idle machine with auto play on returns before the paid branch, so
// enableSpinButton stays false and the bet buttons are locked.
BottomUI::SpinArea BottomUI::FindSpinArea() {
    const SlotMachineInfo& info = slotMachine->Info();
    const std::string& state = slotMachine->CurrentState();
    if (useSpinUiForSlotMachine) return SpinArea::Stop;
    if (IsAutoSpin()) return autoStopButton ? SpinArea::AutoStop : SpinArea::Stop;
    // IsFreespinEnd alone doesn't count in IdleState; otherwise it would keep the next paid spin
    // from being offered there.
    if (info.IsFreespin || info.IsFreespinStart || (info.IsFreespinEnd && state != "IdleState"))
        return SpinArea::Stop;
    // While the reels are stopping, flags for what comes next are passed over, so that the current
    // spin can still be stopped.
    if (state != "SpinStopState") {
        if (info.IsFreeChoiceStart || info.IsExtraSpin) return SpinArea::Spin;
        if (info.IsLinkRespinStart || info.IsExtraLinkRespin) return SpinArea::SpinOff;
    }
    if (OffersPaidSpin()) {
        enableSpinButton = true;
        return SpinArea::Spin;
    }
    if (state == "SpinStartState") return SpinArea::SpinOff;  // the server hasn't answered yet
    if (state == "SpinStopState") return enableForceStop ? SpinArea::SpinOff : SpinArea::Stop;
    // A win's show can be cut short once it has begun, and not the wait before it.
    return enableSkip && state != "HitState" ? SpinArea::Spin : SpinArea::SpinOff;
}

// Only SpinArea::Spin makes the spin button pressable. SpinOff shows the same button but leaves it
// dead, so the place is never empty while the player waits.
void BottomUI::ShowSpinArea(SpinArea area) {
    const bool auto_stop = area == SpinArea::AutoStop, stop = area == SpinArea::Stop;
    const bool pays = !auto_stop && !(stop && stopButton);
    // The reels are pressed in its place: a tap that was meant to stop them pays for no spin.
    if (pays && !spinButton->GetObject().Active())
        if (const auto reels = slotMachine->GetObject().GetBelow<SpinPanel>())
            engine::Ui::Get().input.Renew(&reels->GetObject());
    // Has to come after the check above, which looks for the moment when the spin button returns;
    // after this call the button would already count as active.
    spinButton->Show(pays);
    spinButton->SetInteractable(area == SpinArea::Spin);
    stopButton->Show(stop);
    stopButton->SetInteractable(stop);
    if (!autoStopButton) return;
    autoStopButton->Show(auto_stop);
    if (!auto_stop) return;
    autoStopButton->SetInteractable(true);
    const SpinCountCondition& spins = slotMachine->Info().AutoPlay().spinCountCondition;
    const int64 left = spins.AppliedValue().value;
    // With 25 spins left the text is "25". It is empty when no number of spins is applied or none
    // is left, and the test for 0 comes before the one for an endless run.
    autoSpinCountText->Set(!spins.IsOnWithApply() || left == 0 ? ""
                           : spins.IsInfinitySpins()           ? "∞"
                                                               : std::to_string(left));
}

void BottomUI::UpdateBetControls() {
    // Relies on FindSpinArea having run in the same update, as that is where enableSpinButton is
    // set.
    const bool free = enableSpinButton && !isSettingOpen && slotMachine->CurrentState() != "EnterState";
    const bool average = slotMachine->Info().HasAverageTotalBet();
    // At the lowest bet only the down button goes off, and at the highest only the up button.
    // While an average bet holds, both are off and the image stands in for the amount.
    betDownButton->SetInteractable(free && !average && !slotMachine->IsFirstTotalBet());
    betUpButton->SetInteractable(free && !average && !slotMachine->IsLastTotalBet());
    maxBetButton->SetInteractable(free && MaxChangesBet());
    ExternalIconContainerInteractable(free);
    if (averageBetImage) {
        averageBetImage->SetActive(average);
        totalBetText->Show(!average);
    }
    if (betFreeRoot) totalBetFreeText->Show(!average);
}

void BottomUI::UpdateKenoButtons() {
    const SlotMachineInfo& info = slotMachine->Info();
    // Stricter than OffersPaidSpin: EnterState isn't enough, and auto play or the machine's own
    // spin UI also locks the two buttons.
    const bool free = slotMachine->CurrentState() == "IdleState" && !useSpinUiForSlotMachine &&
                      !IsAutoSpin() && !info.IsFreespin && !info.IsLinkRespin && !info.IsRespin;
    quickPickButton->SetInteractable(free);
    eraseButton->SetInteractable(free);
}

// A press opens the settings; a longer one starts or stops what is set there.
void BottomUI::UpdateAutoModeButton() {
    if (!autoModeButton) return;
    const AutoPlayInfo& play = slotMachine->Info().AutoPlay();
    // In the middle of a spin the panel may be barred from opening, but with auto play running the
    // button stays pressable so that it can still be stopped. enableAutoMode overrules all of
    // this.
    const bool doesSomething =
        isSettingOpen || CanOpenSetting() || play.IsOnWithApply() || play.IsOnWithoutApply();
    autoModeButton->SetInteractable(enableAutoMode && doesSomething);
}

void BottomUI::UpdateButtons() {
    if (!slotMachine) return engine::LogError("Please Initialize first.");
    // Cleared before FindSpinArea, which only ever sets it to true; without this a paid spin once
    // offered would keep the bet buttons open during the spin.
    enableSpinButton = false;
    ShowSpinArea(FindSpinArea());
    UpdateBetControls();
    // Must follow ShowSpinArea, which would switch the shown button on again.
    if (isSettingOpen)
        for (const engine::Ref<engine::Button>& button : {spinButton, stopButton, autoStopButton})
            button->SetInteractable(false);
    if (isKenoMode) UpdateKenoButtons();
    UpdateAutoModeButton();
}

// Answers for the button that stands in the place. If the spin button is away, a visible stop
// button is enough for true. While auto stop is shown both are hidden, and the answer is false.
bool BottomUI::GetSpinButtonInteractable() const {
    const auto shown = [](const engine::Ref<engine::Button>& button) {
        return button && button->GetObject().ActiveInTree();
    };
    return shown(spinButton) ? spinButton->Interactable() : shown(stopButton);
}

bool BottomUI::GetAutoSpinButtonInteractable() const {
    return autoStopButton && autoStopButton->Interactable() && autoStopButton->GetObject().ActiveInTree();
}

// The host's icon follows its own rules.
void BottomUI::ExternalIconContainerInteractable(bool value) {
    if (!externalIcon && paytableButton) paytableButton->SetInteractable(value);
}

// --- Presses

void BottomUI::OnSpinButtonClick() {
    if (isSettingOpen) return CloseSetting();
    OnSpinStart.Raise();
}

void BottomUI::OnBetUpButtonClick() {
    if (slotMachine->IsLastTotalBet()) return OnFailedChangeTotalBet.Raise(TotalBetErrorType::Over);
    OnTotalBetChange.Raise(slotMachine->GetNextTotalBet());
}

void BottomUI::OnBetDownButtonClick() {
    if (slotMachine->IsFirstTotalBet()) return OnFailedChangeTotalBet.Raise(TotalBetErrorType::Under);
    OnTotalBetChange.Raise(slotMachine->GetPrevTotalBet());
}

// Also down to what the balance still covers.
bool BottomUI::MaxChangesBet() const {
    const int64 highest = slotMachine->GetMaxTotalBet();
    // At a bet of 500, a maximum of 200 gives true and lowers the bet, and a maximum of 500 gives
    // false. A maximum of 0 also gives false, so a bet of 0 is never asked for.
    return highest != 0 && highest != slotMachine->GetCurrentTotalBet();
}

void BottomUI::OnBetMaxButtonClick() {
    if (MaxChangesBet()) OnTotalBetChange.Raise(slotMachine->GetMaxTotalBet());
    OnMaxbet.Raise();
}

void BottomUI::OnAutoStopButtonClick(bool clear) {
    CloseSetting();
    if (!IsAutoSpin()) return;
    // Cleared before the machine is told, so that whatever SetAutoSpin sets off finds the settings
    // already cleared.
    slotMachine->Info().AutoPlay().ClearAll(clear);
    slotMachine->SetAutoSpin(false);
}

// The event is held by reference until the delay is over, so it has to live at least that long.
void BottomUI::InvokeCommonEventWithDelay(const engine::Event<>& event, float delay) {
    After(delay, [&event] { event.Raise(); });
}

// --- The panel of auto play, which slides up from the bar

bool BottomUI::CanOpenSetting() const {
    return settingView && (!settingOnlyOpenInIdle || slotMachine->CurrentState() == "IdleState");
}

void BottomUI::OpenSetting() {
    if (isSettingOpen || !CanOpenSetting()) return;
    isSettingOpen = true;
    PauseSpinButtonLightAnimation();
    if (settingBlock) settingBlock->SetActive(true);
    // With the default 0.2 seconds, a panel closed and opened again after 0.1 would otherwise be
    // hidden by the pending call 0.1 seconds later.
    CancelCalls("hide setting");
    settingView->GetObject().SetActive(true);
    if (settingPanel) {
        const float height = settingPanel->Size().y;
        // Starts one panel height below its place: a panel 300 high begins at y = -300 and slides
        // up to 0.
        settingPanel->SetAnchoredPosition({settingPanel->AnchoredPosition().x, -height});
        Animate(*settingPanel, engine::Tween::Y(0), {.seconds = 0.3, .ease = engine::Ease::OutCubic});
    }
    UpdateButtons();
    OnAutoPlaySettingOpen.Raise();
}

void BottomUI::CloseSetting() {
    if (!isSettingOpen) return;
    isSettingOpen = false;
    if (settingBlock) settingBlock->SetActive(false);
    if (settingPanel)
        Animate(*settingPanel, engine::Tween::Y(-settingPanel->Size().y),
                {.seconds = settingDisableDuration, .ease = engine::Ease::InCubic});
    // Drops a hide call left from before, so that only the one made next is pending.
    CancelCalls("hide setting");
    After(
        settingDisableDuration, [this] { HideSetting(); }, engine::CallClock::Game, "hide setting");
    UpdateButtons();
    OnAutoPlaySettingClose.Raise();
}

void BottomUI::HideSetting() {
    if (settingView) settingView->GetObject().SetActive(false);
}

}  // namespace slots
