#pragma once

#include "engine/ui/button.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/effects/wheel/wheel.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/step_meter.h"
#include "slots/machines/1065/pick_game.h"

namespace slots::machine1065 {

// Free spins play a grid for each season. A wheel turns some reels wild in all of them, and carrots open
// those that are still closed. In the base game, which is the first season's grid, wilds grow a pot that
// leads to two pick games.
class SlotMachine1065 : public SlotMachine {
protected:
    void PostInitialize(const EnterData& enterData) override;
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinPreStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine WaitForSpinSignalEffect() override;
    engine::Routine ResultStartState() override;
    engine::Routine ScatterState() override;
    engine::Routine LeaveFreespins() override;
    engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name,
                                     float alpha) override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    std::string GetStateAfterEnd() override;
    void OnReelModeChanged(ReelMode mode) override;
    void ForceStop() override;
    engine::Routine HitSymbols(float delayTime) override;
    using SlotMachine::DispatchChangeJackpotCoins;
    void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) override;

private:
    void OnClickSpinButton();
    engine::Routine RequestSuperPickGameState();
    engine::Routine RequestJackpotPickGameState();

    int64 Value(const Extra& extra, int32 place = 0) const;
    int64 SpecialValue(const Extra& extra, int32 place = 0) const;

    void OnReelStateEnd(int32 season, int32 reelIndex, ReelState state, BaseReel& reel);
    void SendWild(int32 reelIndex, engine::Vec2 from);
    bool IsLastWild(int32 reelIndex) const;
    void LockJackpotSymbol(bool isLock);
    void RemoveJackpot(bool isRemoved);

    // --- Seasons
    engine::Routine StartFreeWheelRoutine();
    void StickyWildReel(bool changesSymbols);
    void ShowSeasons();  // as the server has them
    void ShowFrost(int32 season, int64 needed);
    void NumberCarrots(BaseReel& reel);
    void NumberCarrots();
    engine::Routine CollectCarrots();
    void SendSpins(engine::Vec2 from, int32 more, int32 total);

    // --- The long spin, across the seasons
    void SpinPreStop();
    void OnReelStateStart(int32 season, int32 reelIndex, ReelState state);
    void ShowReelEffect(const BaseReel& reel);
    void HideReelEffect() { longSpinObject->SetActive(false); }

    engine::Ref<Pick1065> pickGame;
    engine::Ref<StepMeter> pot;
    engine::Ref<Flights> trailEffect, carrots, spinTrailEffect;
    engine::Ref<ReelEffect> reelEffect;
    engine::Ref<engine::Object> freeWheel, laterSeasons;
    engine::Ref<Wheel> wheel;
    engine::Ref<engine::Button> spinButton;
    engine::Ref<engine::Object> longSpinObject;                    // over the reel that is waited for
    std::vector<engine::Ref<engine::Object>> seasonNames, frosts;  // frosts: of the later three
    std::vector<engine::Ref<engine::Text>> unlockNeedNumtext;
    // Seconds
    float wheelOpenDuration = 0.6f, wheelAutoDelay = 3, wheelSpinDuration = 1.2f, wheelResultDuration = 0.9f;
    float longSpinExtraDelay = 0.9f;
    int32 longSpinJackpotNum = MIN_JACKPOT_NUM - 1;  // carrots after which it begins
    float wheelSpinSpeed = 0.6f;
    int32 upgradePotPercent = 50;  // how often the pot grows before the last wild has reached it
    IdList freeSpinIntros;         // sounds for 7, 10 and 15 free spins
    float jackpotTrailDuration = 0.2f, unlcokReelDuration = 0.6f, multiJackpotDelay = 0.5f;

    int32 jackpotCount = 0;          // carrots that have landed in this spin
    bool isAnnounced = false;        // what this spin brings
    int64 unlockReelNum = 1;         // seasons that are open
    std::vector<int64> needNumList;  // carrots, of the later three
    EXPOSE(SlotMachine1065, pickGame, pot, trailEffect, carrots, spinTrailEffect, reelEffect, freeWheel,
           laterSeasons, wheel, seasonNames, frosts, unlockNeedNumtext, spinButton, longSpinObject,
           wheelOpenDuration, wheelAutoDelay, wheelSpinDuration, wheelResultDuration, longSpinExtraDelay,
           longSpinJackpotNum, wheelSpinSpeed, upgradePotPercent, freeSpinIntros, jackpotTrailDuration,
           unlcokReelDuration, multiJackpotDelay, RequestSuperPickGameState, RequestJackpotPickGameState,
           OnClickSpinButton)
};

}  // namespace slots::machine1065
