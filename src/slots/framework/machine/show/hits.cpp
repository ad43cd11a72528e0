/*
 * Leads a win into one of three states, which read the figures from Info() and pass them to
 * HitNormal, HitBigwin or HitJackpot. Those take plain values, so HitByGrade can show a sum that
 * isn't the spin's own with the same code. A normal win counts up while its symbols hit; the other
 * two open their popup first and leave the counting to CountWin. Where coins are dispatched, the
 * last dispatch has duration 0 and sets the final sums.
 */
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"

// How a win is shown: as a normal one, a big one with its popup, or a jackpot.
namespace slots {

using engine::Routine;

Routine SlotMachine::HitState() {
    if (playModeInProgress != PlayMode::Turbo) co_await WaitForSeconds(hitDelayTime, false);
    const SpinResult& result = Info().GetSpinResult();
    // The jackpot is tested first, so a result that is also a big win goes to HitJackpotState.
    if (IsJackpot(result, enabledJackpotGrade))
        NextState("HitJackpotState");
    else
        NextState(IsBigWin(result.WinGrade) ? "HitBigwinState" : "HitNormalState");
}

// Each takes its figures as it starts, and keeps them.

Routine SlotMachine::HitNormalState() {
    const SpinResult& result = Info().GetSpinResult();
    // The feature's coins are left out of the total shown here: with TotalWinCoins 500 and
    // WinCoinsFeature 200, the bar counts to 300.
    co_await HitNormal(result.WinGrade, result.WinCoinsHit, Info().TotalWinCoins - result.WinCoinsFeature,
                       true, true);
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine::HitBigwinState() {
    const SpinResult& result = Info().GetSpinResult();
    const WinGrade grade = result.WinGrade;
    const int64 winCoins = result.WinCoinsHit, totalWinCoins = Info().TotalWinCoins - result.WinCoinsFeature;
    co_await WaitForSeconds(bigwinDelayTime, false);
    co_await WaitForBigwinSignalEffect();
    co_await HitBigwin(grade, winCoins, totalWinCoins, true, true);
    // A skip asked for during the show ends with it. Left set, it would still stand in the next
    // state.
    skipResult = false;
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine::HitJackpotState() {
    const SpinResult& result = Info().GetSpinResult();
    const int32 grade = result.JackpotGrade;
    const int64 winCoins = result.WinCoinsHit, totalWinCoins = Info().TotalWinCoins - result.WinCoinsFeature;
    co_await WaitForSeconds(jackpotDelayTime, false);
    co_await HitJackpot(grade, winCoins, totalWinCoins, true, true);
    skipResult = false;
    NextState(GetStateBeforeEnd());
}

// The two flags are independent. Without hitSymbols the routine waits just for the count, and
// without both it waits for nothing. In turbo the win has no duration, so only a
// turboAutoSpinWinAnimDuration above 0 holds it up.
Routine SlotMachine::HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                               bool hitSymbols) {
    const bool turbo = playModeInProgress == PlayMode::Turbo;
    // Turbo with an animation time of 0 hits no symbols, so there is nothing to dim the board for.
    if (!turbo || turboAutoSpinWinAnimDuration > 0) ShowDimPanel();
    const float winDuration = ChooseWinSound(grade, winCoins);
    // Listeners get Normal for every win in turbo, in this dispatch and in the closing one.
    if (turbo) grade = WinGrade::Normal;
    if (dispatchWinCoins) {
        DispatchWinCoins(winCoins, winDuration, grade);
        DispatchTotalWinCoins(totalWinCoins, winDuration);
    }
    if (!hitSymbols) {
        if (dispatchWinCoins) co_await WaitForSeconds(winDuration, false);
    } else if (turbo) {
        if (turboAutoSpinWinAnimDuration > 0) co_await HitSymbols(turboAutoSpinWinAnimDuration);
    } else {
        co_await HitWhileCounting(winDuration);
    }
    if (!dispatchWinCoins) co_return;
    // Duration 0 sets the sums at once, so the bar ends on the exact figures even if the wait
    // above was cut short.
    DispatchWinCoins(winCoins, 0, grade);
    DispatchTotalWinCoins(totalWinCoins, 0);
}

// Answers how long the win counts up: as long as its sound, if the machine has sounds.
float SlotMachine::ChooseWinSound(WinGrade grade, int64 winCoins) {
    const bool turbo = playModeInProgress == PlayMode::Turbo;
    constexpr float kTurboWinDuration = 0, kMiniWinDuration = 5;
    // Assigned in every case, also with null, so that the sound of the last win can't be taken for
    // this one. Turbo asks with 0 coins, whatever was won.
    winSoundInfo = FindWinSound(turbo ? 0 : winCoins);
    if (turbo) return kTurboWinDuration;
    if (winSoundInfo) return WinSoundDuration();
    // Reached only without a sound: Mini counts for 5 seconds, any other grade for
    // winCoinDuration.
    return grade == WinGrade::Mini ? kMiniWinDuration : winCoinDuration;
}

// By hand, the hits go on beside the next states. Else they are shortened to the win, and waited for.
Routine SlotMachine::HitWhileCounting(float winDuration) {
    float hitDuration = hitAnimationTime;
    if (IsManualPlay()) {
        // Runs in a handle of its own, so it can outlast this routine, and the next win restarts
        // it instead of adding a second one.
        hitSymbolsRoutine.Restart(*this, HitSymbols(hitDuration));
        co_await WaitForSeconds(winDuration, false);
    } else {
        // With hitAnimationTime 3 and hitAnimationTimeInAuto 1, a win of 2 seconds gets hits of 2,
        // and a win of 0.5 gets hits of 1, the lower bound. A win of 5 keeps the hits at 3 and
        // leaves 2 for the wait below.
        if (winDuration < hitDuration) hitDuration = std::max(winDuration, hitAnimationTimeInAuto);
        co_await HitSymbols(hitDuration);
    }
    co_await WaitForSeconds(winDuration - hitDuration, false);
}

// The start of a feature counts as automatic too: a spin begun by hand that wins free spins
// already has IsFreespinStart set when its win is shown, so its hits are waited for.
bool SlotMachine::IsManualPlay() const {
    const SlotMachineInfo& now = Info();
    return !autoSpin && !now.IsRespin && !now.IsFreespin && !now.IsFreespinStart && !now.IsFreespinRestart &&
           !now.IsLinkRespinStart && !isForceAutoSpinWithoutPay;
}

// The symbols go on hitting in hitSymbolsRoutine while the popup is open. The two events enclose
// the popup, and the bar gets its sums only after it has closed.
Routine SlotMachine::HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                               bool hitSymbols) {
    ShowDimPanel();
    if (hitSymbols) hitSymbolsRoutine.Restart(*this, HitSymbols(hitAnimationTime));
    co_await WaitForSeconds(bigwinHitDelayTime, false);
    OnBigWinOpened.Raise(winCoins, grade);
    co_await OpenBigWinPopup(grade, winCoins);
    OnBigWinClosed.Raise(winCoins, grade);
    if (dispatchWinCoins) co_await CountWin(grade, winCoins, totalWinCoins, false);
}

// Runs like HitBigwin, but raises an event only on closing. The count carries WinGrade::None, and
// isJackpot tells listeners what it was.
Routine SlotMachine::HitJackpot(int32 jackpotGrade, int64 winCoins, int64 totalWinCoins,
                                bool dispatchWinCoins, bool hitSymbols) {
    ShowDimPanel();
    if (hitSymbols) hitSymbolsRoutine.Restart(*this, HitSymbols(hitAnimationTime));
    co_await WaitForSeconds(jackpotHitDelayTime, false);
    co_await OpenJackpotPopup(jackpotGrade, winCoins);
    OnJackpotClosed.Raise(winCoins, jackpotGrade);
    if (dispatchWinCoins) co_await CountWin(WinGrade::None, winCoins, totalWinCoins, true);
}

// The player may skip it as any other win, whatever has been skipped before.
Routine SlotMachine::HitByGrade(int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins, bool hitSymbols) {
    // The grade is worked out from the coins and the current bet, not read from the spin result. A
    // jackpot is never chosen here.
    const WinGrade grade = SlotMachineUtils::GetWinGrade(winCoins, GetCurrentTotalBet());
    skipResult = false;
    // Started beside the show and not awaited, so that a skip can arrive while the win is running.
    Start(ReadyToResultSkip(0));
    if (IsBigWin(grade))
        co_await HitBigwin(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
    else
        co_await HitNormal(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
}

Routine SlotMachine::CountWin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool isJackpot) {
    // This count follows a popup and lasts winCoinDuration, so the sound entry of an earlier win
    // must not stay attached to it.
    winSoundInfo = nullptr;
    if (playModeInProgress != PlayMode::Turbo) {
        DispatchWinCoins(winCoins, winCoinDuration, grade, isJackpot);
        DispatchTotalWinCoins(totalWinCoins, winCoinDuration);
        co_await WaitForSeconds(winCoinDuration, false);
    }
    // In turbo this is the only pair of dispatches, and the sums jump to their end.
    DispatchWinCoins(winCoins, 0, grade, isJackpot);
    DispatchTotalWinCoins(totalWinCoins, 0);
}

}  // namespace slots
