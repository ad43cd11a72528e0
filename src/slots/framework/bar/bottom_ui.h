/*
 * Declares the bar below the reels, the enums that its calls use, and the keno variant. Control
 * comes in from two sides: the machine's events reach the handlers that Follow registers, and the
 * player's presses reach the click methods, which mostly pass them on as events such as
 * OnSpinStart and OnTotalBetChange. UpdateButtons brings both together by working out from the
 * machine's state and the flags kept here which controls are shown and pressable. Initialize must
 * run first, since slotMachine is null until then.
 */
#pragma once

#include <deque>

#include "engine/anim/animator.h"
#include "engine/effects/particles.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "slots/framework/bar/auto_spin/auto_spin_button.h"
#include "slots/framework/bar/auto_spin/base_auto_spin_setting_view.h"
#include "slots/framework/bar/widgets/tooltip.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/base/types.h"

namespace slots {

class MachineWins;

ENUM(TotalWinVisualType, int, Coins = 0, Summary = 1)
ENUM(CurrentWinVisualType, int, Coins = 0, Image = 1)
ENUM(SummaryAnimType, int, Default = 0, Blink = 1, Transition = 2, Highlight1 = 3, Highlight2 = 4,
     Highlight3 = 5)
ENUM(TotalBetErrorType, int, Over = 0, Under = 1)  // already at the highest or lowest bet

// The controls below the reels, with bet, win, balance and the line of text. A machine has one; it follows
// the machine's events, and never talks to a server: a press is an event that the machine answers.
class BottomUI : public engine::Component {
public:
    // --- Set-up
    void Initialize(MachineWins& machine, bool showFreespinCounting, bool isKeno);  // once
    // Doesn't switch the object off: the bar slides to its resting place or to hidePosY and stays
    // active there.
    void SetActive(bool show, bool animation) { show ? Show(animation) : Hide(animation); }
    void Show(bool animation);
    void Hide(bool animation);
    void SetupExternalIcon(engine::Ref<engine::Object> icon, int32 position);  // the host's, such as help

    // --- What it shows (show.cpp). Amounts are the server's.
    void SetBalance(int64 value);
    void SetTotalBet(int64 totalBet);
    void SetFreeSpins(int32 current, int32 total);
    void SetTotalWinCoins(int64 coins, float duration);
    void SetCurrentWinCoins(int64 coins, float duration, WinGrade winGrade, bool coinInit);
    void SetSummary(std::string summary, bool ignoreLetterCase = false);  // a text or a term
    // The function can be called long after SetSummary has returned, so it must not hold
    // references to the caller's locals.
    void SetSummary(TermText::Words words);  // made in code, and anew when the language changes
    void UpdateSummary();                    // the machine's own one
    void ForgetWinWords();                   // of a win that is no longer lit
    void SetSummaryAnimation(SummaryAnimType type);
    void SwapCurrentWinVisual(CurrentWinVisualType type);
    void SwapTotalWinVisual(TotalWinVisualType type);
    void SwapNormalMode();
    void SwapFreespinMode();
    void SwapLinkRespinMode();
    void SetBetButtonsActive(bool isOn);
    void SwapSpinButtonSprites(const std::string& spinStyle, const std::string& stopStyle);
    void PlayWinCoinEffect();
    void PlayWinCoinShowerEffect(float duration);
    void StopWinCoinShowerEffect();
    void StartSpinButtonLightAnimation();
    void PauseSpinButtonLightAnimation();  // until the next sweep
    void OpenAutoPlayTooltip(const std::string& message);
    void CloseAutoPlayTooltip();

    // --- Buttons (buttons.cpp)
    virtual void UpdateButtons();  // all of them, from the machine's state
    // While the settings are open this closes them and asks for no spin.
    void OnSpinButtonClick();
    // Raises the same event as a spin press, so a listener can't tell start from stop by the event
    // and has to look elsewhere, such as at the machine's state.
    void OnStopButtonClick() { OnSpinStart.Raise(); }
    void OnBetUpButtonClick();
    void OnBetDownButtonClick();
    void OnBetMaxButtonClick();
    void OnAutoStopButtonClick(bool clear);
    void OnPaytableButtonClick() { OnPaytable.Raise(); }
    void OnQuickPickButtonClick() { OnQuickPick.Raise(); }
    void OnEraseButtonClick() { OnErase.Raise(); }
    void OpenSetting();
    void CloseSetting();
    void HideSetting();
    void InvokeCommonEventWithDelay(const engine::Event<>& event, float delay);

