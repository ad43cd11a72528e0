/*
 * Takes what the player and the host ask of a spin, checks it against the present state and names
 * the next one; the waiting is left to the state routines. StartSpin only checks the balance, and
 * the coins leave it in StopSpin, which accepts a result in SpinStartState alone. Between the two,
 * ForceStop hurries the reels, and SkipResult shortens what is shown after them. AskSpecial is the
 * one routine here, and SetSpecial wakes it through the counter specialAnswers.
 */
#include "engine/data/text_pattern.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/tumbling_reel_controller.h"

namespace slots {

// One button with three meanings: in idle it starts a paid spin, with reels that may stop it
// forces them to, and otherwise it skips the result.
void SlotMachine::StartSpin() {
    if (runningState == "IdleState") return StartSpin(true);
    // In these states the reels are busy but haven't been handed their stops yet, so a press must
    // not force them.
    const bool waits = runningState == "SpinStartState" || runningState == "SpinUpdateState" ||
                       runningState == "SpinPreStopState";
    if (!waits && machineGroup->IsBusy())
        ForceStop();
    else
        SkipResult();
}

// The bet is paid when the result comes.
void SlotMachine::StartSpin(bool isPaid) {
    if (!IsInitialized()) return;
    // The call is put off as a whole with the same isPaid, so all the checks below run when it is
    // made again.
    if (DoAfterBet([this, isPaid] { StartSpin(isPaid); })) return;
    // Asks currentState, which changes as soon as a successor is named, even while the idle
    // routine still runs. A second press in the same frame therefore starts no second spin.
    if (currentState != "IdleState" && currentState != "BuyFeatureState" && currentState != "KenoPickState")
        return engine::LogInfo("[SlotMachine] This machine is busy.");
    if (isPaid && (Info().IsFreespin || Info().IsRespin || Info().IsLinkRespin))
        return engine::LogWarning(
            "[SlotMachine] 유료 스핀은 프리스핀, 리스핀, 링크리스핀 상황에선 불가능 함.");
    // Kept for StopSpin, which decides by it whether the bet is charged.
    Info().isPaid = isPaid;
    if (isPaid && !HasEnoughCoinsForSpin()) return RefuseSpin();
    spinFailures = SpinFailures::None;
    engine::LogInfo("[SlotMachine] Start spin");
    engine::LogInfo("[SlotMachine] Pay for spin : {0} Coins",
                    isPaid ? engine::NumberText(Info().CurrentTotalBet(), "#,##0") : "free");
    engine::LogInfo("[SlotMachine] My coins : {0} Coins", Info().coins);
    // The mode is settled before the reels are set, because their rates and intervals depend on
    // it.
    UpdatePlayMode();
    SetMachineGroupForSpin(playModeInProgress);
    NextState(IsTumblingReelGroupActive() ? "PrepareTumblingState" : "SpinStartState");
}

void SlotMachine::RefuseSpin() {
    engine::LogInfo("[SlotMachine] Short of coins.");
    spinFailures = SpinFailures::ShortOfCoins;
    // Auto play has to end here: no successor is named, the machine stays in idle, and the next
    // idle turn would try the same spin again.
    if (AutoSpin()) {
        SetAutoSpin(false);
        UpdateAutoPlayData();
    }
    OnMoreCoins.Raise();
}

void SlotMachine::StopSpin(const SpinData& spinData) {
    if (!IsInitialized()) return;
    if (currentState != "SpinStartState") return engine::LogWarning("[SlotMachine] wrong state.");
    // Refused before any coins move and before Info() takes the data, so a result that doesn't fit
    // leaves both untouched.
    if (!HasAllSymbols(spinData))
        return DispatchError("Spin Error", "The result has too few symbols for these reels.", false);
    // The price was noted when SpinStartState began, so a feature bought since then isn't charged
    // to this spin. It replaces the bet: with a price of 5000 and a bet of 100, 5000 is paid. A
    // free spin without a price pays nothing.
    if (boughtFeaturePrice) {
        isBuyFetureSpin = true;
        PayCoins(*boughtFeaturePrice);
        Info().ResetBuyFeaturePurchased();
    } else if (Info().isPaid) {
        PayCoins(Info().CurrentTotalBet());
    }
    if (updateNextReelType == UpdateNextReelType::SpinStop) Info().UpdateNextReels();
    const ReelGroup& shown = *MainMachine().GetReelGroup();  // a feature may bring a grid of its own
    Info().SetData(spinData, machineGroup->EnabledCount(), shown.Column(), shown.mainSymbolsLength,
                   includeFeatureToLineWin);
    DispatchChangeJackpotCoins(Info().GetSuggestJackpotCoins());
    NextState("SpinUpdateState");
}

// A shorter grid would leave reels that can't stop.
bool SlotMachine::HasAllSymbols(const SpinData& spinData) const {
    bool all = true;
    machineGroup->ForEachWithIndex([&](MachineItem& item, int32 index) {
        const auto& grids = spinData.multi_result;
        // Without multi_result every item is measured against the same syms. With it, each has the
        // grid of its index: given two grids and three items, the third is tested with an empty
        // list.
        const auto& syms = grids.empty()                  ? spinData.syms
                           : size_t(index) < grids.size() ? grids[size_t(index)].syms
                                                          : packets::List<int32>();
        all = all && item.Fits(syms);
    });
    return all;
}

void SlotMachine::ForceStop() {
    SetIsForceStop(true);
    const bool fast = playModeInProgress == PlayMode::Fast;
    const bool turbo = playModeInProgress == PlayMode::Turbo;
    // Turbo keeps its own rate. Fast takes the larger of the two: with a forced rate of 2 and a
    // fast rate of 3 the reels get 3, while in normal play they get 2.
    const float rate = turbo  ? turboAutoSpinReelTimeRate
                       : fast ? std::max(forceSpinStopReelTimeRate, fastAutoSpinReelTimeRate)
                              : forceSpinStopReelTimeRate;
    machineGroup->ForEach([&](MachineItem& item) {
        ReelGroup& group = *item.GetReelGroup();
        group.ignoreInterval = true;
        // SetReelsForSpin turns this on for fast play; a forced stop does away with the interval
        // of the first reel too.
        if (fast || turbo) group.forceUseIntervalWhenStopSpinOfFirstReel = false;
        item.GroupHelper().SetTimeRateAll(rate);
        item.GroupHelper().SetKeepSpinning(false);
    });
    OnForceStop.Raise();
}

void SlotMachine::SetMachineGroupForSpin(PlayMode mode) {
    machineGroup->ForEach([&](MachineItem& item) { SetReelsForSpin(*item.GetReelGroup(), mode); });
    if (const auto controller = GetTumblingReelGroups(*reelGroup)) controller->SetPlayMode(mode);
}

void SlotMachine::SetReelsForSpin(ReelGroup& group, PlayMode mode) const {
    const bool fast = mode == PlayMode::Fast;
    const bool turbo = mode == PlayMode::Turbo;
    // The rate is set in every mode, since ForceStop leaves its own on the reels. Without this, a
    // normal spin after a forced stop would keep the hurried rate.
    const float rate = turbo  ? turboAutoSpinReelTimeRate
                       : fast ? fastAutoSpinReelTimeRate
                              : defaultReelTimeRate;
    constexpr float kTurboSkipSpinTime = 0.25f;
    ReelGroupHelper reels{engine::Ref<ReelGroup>(&group)};
    // Also called outside turbo, with false and 0, so that what a turbo spin set doesn't last into
    // the next mode.
    group.SetSkipSpinOfAllReels(turbo, turbo ? kTurboSkipSpinTime : 0);
    group.forceUseIntervalWhenStopSpinOfFirstReel = fast;
    reels.SetTimeRateAll(rate);
    if (!fast && !turbo) return;
    group.ignoreInterval = true;
    reels.SetKeepSpinning(false);
}

// ResultEndState raises validSkipResult and IdleState takes it back. The three states named here
// refuse a skip even while it is set.
bool SlotMachine::IsResultSkipPossible() const {
    return validSkipResult && currentState != "IdleState" && currentState != "EnterState" &&
           currentState != "HitState";
}

void SlotMachine::SkipResult() {
    if (IsResultSkipPossible()) skipResult = true;
}

// --- The host's other answers

void SlotMachine::Choice(const ChoiceData& choiceData) {
    // An answer that arrives while no choice is open is dropped.
    if (Info().IsFreeChoiceStart) Info().Update(choiceData);
}

void SlotMachine::SetSpecial(const SpecialData& specialData) {
    // The data goes in before the counter moves and the event is raised, so a waiting routine and
    // the listeners both find the new values.
    Info().Update(specialData);
    ++specialAnswers;
    OnSpecialResponse.Raise(specialData);
}

engine::Routine SlotMachine::AskSpecial(std::string act) {
    // Read before the request, because the host may answer inside Raise. If it was 3 and such an
    // answer makes it 4, the wait ends at once; read afterwards, it would wait for a second
    // answer. Any SetSpecial counts as the answer, whatever act was asked for.
    const int32 before = specialAnswers;
    OnSpecialRequest.Raise(act);
    co_await engine::Until([&] { return specialAnswers != before; });
}

}  // namespace slots
