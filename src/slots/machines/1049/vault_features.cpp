/*
 * Dresses the machine for the vaults that are open and undresses it afterwards.
 * PrepareVaultFeatures copies the flags of the current feature into vaultsOn, then swaps pay line
 * signs, jackpot displays and, for purple, the reel group. ClearVaultFeatures reverses these
 * changes, so whatever one of the two switches the other has to switch back. The reel handler
 * works during the spin itself, where it keeps wild stacks whole and lights up nudges. Jackpot
 * amounts changed for red wait in tempJackotValues until they are put back.
 */
#include <numeric>

#include "engine/anim/tween.h"
#include "engine/data/random.h"
#include "slots/framework/bar/jackpots/benefit_jackpot_hud.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/kit/feature_look.h"
#include "slots/machines/1049/slot_machine_1049.h"

// How the machine looks while vaults are open, and the tall reels of the purple one.
namespace slots::machine1049 {

constexpr char ID_SYMBOL_WILD[] = "41";
constexpr int32 STACKED_WILD_COUNT = 6, ID_SYMBOL_LOW_AND_MIDDLE = 10;

static void ShowAnySymbols(const ReelGroup& reels) {
    for (int32 i = 0; i < reels.Column(); ++i)
        for (int32 place = 0; place < reels.GetReel(i)->AllSymbolsLength(); ++place)
            reels.GetReel(i)->ChangeSymbol(
                place, std::to_string(engine::RandomInteger(1, ID_SYMBOL_LOW_AND_MIDDLE + 1)));
}

void SlotMachine1049::SetupVaultHUD() {
    for (const VaultFeature vault : kVaults)
        vaultHUD->Skip(vault, currentFeatureInfo.GetVaultPot(vault).currentStep);
}

void SlotMachine1049::PrepareVaultFeatures() {
    vaultsOn = currentFeatureInfo.vaultFeatures;
    SetupVaultHUD();
    const bool isRed = IsOn(VaultFeature::Red), isTall = IsOn(VaultFeature::Purple);
    allWinsX3->SetActive(IsOn(VaultFeature::Green));
    line50->SetActive(!isTall);
    line100->SetActive(isTall);
    expandedJackpotHUD->GetObject().SetActive(isRed);
    jackpotHUD->GetObject().SetActive(!isRed);
    vaultHUD->GetObject().SetActive(!isRed);
    if (isRed) {
        expandedJackpotHUD->Clear();
        UpdateJackpotImmediately();
    }
    if (isTall) OpenTallReels();
    ShowVaultLook();
}

void SlotMachine1049::ShowVaultLook() const {
    // Clearing the lowest set bit leaves zero when at most one bit was set: 4 & 3 is 0, while 5 &
    // 4 is 4 and gives "Mega". Zero passes this test too, so it is picked out first below.
    const bool isOne = (vaultsOn & (vaultsOn - 1)) == 0;
    ShowFeature(*this, vaultsOn == 0 ? std::string()
                       : isOne       ? std::string(packets::ToText(VaultFeature(vaultsOn)))
                                     : "Mega");
}

void SlotMachine1049::ClearVaultFeatures() {
    // Works on the current reels, so it has to come before the override of the tall ones is
    // cleared.
    ResetVaultBonusSymbols();
    if (IsOn(VaultFeature::Purple)) {
        MainMachine().ClearOverrideReelGroup(true);
        SwitchPayline(0);
        ShowAnySymbols(*reelGroup);  // whoever came back in its middle has no other ones
    }
    if (!tempJackotValues.empty()) {
        // The exchange leaves tempJackotValues empty, so a second call finds nothing to put back.
        // Both lists get the saved final amounts.
        Info().jackpotCoins = Info().finalJackpotCoins = std::exchange(tempJackotValues, {});
        DispatchChangeJackpotCoins(Info().GetSuggestFinalJackpotCoins(), true);
    }
    vaultsOn = 0;
    allWinsX3->SetActive(false);
    line50->SetActive(true);
    line100->SetActive(false);
    expandedJackpotHUD->GetObject().SetActive(false);
    jackpotHUD->GetObject().SetActive(true);
    vaultHUD->GetObject().SetActive(true);
    SetupVaultHUD();
    ShowVaultLook();
}

void SlotMachine1049::SwitchPayline(int32 paylineIndex) {
    // The row count comes from the current reel group, so the group must be set or cleared before
    // this is called.
    const ReelGroup& reels = GetCurrentReelGroup();
    Info().SetReelColumnAndRow(reels.Column(), reels.mainSymbolsLength);
    Info().SwitchPaylines(paylineIndex);
    MainMachine().SetupPaylines(Info());
}

// --- Jackpots

// One that the bet doesn't open is worth what it began with.
void SlotMachine1049::ResetDefaultValueForDisabledJackpot(std::span<int64> coins) const {
    // Without the lock component the loop does not run and the amounts stay as they are.
    const auto locks = jackpotHUD->GetObject().Get<BenefitJackpotHUD>();
    for (size_t i = 0; locks && i < std::min(coins.size(), defaultJackpotCoins.size()); ++i)
        if (!locks->IsOn(int32(i)))
            coins[i] = SlotMachineUtils::Multiply(GetCurrentTotalBet(), defaultJackpotCoins[i]);
}

void SlotMachine1049::UpdateJackpotImmediately() {
    // The copy has to be taken before the two resets overwrite the amounts.
    tempJackotValues = Info().finalJackpotCoins;
    ResetDefaultValueForDisabledJackpot(Info().jackpotCoins);
    ResetDefaultValueForDisabledJackpot(Info().finalJackpotCoins);
    DispatchChangeJackpotCoins(Info().GetSuggestFinalJackpotCoins(), true);
}

// --- Tall reels

// The last result may be the spin that opened the vault, on the usual rows.
void SlotMachine1049::OpenTallReels() {
    MainMachine().SetOverrideReelGroup(expandedReelGroup, true);
    SwitchPayline(1);
    DispatchReelStripChanged();
    if (MainMachine().Fits(Info().GetSyms()))
        MainMachine().ChangeSymbols(Info().GetSyms());
    else
        ShowAnySymbols(*expandedReelGroup);
}

void SlotMachine1049::SetReelStopInfoForNudge() {
    for (ReelStopInfo& stop : Info().GetSpinResult().ReelStopInfoList)
        stop.nudgeCount = currentFeatureInfo.GetNudgeCount(stop.reelIndex);
}

void SlotMachine1049::OnExtendedReelStateStartHandler(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (!reel.IsActive()) return;
    if (state == ReelState::Slowdown) KeepStackedWild(reel);
    // An active reel has its wilds arranged on slowdown, nudged or not; from here on only a nudge
    // counts.
    if (state != ReelState::Nudge || !currentFeatureInfo.IsNudge(reelIndex)) return;
    reel.SetVisualAllSymbols(SymbolVisualType::Idle);
    SoundSystem::PlayEffect("slot_1049_nudge");
    if (size_t(reelIndex) >= nudgeEffects.size()) return;
    constexpr float kNudgeEffectDuration = 0.6f;
    engine::Object& light = *nudgeEffects[size_t(reelIndex)];
    Animate(light, engine::Tween::Fade(1), {});
    Animate(light, engine::Tween::Fade(0), {.seconds = kNudgeEffectDuration, .ease = engine::Ease::InQuad});
}

// As a reel slows down, its strip jumps. What is seen already must fit what comes in now: a stack is whole.
void SlotMachine1049::KeepStackedWild(BaseReel& reel) const {
    const int32 count = reel.AllSymbolsLength();
    std::vector<int32> others(ID_SYMBOL_LOW_AND_MIDDLE);  // all of them differ
    std::iota(others.begin(), others.end(), 1);
    engine::Shuffle(others);
    // Takes off the wilds at the far end, so that no part of an old stack is left to join the new
    // one. The ids run through the shuffled list and repeat only after ten.
    for (int32 i = count - 1; i >= 0 && reel.GetSymbol(i)->isWild; --i)
        reel.ChangeSymbol(i, std::to_string(others[size_t(count - 1 - i) % others.size()]));
    // With a stop index of 20, a nudge of 2 and a half length of 1, reading starts at 21.
    const int32 next = reel.StopIndexOnReelStrip() + reel.NudgeCount - reel.SubSymbolsHalfLength();
    int32 coming = 0;
    while (coming < STACKED_WILD_COUNT && reel.Strip().GetID(next + coming) == ID_SYMBOL_WILD) ++coming;
    // Two wilds coming in leave four to place, at count - 1 down to count - 4, which makes six.
    // Six coming in, or none, need no addition.
    for (int32 i = 1; coming > 0 && i <= STACKED_WILD_COUNT - coming; ++i)
        reel.ChangeSymbol(count - i, ID_SYMBOL_WILD);
}

}  // namespace slots::machine1049
