/*
 * Joins three features to the spin cycle of a slot machine: gold bars gathered over the reels,
 * reels that turn golden, and free spins in an ordinary and a super form. The work hangs on
 * overridden state routines, from the start of a spin through its stop and result to the hits, so
 * control comes in from the base class. Gold bar state is held as a current and a previous list,
 * while one flag, isSuperFree, tells the two forms of free spins apart. The views and effects are
 * references to other objects.
 */
#pragma once

#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1041/collection_hud.h"
#include "slots/machines/1041/golden_wild.h"
#include "slots/machines/1041/views.h"

namespace slots::machine1041 {

// Gold bars that land on a reel fill the places over it; the server keeps them for each total bet. A full
// reel is golden for three spins. Stars that free spins bring make every tenth or so a super free game.
class SlotMachine1041 : public SlotMachine {
public:
    // SuperBonusHUD1041::SetCount has its own literal ten, from which it plays its strongest title
    // animation, so a change here has to be made there as well.
    static constexpr int32 MAX_SUPERBONUS_COUNT = 10;
    static constexpr int32 GOLDEN_SYMBOL_ID_MIN = 18;

    void StartSpin() override;
    engine::Routine EnterState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultStartState() override;
    engine::Routine ResultEndState() override;
    engine::Routine HitState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;
    engine::Routine LeaveFreespins() override;

    void OnSlotMachineAwake();
    // May already be true while the free game is still to come, so it does not prove that free
    // spins are running. IsOrdinaryFree therefore asks for the reel mode too.
    bool IsSuperFree() const { return isSuperFree; }

private:
    // These overrides are private here, yet a virtual call through the base class still reaches
    // them. The popup routines take their strings by value, so a routine that is suspended does
    // not depend on the caller's string staying alive.
    engine::Routine HitSymbols(float delayTime) override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenExtraSpinPopup(std::string name) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;

    void OnTotalBetChangeHandler(int64 totalBet);
    void OnReelStateStart(int32 reelIndex, ReelState reelState, BaseReel& reel);
    int32 SuperBonusCount() const;
    void UpdateSuperFreeValue();
    void ShowLook();
    void ClearWins();
    const char* FindSymbolHitSfx() const;

    // --- Gold bars
    void SyncCollectionInfoListWithServer();
    void ShowCollections();
    bool IsGoldbarChanged() const;
    engine::Routine UpdateCollections();
    void StartGoldbarEffect(int32 reelIndex);
    void ReduceAllCollectionsBonusCount();

    // --- Golden reels
    bool ContainsGoldenSymbolsInReel(int32 reelIndex) const;
    void SetupGoldenWilds();
    void ShowGoldenWilds();
    void HideGoldenWilds();

    // --- Free spins (free_games.cpp)
    bool IsOrdinaryFree() const { return CurrentReelMode() == ReelMode::Free && !isSuperFree; }
    void UpdateSuperBonusCount(int32 count, bool playSound, bool playTitleAnimation);
    engine::Routine WaitForUpdateSuperBonusCount(int32 count);
    void FillForSuperFree();
    engine::Routine StartSuperFreeCollectionsTransition();
    engine::Routine StartFreeTransition(bool isOn);
    void PlayFreeGameEffect(int64 freeGameStartCount);
    void Flash(int32 index, float delay);
    void SakeFreeResult();

    engine::Ref<CollectionHUD1041> collectionHUD;
    engine::Ref<SuperBonusHUD1041> superBonusHUD;
    engine::Ref<BetInfoView1041> betInfoView;
    std::vector<engine::Ref<GoldenWild1041>> goldenWildList;
    engine::Ref<Flights> goldbarEffects;
    std::vector<engine::Ref<engine::Object>> freeGameEffectList;  // for 12, 25 and 50 spins
    engine::Ref<engine::Object> flashEffect, flashEffect2;        // into free spins, and out of them
    bool waitForGoldbarCollection = false;
    float hitDelayTimeForGoldbar = 1, counterDelay = 0.2f, goldenWildInterval = 0.25f,
          goldenWildShowDelayWhenAutoSpin = 0.15f;

    bool isSuperFree = false;  // the free game that runs or comes
    float cachedHitDelayTime = 0;
    // Two separate lists, so that a newly synced state can be held against the one before it.
    CollectionInfoList currCollectionInfoList, prevCollectionInfoList;
    engine::RoutineSlot collecting;
    // Fields are named here by hand, so a renamed one has to be changed in this list too. The
    // running state, from isSuperFree down to collecting, is not in it.
    EXPOSE(SlotMachine1041, collectionHUD, superBonusHUD, betInfoView, goldenWildList, goldbarEffects,
           freeGameEffectList, flashEffect, flashEffect2, waitForGoldbarCollection, hitDelayTimeForGoldbar,
           counterDelay, goldenWildInterval, goldenWildShowDelayWhenAutoSpin, OnSlotMachineAwake)
};

}  // namespace slots::machine1041
