/*
 * Runs a draw of numbers on top of the framework's slot states. A press in IdleState goes through
 * StartSpin to KenoPickState, which waits for the server if the picks have changed and then calls
 * the base's spin. The board belongs to kenoManager, which reports back through the events bound
 * in SetKenoGroup, while a derived machine supplies ShowResult and may override the reactions. The
 * win routines count up the coins and show their popups in sequence, and the balls they are given
 * go back to the pool at the end.
 */
#include "slots/machines/1080/keno.h"

#include <span>

#include "engine/core/world.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/popup_names.h"
#include "slots/kit/announce.h"

namespace slots::machine1080 {

using engine::Routine;

void Keno::SetupPopups() {
    SlotMachine::SetupPopups();
    PopupSystem::Get()->AddCachedPopup<KenoWinPopup>(GetPopupNameForOrientation(POPUP_NAME_KENO_WIN));
    PopupSystem::Get()->AddCachedPopup<KenoMultiplePopup>(
        GetPopupNameForOrientation(POPUP_NAME_KENO_MULTIPLE));
}

void Keno::SetupUI(engine::Ref<engine::Object> container, MachineUiType uiType, MachineUISkin uiSkin,
                   SlotOrientationType orientation) {
    SlotMachine::SetupUI(container, uiType, uiSkin, orientation);
    // Without a bar there are no keys to listen to, and OnSpinStateLock makes the same check.
    if (!MachineUI()) return;
    MachineUI()->OnQuickPick.Add(this, &Keno::DispatchQuickPick);
    MachineUI()->OnErase.Add(this, &Keno::DispatchErase);
    MachineUI()->OnAutoPlaySettingClose.Add(this, &Keno::OnAutoPlaySettingClose);
}

Routine Keno::EnterState() {
    SetKenoGroup();
    OnSpecialResponse.Add(this, &Keno::SpecialResponse);
    OnTotalBetChange.Add(this,
                         [this](int64) { kenoManager->SetSpinState(); });  // the bar has enabled its keys
    co_await SlotMachine::EnterState();
}

// The server's picks stand in front of other values. Without those, it keeps none.
void Keno::SetKenoGroup() {
    std::vector<int32> picks;
    // With the default values, 11 extras or more give the picks at indices 0 to 9. Ten or fewer
    // leave the list empty.
    if (Info().GetExtrasCount() > userInputCount)
        for (int32 i = 0; i < userInputCount; ++i)
            picks.push_back(int32(Info().GetExtraValue(userInputStartIndex + i)));
    kenoManager->Initialize(picks);
    // Has to stay ahead of the bindings below, or restoring the old draw would set off the
    // reactions meant for a live one.
    ShowLastResult();
    kenoManager->OnSpinStateLock.Add(this, &Keno::OnSpinStateLock);
    kenoManager->OnHitCountUpdate.Add(this, &Keno::OnHitCountUpdate);
    kenoManager->OnMarkCountUpdate.Add(this, &Keno::OnMarkCountUpdate);
    kenoManager->OnHitState.Add(this, &Keno::OnHitState);
    kenoManager->OnSpecialBallHit.Add(this, &Keno::OnSpecialBallHit);
    kenoManager->OnUserPickBlock.Add(this, &Keno::OnUserPickBlock);
    kenoManager->OnNormalMatch.Add(this, &Keno::OnNormalMatch);
    kenoManager->OnFreeMatch.Add(this, &Keno::OnFreeMatch);
    kenoManager->OnServerPickBlock.Add(this, &Keno::OnServerPickBlock);
    // The handlers were bound too late to hear of the restored picks, so their count is passed on
    // by hand once.
    OnMarkCountUpdate(kenoManager->GetPickCount());
}

Routine Keno::IdleState() {
    // Decided afresh on each return to idle, which also releases the lock that StartSpin or auto
    // play has set.
    kenoManager->OnDispatchLockUserInput(IsFreeFeatureEnabled() || AutoSpin());
    kenoManager->SetSpinState();
    co_await SlotMachine::IdleState();
}

// --- The picks

void Keno::OnSpinStateLock(bool locked) {
    OnEnableSpinButton.Raise(!locked);
    OnEnableAutoModeButton.Raise(!locked);
    // The old value tells whether the hint stood in the bar. Only then is the summary restored, so
    // an unlock that follows no lock leaves other text as it is.
    const bool saidTooFew = std::exchange(saysTooFew, locked);
    if (!MachineUI()) return;
    if (locked)
        MachineUI()->SetSummary("slot_1080_too_few");
    else if (saidTooFew)
        MachineUI()->UpdateSummary();
}

void Keno::OnAutoPlaySettingClose() {
    if (CurrentState() == "IdleState") kenoManager->SetSpinState();
}

void Keno::OnStartButtonClicked() {
    // Too few picks block a press only in idle. In other states it must get through, since there
    // it can skip the result.
    if (CurrentState() == "IdleState" && !kenoManager->OnEnableSpinState()) return;
    SlotMachine::OnStartButtonClicked();
}

void Keno::StartSpin() {
    if (CurrentState() != "IdleState") return SkipResult();
    if (IsFreeFeatureEnabled() || !kenoManager->OnEnableSpinState()) return;
    // If this returns true, the call ends here. The callback enters StartSpin from the top, so
    // state and picks are checked again before anything is sent.
    if (DoAfterBet([this] { StartSpin(); })) return;
    // Locked before the picks are read, so that the player can't change them while the request is
    // under way.
    kenoManager->OnDispatchLockUserInput(true);
    // With unchanged picks nothing is sent, IsPickWaiting stays false and KenoPickState goes on
    // without a wait.
    if (!kenoManager->IsSameInputValue()) DispatchKenoSpecialRequest(kenoManager->GetUserPickInfo());
    NextState("KenoPickState");
}

void Keno::DispatchKenoSpecialRequest(const std::vector<int32>& extras) {
    // Set before the request goes out. The other way round, an answer that came during the call
    // would be overwritten and KenoPickState would wait forever.
    IsPickWaiting = true;
    SlotMachine::DispatchKenoSpecialRequest(extras);
}

void Keno::SpecialResponse(const SpecialData&) {
    engine::LogInfo("[Keno] SpecialResponse");
    IsPickWaiting = false;
}

Routine Keno::KenoPickState() {
    co_await engine::Until([this] { return !IsPickWaiting; });
    // A spin that begins leaves this state. If the state is still the same afterwards, none has
    // begun, and the return to idle frees the board again.
    SlotMachine::StartSpin(true);
    if (CurrentState() == "KenoPickState") NextState("IdleState");  // it can't be paid
}

void Keno::DispatchChangeAutoSpin(bool isOn) {
    // Switching off doesn't unlock here, as a draw may still be running. IdleState does that when
    // it is next entered.
    if (isOn) kenoManager->OnDispatchLockUserInput(true);
    SlotMachine::DispatchChangeAutoSpin(isOn);
}

// --- A draw

Routine Keno::SpinStartState() {
    SetKenoDimd(false);
    kenoManager->ResetBlock();
    co_await SlotMachine::SpinStartState();
}

Routine Keno::SpinEndState() {
    co_await ShowResult();
    kenoManager->SavePrevPickList();
    co_await SlotMachine::SpinEndState();
}

// Takes the place of the base's state without calling it: after the delay the way leads to
// HitNormalState, whatever the size of the win.
Routine Keno::HitState() {
    co_await WaitForSeconds(hitDelayTime, false);
    NextState("HitNormalState");
}

void Keno::HitKenoBlock() {
    kenoManager->OnHitBlock();
    SetKenoDimd(true);
}

Routine Keno::HitSymbols(float delayTime) {
    HitKenoBlock();
    co_await WaitForSeconds(delayTime, false);
}

void Keno::HitScatterSymbols() {
    kenoManager->OnFreeHitBlock();
    SetKenoDimd(true);
}

Routine Keno::FreespinStartState() {
    kenoManager->OnDispatchLockUserInput(true);
    co_await SlotMachine::FreespinStartState();
}

Routine Keno::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    // Released only after the base has finished its closing steps, so the picks stay fixed until
    // then.
    kenoManager->OnDispatchLockUserInput(false);
}

