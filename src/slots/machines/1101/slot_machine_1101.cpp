/*
 * Runs a machine whose free spins change the room behind a popup. EnterState sets the room at
 * once, while later changes come from the transition callbacks handed to the popups, or directly
 * after the lose popup. The reel mode changes along with the room. A signal during a spin removes
 * the reel effects' duration and alters what a forced stop does, until the machine is idle again.
 */
#include "slots/machines/1101/slot_machine_1101.h"

#include "engine/anim/tween.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/popup_names.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/announce.h"
#include "slots/machines/1101/popups.h"

namespace slots::machine1101 {

using engine::Ref;
using engine::Routine;

constexpr char FREE_START_POPUP[] = "FreeStartPopup1101", FREE_END_POPUP[] = "FreeEndPopup1101";

void SlotMachine1101::SetupPopups() {
    SlotMachine::SetupPopups();
    PopupSystem::Get()->AddCachedPopup<FreeStartPopup1101>(FREE_START_POPUP);
    PopupSystem::Get()->AddCachedPopup<FreeEndPopup1101>(FREE_END_POPUP);
}

// --- Base game and free spins

void SlotMachine1101::SetCurrentFeature(FeatureKind feature) {
    // Asking for the room that is already there must not play its transition again.
    if (feature == currentFeature) return;
    // None has no room of its own, so the first call passes an empty previous state.
    timeline->SetState(currentFeature == FeatureKind::None ? "" : packets::ToText(currentFeature),
                       packets::ToText(feature));
    currentFeature = feature;
}

Routine SlotMachine1101::EnterState() {
    // When free spins have only just been won the room stays as in the base game, since the start
    // popup makes the change.
    const bool free = Info().IsFreespin && !Info().IsFreespinStart;
    if (!free) introSound->Play();
    SetCurrentFeature(free ? FeatureKind::Free : FeatureKind::Base);
    co_await StickyScatterMachine::EnterState();
}

void SlotMachine1101::OnTransitionBaseToFree() {
    SetCurrentFeature(FeatureKind::Free);
    // Raised while the popup is still open, so the counter is right when the free spins come into
    // view.
    OnChangeFreespins.Raise(Info().FreespinCurrentCount, Info().FreespinTotalCount);
    SetReelMode(ReelMode::Free);
}

void SlotMachine1101::OnTransitionFreeToBase() {
    SetCurrentFeature(FeatureKind::Base);
    SetReelMode(ReelMode::Regular);
}

Routine SlotMachine1101::OpenFreespinPopup(std::string, std::optional<int32> freeSpinCount) {
    // Without a given count the total of the result is shown.
    const int32 count = freeSpinCount.value_or(Info().FreespinTotalCount);
    // The callback outlives this call, so it holds a Ref to the machine instead of a bare this.
    co_await Announce<FreeStartPopup1101>(
        {FREE_START_POPUP}, [count, self = Ref<SlotMachine1101>(this)](FreeStartPopup1101& popup) {
            popup.Initialize([self] { self->OnTransitionBaseToFree(); }, count, self->ClosesByItself(),
                             self->useVibrate, self->muteBgmWhenFreeSpinPopupOpens);
        });
    co_await WaitForSeconds(freeStartDelayTime, true);
}

Routine SlotMachine1101::OpenResultWinPopup(std::string, float) {
    co_await Announce<FreeEndPopup1101>(
        {FREE_END_POPUP}, [self = Ref<SlotMachine1101>(this)](FreeEndPopup1101& popup) {
            popup.Initialize([self] { self->OnTransitionFreeToBase(); }, self->Info().TotalWinCoins,
                             self->ClosesByItself(), {});
        });
}

// The room is as before once this popup goes.
Routine SlotMachine1101::OpenResultLosePopup(std::string) {
    co_await Announce<ResultLosePopup>(
        {.popup = GetPopupNameForOrientation(POPUP_NAME_RESULT_LOSE), .untilClosing = true},
        [coins = Info().TotalWinCoins, closes = ClosesByItself()](ResultLosePopup& popup) {
            popup.Initialize(coins, closes);
        });
    // This popup gets no transition callback, so the room changes here, once the popup has closed.
    OnTransitionFreeToBase();
}

// The cats have gone before all that they have won is celebrated.
Routine SlotMachine1101::FreespinEndState() {
    co_await StickyScatterMachine::FreespinEndState();
    co_await WaitForSeconds(freeEndDelayTime, true);
    co_await TotalFreespinBigWin();
    HideDimPanel();
}

// Yarn unwinds, and there she is.
void SlotMachine1101::OnTurned(int32 reel, int32 row) {
    // Start and target are the same cell, so the effect plays on the spot.
    unwinding->Fly(reelGroup->GetSymbolPos(reel, row), reelGroup->GetSymbolPos(reel, row));
    Symbol& cat = *reelGroup->GetReel(reel)->GetMainSymbol(row, true);
    // Starts flat at a tenth of its height and springs to full size, a little beyond it first
    // because of OutBack.
    cat.GetObject().SetScale({1, 0.1f});
    Animate(cat, engine::Tween::Scale(1), {.seconds = 0.4, .ease = engine::Ease::OutBack});
}

// --- One spin

Routine SlotMachine1101::IdleState() {
    isSignalOn = false;
    co_await SlotMachine::IdleState();
}

Routine SlotMachine1101::SpinPreStopState() {
    // A bought spin gets 0 seconds; other spins get their normal duration back, which an earlier
    // signal may have set to 0.
    SetReelEffectDuration(isBuyFetureSpin);
    co_await SlotMachine::SpinPreStopState();
}

void SlotMachine1101::OnSignalStart() {
    isSignalOn = true;
    SetReelEffectDuration(true);
}

// After the signal everybody knows what comes: no reel holds the spin up.
void SlotMachine1101::SetReelEffectDuration(bool init) {
    const Ref<ReelEffect> effect = GetObject().GetBelow<ReelEffect>(true);
    for (int32 preset = 0; preset < effect->PresetCount(); ++preset)
        effect->GetPreset(preset).duration = init ? 0 : reelEffectDuration;
}

void SlotMachine1101::ForceStop() {
    // During the signal only the event is raised, and the framework's own stop is left out.
    if (isSignalOn)
        OnForceStop.Raise();
    else
        SlotMachine::ForceStop();
}

// The cat and the symbols have their moment before the popup covers them.
Routine SlotMachine1101::HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                                   bool hitSymbols) {
    if (hitSymbols) {
        characterTimeline->OnBigWin();
        ShowDimPanel();
        co_await HitSymbols(hitAnimationTime);
    }
    // Passes false for hitSymbols, because the symbols have had their hit above and would
    // otherwise play it twice.
    co_await SlotMachine::HitBigwin(grade, winCoins, totalWinCoins, dispatchWinCoins, false);
}

}  // namespace slots::machine1101
