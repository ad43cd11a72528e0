/*
 * Ties together a slot machine's spin states, three vault features, prizes on the reels and a map
 * with a pick game. The overridden states set the order, and the private helpers do the work of
 * each theme when a state calls them. currentFeatureInfo holds what the latest result says, while
 * vaultsOn holds the vaults whose look is up; IsOn answers from the second. Trails run beside the
 * states, and the two WaitForEnd routines let a state hold until they are done.
 */
#pragma once

#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/step_map.h"
#include "slots/machines/1049/expanded_jackpot_hud.h"
#include "slots/machines/1049/map_hud.h"
#include "slots/machines/1049/mega_bonus_game.h"
#include "slots/machines/1049/vaults.h"

namespace slots::machine1049 {

// Undoes something as its routine ends, also where that is stopped.
struct AtEnd {
    // The function must not be empty: calling an empty std::function throws, and from a destructor
    // that ends the program.
    explicit AtEnd(std::function<void()> undo_) : undo(std::move(undo_)) {}
    // As a local of a coroutine the guard lives in its frame, so destroying a suspended routine
    // runs this too.
    ~AtEnd() { undo(); }
    // A copy would undo the same thing twice. Deleting the copies also leaves the type without a
    // move.
    AtEnd(const AtEnd&) = delete;
    AtEnd& operator=(const AtEnd&) = delete;
    const std::function<void()> undo;
};

// Soft Paws. Safes on the reels turn the doors of three vaults, whose free spins may come in any mixture.
// Raccoons lead along a map, to houses full of loot.
class SlotMachine1049 : public SlotMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinUpdateState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultStartState() override;
    engine::Routine HitNormalState() override;
    engine::Routine HitBigwinState() override;
    engine::Routine ResultEndState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinStartState() override;
    // Not an override: GetStateBeforeEnd names it when bonusMapTrigger is set, and EXPOSE makes
    // the name known.
    engine::Routine BonusMapState();
    using SlotMachine::StartSpin;
    // Without the using line above, this override would hide the base's other forms of StartSpin.
    void StartSpin() override;
    // In free spins with Red on, the base gets a changed copy of the data, and the caller's stays
    // as it was.
    void StopSpin(const SpinData& spinData) override;
    void OpenCurrentBonusMap();  // to look around

protected:
    std::string GetStateBeforeEnd() override;
    engine::Routine WaitForSpinSignalEffect() override;
    // Neither argument is used: the popup's name is fixed and the count comes from Info().
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;
    engine::Routine LeaveFreespins() override;
    // A word that is complete announces itself.
    bool IsJackpot(const SpinResult&, int32) const override { return false; }

private:
    // Asks about the look that is set up, not about the latest result, and the two differ between
    // winning free spins and their start. With Red and Purple on, vaultsOn is 5: 5 & 4 is 4, so
    // Purple is on, and 5 & 2 is 0, so Green is off.
    bool IsOn(VaultFeature vault) const { return (vaultsOn & int32(vault)) != 0; }
    bool IsTurbo() const { return CurrentPlayModeInProgress() == PlayMode::Turbo; }
    ReelGroup& GetCurrentReelGroup() const { return *MainMachine().GetReelGroup(); }

    // --- Vaults (vault_features.cpp)
    void PrepareVaultFeatures();
    // Called while the intro plays, both on leaving the free spins and on a restart before the new
    // vaults are prepared.
    void ClearVaultFeatures();
    void ShowVaultLook() const;
    void OpenTallReels();
    void SwitchPayline(int32 paylineIndex);
    void SetupVaultHUD();
    // Writes into the span it is given, so StopSpin passes a copy's values.
    void ResetDefaultValueForDisabledJackpot(std::span<int64> coins) const;
    void UpdateJackpotImmediately();
    void SetReelStopInfoForNudge();
    // Bound to the expanded reels alone, while OnReelStateEndHandler is bound to both groups.
    void OnExtendedReelStateStartHandler(int32 reelIndex, ReelState state, BaseReel& reel);
    void KeepStackedWild(BaseReel& reel) const;

    // --- Safes on the reels (vault_symbols.cpp)
    using Prize = BonusVaultSymbolInfo1049;
    std::vector<engine::Ref<Symbol>> VaultSymbols(int32 reelIndex) const;
    // EnterState binds this to the plain and the expanded reels, so the index may come from either
    // group.
    void OnReelStateEndHandler(int32 reelIndex, ReelState state, BaseReel& reel);
    void OpenVaultSymbolsByReel(int32 reelIndex);
    engine::Routine OpenVaultSymbolsAndPlayTrailEffect(int32 reelIndex);
    void PlayVaultTrailEffectByReel(int32 reelIndex);
    void PlayItems(engine::Vec2 start, engine::Vec2 end);
    void OnVaultTrailEnd(VaultFeature vault);
    // ResultEndState and ScatterState hold here, so that no vault opens and no result closes while
    // trails are in the air.
    engine::Routine WaitForEndOfVaultTrailEffect();
    // SpinUpdateState calls this last, once currentFeatureInfo has the new result.
    void HandOutPrizes();
    Prize PrizeAt(int32 reelIndex, int32 row) const;
    void ResetVaultBonusSymbols();
    engine::Routine HitAndTrailVaultSymbols();
    engine::Routine HitAndTrailVaultSymbolsForResultStart(int32 reelIndex);
    engine::Routine ResultVaultsBonus();
    engine::Routine ResultVaultBonusAll();
    engine::Routine ResultVaultBonusBySymbol(int32 reelIndex, int32 row);
    void PlayVaultBonusTrailEffect(const Symbol& symbol, const Prize& prize);
    engine::Routine ResultVaultBonusDP(int64 winCoin);
    engine::Routine ResultVaultBonusFreeGame(int32 extraSpinCount);
    // Taken by value, so the routine's frame has its own copy; a reference could dangle once the
    // caller's prize is gone.
    engine::Routine ResultVaultBonusJackpot(Prize prize);