// --- Wins

WinType Keno::GetWinType(bool jackpot, int64 hitCount) {
    using enum WinType;
    constexpr WinType kJackpots[] = {JACKPOT_GRAND, JACKPOT_MAJOR, JACKPOT_MINOR};
    constexpr WinType kHits[] = {NONE, NONE, HIT_2, HIT_3, HIT_4, HIT_5, HIT_6, HIT_7, HIT_8, HIT_9};
    // The same number is read from either table: 1 is JACKPOT_MAJOR with a jackpot and NONE
    // without. Four hits give HIT_4, while 10 hits, a jackpot grade of 3 or a negative number fall
    // outside and give NONE.
    const std::span<const WinType> types = jackpot ? std::span<const WinType>(kJackpots) : kHits;
    return hitCount >= 0 && size_t(hitCount) < types.size() ? types[size_t(hitCount)] : NONE;
}

Keno::Balls Keno::TakeBalls() const {
    Balls balls;
    for (const auto& block : kenoManager->GetHitBlocks()) {
        // Borrowed from a pool, one for each hit block. Whoever takes them must pass them on to
        // OpenWinPopup, which returns them.
        engine::Object& ball = engine::World::Get().pools.Take(popupBallRef->GetObject(), GetObject());
        balls.push_back(ball.Get<KenoWinPopupBall>());
        balls.back()->Initialize(std::to_string(block->Number()), Info().InFreespins());
    }
    return balls;
}

