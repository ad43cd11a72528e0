/*
 * Steers a spin through its states: an override adds a sound, a look or a short display and then
 * hands over to the base class. EnterState hooks up the signals, which set hasGoodSignal;
 * SpinStartState clears that flag, and WaitForSpinSignalEffect reads it to decide how the reels
 * stop. When the coins of a spin bring the grand jackpot without respins, GetStateBeforeEnd leads
 * to BaseGradeJackpotState, which collects the coins, and from there to BaseGradeJackpotEndState,
 * which counts the win and asks GetStateBeforeEnd again.
 */
#include "slots/machines/1057/slot_machine_1057.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/signal_effect.h"
#include "slots/kit/feature_look.h"

namespace slots::machine1057 {

using engine::Routine;

constexpr char CUSTOM_POPUP_FREESPIN[] = "Popup_Freespin1057", CUSTOM_POPUP_LINK[] = "Popup_Link1057";

void SlotMachine1057::SetupPopups() {
    SlotMachine::SetupPopups();
    for (const char* name : {CUSTOM_POPUP_FREESPIN, CUSTOM_POPUP_LINK})
        PopupSystem::Get()->AddCachedPopup<FreeSpinPopup>(name);
}

// --- A spin

Routine SlotMachine1057::EnterState() {
    reelEffect->SetExternalJudgeEffectSuccess(
        [this](const ActivatedEffect& effect) { return JudgeReelEffectSuccess(effect); });
    SetUpGoodSignal();
    reelGroup->OnStateEnd.Add(this, &SlotMachine1057::OnReelSlowsDown);
    // Changes just the Extra1 interval, which SpinStartState selects for the first free spin, so
    // the default timing stays as it is.
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel)
        reelGroup->GetReelInfo(reel).intervals[size_t(IntervalType::Extra1)].stop = firstFreeSpinStopInterval;
    SoundSystem::PlayEffect("slot_1057_thunder");
    // Somebody who comes back during free spins gets the transition here, since FreespinStartState
    // doesn't run again for them.
    if (Info().IsFreespin)
        co_await freeTransition->Play("In", freeTransitionInDuration, [this] { SetLook(); });
    co_await CoinLinkMachine::EnterState();
}

Routine SlotMachine1057::SpinStartState() {
    // Cleared before the base state runs, so a signal that starts during this spin isn't wiped out
    // afterwards.
    hasGoodSignal = false;
    // The count is still 0 while the first free spin starts.
    const bool isFirstFreeSpin = Info().IsFreespin && Info().FreespinCurrentCount == 0;
    reelGroup->intervalType = isFirstFreeSpin ? IntervalType::Extra1 : IntervalType::Default;
    co_await CoinLinkMachine::SpinStartState();
}

// Plays at most one sound for a reel, however many coins it has; a single jackpot coin among them
// decides which one.
void SlotMachine1057::OnReelSlowsDown(int32 reelIndex, ReelState state, BaseReel&) {
    if (state != ReelState::Slowdown) return;
    bool any = false, anyJackpot = false;
    for (const LinkCoin& coin : linkFeature->coins.All()) {
        // Coins from a respin are left out, as are those that lie on other reels.
        if (coin.respin != 0 || Cells::Of(*reelGroup).Column(coin.cell) != reelIndex) continue;
        any = true;
        anyJackpot = anyJackpot || coin.IsJackpot();
    }
    if (any) SoundSystem::PlayEffect(anyJackpot ? "slot_scatter" : "slot_held");
}

// The suspense on a reel ends well if it brought its symbol, and the feature comes.
bool SlotMachine1057::JudgeReelEffectSuccess(const ActivatedEffect& effect) const {
    if (!reelEffect->HasTriggerSymbol(effect)) return false;
    // For coins, a reel before the last one succeeds by its symbol alone. On the last one the
    // feature must also have won: of five reels, that is index 4. For scatters, the start of free
    // spins decides on whichever reel it is.
    const bool forCoins = effect.PresetIndex == 1, isLast = effect.ReelIndex + 1 == reelGroup->Column();
    return forCoins ? !isLast || Info().GetSpinResult().WinCoinsFeature > 0 : Info().IsFreespinStart;
}

// Announces a link, a big win or free spins, with one chance for all of them.
void SlotMachine1057::SetUpGoodSignal() {
    // Without the effect, the signal or its item, the pointers stay null and the loop below
    // doesn't run.
    const auto signal = signalEffect ? signalEffect->GetItem(SignalPosition::Spin, "good") : nullptr;
    if (signal) signal->OnSignalStart.Add(this, [this] { hasGoodSignal = true; });
    const auto item = signal ? signal->GetObject().Get<SpinSignalItem>() : nullptr;
    for (size_t i = 0; item && i < item->conditions.size(); ++i)
        if (item->conditions[i].condition == SpinCondition::None)
            item->conditions[i].customConditions = {[this](CustomConditionStatus& status) {
                // Read when the condition is checked and not when it is set up, so it is the
                // result of the spin that runs then.
                const SpinResult& result = Info().GetSpinResult();
                const bool isGood = result.WinCoinsFeature > 0 || result.IsBigWin() || Info().IsFreespinStart;
                // Turbo play fails the condition even for a good result, so hasGoodSignal isn't
                // set by way of it.
                if (!isGood || CurrentPlayModeInProgress() == PlayMode::Turbo) status.Failure();
            }};
}