    // --- Map and house (bonus_map.cpp)
    engine::Routine MoveCoinToBottom(int64 coins, engine::Vec2 from);
    // SpinEndState starts this without waiting, unless the bet is locked.
    engine::Routine PlayAllMapTrailEffects();
    engine::Routine WaitForEndOfMapTrailEffect();
    // EnterState hands this to bonusMap as its dress function.
    void DressMapItem(engine::Object& item, int32 step);
    float DelayBeforeMap() const;
    engine::Routine MegaBonus();
    engine::Routine OpenMapResultPopup();

    // --- Settings, in seconds
    float vaultFullOpenDelay = 0.15f, vaultHalfFullOpenAfterDelay = 0.3f, vaultCoinHitDuration = 0.25f;
    float hitPurpleAndGreenStartDelay = 0.3f, hitGreenInterval = 0.35f, hitPurpleInterval = 0.2f;
    float resultRedOpenDuration = 0.2f, resultRedBonusDuration = 0.25f, vaultResultEndDelay = 0.2f;
    float resultPurpleAndGreenBonusDuration = 0.2f, resultBonusWinCoinsDuration = 0.5f,
          resultBonusWinCoinsDelay = 0.2f;
    float resultBonusWinExtraDelay = 0.3f, resultBonusWinJackpotDelay = 0.3f, jackpotWinAnimDuration = 1;
    // transitionTime serves twice around the free spins: the intro gets it, and the states wait as
    // long again after it.
    float vaultBonusX3Delay = 0.8f, transitionTime = 0.7f;
    float mapBonusTriggerNoneHitDuration = 0.9f, mapBonusTriggerHitDuration = 0.3f,
          mapNormalMapOpenDelay = 0.8f, mapNormalMapMoveAfterDelay = 0.8f, mapTrailNotTriggeredDelay = 0.1f;
    std::string introSFX = "slot_1049_tiptoe";

    // --- The layout's parts
    engine::Ref<ReelGroup> expandedReelGroup;
    engine::Ref<engine::Object> line50, line100, allWinsX3;
    engine::Ref<JackpotHUD> jackpotHUD;
    engine::Ref<ExpandedJackpotHUD1049> expandedJackpotHUD;
    engine::Ref<VaultHUD1049> vaultHUD;
    engine::Ref<MapHUD1049> mapHUD;
    engine::Ref<StepMap> bonusMap;
    engine::Ref<MegaBonusGame1049> megaBonusGame;
    engine::Ref<VaultBonusIntro1049> vaultBonusIntro;
    engine::Ref<Transition> megaBonusIntro;
    engine::Ref<Flights> vaultTrails, vaultTrailItems, vaultBonusTrails, mapTrails, mapCoins;
    std::vector<engine::Ref<engine::Object>> nudgeEffects;  // for each reel

    // Between two updates this stays as the last result left it, also while the next spin's reels
    // turn.
    FeatureInfo1049 currentFeatureInfo;
    // Bits of VaultFeature, so mixtures add up: Red and Green together are 3, and 0 is the
    // ordinary look.
    int32 vaultsOn = 0;  // whose look is set up
    std::map<VaultFeature, int32> vaultTrailEffectCountList;
    // A map of pairs is sorted by reel first and then by row, so walking through it goes reel by
    // reel.
    std::map<std::pair<int32, int32>, Prize> prizes;  // by reel and row
    // Filled by StopSpin in free spins with Red on, before the shown copy is changed.
    std::vector<int64> tempJackotValues;              // the server's, while others are shown
    std::array<int64, 4> defaultJackpotCoins{};       // of jackpots that the bet doesn't open, in total bets
    int32 freespinTotalCountWhenSpinStart = 0;
    int32 openingReels = 0;  // whose safes open now, and send their trails
    // bonusMapTrigger is copied from the feature info in SpinUpdateState, and GetStateBeforeEnd
    // reads this copy. The second flag makes ResultEndState pause briefly when trails are flying
    // but no map opens.
    bool bonusMapTrigger = false, isMapTrailEffectPlaying = false;
    // Members are listed by name, so renaming one means renaming it here too. The last two are
    // routines, not settings: a state and the way to open the map.
    EXPOSE(SlotMachine1049, vaultFullOpenDelay, vaultHalfFullOpenAfterDelay, vaultCoinHitDuration,
           hitPurpleAndGreenStartDelay, hitGreenInterval, hitPurpleInterval, resultRedOpenDuration,
           resultRedBonusDuration, vaultResultEndDelay, resultPurpleAndGreenBonusDuration,
           resultBonusWinCoinsDuration, resultBonusWinCoinsDelay, resultBonusWinExtraDelay,
           resultBonusWinJackpotDelay, jackpotWinAnimDuration, vaultBonusX3Delay, transitionTime,
           mapBonusTriggerNoneHitDuration, mapBonusTriggerHitDuration, mapNormalMapOpenDelay,
           mapNormalMapMoveAfterDelay, mapTrailNotTriggeredDelay, introSFX, expandedReelGroup, line50,
           line100, allWinsX3, jackpotHUD, expandedJackpotHUD, vaultHUD, mapHUD, bonusMap, megaBonusGame,
           vaultBonusIntro, megaBonusIntro, vaultTrails, vaultTrailItems, vaultBonusTrails, mapTrails,
           mapCoins, nudgeEffects, BonusMapState, OpenCurrentBonusMap)
};

}  // namespace slots::machine1049
