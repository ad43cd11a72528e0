/*
 * Adds a second payout to the framework's spin states while free spins last. ExpandingPay follows
 * the ordinary win, lets expandPay fill the reels and draw the lines, and counts up the feature's
 * coins beside it. The lead's id is kept in expandPay, from where the popup, the symbol over the
 * reels and the search on the reels read it. SpinEndState notes where the scatters lie before the
 * reels fill, and HitScatterSymbols uses these notes later.
 */
#include "slots/machines/1075/slot_machine_1075.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/popup_names.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/sound/win_sound_player.h"
#include "slots/kit/announce.h"
#include "slots/machines/1075/freespin_popup_1075.h"

namespace slots::machine1075 {
namespace {

using engine::Ref;
using engine::Routine;

const std::string SYMBOL_SCATTER_ID = "10";
constexpr int32 kExpandWinSound = 15;

// The row of a reel's first scatter, or -1.
int32 ScatterRow(const BaseReel& reel) {
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        if (reel.GetMainSymbol(row)->isScatter) return row;
    return -1;
}

}  // namespace

// --- States

void SlotMachine1075::PostInitialize(const EnterData& enterData) {
    reelGroup->OnStateEnd.Add(this, &SlotMachine1075::OnReelState);
    SlotMachine::PostInitialize(enterData);
}

Routine SlotMachine1075::EnterState() {
    if (!Info().IsFreespin) sfxIntro->Play();
    co_await SlotMachine::EnterState();
    // On entry in the middle of free spins or at their end, the lead is put back at once.
    // Otherwise there is none to show.
    if (!Info().IsFreespin && !Info().IsFreespinEnd) co_return;
    expandPay->SetupBonusSymbol();
    expandPay->FrameBonusSymbol();
    ShowLead();
}

Routine SlotMachine1075::SpinEndState() {
    co_await SlotMachine::SpinEndState();
    // Outside free spins the map stays empty, which sends HitScatterSymbols to the base's way.
    scatterInfo.clear();
    for (int32 column = 0; Info().InFreespins() && column < reelGroup->Column(); ++column)
        if (const int32 row = ScatterRow(*reelGroup->GetReel(column)); row >= 0) scatterInfo[column] = row;
}

// A win is shown first, and brings its own state.
Routine SlotMachine1075::ResultStartState() {
    co_await SlotMachine::ResultStartState();
    // In HitState the call is left to HitNormalState or HitBigwinState, after the ordinary win.
    // Calling it here as well would run the payout twice.
    if (CurrentState() != "HitState") co_await ExpandingPay();
}

Routine SlotMachine1075::HitNormalState() {
    co_await SlotMachine::HitNormalState();
    co_await ExpandingPay();
}

Routine SlotMachine1075::HitBigwinState() {
    co_await SlotMachine::HitBigwinState();
    co_await ExpandingPay();
}

Routine SlotMachine1075::ScatterState() {
    sfxScatterHit->Play();
    co_await SlotMachine::ScatterState();
    HideDimPanel();
    MainMachine().GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, 0, true);
}

void SlotMachine1075::HitScatterSymbols() {
    if (scatterInfo.empty()) return SlotMachine::HitScatterSymbols();
    // A filled reel no longer shows its scatter, so the symbol is changed back first. An entry of
    // column 1 and row 2 turns that cell into "10" again before it gets its hit visual.
    for (const auto& [column, row] : scatterInfo)
        reelGroup->GetReel(column)->ChangeMainSymbol(row, SYMBOL_SCATTER_ID).SetVisual(SymbolVisualType::Hit);
}

Routine SlotMachine1075::FreespinStartState() {
    // OpenFreespinPopup hands this id to the popup, so it must be set before the base's state
    // runs. The frame and the symbol over the reels wait until afterwards, since they would give
    // the result away.
    expandPay->SetupBonusSymbol();
    co_await SlotMachine::FreespinStartState();
    expandPay->FrameBonusSymbol();
    ShowLead();
    // Runs beside the delay, and the state lasts as long as the longer of the two. At the default
    // times one lead on the reels takes 2 seconds, less than the 2.367 of the delay, while two
    // take 2.5.
    const engine::RoutineHandle shows = Start(ChangeBonusSymbol());
    co_await WaitForSeconds(freespinIntroDelay, true);
    co_await shows;
}

Routine SlotMachine1075::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    // Must precede ShowLead, which reads the id: once it is cleared, the call only removes the
    // symbol and triggers "Base".
    expandPay->ClearBonusSymbol();
    ShowLead();
    for (int32 column = 0; column < reelGroup->Column(); ++column)
        for (int32 row = 0; row < reelGroup->Row(); ++row) {
            Symbol& symbol = *reelGroup->GetReel(column)->GetMainSymbol(row);
            symbol.UnlockVisual();
            symbol.SetVisual(SymbolVisualType::Idle);
        }
}

// --- Popups

Routine SlotMachine1075::OpenFreespinPopup(std::string, std::optional<int32> freeSpinCount) {
    const int32 count = freeSpinCount.value_or(Info().FreespinTotalCount);
    co_await Announce<FreespinPopup1075>({GetPopupNameForOrientation(POPUP_NAME_FREE)},
                                         [count, self = Ref<SlotMachine1075>(this)](FreespinPopup1075& p) {
                                             p.Open(self->expandPay->GetBonusSymbolID(), count,
                                                    self->ClosesByItself(), self->useVibrate, true);
                                         });
}

// --- The lead

