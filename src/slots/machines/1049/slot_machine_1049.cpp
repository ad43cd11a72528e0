/*
 * Carries a spin from its start to its result, and leads into and out of the free spins, mostly by
 * adding steps before or after the base class's states. Fresh server data enters
 * currentFeatureInfo in EnterState and SpinUpdateState, and the later states read it there. Trails
 * started on the way run beside the states, so ResultEndState and ScatterState wait for them
 * before going on. ScatterState opens the vaults, FreespinStartState sets up their look and
 * LeaveFreespins takes it down.
 */
#include "slots/machines/1049/slot_machine_1049.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/stage/signal_effect.h"
#include "slots/kit/announce.h"

// The road of a spin, and the free spins. Vaults, safes and map have their own files.
namespace slots::machine1049 {

using engine::Routine;

constexpr char POPUP_FREEGAME_1049[] = "FreeSpinPopup1049", POPUP_RESULT_WIN_1049[] = "ResultWinPopup1049",
               POPUP_MAP_RESULT_1049[] = "MapResultPopup1049",
               POPUP_MAP_MEGA_RESULT_1049[] = "MegaBonusResultPopup1049",
               POPUP_MAP_MEGA_START_1049[] = "MegaBonusStartPopup1049";
// States are chosen by name, so this has to match the routine's name in the header's EXPOSE list.
constexpr char BONUS_MAP_STATE[] = "BonusMapState";

// --- One spin

Routine SlotMachine1049::EnterState() {
    // Read on entry, because later results keep the loot of the house in the same place.
    defaultJackpotCoins = FeatureInfo1049::ReadDefaultJackpotCoins(Info());
    currentFeatureInfo.Update(Info());
    bonusMap->dress = [this](engine::Object& item, int32 step) { DressMapItem(item, step); };
    mapHUD->SetUp(Info());
    mapHUD->Show(currentFeatureInfo);
    reelGroup->OnStateEnd.Add(this, &SlotMachine1049::OnReelStateEndHandler);
    expandedReelGroup->OnStateEnd.Add(this, &SlotMachine1049::OnReelStateEndHandler);
    expandedReelGroup->OnStateStart.Add(this, &SlotMachine1049::OnExtendedReelStateStartHandler);
    OnTotalBetChange.Add(this, [this](int64) { bonusMap->Close(true); });
    SetupVaultHUD();
    SoundSystem::PlayEffect(introSFX);
    // IsOn below reads vaultsOn, which starts at 0, so a game entered amid free spins needs its
    // look prepared first.
    if (Info().IsFreespin) PrepareVaultFeatures();
    if (IsOn(VaultFeature::Red))
        for (int32 word = 0; word < int32(currentFeatureInfo.jackpotWords.size()); ++word)
            expandedJackpotHUD->SetAllJackpotsActive(Jackpot(word),
                                                     currentFeatureInfo.jackpotWords[size_t(word)]);
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1049::IdleState() {
    // Counts left from the last spin must not be added to the next one's.
    vaultTrailEffectCountList.clear();
    co_await SlotMachine::IdleState();
}

void SlotMachine1049::StartSpin() {
    // On the map, only the win that it brings can be cut short.
    CurrentState() == BONUS_MAP_STATE ? SkipResult() : SlotMachine::StartSpin();
}

Routine SlotMachine1049::SpinStartState() {
    bonusMap->Close(true);
    ResetVaultBonusSymbols();
    // Noted before the result arrives, as Info() may then hold a new total.
    freespinTotalCountWhenSpinStart = Info().FreespinTotalCount;
    co_await SlotMachine::SpinStartState();
}

void SlotMachine1049::StopSpin(const SpinData& spinData) {
    // Only free spins with Red on show altered jackpot values; other spins pass through untouched.
    if (!IsOn(VaultFeature::Red) || !Info().IsFreespin) return SlotMachine::StopSpin(spinData);
    SpinData shown = spinData;
    // The server's values are put aside first, since the next line overwrites some in the copy
    // that the reels and displays get.
    tempJackotValues.assign(spinData.progs.begin(), spinData.progs.end());
    ResetDefaultValueForDisabledJackpot(shown.progs);
    SlotMachine::StopSpin(shown);
}

Routine SlotMachine1049::SpinUpdateState() {
    co_await SlotMachine::SpinUpdateState();
    // Comes before the steps below: the map trigger is copied from it, and nudges and prizes
    // belong to the new result.
    currentFeatureInfo.Update(Info());
    bonusMapTrigger = currentFeatureInfo.IsMapFeatureTrigger;
    if (IsOn(VaultFeature::Purple)) SetReelStopInfoForNudge();
    HandOutPrizes();
}

Routine SlotMachine1049::WaitForSpinSignalEffect() {
    // There is no co_await here, so the signal is forced at the call itself, before the base's
    // routine is handed back.
    if (signalEffect && currentFeatureInfo.IsMysteryTrigger)
        signalEffect->ForcePlayOnce(SignalPosition::Spin, 0);
    return SlotMachine::WaitForSpinSignalEffect();
}

Routine SlotMachine1049::SpinEndState() {
    // Started without waiting, so the raccoons fly while the base state goes on. A locked bet has
    // no map to fly to.
    if (!mapHUD->IsLock()) Start(PlayAllMapTrailEffects());
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1049::ResultStartState() {
    co_await SlotMachine::ResultStartState();
    if (vaultsOn != 0 && !IsOn(VaultFeature::Red)) co_await HitAndTrailVaultSymbols();
    // A result with no win grade gets its vault bonuses here. With a grade they follow in
    // HitNormalState or HitBigwinState, after the base has shown the win, so they aren't paid out
    // twice.
    if (Info().GetSpinResult().WinGrade == WinGrade::None) co_await ResultVaultsBonus();
}

Routine SlotMachine1049::HitNormalState() {
    co_await SlotMachine::HitNormalState();
    co_await ResultVaultsBonus();
}

Routine SlotMachine1049::HitBigwinState() {
    co_await SlotMachine::HitBigwinState();
    co_await ResultVaultsBonus();
}

std::string SlotMachine1049::GetStateBeforeEnd() {
    return bonusMapTrigger ? BONUS_MAP_STATE : SlotMachine::GetStateBeforeEnd();
}

Routine SlotMachine1049::ResultEndState() {
    DispatchTotalWinCoins(Info().TotalWinCoins, 0);  // lines and prizes count up one by one
    co_await SlotMachine::ResultEndState();
    // If the map opens next, its trails must have landed. Otherwise a short pause is enough, and
    // turbo goes without.
    if (currentFeatureInfo.IsMapFeatureTrigger)
        co_await WaitForEndOfMapTrailEffect();
    else if (isMapTrailEffectPlaying && !IsTurbo())
        co_await WaitForSeconds(mapTrailNotTriggeredDelay, true);
    co_await WaitForEndOfVaultTrailEffect();
}

// --- Free spins

Routine SlotMachine1049::ScatterState() {
    // An extra spin opens no vaults and goes straight back to idle.
    if (Info().IsExtraSpin) {
        NextState("IdleState");
        co_return;
    }
    co_await WaitForEndOfMapTrailEffect();
    co_await WaitForEndOfVaultTrailEffect();
    StopRepeatWinningLines(true);
    co_await WaitForSeconds(scatterHitDelayTime, true);
    ShowDimPanel();
    SoundSystem::PlayEffect("slot_1049_vault");
    // Takes the server's vaults and not vaultsOn, which still tells of the look before this win.
    co_await vaultHUD->Open(currentFeatureInfo.vaultFeatures);
    NextState("FreespinStartState");
}

Routine SlotMachine1049::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    // The look changes inside the callback, as part of the intro. On a restart the former vaults
    // are cleared first, so that their look doesn't mix with the new one.
    co_await vaultBonusIntro->Show(currentFeatureInfo.vaultFeatures, "In", transitionTime, [this] {
        if (Info().IsFreespinRestart) ClearVaultFeatures();
        StopRepeatWinningLines(true);
        HideDimPanel();
        PrepareVaultFeatures();
    });
    co_await WaitForSeconds(transitionTime, true);
    if (!IsOn(VaultFeature::Green)) co_return;
    SoundSystem::PlayEffect("slot_win_more");
    co_await WaitForSeconds(vaultBonusX3Delay, true);
}

Routine SlotMachine1049::OpenFreespinPopup(std::string, std::optional<int32>) {
    // The popup's callback captures copies, so it doesn't depend on the machine's state when it
    // runs.
    const int32 count = Info().FreespinTotalCount, vaults = currentFeatureInfo.vaultFeatures;
    const bool closes = ClosesByItself(), vibrates = useVibrate, mutes = muteBgmWhenFreeSpinPopupOpens;
    co_await Announce<FreeSpinPopup>({POPUP_FREEGAME_1049}, [=](FreeSpinPopup& popup) {
        popup.Initialize(count, closes, vibrates, mutes);
        VaultsOf1049::Show(popup.GetObject(), vaults);
    });
}

Routine SlotMachine1049::OpenResultWinPopup(std::string, float) {
    const int64 coins = Info().TotalWinCoins;
    // The vaults that have been running, read before LeaveFreespins clears them.
    const int32 vaults = vaultsOn;
    const bool closes = ClosesByItself();
    co_await Announce<ResultWinPopup>({POPUP_RESULT_WIN_1049},
                                      [=, share = ShareCallback()](ResultWinPopup& popup) {
                                          popup.Initialize(coins, closes, share);
                                          VaultsOf1049::Show(popup.GetObject(), vaults);
                                      });
}

Routine SlotMachine1049::LeaveFreespins() {
    // vaultsOn is passed before the callback clears the features, so the intro still knows which
    // vaults to show on the way out.
    co_await vaultBonusIntro->Show(vaultsOn, "Out", transitionTime, [this] {
        StopRepeatWinningLines(true);
        ClearVaultFeatures();
    });
    co_await SlotMachine::LeaveFreespins();
    co_await WaitForSeconds(transitionTime, true);
}

}  // namespace slots::machine1049
