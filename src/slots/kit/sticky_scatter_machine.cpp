/*
 * Turns landed scatters into sticky wilds at the start of free spins and after each of their
 * results, and releases them at the end. StickyScatters does the work on the reels, while this
 * code picks the moment, the sound and the wild, and quiets the winning lines first.
 */
#include "slots/kit/sticky_scatter_machine.h"

#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/reel_group_helper.h"

namespace slots {

using engine::Routine;

void StickyScatterMachine::StopSpin(const SpinData& spinData) {
    // Changed in a copy: the reels stop on other symbols, but the caller's spin data stays as it
    // came.
    SpinData shown = spinData;
    if (Info().IsFreespin) scatters->ModifySpinDataForFreeSpins(shown);
    SlotMachine::StopSpin(shown);
}

Routine StickyScatterMachine::EnterState() {
    if (Info().IsFreespin && !Info().IsFreespinStart) {
        // Before the first free spin is counted, the saved reels still show scatters; later they
        // show wilds that have been turned.
        scatters->KeepWilds(Info().FreespinCurrentCount > 0);
        SetSuspense(false);
    }
    co_await SlotMachine::EnterState();
}

// The wilds of the last win are neither lit nor dim any more.
Routine StickyScatterMachine::SpinStartState() {
    if (Info().IsFreespin) RestAllSymbols();
    co_await SlotMachine::SpinStartState();
}

Routine StickyScatterMachine::ResultStartState() {
    co_await engine::NextFrame();
    if (Info().InFreespins()) {
        RestAllSymbols();
        co_await TurnScatters(shurikenSfxPlayer2, 0);
    }
    co_await SlotMachine::ResultStartState();
}

// There is none in free spins: more scatters bring no more of them.
void StickyScatterMachine::SetSuspense(bool on) {
    GetObject().GetBelow<ReelEffect>(true)->SetType(on ? ReelEffect::ReelEffectType::GENERAL
                                                       : ReelEffect::ReelEffectType::NONE);
}

Routine StickyScatterMachine::FreespinStartState() {
    SetSuspense(false);
    co_await SlotMachine::FreespinStartState();
    // Comes after the base state, with half a second in which the scatters are still seen as such.
    co_await TurnScatters(shurikenSfxPlayer1, 0.5f);
}

Routine StickyScatterMachine::FreespinEndState() {
    SetSuspense(true);
    co_await SlotMachine::FreespinEndState();
    // Last, so the wilds stay on the reels until the base state has ended.
    scatters->ReleaseAll();
}

Routine StickyScatterMachine::TurnScatters(engine::Ref<SoundPlayer> sound, float delay) {
    const uint32_t landed = scatters->GetScatterPos();
    // Leaves before anything is touched, so without a new scatter the win display isn't disturbed.
    if (landed == 0) co_return;
    reelGroup->ClearExtraStopDelayTimes();
    HideDimPanel();
    StopRepeatWinningLines(true);
    ResetWinCoins();
    RestAllSymbols();
    co_await scatters->StickyScatterToWildAnimation(
        Info().IsFreespinStart ? scatters->wild1ID : scatters->wild2ID, landed,
        [this, sound](Symbol&, int32 reel, int32 row) {
            sound->Play();
            OnTurned(reel, row);
        },
        delay);
    RestAllSymbols();
}

void StickyScatterMachine::RestAllSymbols() {
    MainMachine().GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, 0, true);
}

}  // namespace slots
