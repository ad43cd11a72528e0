/*
 * Runs the machine as a chain of named states: RunState starts the routine that currentState
 * names, and EndState waits for it and calls RunState again. A spin leaves idle, turns until
 * StopSpin brings the result from outside, stops, shows its win and reaches ResultEndState, where
 * money is booked. Around that state, GetStateBeforeEnd and GetStateAfterEnd insert the features.
 * They rely on executedStates, which is emptied on the way into idle, to play each one once. The
 * states share Info(), which holds the last result until StopSpin replaces it.
 */
#include "engine/core/world.h"
#include "slots/framework/core/spin_record.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/tumbling_reel_controller.h"
#include "slots/framework/stage/signal_effect.h"

namespace slots {

using engine::NextFrame;
using engine::Routine;
using engine::Seconds;
using engine::Until;

// --- The runner

// One that fails names no successor, and would fail for ever.
constexpr int32 kMostRunsOfAState = 100;

Routine SlotMachine::StartFSM() {
    co_await NextFrame();
    StartNext(RunState());
}

Routine SlotMachine::RunState() {
    while (pauseStateTransition || isSystemPause) co_await NextFrame();
    // Listeners may already choose a successor, so the state that starts is kept here.
    const std::string state = currentState;
    engine::LogInfo("[SlotMachine FSM] Change State : {} -> {}", prevState, state);
    // Done before OnStateChange, so that the price of a bought feature is noted before the host
    // learns of the new spin.
    PreProcessingOnState(state);
    if (NeedToCheckAutoPlayConditinos()) co_await CheckAutoPlayConditionsOnStateStart(state);
    // prevState still names the former state here. Coming from another state, idle begins a new
    // round and forgets what ran. Idle after idle forgets nothing, so the count below keeps
    // growing for a state that repeats itself.
    if (state == "IdleState" && prevState != state) executedStates.clear();
    prevState = runningState = state;
    if (IsStateExecuted(state)) engine::LogError("[SlotMachine FSM] '{}' is already executed.", state);
    // The count includes this run: the 100th still starts, while the 101st reports the error and
    // returns without a next step, which halts the chain.
    if (AddExecutedState(state) > kMostRunsOfAState) {
        DispatchError("State Error", state + " doesn't end.", false);
        co_return;
    }
    OnStateChange.Raise(state);
    // Who waits for a state must be younger than its routine: it then goes on in the frame in which it ends.
    const engine::RoutineHandle routine = StartRoutine(state);
    if (routine == engine::RoutineHandle())
        currentState = "IdleState";  // an unknown name must not hold the player
    StartNext(EndState(routine));
}

Routine SlotMachine::EndState(engine::RoutineHandle state) {
    co_await state;
    // prevState is the state that has just ended, because RunState set it at the start. The record
    // is updated only here, after ResultEndState has booked the win.
    if (prevState == "ResultEndState") spinRecord->UpdateWin();
    if (NeedToCheckAutoPlayConditinos()) CheckAutoPlayConditionsOnStateEnd(prevState);
    OnStateEnd.Raise(prevState);
    if (currentState == prevState) co_await NextFrame();  // it named no successor, and runs again
    StartNext(RunState());
}

void SlotMachine::PreProcessingOnState(const std::string& state) {
    if (state == "IdleState" || state == "SpinStartState") UpdateAutoPlayData();
    if (state != "SpinStartState") return;
    PopupSystem::Get()->ForgetToldWin();
    // What the host asks the server for now. The player may buy another one before the result comes.
    const BuyFeatureInfo* bought = Info().PurchsedBuyFeatureInfo();
    // Without a purchase the price is emptied, or StopSpin would charge this spin for the feature
    // of an earlier one.
    boughtFeaturePrice = bought ? std::optional(bought->BuyFeaturePrice) : std::nullopt;
}

// --- The road of a spin

Routine SlotMachine::EnterState() {
    co_await NextFrame();
    // A player who comes back in the middle of a free choice is led to it before any spin.
    NextState(Info().IsFreeChoiceStart ? "ChoiceStartState" : "IdleState");
}

// Puts the board to rest, then starts a free or automatic spin itself or waits for the player.
// StartSpin only names the successor, so the rest of this routine still runs before the next state
// begins.
Routine SlotMachine::IdleState() {
    const SlotMachineInfo& now = Info();
    isBuyFetureSpin = false;
    isForceAutoSpinWithoutPay = false;
    UpdateJackpotCoins();
    SetReelMode(CalculateReelMode(now.IsFreespin, now.IsLinkRespin, now.IsRespin));
    RestBoard();
    // Announces the spin to come: with 4 of 10 free spins played it raises 5 and 10. A respin in
    // between uses none up and is left out.
    if (now.IsFreespin && !now.IsRespin && !now.IsLinkRespin)
        OnChangeFreespins.Raise(now.FreespinCurrentCount + 1, now.FreespinTotalCount);
    // With a current count of 2 and 3 remaining it raises 3 and 2, as if the coming spin had been
    // taken.
    if (now.IsLinkRespin && !now.IsRespin)
        OnChangeLinkRespins.Raise(now.LinkRespinCurrentCount + 1, now.LinkRespinRemainCount - 1);
    // Asked before auto play, so that a free spin isn't charged while auto play is on.
    // forceAutoSpinWithoutPayOnce is used up here and yields a single spin.
    if (IsFreeFeatureEnabled()) {
        forceAutoSpinWithoutPayOnce = false;
        isForceAutoSpinWithoutPay = true;
        StartSpin(false);
    } else if (AutoSpin()) {
        StartSpin();
    }
    // Comes after a possible start above and still before the spin's first state, so a skip or
    // forced stop from the last round can't touch the new one.
    skipResult = validSkipResult = false;
    SetIsForceStop(false);
    // Holds at once if a spin was started above. If it was refused for lack of coins, currentState
    // is still IdleState, and the player is waited for.
    co_await Until([&] { return currentState != "IdleState" || now.IsAnyBuyFeaturePurchased(); });
    NextState("BuyFeatureState");  // unless a spin has started
}

// Starts as unpaid, so the bet is neither checked nor charged; StopSpin takes the price of the
// feature instead.
Routine SlotMachine::BuyFeatureState() {
    StartSpin(false);
    co_await Until([&] { return currentState != "BuyFeatureState"; });
}

Routine SlotMachine::PrepareTumblingState() {
    // Info() still holds the last result, so the positions removed below are those of its winners,
    // and they go before the new symbols come.
    const bool tumbles = IsTumblingSpin();
    machineGroup->ForEachWithIndex([&](MachineItem& item, int32 index) {
        const auto controller = GetTumblingReelGroups(*item.GetReelGroup());
        if (!controller) {
            if (tumbles) engine::LogError("[SlotMachineFSM] TumblingReelController is NULL.");
            return;
        }
        if (tumbles) controller->RemoveSymbol(HitPositions(index));
        // Also called with false, so that a plain spin after a chain of respins doesn't tumble.
        controller->SetTumbling(tumbles);
    });
    if (tumbles) co_await Seconds(removeSymboDelayTime);
    NextState("SpinStartState");
}

Routine SlotMachine::SpinStartState() {
    UpdateJackpotCoins();
    // The total starts again from 0 for an ordinary spin and for the first free spin. While it is
    // stacked it stays, and so it does after a restart of free spins.
    if ((Info().IsFreespinStart && !Info().IsFreespinRestart) || !Info().IsStackedTotalWin)
        DispatchTotalWinCoins(0, 0);
    ResetWinCoins();
    // Turbo leaves the last win on the board while the reels turn; SpinStopState clears it
    // instead.
    if (playModeInProgress != PlayMode::Turbo) {
        HideDimPanel();
        StopRepeatWinningLines(true);
    }
    machineGroup->ForEach([](MachineItem& item) {
        // These delays belong to the last result and would hold up reels in the new one.
        item.GetReelGroup()->ClearExtraStopDelayTimes();
        item.ClearLines();
    });
    machineGroup->StartSpin(spinReelIndexList);
    co_await Until([&] { return currentState != "SpinStartState"; });  // StopSpin goes on
}

Routine SlotMachine::SpinUpdateState() {
    // The reels are exchanged before the stops are made, because the stops must suit the reels
    // that will actually be shown.
    if (Info().IsReelChanged) {
        DispatchReelStripChanged();
        co_await ChangeReels();
    }
    CreateReelStopInfo();
    NextState("SpinPreStopState");
}

Routine SlotMachine::SpinPreStopState() {
    co_await WaitForSpinSignalEffect();
    NextState("SpinStopState");
}

Routine SlotMachine::SpinStopState() {
    OnReelGroupStopSpin.Raise();
    if (playModeInProgress == PlayMode::Turbo) {
        HideDimPanel();
        StopRepeatWinningLines(true);
    }
    const std::vector<ReelStopInfo>& stops = Info().GetSpinResult().ReelStopInfoList;
    // The sequence needs more than one enabled item. It is a routine of its own and is started
    // beside this one; either way, the wait below lasts until no item is busy.
    if (machineGroup->EnabledCount() != 1 && machineItemsStopType == MachineItemsStopType::Sequence)
        Start(machineGroup->StopSpinInSequence(stops));
    else
        machineGroup->StopSpin(stops);
    co_await Until([&] { return !machineGroup->IsBusy(); });
    NextState("SpinEndState");
}

Routine SlotMachine::SpinEndState() {
    co_await NextFrame();
    NextState("ResultStartState");
}

Routine SlotMachine::ResultStartState() {
    co_await NextFrame();
    // Without a win the hit states are passed over and no skip is prepared, but features that end
    // with this spin still get their turn.
    if (Info().GetSpinResult().WinGrade == WinGrade::None) co_return NextState(GetStateBeforeEnd());
    Start(ReadyToResultSkip(0));
    NextState("HitState");
}

Routine SlotMachine::HitState() {
    // The delay lets the stopped reels stand for a moment; turbo goes straight to the choice.
    if (playModeInProgress != PlayMode::Turbo) co_await WaitForSeconds(hitDelayTime, false);
    const SpinResult& result = Info().GetSpinResult();
    if (IsJackpot(result, enabledJackpotGrade))
        NextState("HitJackpotState");
    else
        NextState(IsBigWin(result.WinGrade) ? "HitBigwinState" : "HitNormalState");
}

// Each takes its figures as it starts, and keeps them.

Routine SlotMachine::HitNormalState() {
    const SpinResult& result = Info().GetSpinResult();
    // What the feature won is taken off the total: 900 in all with 300 from the feature shows 600.
    co_await HitNormal(result.WinGrade, result.WinCoinsHit, Info().TotalWinCoins - result.WinCoinsFeature,
                       true, true);
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine::HitBigwinState() {
    const SpinResult& result = Info().GetSpinResult();
    const WinGrade grade = result.WinGrade;
    // Worked out before the first wait, so the popup and the count use the same figures, whatever
    // Info() holds by then.
    const int64 winCoins = result.WinCoinsHit, totalWinCoins = Info().TotalWinCoins - result.WinCoinsFeature;
    co_await WaitForSeconds(bigwinDelayTime, false);
    EndResultSkip();
    co_await WaitForBigwinSignalEffect();
    co_await HitBigwin(grade, winCoins, totalWinCoins, true, true);
    skipResult = false;
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine::HitJackpotState() {
    const SpinResult& result = Info().GetSpinResult();
    const int32 grade = result.JackpotGrade;
    const int64 winCoins = result.WinCoinsHit, totalWinCoins = Info().TotalWinCoins - result.WinCoinsFeature;
    co_await WaitForSeconds(jackpotDelayTime, false);
    co_await HitJackpot(grade, winCoins, totalWinCoins, true, true);
    // Cleared before the successor is named, so the next state starts without this skip.
    skipResult = false;
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine::ResultEndState() {
    validSkipResult = true;
    if (!Info().IsStackedTotalWin) {
        // A stacked total isn't booked until the flag is down. If two spins bring it to 100 and
        // then to 300, only the 300 is paid; booking both would pay the first 100 twice.
        EarnCoins(Info().TotalWinCoins);
        EarnPearls(Info().TotalWinPearls);
        EarnTickets(Info().TotalWinTickets);
    }
    // Chosen before the waits and before the reels are updated, so neither can alter the way on.
    // The delay applies just on the way to idle, since a feature should follow at once.
    const std::string next = GetStateAfterEnd();
    if (next == "IdleState") co_await WaitForSeconds(GetResultEndDelay(), false);
    if (updateNextReelType == UpdateNextReelType::ResultEnd) Info().UpdateNextReels();
    if (Info().IsReelChanged) DispatchReelStripChanged();
    co_await NextFrame();
    NextState(next);
}

// --- What follows

std::string SlotMachine::GetStateBeforeEnd() {
    const SlotMachineInfo& now = Info();
    if (now.IsLinkRespinEnd && !IsStateExecuted("LinkRespinEndState")) return "LinkRespinEndState";
    if (now.IsMaxWin && !IsStateExecuted("MaxWinState")) return "MaxWinState";
    if (now.IsRespinEnd && !IsStateExecuted("RespinEndState")) return "RespinEndState";
    // Free spins can't end while a respin or link respin still runs inside them.
    if (now.IsFreespinEnd && !now.IsRespin && !now.IsLinkRespin && !IsStateExecuted("FreespinEndState"))
        return "FreespinEndState";
    return "ResultEndState";
}

// Works like GetStateBeforeEnd, for features that begin. Extra spins, free spins and a free choice
// share ScatterState, so two of them in one result still lead there once.
std::string SlotMachine::GetStateAfterEnd() {
    const SlotMachineInfo& now = Info();
    if (now.IsRespinStart && !IsStateExecuted("RespinStartState")) return "RespinStartState";
    if (now.IsLinkRespinStart && !IsStateExecuted("LinkRespinScatterState")) return "LinkRespinScatterState";
    if ((now.IsExtraSpin || now.IsFreespinStart || now.IsFreeChoiceStart) && !IsStateExecuted("ScatterState"))
        return "ScatterState";
    return "IdleState";
}

// Free spins have their own interval in every play mode. By hand there is no delay, and the next
// spin is up to the player.
float SlotMachine::GetResultEndDelay() {
    if (Info().IsFreespin) return FreeSpinInterval;
    if (!AutoSpin()) return 0;
    if (playModeInProgress == PlayMode::Fast) return fastAutoSpinInterval;
    return playModeInProgress == PlayMode::Turbo ? turboAutoSpinInterval : AutoSpinInterval;
}

bool SlotMachine::IsFreeFeatureEnabled() const {
    return Info().IsFreespin || Info().IsRespin || Info().IsLinkRespin || forceAutoSpinWithoutPayOnce;
}

// A respin whose result has an UpdatedCount of 0 turns its reels as usual, even in a tumbling
// grid.
bool SlotMachine::IsTumblingSpin() const {
    return IsTumblingReelGroupActive() && (Info().IsRespinStart || Info().IsRespin) &&
           Info().GetSpinResult().UpdatedCount > 0;
}

// --- What the machine shows before it stops on something great

void SlotMachine::SetupSignalEffect() {
    // May be null, which both waits below allow for. Stopped at once, so that no effect plays
    // before its moment.
    signalEffect = GetObject().GetBelow<SignalEffect>(true);
    if (signalEffect) signalEffect->StopAll();
}

// StopSpin marks a spin as bought before this runs, and the next IdleState takes the mark back.
Routine SlotMachine::WaitForSpinSignalEffect() {
    if (isBuyFetureSpin && ignoreSpinSignalEffectOnBuyFeature) co_return;
    if (signalEffect && signalEffect->GetObject().Active()) co_await signalEffect->Play(SignalPosition::Spin);
}

Routine SlotMachine::WaitForBigwinSignalEffect() {
    if (signalEffect) co_await signalEffect->Play(SignalPosition::BigWin);
}

}  // namespace slots