Routine SlotMachine1057::WaitForSpinSignalEffect() {
    co_await SlotMachine::WaitForSpinSignalEffect();
    // Without a signal, the reels keep the stop timing that they have.
    if (!hasGoodSignal) co_return;
    // Stopping at once makes the intervals pointless, so they are restored only on the other path.
    if (goodSignalForceStop) co_return ForceStop();
    // What it promises comes reel by reel, also in fast play.
    machineGroup->ForEach([](MachineItem& item) { item.GetReelGroup()->ignoreInterval = false; });
}

// --- Wins

Routine SlotMachine1057::ResultStartState() {
    if (CurrentPlayModeInProgress() != PlayMode::Turbo)
        co_await HitFirst(&Symbol::isWild, "slot_1057_thunder");
    co_await SlotMachine::ResultStartState();
}

Routine SlotMachine1057::HitNormalState() {
    co_await HitFirst(&Symbol::isScatter, "");
    co_await SlotMachine::HitNormalState();
}

// The member pointer picks the flag to look for, so wilds and scatters share this code. It goes
// through the winning positions reel by reel and lights each symbol that has the flag, before the
// base state shows the wins.
Routine SlotMachine1057::HitFirst(bool Symbol::*kind, const char* sound) {
    bool found = false;
    const std::vector<std::vector<int32>> rows = HitPositions(0);
    for (size_t reel = 0; reel < rows.size(); ++reel)
        for (const int32 row : rows[reel]) {
            const engine::Ref<Symbol> symbol = reelGroup->GetReel(int32(reel))->GetMainSymbol(row);
            // A position may have no symbol, so the pointer is tested before the flag is read.
            if (!symbol || !((*symbol).*kind)) continue;
            symbol->SetVisual(SymbolVisualType::Hit);
            found = true;
        }
    // Without a match there is neither a sound nor a pause, and the spin goes on without delay.
    if (!found) co_return;
    SoundSystem::PlayEffect(sound);
    co_await WaitForSeconds(waitAnimationTime, false);
}

std::string SlotMachine1057::GetStateBeforeEnd() {
    const LinkCoins& coins = linkFeature->coins;
    // Without the grand jackpot, or with respins to come, the link's own choice of states holds.
    // Only a grand jackpot without respins goes past it.
    if (!coins.Grand() || coins.HasRespins()) return CoinLinkMachine::GetStateBeforeEnd();
    // BaseGradeJackpotEndState calls this again while the win is still there. The check for the
    // executed state keeps the jackpot from being paid in a circle.
    const bool isDue =
        Info().GetSpinResult().WinCoinsFeature > 0 && !IsStateExecuted("BaseGradeJackpotState");
    return isDue ? "BaseGradeJackpotState" : SlotMachine::GetStateBeforeEnd();
}

// --- Free spins

void SlotMachine1057::SetLook() {
    // The free look stays on while IsFreespinEnd is set; LeaveFreespins then takes it off itself.
    ShowFeature(*this, Info().IsFreespin || Info().IsFreespinEnd ? "free" : "");
}

Routine SlotMachine1057::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    co_await freeTransition->Play("In", freeTransitionInDuration, [this] { SetLook(); });
}

Routine SlotMachine1057::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    // Our own popup is the default, and a name that the caller gives goes before it.
    return SlotMachine::OpenFreespinPopup(name.empty() ? CUSTOM_POPUP_FREESPIN : name, freeSpinCount);
}

Routine SlotMachine1057::LeaveFreespins() {
    co_await freeTransition->Play("Out", freeTransitionOutDuration, [this] {
        // The callback is no routine and can't await, so the base routine is started on its own.
        // The look is then set directly, because SetLook could still choose the free one.
        Start(SlotMachine::LeaveFreespins());
        ShowFeature(*this, "");
    });
}

// --- The grand jackpot without a link

Routine SlotMachine1057::BaseGradeJackpotState() {
    co_await WaitForSeconds(baseGradeJackpotStateDelay, true);
    StopRepeatWinningLines(true);
    co_await linkFeature->CollectGrandJackpot(false);
    // One coin after the other, since each collection is awaited; cells without a coin are
    // skipped.
    for (const int32 cell : Cells::Of(*reelGroup).Downwards())
        if (const LinkCoin* coin = linkFeature->coins.On(cell))
            co_await linkFeature->CollectLinkSymbol(*coin, SymbolOn(*reelGroup, cell));
    NextState("BaseGradeJackpotEndState");
}

Routine SlotMachine1057::BaseGradeJackpotEndState() {
    const int64 win = Info().GetSpinResult().WinCoinsFeature;
    HitAllLinkSymbols();
    co_await linkFeature->HitAllCoins({});
    PopupSystem::Get()->TellsWinAgain(win);  // it has been counted as the coins were collected
    // The popup has to know beforehand that this amount is being told again, hence the call above
    // comes first.
    co_await HitJackpot(0, win, Info().TotalWinCoins, false, false);
    co_await CountWin(WinGrade::None, win, Info().TotalWinCoins);
    linkFeature->CloseTotal();
    // BaseGradeJackpotState has been executed by now, so this leads on and not back to it.
    NextState(GetStateBeforeEnd());
}

// --- The link

void SlotMachine1057::SetLinkLook(bool on) {
    // Without the link, the look depends on free spins again, which SetLook works out.
    if (!on) return SetLook();
    ShowFeature(*this, CurrentReelMode() == ReelMode::Free ? "linkInFree" : "link");
}

}  // namespace slots::machine1057
