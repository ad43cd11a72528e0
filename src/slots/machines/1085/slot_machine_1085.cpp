/*
 * Runs the spin and the pick game as a chain of states that share isPickGameTrigger.
 * SpinPreStopState shuffles the stop order, copies the flag from the spin's values and decides on
 * the long spin; OnReelStateEnd and GetStateAfterEnd then go by that flag. PickGameState hands
 * over to the board and pays the win once that is done, while RequestPick sends the single picks.
 * A game that was open on entry needs no spin and starts from EnterState.
 */
#include "slots/machines/1085/slot_machine_1085.h"

#include <set>

#include "engine/data/random.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/sound/machine_sounds.h"
#include "slots/kit/announce.h"
#include "slots/kit/cells.h"
#include "slots/machines/1085/pick_game_result_popup_1085.h"

namespace slots::machine1085 {

using engine::Routine;

constexpr char POPUP_PICKGAME_RESULT[] = "PickGameResultPopup1085";
constexpr char STATE_PICK_GAME[] = "PickGameState";
constexpr char kCardSymbol[] = "10";
constexpr size_t kLongSpinSymbols = 8;

// --- Set-up

SlotMachineInfo1085& SlotMachine1085::PickInfo() const { return static_cast<SlotMachineInfo1085&>(Info()); }

std::unique_ptr<SlotMachineInfo> SlotMachine1085::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                        SlotOrientationType orientation,
                                                                        JackpotWinType winType) {
    return std::make_unique<SlotMachineInfo1085>(reelColumn, reelRow, orientation, winType);
}

void SlotMachine1085::PostInitialize(const EnterData& enterData) {
    SlotMachine::PostInitialize(enterData);
    jackpotHUD = GetObject().GetBelow<JackpotHUD>(true);  // the cabinet's
    pickGame->Initialize(*this);
    // A copy, because the answer to a pick rewrites the flag in PickInfo(), while this one keeps
    // what the entry or the spin has brought.
    isPickGameTrigger = PickInfo().IsPickGameTrigger;
    reelGroup->OnStateEnd.Add(this, &SlotMachine1085::OnReelStateEnd);
    reelEffect->SetExternalJudgeEffectSuccess(
        [this](const ActivatedEffect&) { return PickInfo().IsDifferentQuickHit; });
}

void SlotMachine1085::SetupPopups() {
    SlotMachine::SetupPopups();
    PopupSystem::Get()->AddCachedPopup<PickGameResultPopup1085>(POPUP_PICKGAME_RESULT);
}

Routine SlotMachine1085::EnterState() {
    SoundSystem::PlayEffect(introSFX);
    if (PickInfo().IsPickGameBroken) TellBrokenPickGame();
    // Lowered here, since the state is asked for directly; left up, it would still count for
    // GetStateAfterEnd and OnReelStateEnd until the next spin's values come.
    if (std::exchange(isPickGameTrigger, false)) {
        isPickGameTriggerOnEnter = true;
        StopMusic(0);
        NextState(STATE_PICK_GAME);
    }
    co_await SlotMachine::EnterState();
}

// --- Spins

Routine SlotMachine1085::SpinStartState() {
    spinStartSequenceSFX->PlayNext();
    quickHitHUD->ClearAll();
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1085::SpinPreStopState() {
    std::vector<ReelStopInfo>& stops = Info().GetSpinResult().ReelStopInfoList;
    // Shuffles in place: with nine stops, the first swaps with one of 0 to 8, the second with one
    // of 1 to 8, and so on. Writing i + 1 on the left keeps an empty list from wrapping around at
    // size() - 1.
    for (size_t i = 0; i + 1 < stops.size(); ++i)
        std::swap(stops[i], stops[size_t(engine::RandomInteger(int64(i), int64(stops.size())))]);
    if (!stops.empty()) reelGroup->SetExtraStopDelayTime(stops.front().reelIndex, stopDelayOfFirstReel);
    isPickGameTrigger = PickInfo().IsPickGameTrigger;
    if (PickInfo().IsPickGameBroken) TellBrokenPickGame();
    using Type = ReelEffect::ReelEffectType;
    // Has to follow the shuffle, as the check depends on which reel stops last.
    reelEffect->SetType(CheckLongSpinChance() ? Type::LAST : Type::NONE);
    co_await SlotMachine::SpinPreStopState();
}

// Walks the reels in the order of their stops and ends at the first symbol seen before, or at a
// reel without a symbol. If the first eight of nine differ, the count reaches 8 and the last reel
// decides; a repeat on the fifth reel leaves it at 4, so there is no long spin.
bool SlotMachine1085::CheckLongSpinChance() const {
    const std::vector<int32>& syms = Info().GetSyms();
    std::set<int32> different;
    for (const ReelStopInfo& stop : Info().GetSpinResult().ReelStopInfoList)
        if (size_t(stop.reelIndex) >= syms.size() || !different.insert(syms[size_t(stop.reelIndex)]).second)
            break;
    return different.size() >= kLongSpinSymbols;
}

void SlotMachine1085::OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel&) {
    const bool isLast = reelGroup->GetStopOrderOfReelIndex(reelIndex) == reelGroup->Column() - 1;
    // The last reel is found by its stop order and not by its index, since the shuffle can put any
    // reel at the end.
    if (state != ReelState::Slowdown || !isLast || !isPickGameTrigger) return;
    spinStartSequenceSFX->Stop();
    SoundSystem::PlayEffect(pickGameSymbolAppearSFX);
}