void SlotMachine1075::ShowLead() {
    BaseReel& reel = *reelGroup->GetReel(0);
    // Reel 0 both creates and destroys the symbol. Emptying the field in the same step lets this
    // method be called repeatedly without keeping a dead reference or a second symbol.
    if (lead) reel.DestorySymbol(std::exchange(lead, {}));
    const std::string& id = expandPay->GetBonusSymbolID();
    const bool has_lead = id != ExpandPay1075::NOT_BONUS_SYMBOL_ID;
    rootAnimator->SetTrigger(has_lead ? "Free" : "Base");
    if (!has_lead) return;
    lead = reel.CreateSymbol(id);
    lead->GetObject().SetParent(*leadPlace, engine::Keep::LocalPlace);
    lead->GetObject().SetPlace(engine::Placement::Fill());
    lead->SetVisual(SymbolVisualType::Spin);  // without a frame
}

Routine SlotMachine1075::ChangeBonusSymbol() {
    bool isFirst = true;
    float pitch = 1;
    for (int32 column = 0; column < reelGroup->Column(); ++column)
        for (int32 row = 0; row < reelGroup->Row(); ++row) {
            const Ref<Symbol> symbol = reelGroup->GetReel(column)->GetMainSymbol(row);
            if (symbol->symbolID != expandPay->GetBonusSymbolID()) continue;
            // The pause before the first match is made only when there is one, so a board without
            // the lead costs no time.
            if (std::exchange(isFirst, false)) co_await WaitForSeconds(changeBonusSymbolDelay, true);
            // The pitch rises before it is used: the first symbol sounds at 1.1, the second at
            // 1.2.
            sfxChangeBonusSymbol->PlayWithPitch(pitch += 0.1f);
            symbol->SetVisual(SymbolVisualType::Etc4);
            co_await WaitForSeconds(changeBonusSymbolDelay, true);
        }
    if (!isFirst) co_await WaitForSeconds(changeBonusAfterSpinDelay, true);
}

void SlotMachine1075::SkipResult() {
    expandPay->OnClickSpinPanel();
    SlotMachine::SkipResult();
}

Routine SlotMachine1075::ExpandingPay() {
    // The order matters: SetupExpandPay is called only in free spins, and its false means that no
    // reel fills.
    if (!Info().InFreespins() || !expandPay->SetupExpandPay()) co_return;
    co_await WaitForSeconds(expandPayBeforeDelayTime, true);
    StopRepeatWinningLines(true);
    HideDimPanel();
    Start(ReadyToResultSkip(0));
    co_await expandPay->ExpandReel();
    const int64 winCoins = Info().GetSpinResult().WinCoinsFeature;
    const WinGrade winGrade = SlotMachineUtils::GetWinGrade(winCoins, GetCurrentTotalBet());
    // Started without waiting, so that the lines are drawn while the coins count up. The handle is
    // awaited below.
    const engine::RoutineHandle pay = Start(expandPay->Pay());
    if (IsBigWin(winGrade)) {
        // A big win has its own show first. Only then do the coins count, and the lines are cut
        // short when the count is over, however many remain.
        co_await HitBigwin(winGrade, winCoins, winCoins, false, false);
        CountExpandWin(winCoinDuration);
        co_await WaitForSeconds(winCoinDuration, true);
        expandPay->StopAllPaylines();
    } else {
        // Here the count is stretched to the time of all lines, so both end together unless they
        // are skipped.
        CountExpandWin(expandPay->GetExpandPayTime());
    }
    co_await pay;  // the next spin mustn't begin while it changes symbols
    if (winSoundPlayer) winSoundPlayer->Stop();
    // A duration of 0 puts the final amounts in place, also when the count was cut short.
    CountExpandWin(0);
}

void SlotMachine1075::CountExpandWin(float duration) {
    const int64 winCoins = Info().GetSpinResult().WinCoinsFeature;
    // Without a duration or a player there is no sound, and the null also clears what an earlier
    // count has set.
    winSoundInfo = duration > 0 && winSoundPlayer ? winSoundPlayer->GetInfo(kExpandWinSound) : nullptr;
    DispatchWinCoins(winCoins, duration, SlotMachineUtils::GetWinGrade(winCoins, GetCurrentTotalBet()));
    DispatchTotalWinCoins(Info().TotalWinCoins, duration);
}

// --- Reels that stop

void SlotMachine1075::OnReelState(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (state == ReelState::Slowdown && Info().InFreespins() &&
        reel.ContainsMainSymbol(expandPay->GetBonusSymbolID(), false))
        sfxAppearBonusSymbol->Play();
    if (state != ReelState::Stop) return;
    // With five reels, index 4 ends the trembling, and each earlier stop may begin it.
    if (reelIndex + 1 == reelGroup->Column())
        ResetLockLoop();
    else
        PlayLockLoop(reelIndex);
}

void SlotMachine1075::PlayLockLoop(int32 currentReelIndex) {
    std::vector<Ref<Symbol>> scatters;
    // Looks at the reels from the first up to the one that has just stopped. Those still turning
    // are left out.
    for (int32 column = 0; column <= currentReelIndex; ++column)
        if (const int32 row = ScatterRow(*reelGroup->GetReel(column)); row >= 0)
            scatters.push_back(reelGroup->GetReel(column)->GetMainSymbol(row));
    if (scatters.size() < 2) return;
    shakeTrigger->SetActive(true);
    // The second scatter also sets off the first. With a third, the two that already play are left
    // alone, so their animation doesn't begin anew.
    for (const Ref<Symbol>& scatter : scatters)
        if (scatter->GetVisual().visualType != SymbolVisualType::Etc1)
            scatter->SetVisual(SymbolVisualType::Etc1);
}

void SlotMachine1075::ResetLockLoop() {
    shakeTrigger->SetActive(false);
    MainMachine().GroupHelper().SetVisualSymbolsByID(SYMBOL_SCATTER_ID, SymbolVisualType::Idle, 0, false,
                                                     true);
}

}  // namespace slots::machine1075