    // --- Questions
    MachineWins& GetSlotMachine() const { return *slotMachine; }
    bool IsAutoSpin() const;
    bool IsSettingOpen() const { return isSettingOpen; }
    engine::Ref<BaseAutoSpinSettingView> SettingView() const { return settingView; }
    engine::Ref<engine::Button> GetSpinButton() const { return spinButton; }
    engine::Ref<engine::Button> GetStopButton() const { return stopButton; }
    bool GetSpinButtonInteractable() const;
    bool GetAutoSpinButtonInteractable() const;
    bool IsBetUpButtonActivated() const { return betUpButton && betUpButton->GetObject().ActiveInTree(); }
    bool IsBetDownButtonActivated() const {
        return betDownButton && betDownButton->GetObject().ActiveInTree();
    }
    // Holds only until the next UpdateButtons, which sets both bet buttons anew.
    void SetBetUpButtonInteractable(bool value) { betUpButton->SetInteractable(value); }
    void SetBetDownButtonInteractable(bool value) { betDownButton->SetInteractable(value); }
    void ExternalIconContainerInteractable(bool value);
    int64 GetTotalWinCoins() const { return currentTotalWinCoins; }
    // On the screen: where coins and trails fly to.
    engine::Vec2 TopPosition() const { return topPosition->WorldPosition(); }
    engine::Vec2 GetTotalWinCoinsPosition() const { return totalWinCoins->GetObject().WorldPosition(); }
    engine::Vec2 GetFreeSpinPosition() const { return FreeSpinText->GetObject().WorldPosition(); }
    engine::Vec2 GetMaxBetButtonPosition() const { return maxBetButton->GetObject().WorldPosition(); }
    engine::Vec2 GetBetUpButtonPosition() const { return betUpButton->GetObject().WorldPosition(); }
    engine::Vec2 GetBetDownButtonPosition() const { return betDownButton->GetObject().WorldPosition(); }

    // OnMaxbet is raised on each press of the max button, also when the bet stays as it is; if the
    // bet is to change, OnTotalBetChange goes out before it.
    engine::Event<> OnSpinStart, OnPaytable, OnMaxbet, OnQuickPick, OnErase;
    // Both are raised after isSettingOpen has changed and the buttons have followed, so a listener
    // finds the new state. The close event comes when the panel starts to slide out, not when it
    // is gone.
    engine::Event<> OnAutoPlaySettingOpen, OnAutoPlaySettingClose;
    // Raising it leaves the bar's own bet text alone. The text follows once the machine reports
    // its OnTotalBetChange, which Follow listens to.
    engine::Event<int64> OnTotalBetChange;  // asks for that bet
    // Raised in place of OnTotalBetChange when a step up or down has nowhere to go.
    engine::Event<TotalBetErrorType> OnFailedChangeTotalBet;

    bool ignoreReelModeEvent = false;  // a machine that switches the modes itself

    void OnCreated() override;

protected:
    // Sets the button directly, past FindSpinArea, so the next UpdateButtons decides anew.
    virtual void OnEnableSpinButton(bool on) { spinButton->SetInteractable(on); }
    virtual void OnEnableAutoSpinButton(bool on) { autoStopButton->SetInteractable(on); }
    // Unlike the two above, this one is kept in a field, so the choice survives later calls of
    // UpdateButtons.
    virtual void OnEnableAutoModeButton(bool on);

private:
    // What the spin button's place shows.
    enum class SpinArea { Spin, SpinOff, Stop, AutoStop };
    // Not const: on its way to a paid spin it also sets enableSpinButton, which UpdateBetControls
    // reads afterwards.
    SpinArea FindSpinArea();
    bool OffersPaidSpin() const;
    bool MaxChangesBet() const;
    void ShowSpinArea(SpinArea area);
    void UpdateBetControls();
    void UpdateKenoButtons();
    void UpdateAutoModeButton();
    bool CanOpenSetting() const;

    void Follow(MachineWins& machine);
    void OnStateChange(const std::string& state);
    void OnUseSpinUI(bool on);
    void OnChangeReelModeHandler(ReelMode mode);
    bool IsInFeature() const;
    void ShowStartingWin();
    void WriteAmount(engine::Ref<engine::Text> text, int64 coins, float duration, const char* prefix = "",
                     bool shorten = false);
    void ShowBetArea(bool free, bool counting);
    void SetRootY(float y, bool animation);
    engine::Routine SummaryAnimation();
    engine::Routine SpinButtonLightAnimation();

