/*
 * Holds the feature states as coroutines, each of which names its successor with NextState. A
 * scatter leads through GetStateAfterScatter to a choice, extra spins or free spins, and links
 * lead to link respins. Starts set the reel mode and clear the win sums where a new sum begins,
 * then go to IdleState; ends restore the mode or show the total. SaveSymbols on entry and
 * LoadSymbols in LeaveFreespins belong together, both under saveSymbolsBeforeFreespins.
 */
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/reel_group_helper.h"

// What starts a feature, its popup, and what its end brings back. The free spins and respins themselves are
// run by IdleState.
namespace slots {

using engine::NextFrame;
using engine::Routine;
using engine::Seconds;

namespace {

// Tells that a feature's popup is about to cover the machine. The bar has rules of its own, so it doesn't
// listen.
class InputPause {
public:
    // Raises false here and true in the destructor. As a local of a coroutine it lives in the
    // coroutine's frame, so input stays paused across every co_await until the routine ends or is
    // dropped.
    explicit InputPause(SlotMachine& machine) : machine_(&machine) { machine.OnGameUiRaycast.Raise(false); }
    ~InputPause() {
        // The machine may be gone before the routine's frame is.
        if (machine_) machine_->OnGameUiRaycast.Raise(true);
    }
    // A copy would raise true on its own end, while the popup is still open.
    InputPause(const InputPause&) = delete;
    InputPause& operator=(const InputPause&) = delete;

private:
    engine::Ref<SlotMachine> machine_;
};

}  // namespace

// --- Free spins

Routine SlotMachine::ScatterState() {
    StopRepeatWinningLines(true);
    ResetReelsLook();
    co_await WaitForSeconds(scatterHitDelayTime, true);
    ShowDimPanel();
    HitScatterSymbols();
    co_await WaitForSeconds(scatterHitAnimationTime, true);
    NextState(GetStateAfterScatter());
}

std::string SlotMachine::GetStateAfterScatter() {
    // Asked first: a choice goes ahead of extra spins when both are flagged.
    if (Info().IsFreeChoiceStart) return "ChoiceStartState";
    return Info().IsExtraSpin ? "ExtraspinState" : "FreespinStartState";
}

void SlotMachine::HitScatterSymbols() {
    machineGroup->ForEach([&](MachineItem& item) {
        if (enableScatterOnRow)
            item.GroupHelper().HitScatterSymbols(scatterRowIndex, 0, true);
        else
            item.GroupHelper().HitScatterSymbols(0, true);
    });
}

Routine SlotMachine::FreespinStartState() {
    const InputPause pause(*this);
    // Before SetReelMode, which wakes the items in the free mode and may change what they show.
    if (saveSymbolsBeforeFreespins) SaveSymbols(false);
    // Free spins won during free spins go on adding to the same sum, so a restart must not reset
    // it.
    if (!Info().IsFreespinRestart) {
        ResetWinCoins();
        DispatchTotalWinCoins(0, 0);  // what has brought them isn't part of their sum
    }
    co_await OpenFreespinPopup();
    // After the popup, so the reels keep their former look until the player has seen it.
    SetReelMode(ReelMode::Free);
    OnChangeFreespins.Raise(Info().FreespinCurrentCount, Info().FreespinTotalCount);
    NextState("IdleState");
}

Routine SlotMachine::FreespinEndState() {
    const InputPause pause(*this);
    co_await Seconds(freespinResultDelay);
    // Line animations and music are stopped before either popup opens, win or lose.
    BeforeOpeningResult();
    if (Info().TotalWinCoins < 1) {
        co_await OpenResultLosePopup();
    } else {
        co_await OpenResultWinPopup();
        if (showTotalFreeSpinBigwin) co_await TotalFreespinBigWin();
    }
    co_await LeaveFreespins();
    NextState("ResultEndState");
}

// The order matters: the mode goes back first, then the strips from before the free games, and the
// saved symbols last, on top of those strips. It awaits nothing itself but is a routine, so
// callers can co_await it.
Routine SlotMachine::LeaveFreespins() {
    SetReelMode(ReelMode::Regular);
    HideDimPanel();
    ResetReelsLook();
    if (saveSymbolsBeforeFreespins) {
        if (saveSymbolsWithReels) RestoreReelsBeforeFreeGames();
        LoadSymbols();
    }
    co_return;
}

void SlotMachine::BeforeOpeningResult() {
    StopRepeatWinningLines(true);
    StopMusic(1);
}

Routine SlotMachine::TotalFreespinBigWin() {
    // Both must hold: the last free spin is over, and the sum, not the last spin's win, is big for
    // the current bet.
    if (!Info().IsFreespinEnd || !IsBigWin(Info().TotalWinCoins)) co_return;
    co_await OpenTotalBigWin();
    if (freespinResultBigwinDelay > 0) co_await Seconds(freespinResultBigwinDelay);
}

// Only the popup: the total has been counted.
Routine SlotMachine::OpenTotalBigWin() {
    const int64 total = Info().TotalWinCoins;
    co_await HitBigwin(SlotMachineUtils::GetWinGrade(total, GetCurrentTotalBet()), total, total, false,
                       false);
}

Routine SlotMachine::ExtraspinState() {
    const InputPause pause(*this);
    OnChangeFreespins.Raise(Info().FreespinCurrentCount, Info().FreespinTotalCount);
    ResetWinCoins();
    co_await OpenExtraSpinPopup();
    NextState("IdleState");
}

// --- Choice

Routine SlotMachine::ChoiceStartState() {
    const InputPause pause(*this);
    co_await OpenChoicePopup();
    co_await engine::Until([&] { return Info().IsFreeChoiceEnd; });  // the server's answer
    NextState("ChoiceEndState");
}

Routine SlotMachine::ChoiceEndState() {
    // A choice may also end without free spins; then nothing is saved or reset and play goes on.
    // No popup opens here, as ChoiceStartState has already shown one.
    if (Info().IsFreespinStart) {
        const InputPause pause(*this);
        if (saveSymbolsBeforeFreespins) SaveSymbols(false);
        ResetWinCoins();
        SetReelMode(ReelMode::Free);
        OnChangeFreespins.Raise(Info().FreespinCurrentCount, Info().FreespinTotalCount);
    }
    // Outside the block above, so input is back on before this frame passes.
    co_await NextFrame();
    NextState("IdleState");
}

// --- Respins

Routine SlotMachine::RespinStartState() {
    co_await NextFrame();
    NextState(GetStateAfterEnd());
}

Routine SlotMachine::RespinEndState() {
    // With AllSpins the total of the respins is presented here, with a delay and, if big, the
    // popup. Other types have nothing to add, and one frame is enough.
    if (Info().CurrentRespinResultType == RespinResultType::AllSpins) {
        EndResultSkip();
        co_await Seconds(respinResultDelayForAllSpins);
        if (IsBigWin(Info().TotalWinCoins)) co_await OpenTotalBigWin();
    } else {
        co_await NextFrame();
    }
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine::LinkRespinScatterState() {
    StopRepeatWinningLines(true);
    ResetReelsLook();
    co_await WaitForSeconds(linkHitDelayTime, true);
    ShowDimPanel();
    HitLinkSymbols();
    co_await WaitForSeconds(linkHitAnimationTime, true);
    NextState("LinkRespinStartState");
}

void SlotMachine::HitLinkSymbols() {
    machineGroup->ForEach([](MachineItem& item) { item.GroupHelper().HitLinkSymbols(0, true); });
}

// Nothing is awaited; co_return makes it a coroutine, as its return type requires.
Routine SlotMachine::LinkRespinStartState() {
    ResetWinCoins();
    SetReelMode(ReelMode::LinkRespin);
    OnChangeLinkRespins.Raise(Info().LinkRespinCurrentCount, Info().LinkRespinRemainCount);
    NextState("IdleState");
    co_return;
}

Routine SlotMachine::LinkRespinEndState() {
    // Worked out from Info and not set to Regular, because link respins can come within free
    // spins: with IsFreespin true and both respin flags false the result is Free.
    SetReelMode(CalculateReelMode(Info().IsFreespin, Info().IsLinkRespin, Info().IsRespin));
    NextState(GetStateBeforeEnd());
    co_return;
}

// --- The highest win that a bet can bring

Routine SlotMachine::MaxWinState() {
    EndResultSkip();
    co_await WaitForSeconds(maxwinDelayTime, true);
    co_await OpenMaxWinPopup();
    NextState(GetStateBeforeEnd());
}

}  // namespace slots
