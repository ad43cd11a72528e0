#pragma once

#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/bet_lock.h"
#include "slots/kit/held_symbols.h"
#include "slots/kit/step_map.h"
#include "slots/kit/transition.h"
#include "slots/machines/1047/displays_1047.h"
#include "slots/machines/1047/wheel_1047.h"

namespace slots::machine1047 {

// Goat Path. Crystals fill a gauge, and each full one is a step up the mountain: two wheels, or a hut with
// free spins. Golden cable cars become wilds that stay.
class SlotMachine1047 : public SlotMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine ResultStartState() override;
    engine::Routine ResultEndState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine ExtraspinState() override;
    engine::Routine PotBonusState();
    void OpenMap();  // to look around

protected:
    std::string GetStateBeforeEnd() override;
    std::string GetStateAfterEnd() override;
    float GetResultEndDelay() override;
    void BeforeOpeningResult() override;
    engine::Routine LeaveFreespins() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenExtraSpinPopup(std::string name) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;

private:
    Path1047 Path() const { return Path1047(Info().extras); }
    void ResetSymbols();

    // --- Free spins
    std::vector<int32> ScatterCells() const;
    void FreespinIn();
    void FreespinOut();
    engine::Routine AddStickyWilds(float interval);

    // --- Gauge, map and wheels (pot_bonus.cpp)
    void SetupProgress();
    engine::Routine CollectDia();
    void ShowMap(int32 step, bool byPlayer);
    void DressStep(engine::Object& item, int32 step);
    engine::Routine PotWheelState();
    engine::Routine PotWheelEndState();
    engine::Routine ResetBonusMap();
    engine::Routine ResetMultiplierStep();

    // --- Settings, in seconds
    float collectDiaDuration = 0.3f;
    float wildToScatterDuration = 0.7f, scatterToWildDuration = 0.8f;
    float stickyWildInterval = 0.15f, potBonusMapStickyInterval = 0.4f;
    float transitionTime = 0.7f;  // until it covers everything
    float naviNowDuration = 0.9f, potBonusMapCloseDuration = 0.5f;
    float multiplierChangeAllDuration = 1.2f, totalFreeBigwinAutoDelay = 0.2f;

    // --- The layout's parts
    engine::Ref<UIGauge1047> uiGauge;
    engine::Ref<BetLock> betLock;
    engine::Ref<StepMap> map;
    engine::Ref<engine::Animator> goat;
    engine::Ref<engine::Text> txtAverageBet;
    std::vector<engine::Ref<engine::Text>> heights;
    engine::Ref<Wheel1047> wheel;
    engine::Ref<HeldSymbols> wilds;
    engine::Ref<Flights> dias, extraSpins;
    engine::Ref<Transition> transition;
    engine::Ref<engine::Object> freeNote;
    engine::Ref<engine::Object> mapAmbient;  // how the open map sounds

    engine::Ref<UIStep1047> nextHut;
    int64 spinsOnTheWay = 0;  // that the wheel has won, and the next hut doesn't show yet
    EXPOSE(SlotMachine1047, collectDiaDuration, wildToScatterDuration, scatterToWildDuration,
           stickyWildInterval, potBonusMapStickyInterval, transitionTime, naviNowDuration,
           potBonusMapCloseDuration, multiplierChangeAllDuration, totalFreeBigwinAutoDelay, uiGauge, betLock,
           map, goat, txtAverageBet, heights, wheel, wilds, dias, extraSpins, transition, freeNote,
           mapAmbient, PotBonusState, OpenMap)
};

}  // namespace slots::machine1047
