#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/collected_total.h"
#include "slots/kit/step_meter.h"
#include "slots/kit/transition.h"
#include "slots/machines/1071/slot_machine_info_1071.h"

namespace slots::machine1071 {

// A pot on the first reel buys the pictures on all reels that follow without a gap. Blue paint raises their
// prices, purple paint multiplies them, and gold paint starts a run of respins, in which the pots stay.
class SlotMachine1071 : public SlotMachine {
protected:
    std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                           SlotOrientationType orientation,
                                                           JackpotWinType jackpotWinType) override;
    void PostInitialize(const EnterData& enterData) override;
    // The jackpots are presented as their pictures are bought.
    bool IsJackpot(const SpinResult&, int32) const override { return false; }

    // --- States (slot_machine_1071.cpp)
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinUpdateState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine HitBigwinState() override;
    engine::Routine ResultEndState() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine LeaveFreespins() override;
    void OnReelModeChanged(ReelMode mode) override;

    // --- The run of respins (respin_run.cpp)
    engine::Routine ResultStartState() override;
    engine::Routine RespinStartState() override;
    engine::Routine RespinEndState() override;
    void HideDimPanel() override;
    void DispatchWinCoins(int64 coins, float duration, WinGrade grade, bool isJackpot,
                          bool ignorePlayMode) override;
    void DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode) override;
    void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) override;

private:
    using Symbols = std::vector<engine::Ref<Symbol>>;

    void UpdateValue(Symbol& symbol, int32 stripIndex);
    void OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    // Answer whether the row of what can be bought goes on.
    bool LandCans(const BaseReel& reel);
    bool LandPictures(int32 reelIndex, const BaseReel& reel);
    void LookAtCans();
    bool MayTease() const;
    ReelEffect::ReelEffectType JackpotSuspense() const;
    engine::Routine Wait(float seconds);

    // --- Pots and paint (paint.cpp)
    void ShowPots();
    void AnimatePots(int64 pots, const std::string& state);
    static int32 PotOf(const Symbol& symbol);  // -1: it is no can
    bool BringsCan() const;                    // the result
    void SendPot(int32 pot, engine::Vec2 from);
    void EndTrail(int32 pot);
    void EndFeature(int64 pots);  // their cans stand up again
    int32 GetReelIndexHitDirectPaySymbol() const;
    Symbols DirectPaySymbols() const;  // that are bought, in the server's order
    int64 Price(const Symbol& symbol) const;
    int64 Raise(int32 place) const;
    engine::Routine CollectFeatureRoutine();
    void ShowPrices();
    engine::Routine RaisePrices(Symbols symbols);
    engine::Routine MultiplyPrices(Symbols symbols);
    void ThrowAside(int32 count);
    engine::Routine PresentJackpots();
    int64 GetJackpotCoin(int32 jackpotGrade, bool isFirst) const;

    void EnterRun();
    void OpenRespinPanel();
    void SetCollectReel(bool isSticky);
    void AddDirectAndJackpotSubdtitute();

    SlotMachineInfo1071* info1071 = nullptr;
    std::vector<engine::Ref<StepMeter>> potList;  // blue, gold, purple
    std::vector<engine::Ref<Flights>> potTrails;  // of each
    engine::Ref<Flights> upgradeCollectTrail, multiCollectTrail;
    engine::Ref<engine::Animator> characterContol, frameControl;
    engine::Ref<ReelEffect> jackpotReelEffect;
    engine::Ref<CollectedTotal> respinWinPanel;
    engine::Ref<Transition> curtain;

    // Seconds
    float normalTrailDuration = 0.6f, quickTrailDuration = 0.35f, turboTrailDuration = 0.15f;
    float increaseDpInterval = 0.02f, increaseBigDpInterval = 0.5f, completeSetDpDuration = 0.3f;
    float upgradeMultiSetDuration = 0.05f, upgradeMultiDpInterval = 0.07f;
    float collectRespinDelay = 0.5f, respinStartDelay = 1, respinEndDelay = 0.6f;
    float beforeJackpotSymbolDelay = 0.4f, beforeJackpotPopupDelay = 1, beforeMysteryDelay = 0.2f;
    float freeStartTransitionDuration = 1.4f, freeEndTransitionDuration = 1.4f;
    int32 fakeMultiMinValue = 2, fakeMultiMaxValue = 11, fakeMultiTrailNum = 3;
    int32 mysteryPercent = 35;

    bool isDpContinue = false;  // each reel so far has brought something to buy
    EXPOSE(SlotMachine1071, potList, potTrails, upgradeCollectTrail, multiCollectTrail, characterContol,
           frameControl, jackpotReelEffect, respinWinPanel, curtain, normalTrailDuration, quickTrailDuration,
           turboTrailDuration, increaseDpInterval, increaseBigDpInterval, completeSetDpDuration,
           upgradeMultiSetDuration, upgradeMultiDpInterval, collectRespinDelay, respinStartDelay,
           respinEndDelay, beforeJackpotSymbolDelay, beforeJackpotPopupDelay, beforeMysteryDelay,
           freeStartTransitionDuration, freeEndTransitionDuration, fakeMultiMinValue, fakeMultiMaxValue,
           fakeMultiTrailNum, mysteryPercent)
};

}  // namespace slots::machine1071
