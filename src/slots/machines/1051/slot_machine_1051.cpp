/*
 * Plays a slot machine whose diamonds give spins to small slot machines, the rooms, by overriding
 * the framework's states and adding two of its own. RespinStartState leads to
 * MiniSlotFeatureStartState, which sends the diamonds up, announces the rooms and starts them. The
 * usual spin states then play the rooms' spins, and ResultEndState changes rooms once one has used
 * up its own. GetStateBeforeEnd slips in the state that closes the rooms, and GetStateAfterEnd
 * lets free spins that waited have their turn. Many overrides branch on currentSlotType, which is
 * set through SetupCurrentSlotType so that the look changes with it.
 */
#include "slots/machines/1051/slot_machine_1051.h"

#include "engine/data/random.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/popups/big_win_popup.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/announce.h"
#include "slots/kit/cells.h"
#include "slots/kit/feature_look.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1051 {

using engine::Ref;
using engine::Routine;

constexpr char POPUP_MINISLOT_START[] = "MiniSlotStartPopup1051",
               POPUP_MINISLOT_RESULT[] = "MiniSlotResultPopup1051",
               POPUP_FREESPIN_START[] = "FreeSpinStartPopup1051",
               POPUP_SUPER_FREESPIN_START[] = "SuperFreeSpinStartPopup1051",
               POPUP_FREESPIN_RETRIGGER[] = "FreeSpinRetriggerPopup1051",
               POPUP_FREESPIN_RESULT[] = "FreeSpinResultPopup1051",
               POPUP_DIAMOND_JACKPOT[] = "DiamondJackpotPopup1051";
// These go to NextState and are spelled like two methods in the class's EXPOSE list, so a new name
// has to be given in both places.
constexpr char MINISLOT_FEATURE_START_STATE[] = "MiniSlotFeatureStartState",
               MINISLOT_FEATURE_END_STATE[] = "MiniSlotFeatureEndState";
constexpr int32 kTipPay = 1;
constexpr char WILDBUCKS_SYMBOL_ID[] = "14";

// --- Set-up

std::unique_ptr<SlotMachineInfo> SlotMachine1051::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                        SlotOrientationType orientation,
                                                                        JackpotWinType winType) {
    // Info1051() casts the machine's info to this type without a check, so no other type may be
    // made here.
    return std::make_unique<SlotMachineInfo1051>(reelColumn, reelRow, orientation, winType);
}

void SlotMachine1051::OnSlotMachineAwake() {
    // The HUD gets its amounts through this delegate, which is therefore in place before they are
    // first worked out.
    topDiaJackpotHUD->jackpotCoinsDelegate = this;
    UpdateJackpotCoinsWhenBetChanged();
}

// Whoever comes back while the rooms play, or right after, finds their strips in force, and the machine's own
// ones announced.
void SlotMachine1051::ReelStripJumpToStartIndex(const EnterData& enterData) {
    if (Info().HasNextReels()) {
        Info().UpdateNextReels();
        DispatchReelStripChanged();
    }
    // The base comes last, so that it jumps on the strips just put in force.
    SlotMachine::ReelStripJumpToStartIndex(enterData);
}

// The rooms' reels have strips of their own, to which results are added.
void SlotMachine1051::DispatchReelStripChanged() {
    if (currentSlotType != SlotType::MiniSlot) SlotMachine::DispatchReelStripChanged();
}

void SlotMachine1051::SetupCurrentSlotType(SlotType type) {
    currentSlotType = type;
    // Super free spins have no type of their own: the info tells them from plain ones, which pass
    // ShowFeature the same name as the normal game.
    const bool isSuper = type == SlotType::Freespin && Info1051().IsSuperFreeSpin();
    ShowFeature(*this, type == SlotType::MiniSlot ? "rooms" : isSuper ? "super" : "");
}

void SlotMachine1051::PostInitialize(const EnterData& enterData) {
    // Comes before the base, so that the bar already ignores reel mode events if setting up raises
    // one.
    LockBar(Info().IsRespin);
    SlotMachine::PostInitialize(enterData);
}

// The bar keeps its look while the rooms play ahead of free spins.
void SlotMachine1051::LockBar(bool isOn) {
    // Locking has an effect just while free spins are still to come; otherwise the flag is
    // cleared, even with isOn true. Without a bar nothing happens.
    if (MachineUI()) MachineUI()->ignoreReelModeEvent = isOn && Info1051().IsBeforeFreespins();
}

void SlotMachine1051::ResetSymbols() {
    HideDimPanel();
    StopRepeatWinningLines(true);
    ResetReelsLook();
}

