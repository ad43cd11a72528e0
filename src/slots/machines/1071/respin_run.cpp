/*
 * Plays a run of respins from its opening to its payout. While Info().IsRespin holds, the two
 * dispatch overrides send wins to respinWinPanel and leave the total bar alone. RespinStartState
 * keeps the first reel out of the spin, lights the pots and lays the shade; EnterRun builds the
 * same picture for a player who comes back in the middle. ResultStartState books the sum into the
 * total when the run is over, and RespinEndState undoes the setup and presents the sum.
 */
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/sound/win_sound_player.h"
#include "slots/machines/1071/slot_machine_1071.h"

// Gold paint: the pots stay on the first reel, and a panel counts what the respins win. The total gets it in
// the end.
namespace slots::machine1071 {

using engine::Routine;

void SlotMachine1071::EnterRun() {
    respinWinPanel->Open(info1071->RunWin());
    // The end adds all of it again.
    if (Info().IsFreespin) info1071->AddTotalWInCoin(-info1071->RunWin());
    // Calls the base class directly, because the override drops the call while IsRespin holds. In
    // free spins, with a total of 500 of which the run has won 200, the bar shows 300; if the run
    // ends at 260, ResultStartState brings it to 560.
    SlotMachine::DispatchTotalWinCoins(Info().IsFreespin ? Info().TotalWinCoins : 0, 0, true);
    AnimatePots(info1071->Value(EXTRA_TRIGGER_POT), "Hit");
    SetReelMode(CalculateReelMode(Info().IsFreespin, false, true));
    SetCollectReel(true);
    AddDirectAndJackpotSubdtitute();
    ShowDimPanel();
    characterContol->Play("Respin");
}

// In free spins the sum of the run joins what was won before. Otherwise it replaces the total, as
// RunWin already includes the win of the spin that started the run. Both happen before the base
// routine, so that it finds the total booked.
Routine SlotMachine1071::ResultStartState() {
    if (Info().IsRespinEnd) {
        if (info1071->InFreespins())
            info1071->AddTotalWInCoin(info1071->RunWin());
        else
            info1071->SetTotalWinCoin(info1071->RunWin());
    }
    // After a big win the panel opens as its popup has closed.
    if (info1071->StartsRun() && !IsBigWin(Info().GetSpinResult().WinGrade)) {
        OpenRespinPanel();
        co_await Wait(collectRespinDelay);
    }
    co_await SlotMachine::ResultStartState();
}

void SlotMachine1071::OpenRespinPanel() {
    SoundSystem::PlayEffect("slot_1071_drip");
    respinWinPanel->Open();
}

Routine SlotMachine1071::RespinStartState() {
    co_await WaitForCheckAutoPlayForFeatureStart();
    // During a respin this brings the panel up to RunWin at once, and opens it first if
    // ResultStartState left it closed because of a big win.
    DispatchWinCoins(0, 0, WinGrade::None, true, false);
    StopRepeatWinningLines(true);
    SoundSystem::PlayEffect("slot_1071_gild");
    characterContol->Play("Respin");
    SetReelMode(CalculateReelMode(Info().IsFreespin, false, true));
    ShowPots();  // some may have risen beside the gold one
    SetCollectReel(true);
    AddDirectAndJackpotSubdtitute();
    ShowDimPanel();
    co_await Wait(respinStartDelay);
    co_await SlotMachine::RespinStartState();
}

Routine SlotMachine1071::RespinEndState() {
    const int64 win = info1071->RunWin();
    SetReelMode(CalculateReelMode(info1071->InFreespins(), false, false));
    EndFeature(info1071->Value(EXTRA_TRIGGER_POT));
    // The substitutes are registered globally and would outlast the run if they stayed.
    Symbol::RemoveAllSubstituteVisualsAtGlobal();
    SetCollectReel(false);
    StopRepeatWinningLines(true);
    respinWinPanel->Close();
    characterContol->Play(IsBigWin(win) ? "HitBig" : "RespinResult");
    co_await Wait(respinEndDelay);
    co_await HitByGrade(win, Info().TotalWinCoins, true, false);
    ResetWinCoins();  // the bar goes on with the total alone
    HideDimPanel();
    characterContol->Play("Idle");
    NextState(GetStateBeforeEnd());
}

// The pots that have tipped over stay lit.
void SlotMachine1071::SetCollectReel(bool isSticky) {
    // Reel 0 is missing from the list, so its cans stay where they are during the run.
    SetSpinReelIndex(isSticky ? std::vector<int32>{1, 2, 3, 4} : std::vector<int32>());
    const int64 trigger = info1071->Value(EXTRA_TRIGGER_POT);
    const BaseReel& reel = *reelGroup->GetReel(COLLECT_SYMBOL_REEL_INDEX);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        Symbol& symbol = *reel.GetMainSymbol(row);
        const int32 pot = PotOf(symbol);
        // Unlocked first in both cases, so that a lock from an earlier call doesn't outlive its
        // trigger bits.
        symbol.UnlockVisual();
        // The test for a negative pot must come before the shift. With trigger 6, pot 0 gives 0
        // and is skipped, while pots 1 and 2 give 1 and are lit.
        if (!isSticky || pot < 0 || (trigger >> pot & 1) == 0) continue;
        symbol.SetVisual(SymbolVisualType::Etc2);
        symbol.LockVisual();
    }
}

// What can be bought lies above the shade.
void SlotMachine1071::AddDirectAndJackpotSubdtitute() {
    // Runs through all ids from 31 to 50, jackpots and priced pictures alike, and swaps their two
    // resting looks for Idle 1. RespinEndState takes the substitutes away again.
    for (int32 id = FIRST_JACKPOT_SYMBOL; id <= LAST_DIRECT_PAY_SYMBOL; ++id)
        for (const SymbolVisualType atRest : {SymbolVisualType::Idle, SymbolVisualType::Stop})
            Symbol::AddSubstituteVisualAtGlobal(std::to_string(id), {atRest, 0}, {SymbolVisualType::Idle, 1});
    StopRepeatWinningLines(true);
}

// Requests to lift the shade are ignored during a respin, so it stays down between the spins of a
// run.
void SlotMachine1071::HideDimPanel() {
    if (!Info().IsRespin) SlotMachine::HideDimPanel();
}

void SlotMachine1071::DispatchWinCoins(int64 coins, float duration, WinGrade grade, bool isJackpot,
                                       bool ignorePlayMode) {
    if (!Info().IsRespin)
        return SlotMachine::DispatchWinCoins(coins, duration, grade, isJackpot, ignorePlayMode);
    if (!respinWinPanel->GetObject().Active()) OpenRespinPanel();
    // The amount passed in is not used here. The panel gets the difference to RunWin: at 300 with
    // a run of 450 it adds 150, and a repeated call adds 0 once it has arrived.
    respinWinPanel->Add(info1071->RunWin() - respinWinPanel->Coins(), duration);
    if (!winSoundPlayer) return;
    if (duration > 0 && CurrentWinSound())
        winSoundPlayer->Play(CurrentWinSound());
    else
        winSoundPlayer->Stop();
}

void SlotMachine1071::DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode) {
    if (!Info().IsRespin) SlotMachine::DispatchTotalWinCoins(coins, duration, ignorePlayMode);
}

}  // namespace slots::machine1071
