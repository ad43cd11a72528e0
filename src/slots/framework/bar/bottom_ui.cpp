/*
 * Ties the bar to one machine and moves the bar on the screen. Initialize stores the machine and
 * subscribes to its events through Follow, then draws the starting state once. From there on the
 * handlers keep small flags such as enableSkip, enableForceStop and useSpinUiForSlotMachine, and
 * UpdateButtons turns them, together with the machine's info, into what can be pressed. Sliding in
 * and out works from the resting place that OnCreated remembers.
 */
#include "slots/framework/bar/bottom_ui.h"

#include "app/text/term.h"
#include "slots/framework/bar/win_words.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

using engine::Ease;
using engine::Tween;

// Show goes back to the place read here. If the layout names no root, the component's own object
// is the one that moves.
void BottomUI::OnCreated() {
    Component::OnCreated();
    if (!root) root = GetObject();
    defaultRootPos = root->AnchoredPosition();
}

// A second call returns at once, so no event is subscribed twice. Follow has to come before the
// steps that read slotMachine, such as ShowStartingWin and UpdateButtons.
void BottomUI::Initialize(MachineWins& machine, bool showCounting, bool isKeno) {
    if (slotMachine) return;
    showFreespinCounting = showCounting;
    SetSummaryAnimation(SummaryAnimType::Default);
    Follow(machine);

    const auto onResult = [this](bool isOn, bool closeSetting) {
        if (closeSetting) CloseSetting();
        slotMachine->SetAutoSpin(isOn);
    };
    if (settingView) settingView->Initialize(machine.Info().AutoPlay(), onResult);
    if (settingBlock) settingBlock->SetActive(false);
    // Hides the view without a slide and without an event. CloseSetting would do nothing here, as
    // isSettingOpen is still false.
    HideSetting();

    if (paytableButton) paytableButton->Clicked.Add(this, &BottomUI::OnPaytableButtonClick);
    // True only if the layout has all three keno parts, so UpdateKenoButtons can use both buttons
    // without a check.
    isKenoMode = isKeno && kenoRoot && quickPickButton && eraseButton;
    if (kenoRoot) kenoRoot->SetActive(isKenoMode);
    if (isKenoMode) {
        quickPickButton->Clicked.Add(this, &BottomUI::OnQuickPickButtonClick);
        eraseButton->Clicked.Add(this, &BottomUI::OnEraseButtonClick);
    }
    UpdateButtons();
    SetBalance(machine.Info().coins);
    SetCurrentWinCoins(0, 0, WinGrade::None, true);
    SetTotalBet(machine.GetCurrentTotalBet());
    UpdateSummary();
    ShowStartingWin();
    OnChangeReelModeHandler(machine.CurrentReelMode());
    if (spinButtonLightAnim) StartSpinButtonLightAnimation();
}

// Of a feature that was left in the middle.
void BottomUI::ShowStartingWin() {
    const SlotMachineInfo& info = slotMachine->Info();
    const bool respins = info.IsRespin && info.CurrentRespinResultType == RespinResultType::AllSpins;
    if (info.IsFreespin) SetFreeSpins(info.FreespinCurrentCount, info.FreespinTotalCount);
    // A free spin run taken up again with TotalWinCoins at 500 starts with 500; outside a feature
    // the field is passed over and the win starts at 0.
    SetTotalWinCoins(info.IsFreespin || respins ? info.TotalWinCoins : 0, 0);
}