void SlotMachine1085::ForceStop() {
    spinStartSequenceSFX->Stop();
    SlotMachine::ForceStop();
}

Routine SlotMachine1085::SpinEndState() {
    // Covers the spins that were neither forced to stop nor opened a pick game; those have stopped
    // the sound earlier.
    spinStartSequenceSFX->Stop();
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1085::HitSymbols(float delayTime) {
    for (const QuickHitInfo& hit : PickInfo().QuickHitInfoList) quickHitHUD->Hit(hit.symbolID, hit.count);
    if (!PickInfo().IsAnyQuickHit() && PickInfo().IsDifferentQuickHit) quickHitHUD->HitAll();
    co_await SlotMachine::HitSymbols(delayTime);
}

void SlotMachine1085::LoadSymbols() {
    SlotMachine::LoadSymbols();
    quickHitHUD->ClearAll();  // it tells of the last free spin
}

// --- The pick game

std::string SlotMachine1085::GetStateAfterEnd() {
    // The flag stays up after the game, until the next spin's values come, so the second condition
    // keeps the game from being chosen again.
    const bool picks = isPickGameTrigger && !IsStateExecuted(STATE_PICK_GAME);
    return picks ? STATE_PICK_GAME : SlotMachine::GetStateAfterEnd();
}

void SlotMachine1085::TellBrokenPickGame() {
    DispatchError("Pick Game Error", "Its values make no sense.", false);
}

Routine SlotMachine1085::PickGameState() {
    co_await engine::Seconds(pickGamePlayDelay);
    StopRepeatWinningLines(true);
    // A game resumed on entry has no spin before it whose cards could be lit. The flag falls here
    // so that games of later spins light theirs.
    if (!std::exchange(isPickGameTriggerOnEnter, false))
        LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.symbolID == kCardSymbol; });
    co_await WaitForCheckAutoPlayForFeatureStart();

    pickGameBGM->Play();
    SoundSystem::PlayEffect(pickGameIntroSFX);
    DispatchTotalWinCoins(0, 0);
    // Paired with the call after Hide: a way out between the two would leave the last value raised
    // at false.
    OnGameUiRaycast.Raise(false);
    pickGame->Show();
    co_await pickGame->Play();
    pickGame->Hide();
    OnGameUiRaycast.Raise(true);

    if (!Info().finalJackpotCoins.empty()) jackpotHUD->SetCoins(0, Info().finalJackpotCoins.front(), true);
    pickGameBGM->Stop();
    if (const auto sounds = GetObject().GetBelow<MachineSounds>(true)) sounds->ChooseTune();
    // Read after the game, since the answers to picks can rewrite it.
    const int64 win = PickInfo().PickGameWinCoin;
    if (!Info().IsStackedTotalWin) Info().TotalWinCoins = win;  // auto play may stop by it
    co_await HitByGrade(win, win, true, false);
    EndResultSkip();
    EarnCoins(win);
    co_await engine::Seconds(pickGameEndDelay);
    if (NeedToCheckAutoPlayConditinos()) co_await WaitForCheckAutoPlayConditionsOnCustomFeature();
    NextState("IdleState");
}

Routine SlotMachine1085::RequestPick(int32 cardIndex) {
    // The request counts cards from 1: index 0 asks for "pick1".
    co_await AskSpecial(fmt::format("pick{}", cardIndex + 1));
    if (!PickInfo().LatestCard()) TellBrokenPickGame();
}

Routine SlotMachine1085::OpenPickGameResultPopup() {
    pickGameBGM->Stop();
    const std::function<void(PickGameResultPopup1085&)> fill = [this](PickGameResultPopup1085& popup) {
        popup.Initialize(PickInfo().PickGameHitSymbolId, PickInfo().PickGameWinCoin);
    };
    co_await Announce({.popup = POPUP_PICKGAME_RESULT, .background = pickGameResultDim, .untilClosing = true},
                      fill);
}

}  // namespace slots::machine1085