    // --- The layout's parts
    engine::Ref<engine::Object> root, topPosition;
    engine::Ref<engine::Text> balanceText, currentWinCoins, totalWinCoins, summaryText, totalBetText,
        totalBetFreeText, FreeSpinText, autoSpinCountText;
    engine::Ref<engine::AlphaGroup> winCoinsRoot, totalWinImage, summaryRoot;
    // The spin, stop and auto stop buttons take turns in one place; ShowSpinArea decides which one
    // is seen.
    engine::Ref<engine::Button> spinButton, stopButton, autoStopButton, betUpButton, betDownButton,
        maxBetButton, paytableButton, quickPickButton, eraseButton;
    engine::Ref<AutoSpinButton> autoModeButton;
    engine::Ref<engine::Particles> winCoinEffect, winCoinShowerEffect;
    engine::Ref<engine::Object> winCoinShowerBgEffect, spinButtonLightAnim;
    engine::Ref<engine::Animator> summaryAnimator;
    engine::Ref<engine::Object> betRoot, betButtonsRoot, betFreeRoot, averageBetImage, freespinRoot, kenoRoot;
    engine::Ref<BaseAutoSpinSettingView> settingView;
    engine::Ref<engine::Object> settingBlock, settingPanel;
    engine::Ref<Tooltip> autoPlayTooltip;
    std::vector<engine::Ref<engine::Object>> externalIconContainers;

    // --- Settings
    float hidePosY = -450;
    bool useKMB = false;
    float balanceDuration = 0.5f;
    std::string coinShowerSFX = "slot_count";
    std::string normalSpinStyle = "slot-spin", featureSpinStyle = "slot-spin-feature";
    std::string normalStopStyle = "slot-stop", featureStopStyle = "slot-stop-feature";
    float spinButtonLightAnimStartDelay = 1, spinButtonLightAnimInterval = 5;
    bool activeBetOnLinkGame = false;
    // With false the panel can be opened in any state, also in the middle of a spin.
    bool settingOnlyOpenInIdle = true;
    // Used twice, for the slide out and for the wait before the view is hidden, so the view
    // doesn't vanish in the middle of its slide.
    float settingDisableDuration = 0.2f;

    // Set by Follow. Being non-null is also the sign that Initialize has run.
    engine::Ref<MachineWins> slotMachine;
    // Worked out anew in each UpdateButtons: cleared first, then set by FindSpinArea if a paid
    // spin is on offer. The bet buttons and the paytable button depend on it.
    bool enableSpinButton = false;         // for a new paid spin
    // Comes before everything else in FindSpinArea: while it is set, the place shows Stop.
    bool useSpinUiForSlotMachine = false;  // the machine has its own spin button now
    // Switched on by the machine's events and both cleared in IdleState. The skip also ends with
    // OnEndSkip and with any state whose name ends in StartState.
    bool enableSkip = false, enableForceStop = false;
    bool enableAutoMode = true;  // the machine allows it
    // isSettingOpen turns false as soon as closing begins, so the buttons work again while the
    // panel is still sliding out.
    bool isSettingOpen = false, showFreespinCounting = false, isKenoMode = false;
    engine::Vec2 defaultRootPos;
    // Once it is set, the paytable button is no longer switched on and off with the bet buttons.
    engine::Ref<engine::Object> externalIcon;
    std::deque<SummaryAnimType> summaryAnimQueue;
    engine::RoutineSlot summaryAnimCoroutine;
    int64 currentTotalWinCoins = 0;
    // tellsOfWin is set when the line starts to tell of a win; while it is true a change of bet
    // doesn't replace that text.
    bool showsWin = false, isOwnSummary = false, tellsOfWin = false;

    // The handlers for paytable, quick pick and erase aren't listed; Initialize attaches them in
    // code.
    EXPOSE(BottomUI, root, topPosition, balanceText, currentWinCoins, totalWinCoins, summaryText,
           totalBetText, totalBetFreeText, FreeSpinText, autoSpinCountText, winCoinsRoot, totalWinImage,
           summaryRoot, spinButton, stopButton, autoStopButton, betUpButton, betDownButton, maxBetButton,
           paytableButton, quickPickButton, eraseButton, autoModeButton, winCoinEffect, winCoinShowerEffect,
           winCoinShowerBgEffect, spinButtonLightAnim, summaryAnimator, betRoot, betButtonsRoot, betFreeRoot,
           averageBetImage, freespinRoot, kenoRoot, settingView, settingBlock, settingPanel, autoPlayTooltip,
           externalIconContainers, hidePosY, useKMB, balanceDuration, coinShowerSFX, normalSpinStyle,
           featureSpinStyle, normalStopStyle, featureStopStyle, spinButtonLightAnimStartDelay,
           spinButtonLightAnimInterval, activeBetOnLinkGame, settingOnlyOpenInIdle, settingDisableDuration,
           OnSpinButtonClick, OnStopButtonClick, OnBetMaxButtonClick, OnAutoStopButtonClick, OpenSetting,
           CloseSetting, SpinButtonLightAnimation)
};

// The keno machine's bar.
class KenoBottomUI : public BottomUI {
    // Adds no behaviour of its own. The keno parts live in BottomUI and are switched on by the
    // isKeno argument of Initialize.
    EXPOSE(KenoBottomUI)
};

}  // namespace slots