// --- Jackpots: the machine's own, and one in each room

void SlotMachine1051::UpdateJackpotCoinsWhenBetChanged() {
    for (int32 i = 0; i < int32(jackpotCoins.size()); ++i) UpdateJackpotCoin(i);
}

// What was won stays on show while it is presented.
void SlotMachine1051::UpdateJackpotCoin(int32 index) {
    // The cast turns a negative index into a huge one, so this one test refuses both ends.
    if (size_t(index) >= jackpotCoins.size()) return;
    const SpinResult& result = Info().GetSpinResult();
    // The flag is up just during DispatchChangeJackpotCoins. When the bet changes it is down, and
    // each amount is worked out for the current bet, also that of a jackpot just won.
    const bool isWon = isCalcDiaJackpotCoins && Info1051().IsMiniSlotResult() && result.JackpotGrade == index;
    jackpotCoins[size_t(index)] = isWon ? result.WinCoinsJackpot : Info1051().DiamondJackpotCoins(index);
}

void SlotMachine1051::DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) {
    // Must be lowered again after the base call, or a later change of bet would still show the won
    // amount instead of the new one.
    isCalcDiaJackpotCoins = true;
    SlotMachine::DispatchChangeJackpotCoins(jackpots);
    isCalcDiaJackpotCoins = false;
}

Routine SlotMachine1051::OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string, float) {
    // Outside the rooms the jackpot is one of the machine's own.
    if (currentSlotType != SlotType::MiniSlot) {
        co_await PresentJackpot(*this, jackpotGrade, winCoins);
        co_return;
    }
    const auto fill = [winCoins, self = Ref<SlotMachine1051>(this)](JackpotPopup& popup) {
        // The index counts from 0 and the text from 1, so index 2 is announced as room 3. A popup
        // without an object called "room" goes without the text.
        const int32 room = self->miniSlotFeature->GetCurrentMiniSlotIndex();
        if (const auto text = popup.GetObject().Find("room"))
            ShowTerm(*text->Get<engine::Text>(), "slot_1051_room", room + 1);
        popup.Initialize(winCoins, self->ClosesByItself(), {}, self->useVibrate, self->IsWinPopupSkip());
    };
    co_await Announce<JackpotPopup>({.popup = POPUP_DIAMOND_JACKPOT, .background = 0.5f, .isRare = true},
                                    fill);
}

Routine SlotMachine1051::HitSymbols(float delayTime) {
    // The sound of the tips gives way to a jackpot, for which HitState rings the bell.
    const bool hasTips = Info().GetSpinResult().GetFeatureWinInfo(kTipPay) != nullptr;
    if (hasTips && !Info().GetSpinResult().IsJackpot()) SoundSystem::PlayEffect("slot_1051_tips");
    ShowWildsAsTips(hasTips);
    co_await SlotMachine::HitSymbols(delayTime);
}

// A wild among tips counts as one, and looks like it.
void SlotMachine1051::ShowWildsAsTips(bool on) {
    // The exchange is registered globally under the wild's id and not on single symbols, so it
    // lasts until a call with false takes it off. SpinStartState makes that call before the next
    // spin.
    constexpr SymbolVisualInfo kHit{SymbolVisualType::Hit, 0}, kTip{SymbolVisualType::Etc1, 0};
    if (on)
        Symbol::AddSubstituteVisualAtGlobal(WILDBUCKS_SYMBOL_ID, kHit, kTip);
    else
        Symbol::RemoveSubstituteVisualAtGlobal(WILDBUCKS_SYMBOL_ID, kHit);
}

Routine SlotMachine1051::HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win,
                                                                PaylineIgnoreType ignore, bool isSkip,
                                                                float delay, int32 hitVisualIndex) {
    // This is a plain function and no coroutine, so the wilds change at the call and not when the
    // routine is first resumed. It also has to read win before the next line moves it away.
    ShowWildsAsTips(win.feature == kTipPay || win.jackpot >= 0);
    return SlotMachine::HitSymbolInRepeatWinningLinesForSingle(item, std::move(win), ignore, isSkip, delay,
                                                               hitVisualIndex);
}

Routine SlotMachine1051::HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                             PaylineIgnoreType ignore, float delay,
                                                             int32 hitVisualIndex) {
    // With all lines shown together the wilds can have one look only, so a single pay of tips in
    // the result is enough to change it.
    ShowWildsAsTips(result->GetFeatureWinInfo(kTipPay) != nullptr);
    return SlotMachine::HitSymbolInRepeatWinningLinesForAll(item, result, ignore, delay, hitVisualIndex);
}

