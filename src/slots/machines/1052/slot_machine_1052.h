#pragma once

#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/collected_total.h"
#include "slots/kit/link_grid.h"
#include "slots/kit/respin_counter.h"
#include "slots/kit/transition.h"
#include "slots/machines/1052/coins/link_symbol_manager_1052.h"
#include "slots/machines/1052/coins/sticky_manager_1052.h"
#include "slots/machines/1052/features/super_bonus_hud_1052.h"
#include "slots/machines/1052/features/wheel_bonus_1052.h"

namespace slots::machine1052 {

// High Tide. Coins stay on the reels, and six of them start a link with jackpots and wheels. Wilds raise the
// tide; when it is high, a wheel lays wilds on a board of four rows.
class SlotMachine1052 : public SlotMachine {
public:
    FeatureKind FeatureState() const { return featureState; }
    const SlotMachineInfo1052& Info1052() const { return *info1052; }
    const LinkSymbolManager1052& Coins() const { return *linkSymbolManager; }

    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinUpdateState() override;
    engine::Routine SpinPreStopState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultStartState() override;
    engine::Routine ResultEndState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine LinkRespinStartState() override;
    engine::Routine LinkRespinEndState() override;

    engine::Event<FeatureKind> OnFeatureChange;

protected:
    std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                           SlotOrientationType orientation,
                                                           JackpotWinType winType) override;
    void PostInitialize(const EnterData& enterData) override;
    engine::Routine WaitForSpinSignalEffect() override;
    engine::Routine LeaveFreespins() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenExtraSpinPopup(std::string name) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;

private:
    // --- Features (slot_machine_1052.cpp)
    // The only way from one to another: takes away what stays, and brings reels, kind, board and coins in the
    // order in which they need each other. Without a board the reels keep what lies on them.
    void ChangeFeatureState(FeatureKind kind, const std::vector<int32>& board = {}, bool spendsCoins = false);
    bool InFreeSpins() const;  // they run, begin or end with this result
    bool IsSuper() const;      // and at high tide
    bool IsLink() const { return bool(linkGrid); }
    engine::Routine Wave(const char* clip, std::function<void()> change);  // which it hides
    void ShowBoard(const std::vector<int32>& syms);
    bool HasGaps() const;  // on the server's board
    void SpendCoins();     // those that don't stay leave ordinary symbols
    void OnTotalBetChangeHandler(int64 totalBet);

    // --- Reels
    void OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    void SetReelEffectDuration();
    void SetAnticipation(bool isOn);
    engine::Routine OnWildTrail();

    // --- Links (link.cpp)
    void EnterLink(const std::vector<std::string>& board);
    engine::Routine OpeningEffect();
    void OnCoinHeld(int32 cell, Symbol& symbol);
    void LeaveLink();
    engine::Routine OnRetrigger();
    engine::Routine OnResult();
    engine::Routine Collect(int32 cell);

    // --- High tide (high_tide.cpp)
    void EnterHighTide(bool isNew);  // its wilds still have to come
    void LeaveHighTide();
    engine::Routine OnWheelFeature();
    engine::Routine OnWildStickyEffect();

    // --- Settings, in seconds
    float tideTime = 1.5f;  // that a change behind the wave takes
    float linkResultCoinIntervalTime = 0.35f;
    float resultStartDelayTime = 0.6f, resultEndDelayTime = 0.8f;
    float retriggerTime = 0.8f;
    float appearFxTime = 2;  // of the effect before the first respin
    float superFreeStartWildDelayTime = 1;
    float defaultReelEffectDuration = 1.9f, shortReelEffetcDuration = 0.5f;
    float wildInitStickyTime = 0.1f, wildTransitionDelayTime = 1;
    float freeStartTimeForEnter = 2;  // to look around before a feature goes on

    // --- The layout's parts
    engine::Ref<ReelGroup> superReels;
    engine::Ref<LinkGrid> linkFeature, superLinkFeature;  // three rows, and four
    engine::Ref<RespinCounter> respins;
    engine::Ref<CollectedTotal> total;
    engine::Ref<Transition> tide;
    engine::Ref<SuperBonusHUD1052> superBonusHUD;
    engine::Ref<WheelBonus1052> wheelBonus;
    engine::Ref<Flights> wildTrail;
    engine::Ref<engine::Object> reelAppearFx;
    std::string resultSounds, jackpotBellSound, wildAttachSound, wildTrailMoveSound, waveSound, reelFXSound;

    SlotMachineInfo1052* info1052 = nullptr;
    std::unique_ptr<LinkSymbolManager1052> linkSymbolManager;
    engine::Ref<StickyManager1052> stickyManager;
    engine::Ref<LinkGrid> linkGrid;  // the one that is open
    FeatureKind featureState = FeatureKind::None;
    int32 currentTotalBetIndex = -1;
    std::vector<int32> boardWithoutCoins;  // below those of each bet, until the next spin
    bool linkOpens = false;                // with its effect, in the next respin

    EXPOSE(SlotMachine1052, tideTime, linkResultCoinIntervalTime, resultStartDelayTime, resultEndDelayTime,
           retriggerTime, appearFxTime, superFreeStartWildDelayTime, defaultReelEffectDuration,
           shortReelEffetcDuration, wildInitStickyTime, wildTransitionDelayTime, freeStartTimeForEnter,
           superReels, linkFeature, superLinkFeature, respins, total, tide, superBonusHUD, wheelBonus,
           wildTrail, resultSounds, jackpotBellSound, wildAttachSound, wildTrailMoveSound, waveSound,
           reelFXSound, reelAppearFx)
};

}  // namespace slots::machine1052
