/*
 * Extends the framework's slot machine with rooms that play as respins, and hands their jackpot
 * amounts to a HUD as its delegate. The framework drives it through the overridden states, while
 * the work inside the rooms is left to miniSlotFeature and the numbers from the server to
 * Info1051(). What must last from one state to another is kept in the fields at the end: the kind
 * of play, free spins that wait, and flags that one state raises and a later one takes down.
 */
#pragma once

#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/kit/bet_lock.h"
#include "slots/kit/lamp_row.h"
#include "slots/kit/transition.h"
#include "slots/machines/1051/mini_slot_feature_1051.h"
#include "slots/machines/1051/slot_machine_info_1051.h"

namespace slots::machine1051 {

// What is being played, which is Null until EnterState has chosen. MiniSlot also covers rooms won
// during free spins, so the info may report free spins while this says MiniSlot.
enum class SlotType : int32 { Null, Normal, MiniSlot, Freespin };

// Hotel Carat. Diamonds light the rooms above the reels, which are small slot machines. To the framework they
// are respins, of which the server sends each one.
class SlotMachine1051 : public SlotMachine, public IJackpotCoinsDelegate {
public:
    void OnSlotMachineAwake();
    const std::vector<int64>& JackpotCoins() const override { return jackpotCoins; }  // the rooms'
    void UpdateJackpotCoinsWhenBetChanged() override;
    void UpdateJackpotCoin(int32 index) override;

private:
    std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                           SlotOrientationType orientation,
                                                           JackpotWinType jackpotWinType) override;
    void PostInitialize(const EnterData& enterData) override;
    void ReelStripJumpToStartIndex(const EnterData& enterData) override;
    void DispatchReelStripChanged() override;
    void DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode) override;
    void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) override;

    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinEndState() override;
    engine::Routine HitState() override;
    engine::Routine ResultEndState() override;
    engine::Routine RespinStartState() override;
    engine::Routine RespinEndState() override;
    engine::Routine MiniSlotFeatureStartState();
    engine::Routine MiniSlotFeatureEndState();
    engine::Routine ScatterState() override;
    engine::Routine ExtraspinState() override;
    engine::Routine LeaveFreespins() override;
    // This and the next one each put in one extra state, if it hasn't been executed yet, and
    // otherwise leave the choice to the base.
    std::string GetStateBeforeEnd() override;
    std::string GetStateAfterEnd() override;

    engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name,
                                     float alpha) override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenExtraSpinPopup(std::string name) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;
    engine::Routine OpenMiniSlotResultPopup();
    engine::Routine HitSymbols(float delayTime) override;
    engine::Routine HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win, PaylineIgnoreType ignore,
                                                           bool isSkip, float delay,
                                                           int32 hitVisualIndex) override;
    engine::Routine HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                        PaylineIgnoreType ignore, float delay,
                                                        int32 hitVisualIndex) override;
    void ShowWildsAsTips(bool on);

    // Unchecked, and valid because CreateSlotMachineInfo makes exactly this type.
    SlotMachineInfo1051& Info1051() const { return static_cast<SlotMachineInfo1051&>(Info()); }
    void SetupCurrentSlotType(SlotType type);
    void UpdateSuperBonus();
    void LockBar(bool isOn);
    void ResetSymbols();
    void OnReelStateStart(int32 reelIndex, ReelState state, BaseReel& reel);
    engine::Routine DiamondTrail();

    // In seconds: the wait before the first diamond leaves, the gap between two diamonds, and the
    // time the coin intro is shown.
    float topDiamondDelay = 0.8f, diamondTrailTermDelay = 0.18f, superBonusCoinIntroDuration = 6.5f;
    float freeSpinEnterDelay = 0.8f, freeSpinEndDelay = 0.7f;
    IdList freeSpinIntros, superFreeSpinIntros;  // sounds, one of which opens the popup
    engine::Ref<MiniSlotFeature1051> miniSlotFeature;
    engine::Ref<JackpotHUD> topDiaJackpotHUD;
    engine::Ref<LampRow> superBonusGage;
    engine::Ref<BetLock> superBonusLockView;
    engine::Ref<engine::Object> superBonusCoinIntro;
    engine::Ref<Flights> diamonds;
    engine::Ref<Transition> lift;

    SlotType currentSlotType = SlotType::Null;
    // One amount for each of the five rooms, with the jackpot's grade as index. JackpotCoins()
    // returns a reference to it, so amounts are replaced in place.
    std::vector<int64> jackpotCoins = std::vector<int64>(5);
    int32 freespinRetriggerCount = 0;  // more free spins, which wait for the rooms
    int64 toldRoomWin = 0;             // the last one that a popup has counted up
    // The first is up during DispatchChangeJackpotCoins alone. The second starts as true, so that
    // someone who enters in the middle of the rooms is also spared the wait after the first spin.
    // The third goes from HitState to ResultEndState, and the last from an entry during the rooms
    // to the next spin outside them.
    bool isCalcDiaJackpotCoins = false, isFirstMiniSlotSpin = true, isMiniSlotHit = false,
         isFeaturedEnter = false;
    EXPOSE(SlotMachine1051, topDiamondDelay, diamondTrailTermDelay, superBonusCoinIntroDuration,
           freeSpinEnterDelay, freeSpinEndDelay, freeSpinIntros, superFreeSpinIntros, miniSlotFeature,
           topDiaJackpotHUD, superBonusGage, superBonusLockView, superBonusCoinIntro, diamonds, lift,
           OnSlotMachineAwake, MiniSlotFeatureStartState, MiniSlotFeatureEndState)
};

}  // namespace slots::machine1051