// --- A spin

Routine SlotMachine1051::EnterState() {
    reelGroup->OnStateStart.Add(this, &SlotMachine1051::OnReelStateStart);
    miniSlotFeature->FurnishRooms();
    SoundSystem::PlayEffect("slot_1051_bell");
    UpdateSuperBonus();
    if (Info().IsRespin) {
        // The scatters landed before this entry, which ScatterState has to know. A spin outside
        // the rooms lowers the flag again.
        isFeaturedEnter = true;
        SetupCurrentSlotType(SlotType::MiniSlot);
        // The rooms get their spin counts before they start. Diamonds and start popup are left out
        // here, as they belong to MiniSlotFeatureStartState.
        miniSlotFeature->InitializeMiniSlotFeature(Info1051().MiniSlotSpinCounts());
        co_await miniSlotFeature->StartMiniSlot(true);
    } else {
        SetupCurrentSlotType(Info().IsFreespin ? SlotType::Freespin : SlotType::Normal);
    }
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1051::IdleState() {
    UpdateSuperBonus();
    co_await SlotMachine::IdleState();
}

void SlotMachine1051::UpdateSuperBonus() {
    superBonusGage->Set(Info1051().SuperBonusGage(), false);
    superBonusLockView->SetUnlockIndex(Info1051().SuperBonusUnlockIndex());
    // A bet of 0 means that none applies and leaves the present one alone; it is LeaveFreespins
    // that clears it.
    if (const int64 bet = Info1051().SuperBonusAverageBet(); bet > 0) SetAverageBet(bet);
}

Routine SlotMachine1051::SpinStartState() {
    ShowWildsAsTips(false);
    if (currentSlotType == SlotType::MiniSlot)
        miniSlotFeature->SpinMiniSlot();
    else
        isFeaturedEnter = false;  // the scatters of this spin are seen
    // The count is still 0 ahead of the base state, while the test for the coin intro below comes
    // after it and asks for 1. Both mean the first free spin, so moving either across the base
    // call would break it.
    if (currentSlotType == SlotType::Freespin && Info().FreespinCurrentCount == 0)
        SoundSystem::PlayEffect("slot_1051_welcome");
    co_await SlotMachine::SpinStartState();
    const bool isFirstSuper = currentSlotType == SlotType::Freespin && Info1051().IsSuperFreeSpin() &&
                              Info().FreespinCurrentCount == 1;
    if (!isFirstSuper) co_return;
    superBonusCoinIntro->SetActive(true);
    // The state doesn't end before the intro is over, which holds up the first super free spin by
    // 6.5 seconds unless set otherwise.
    co_await WaitForSeconds(superBonusCoinIntroDuration, false);
    superBonusCoinIntro->SetActive(false);
    SoundSystem::PlayEffect("slot_1051_bell");
}

// A total that the rooms add to isn't cleared.
void SlotMachine1051::DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode) {
    // Just the call made as the spin starts is dropped; later ones in the same spin still reach
    // the base, so wins are shown.
    if (Info().IsRespinStart && CurrentState() == "SpinStartState") return;
    SlotMachine::DispatchTotalWinCoins(coins, duration, ignorePlayMode);
}

void SlotMachine1051::OnReelStateStart(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (state != ReelState::Bounce) return;
    // Leaves at the first diamond found, so a reel with two of them plays its room's "Appear"
    // once. Reel and room share one index.
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        if (reel.GetMainSymbol(row)->isExtra) return miniSlotFeature->GetMiniSlot(reelIndex)->Play("Appear");
}

Routine SlotMachine1051::SpinEndState() {
    co_await SlotMachine::SpinEndState();
    if (currentSlotType == SlotType::MiniSlot) miniSlotFeature->StopMiniSlotSpinSound();
}

Routine SlotMachine1051::HitState() {
    co_await SlotMachine::HitState();
    if (Info().GetSpinResult().IsJackpot()) SoundSystem::PlayEffect("slot_1051_bell");
    if (currentSlotType != SlotType::MiniSlot) co_return;
    const SpinResult& result = Info().GetSpinResult();
    // A jackpot or big win has had a popup of its own. OpenMiniSlotResultPopup compares this
    // amount with the rooms' total.
    if (result.IsJackpot() || result.IsBigWin()) toldRoomWin = result.WinCoinsTotal;
    isMiniSlotHit = true;
    miniSlotFeature->HitEffect();
}