Routine Keno::HitNormal(WinGrade winGrade, int64 winCoinsOriginal, int64 winCoins,
                        int64 totalWinCoinsOriginal, int64 totalWinCoins, int64 multiple) {
    co_await HitNormal(winGrade, winCoinsOriginal, totalWinCoinsOriginal, true, true);
    // Below 2 the first count has already shown the final amount. With 500 coins, a multiple of 3
    // and winCoins of 1500, it counts to 500, opens the popup and then counts to 1500.
    if (multiple < 2) co_return;
    // A press during the first count must not hurry the second one too.
    skipResult = false;
    co_await OpenMultiplierPopup(multiple);
    co_await HitNormal(winGrade, winCoins, totalWinCoins, true, false);
}

Routine Keno::HitNormal(WinType winType, Balls ballRefs, int64 winCoinsOriginal, int64 winCoins,
                        int64 totalWinCoinsOriginal, int64 totalWinCoins, int64 multiple) {
    co_await HitNormal(WinGrade::None, winCoinsOriginal, winCoins, totalWinCoinsOriginal, totalWinCoins,
                       multiple);
    // Graded by the coins after the multiplier, and used only for the vibration, which needs a
    // grade above Big. The count itself ran with None.
    const WinGrade grade = SlotMachineUtils::GetWinGrade(winCoins, GetCurrentTotalBet());
    co_await OpenWinPopup(winType, std::move(ballRefs), winCoins, useVibrate && grade > WinGrade::Big);
}

Routine Keno::HitJackpot(WinType winType, Balls ballRefs, int64 winCoins, int64 totalWinCoins) {
    co_await WaitForSeconds(jackpotDelayTime, false);
    // Not awaited: the popup opens after jackpotHitDelayTime, even if the hits are still being
    // shown.
    Start(HitSymbols(hitAnimationTime));
    co_await WaitForSeconds(jackpotHitDelayTime, false);
    winSoundInfo = nullptr;  // the popup has the sound
    DispatchWinCoins(winCoins, winCoinDuration, WinGrade::None);
    DispatchTotalWinCoins(totalWinCoins, winCoinDuration);
    co_await OpenWinPopup(winType, std::move(ballRefs), winCoins, true);
    // The popup may close before the count is over, so the final amounts are set at once.
    DispatchWinCoins(winCoins, 0, WinGrade::None);
    DispatchTotalWinCoins(totalWinCoins, 0);
}

Routine Keno::OpenMultiplierPopup(int64 multiple) {
    co_await Announce<KenoMultiplePopup>({GetPopupNameForOrientation(POPUP_NAME_KENO_MULTIPLE)},
                                         [=](KenoMultiplePopup& popup) { popup.Initialize(multiple); });
}

Routine Keno::OpenWinPopup(WinType winType, Balls ballRefs, int64 winCoins, bool vibrate) {
    const bool skip = IsWinPopupSkip();
    co_await Announce<KenoWinPopup>(
        {GetPopupNameForOrientation(POPUP_NAME_KENO_WIN)},
        [=](KenoWinPopup& popup) { popup.Initialize(winCoins, winType, ballRefs, vibrate, skip); });
    // The callback holds copies of the references, so the list is still complete here. The balls
    // go back only once the popup is done with them, and an empty reference is passed over.
    for (const auto& ball : ballRefs)
        if (ball) engine::World::Get().pools.Return(ball->GetObject());
}

}  // namespace slots::machine1080
