#pragma once

#include "slots/framework/effects/flights/flights.h"
#include "slots/kit/collected_total.h"
#include "slots/kit/link_grid.h"
#include "slots/machines/1043/piggy_symbol.h"
#include "slots/machines/1043/slot_ui_1043.h"

namespace slots::machine1043 {

class SlotMachine1043;

// The respins. Each piggy that lands stays and sends its number to the sum; a gold one then takes that sum.
// In the end all cells are counted, one after the other. The server decides what lands and what it is worth.
class LinkFeature1043 : public engine::Component {
public:
    void LinkRespinStart(
        const std::vector<std::string>& board);  // also for a player who comes back in the middle
    engine::Routine ReadyToFirstSpin();
    std::vector<int32> SpinStart();  // answers which cells spin
    void SpinStop();
    engine::Routine SpinEnd();
    engine::Routine ResultState();
    void TransitionOutStart();
    void LinkRespinEnd();
    const SlotUI1043& UI() const { return *slotUI; }

    void OnCreated() override;
    void OnLateFrame() override;

private:
    // What has landed, by the sound that it deserves.
    enum class Landing { None, Number, Gold, Jackpot };

    void OnHeld(int32 cell, Symbol& symbol);
    void Restore();
    // One after the other, and waits until all have arrived.
    engine::Routine SendEach(std::vector<int32>& cells, float interval,
                             engine::Routine (LinkFeature1043::*send)(int32));
    engine::Routine AddDirectPayToNextWins();
    engine::Routine SendNumber(int32 cell);
    engine::Routine CollectToGoldPiggy();
    engine::Routine SendSum(int32 cell);
    engine::Routine CollectJackpot(int32 cell, int32 grade, int64 coins);
    void ForEachHeld(const std::function<void(Symbol&, PiggySymbol1043&)>& call) const;
    bool IsGrandChance() const { return grid->OpenCells().size() == 1 && slotUI->HasGrandJackpotChance(); }
    bool IsLastSpin() const;
    void HideLongSpinEffect(bool isSuccess);

    float firstStopIntervalAtLast = 2, jackpotStopInterval = 3;
    float spinStopDelay = 0.2f, newPiggyStopDelay = 0.2f;
    float recoveryDelay = 0.3f, recoveryDuration = 1.5f;
    float linkEffectStartDelay = 0.2f, effectInterval = 0.75f, effectMoveToNextWinEndDelay = 0.3f;
    float toBlueDelay = 0.25f, toBlueDuration = 0.75f, toBlueLaunchDuration = 0.3f, effectGoldInterval = 1,
          effectMoveToGoldEndDelay = 0.3f;
    float resultStartDelay = 0.4f, resultInterval = 0.5f, resultJackpotDelay = 0.5f, resultEndDelay = 0.8f;
    float longSpinReelEffectDuration = 1;
    std::string sfxPiggyAppeared = "slot_scatter", sfxPiggyGoldAppeared = "slot_win_more",
                sfxPiggyJackpotAppeared = "slot_free_spins", sfxTrailToNext = "slot_coin",
                sfxTrailToGold = "slot_win", sfxGrandJackpotAcc = "slot_anticipation", sfxWin = "slot_coin",
                sfxWinJackpot = "slot_win_more", sfxLinkFinish = "slot_win_more";
    std::string resultTune = "slot_1043_result";

    engine::Ref<LinkGrid> grid;
    engine::Ref<SlotUI1043> slotUI;
    engine::Ref<CollectedTotal> resultWin;
    engine::Ref<Flights> linkEffects, goldEffects;
    engine::Ref<engine::Animator> longSpinReelEffect;  // round the last open cell

    engine::Ref<SlotMachine1043> slotMachine;
    std::vector<int32> addedNormalPiggies, addedGoldPiggies;
    Landing landed = Landing::None;  // in this frame
    EXPOSE(LinkFeature1043, firstStopIntervalAtLast, jackpotStopInterval, spinStopDelay, newPiggyStopDelay,
           recoveryDelay, recoveryDuration, linkEffectStartDelay, effectInterval, effectMoveToNextWinEndDelay,
           toBlueDelay, toBlueDuration, toBlueLaunchDuration, effectGoldInterval, effectMoveToGoldEndDelay,
           resultStartDelay, resultInterval, resultJackpotDelay, resultEndDelay, longSpinReelEffectDuration,
           sfxPiggyAppeared, sfxPiggyGoldAppeared, sfxPiggyJackpotAppeared, sfxTrailToNext, sfxTrailToGold,
           sfxGrandJackpotAcc, sfxWin, sfxWinJackpot, sfxLinkFinish, resultTune, grid, slotUI, resultWin,
           linkEffects, goldEffects, longSpinReelEffect)
};

}  // namespace slots::machine1043