Routine SlotMachine1051::ResultEndState() {
    co_await SlotMachine::ResultEndState();
    if (currentSlotType != SlotType::MiniSlot) co_return;
    // HitEndEffect answers the HitEffect of HitState, so it is left out after a spin that didn't
    // get there; the exchange keeps it from running twice.
    if (std::exchange(isMiniSlotHit, false)) miniSlotFeature->HitEndEffect();
    // The first spin of the feature goes on at once and the later ones wait a second, also the
    // first in another room, since the flag is raised for the feature and not for each room.
    if (!std::exchange(isFirstMiniSlotSpin, false)) co_await WaitForSeconds(1, false);
    // After 2 of 3 spins the room stays; after 3 of 3 the symbols are reset and the room is
    // changed.
    if (miniSlotFeature->HasSpinsLeft()) co_return;
    ResetSymbols();
    co_await miniSlotFeature->ChangeMiniSlot();
}

std::string SlotMachine1051::GetStateBeforeEnd() {
    // The closing state asks here again when it is done. By then it counts as executed and the
    // type has changed, so the base decides and the state isn't entered twice.
    const bool isOver = currentSlotType == SlotType::MiniSlot && Info().IsRespinEnd;
    return isOver && !IsStateExecuted(MINISLOT_FEATURE_END_STATE) ? MINISLOT_FEATURE_END_STATE
                                                                  : SlotMachine::GetStateBeforeEnd();
}

// Free spins that came together with diamonds have waited for the rooms.
std::string SlotMachine1051::GetStateAfterEnd() {
    const bool waited = Info().IsRespinEnd && (freespinRetriggerCount > 0 || Info1051().IsBeforeFreespins());
    return waited && !IsStateExecuted("ScatterState") ? "ScatterState" : SlotMachine::GetStateAfterEnd();
}

// --- The rooms

Routine SlotMachine1051::RespinStartState() {
    co_await engine::NextFrame();
    // Kept in a field because the rooms are played before OpenExtraSpinPopup needs the number.
    if (Info().IsExtraSpin) freespinRetriggerCount = Info().ExtraSpinCount;
    NextState(MINISLOT_FEATURE_START_STATE);
}

Routine SlotMachine1051::MiniSlotFeatureStartState() {
    isFirstMiniSlotSpin = true;
    ResetSymbols();
    LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.isExtra; });
    SoundSystem::PlayEffect("slot_1051_bell");
    co_await DiamondTrail();
    // Counts rooms and not spins: with 0, 2, 0, 1, 0 the bell rings for 2 rooms, though 3 spins
    // were won.
    const int32 rooms =
        int32(std::ranges::count_if(Info1051().MiniSlotSpinCounts(), [](int64 spins) { return spins > 0; }));
    SoundSystem::PlayEffect("slot_1051_bell", {.repeat = rooms, .duration = 0.4f, .depth = 2});
    co_await Announce<FeaturePopup>({.popup = POPUP_MINISLOT_START, .untilClosing = true},
                                    [](FeaturePopup& popup) { popup.Initialize(true, false); });
    ResetSymbols();
    SetupCurrentSlotType(SlotType::MiniSlot);
    LockBar(true);
    miniSlotFeature->InitializeMiniSlotFeature(Info1051().MiniSlotSpinCounts());
    co_await miniSlotFeature->StartMiniSlot(false);
    NextState("IdleState");
}

// They ride up to their rooms, reel by reel.
Routine SlotMachine1051::DiamondTrail() {
    co_await WaitForSeconds(topDiamondDelay, true);
    co_await WaitForCheckAutoPlayForFeatureStart();
    const Cells cells = Cells::Of(*reelGroup);
    for (const int32 cell : cells.Downwards()) {
        const Ref<Symbol> symbol = SymbolOn(*reelGroup, cell);
        const Ref<MiniSlot> room = miniSlotFeature->GetMiniSlot(cells.Column(cell));
        // Empty cells, other symbols and columns without a room are passed over, and cost no
        // delay.
        if (!symbol || !symbol->isExtra || !room) continue;
        SoundSystem::PlayEffect("slot_1051_lift");
        // The flight isn't awaited, so several can be in the air; the fourth diamond leaves 3 x
        // 0.18 = 0.54 seconds after the first. The spin is added on arrival, through a reference
        // that the callback holds itself.
        diamonds->Fly(symbol->GetObject().WorldPosition(), room->Target(), [room] { room->AddSpin(); });
        co_await WaitForSeconds(diamondTrailTermDelay, true);
    }
    // Without this the start popup could open before the last room has received its spin.
    co_await diamonds->WaitForAll();
}