void BottomUI::Follow(MachineWins& machine) {
    slotMachine = &machine;
    machine.OnStateChange.Add(this, &BottomUI::OnStateChange);
    machine.OnTotalBetChange.Add(this, [this](int64) {
        SetTotalBet(slotMachine->GetCurrentTotalBet());
        if (!tellsOfWin) UpdateSummary();  // the win is still lit
        UpdateButtons();
    });
    machine.OnAverageBetChange.Add(this, [this](std::optional<int64>) { UpdateButtons(); });
    machine.OnUseSpinUI.Add(this, &BottomUI::OnUseSpinUI);
    machine.OnMoreCoins.Add(this, [this] { UpdateButtons(); });
    machine.OnBalanceSet.Add(this, [this] { SetBalance(slotMachine->Info().coins); });
    // An empty text opens no tooltip, but the buttons are still brought up to date.
    machine.OnAutoPlayText.Add(this, [this](const std::string& text) {
        if (!text.empty()) OpenAutoPlayTooltip(text);
        UpdateButtons();
    });
    machine.OnWinUnlit.Add(this, &BottomUI::ForgetWinWords);
    machine.OnWinCoins.Add(this, &BottomUI::SetCurrentWinCoins);
    machine.OnTotalWinCoins.Add(this, &BottomUI::SetTotalWinCoins);
    machine.OnChangeReelMode.Add(this, &BottomUI::OnChangeReelModeHandler);
    machine.OnChangeFreespins.Add(this, &BottomUI::SetFreeSpins);
    // The words are a function with its own copy of remaining, so they can be made again in
    // another language after this handler has returned.
    machine.OnChangeLinkRespins.Add(this, [this](int32, int32 remaining) {
        if (slotMachine->updateSummary)
            SetSummary([=] { return app::FillTerm("slot_bar_respins", remaining); });
    });
    machine.OnEnableSkip.Add(this, [this] {
        enableSkip = true;
        UpdateButtons();
    });
    machine.OnEndSkip.Add(this, [this] {
        enableSkip = false;
        UpdateButtons();
    });
    // Until the next IdleState a plain spin in SpinStopState now gets SpinOff in place of Stop, so
    // the stop can't be pressed a second time.
    machine.OnForceStop.Add(this, [this] {
        enableForceStop = true;
        UpdateButtons();
    });
    machine.OnEnableSpinButton.Add(this, &BottomUI::OnEnableSpinButton);
    machine.OnEnableAutoStopButton.Add(this, &BottomUI::OnEnableAutoSpinButton);
    machine.OnEnableAutoModeButton.Add(this, &BottomUI::OnEnableAutoModeButton);
    machine.OnPayCoins.Add(this, [this](int64) { SetBalance(slotMachine->Info().coins); });
}

void BottomUI::OnStateChange(const std::string& state) {
    if (state == "IdleState") {
        enableSkip = enableForceStop = false;
        SetBalance(slotMachine->Info().coins);
    }
    // SpinStartState matches this test too, so a skip left over from the last win ends with the
    // next spin.
    if (state.ends_with("StartState")) enableSkip = false;  // a feature's beginning can't be cut short
    if (state == "SpinStartState") UpdateSummary();
    if (state == "HitState" && slotMachine->updateSummary && !WinWords(*slotMachine).empty()) {
        SetSummary([this] { return WinWords(*slotMachine); });
        tellsOfWin = true;
    }
    // Comes last because FindSpinArea reads the flags that were changed above.
    UpdateButtons();
}

// Turning it off inside free spins or respins leaves the sprites as they are; the normal pair
// comes back only outside of them.
void BottomUI::OnUseSpinUI(bool on) {
    useSpinUiForSlotMachine = on;
    const SlotMachineInfo& info = slotMachine->Info();
    if (on)
        SwapSpinButtonSprites(featureSpinStyle, featureStopStyle);
    else if (!info.IsFreespin && !info.IsRespin)
        SwapSpinButtonSprites(normalSpinStyle, normalStopStyle);
    UpdateButtons();
}

void BottomUI::OnEnableAutoModeButton(bool on) {
    enableAutoMode = on;
    UpdateAutoModeButton();
}

// --- Coming and going

void BottomUI::SetRootY(float y, bool animation) {
    // A slide that is still running would go on writing its own position over the new one.
    Tween::StopAll(*root);
    if (animation) {
        Animate(*root, Tween::Y(y), {.seconds = 0.5, .ease = Ease::OutQuint});
    } else {
        root->SetAnchoredPosition({defaultRootPos.x, y});
    }
}

void BottomUI::Show(bool animation) { SetRootY(defaultRootPos.y, animation); }

void BottomUI::Hide(bool animation) {
    SetRootY(hidePosY, animation);
    // Otherwise isSettingOpen would stay true and keep the buttons locked when the bar comes back.
    CloseSetting();
}

// The icon takes the paytable button's place, or one of those that the layout keeps for it.
void BottomUI::SetupExternalIcon(engine::Ref<engine::Object> icon, int32 position) {
    engine::Ref<engine::Object> place;
    if (!externalIconContainers.empty()) {
        // An index out of range falls back to the first container. With three of them, 2 gives the
        // third, while 5 gives the first, and so does -1, which turns into a huge size_t.
        const size_t index = size_t(position) < externalIconContainers.size() ? size_t(position) : 0;
        place = externalIconContainers[index];
    } else if (paytableButton) {
        const engine::Object& button = paytableButton->GetObject();
        place = button.Parent()->AddChild("ExternalIconContainer");
        // Takes the button's own index among its siblings, so the icon is drawn in the same order
        // as the button it replaces.
        place->SetSiblingIndex(button.SiblingIndex());
        place->SetPlace(button.Place());
    }
    if (!place) return;
    externalIcon = icon;
    place->SetActive(true);
    if (icon) icon->SetParent(*place, engine::Keep::LocalPlace);
    if (paytableButton) paytableButton->Hide();
}

}  // namespace slots