Routine SlotMachine1051::MiniSlotFeatureEndState() {
    EndResultSkip();
    co_await OpenMiniSlotResultPopup();
    ResetSymbols();
    co_await miniSlotFeature->EndMiniSlot();
    // Rooms won during free spins lead back to them. Free spins that are still to come find the
    // normal type, and OpenFreespinPopup changes it later.
    SetupCurrentSlotType(Info().IsFreespin && !Info1051().IsBeforeFreespins() ? SlotType::Freespin
                                                                              : SlotType::Normal);
    // Has to follow the popup, which reads the total.
    Info1051().ClearMiniSlotCoins();
    LockBar(false);
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine1051::OpenMiniSlotResultPopup() {
    const int64 won = Info1051().TotalMiniSlotCoins;
    // If a room's jackpot of 5000 is all that was won, the total is 5000 and has been counted up
    // before. With 200 more from another spin it is 5200, and the two differ.
    if (std::exchange(toldRoomWin, 0) == won) PopupSystem::Get()->TellsWinAgain(won);  // no other room paid
    if (won < 1) {
        co_await OpenResultLosePopup("RoomsLosePopup1051");
        co_return;
    }
    co_await AnnounceWin(*this, {.popup = POPUP_MINISLOT_RESULT, .untilClosing = true}, won);
}

// The rooms' total has been shown.
Routine SlotMachine1051::RespinEndState() {
    co_await WaitForSeconds(respinResultDelayForAllSpins, false);
    NextState(GetStateBeforeEnd());
}

// --- Free spins

// Who has come back since the scatters landed doesn't see them any more.
Routine SlotMachine1051::ScatterState() {
    if (freespinRetriggerCount > 0) NextState("ExtraspinState");
    if (isFeaturedEnter)
        NextState("FreespinStartState");
    else
        co_await SlotMachine::ScatterState();
}

Routine SlotMachine1051::OpenFreespinPopup(std::string, std::optional<int32> freeSpinCount) {
    const bool isSuper = Info1051().IsSuperFreeSpin();
    const IdList& intros = isSuper ? superFreeSpinIntros : freeSpinIntros;
    // An empty list leaves the fanfare as it was.
    if (!intros.empty()) {
        const int64 chosen = engine::RandomInteger(0, int64(intros.size()) - 1);  // never the last of several
        freespinFanfare = intros[size_t(chosen)];
    }
    co_await SlotMachine::OpenFreespinPopup(isSuper ? POPUP_SUPER_FREESPIN_START : POPUP_FREESPIN_START,
                                            freeSpinCount);
    // Starts when the popup's routine has ended. The reels change mode in the callback, as part of
    // the ride, after the old symbols have been reset.
    co_await lift->Play("In", freeSpinEnterDelay, [this] {
        ResetSymbols();
        SetReelMode(ReelMode::Free);
        SetupCurrentSlotType(SlotType::Freespin);
    });
}

Routine SlotMachine1051::ExtraspinState() {
    co_await SlotMachine::ExtraspinState();
    ResetSymbols();
}

Routine SlotMachine1051::OpenExtraSpinPopup(std::string) {
    // Free spins that waited for the rooms come first: with 5 waiting the popup says 5, whatever
    // the info holds, and with none it takes the info's count. Setting the field to 0 keeps them
    // from being announced again.
    const int32 waiting = std::exchange(freespinRetriggerCount, 0),
                count = waiting > 0 ? waiting : Info().ExtraSpinCount;
    // Copied so that the lambda captures two plain values and not the machine.
    const bool mutes = muteBgmWhenExtraPopupOpens;
    co_await Announce<ExtraSpinPopup>({POPUP_FREESPIN_RETRIGGER},
                                      [=](ExtraSpinPopup& popup) { popup.Initialize(count, mutes); });
}

Routine SlotMachine1051::OpenResultWinPopup(std::string, float alpha) {
    return SlotMachine::OpenResultWinPopup(POPUP_FREESPIN_RESULT, alpha);
}

Routine SlotMachine1051::LeaveFreespins() {
    co_await lift->Play("Out", freeSpinEndDelay, [this] {
        SetReelMode(ReelMode::Regular);
        SetupCurrentSlotType(SlotType::Normal);
        // Ends the average bet of super free spins. UpdateSuperBonus sets one above 0 but doesn't
        // take it back, so without this it would stay in force.
        ClearAverageBet();
    });
    co_await SlotMachine::LeaveFreespins();
}

}  // namespace slots::machine1051
