#pragma once

#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/collected_total.h"
#include "slots/kit/respins.h"
#include "slots/machines/1028/coin_manager_1028.h"

namespace slots::machine1028 {

// The respins of coins and lanterns. New lanterns draw in what lies around them, and in the end everything
// goes into the total.
class LinkFeature1028 : public engine::Component {
public:
    void Setup(SlotMachine& slotMachine);
    void InitState(const std::vector<std::string>& startSymbolIDList);
    engine::Routine GameState();
    engine::Routine ResultState();
    void ExitState();
    void StartSpin() { grid->Hurry(4); }  // the player presses it: the cells stop soon

    CoinManager1028 coinManager;

private:
    void OnHeld(int32 cell, Symbol& symbol);
    engine::Routine AfterRespin(int32 landed);
    engine::Routine UpdateBN1Value();
    engine::Routine AbsorbCoinValueToNewLantenrs();
    void ShowDim(float opacity);  // behind what sticks, while a lantern draws in
    engine::Routine MoveCoinValueToLantern(CoinInfo lantern);
    void Receive(int32 pos, int64 value);
    engine::Vec2 PlaceOf(int32 pos) const;

    float spinDelay = 0.5f, bn1UpdateDuration = 0.75f;
    float AbsorbDelay = 0.5f, absorbInterval = 0.75f, absorbMoveDuration = 0.6f;
    float absorbBN1Interval = 0.2f, absorbBN2EachInterval = 0.4f, absorbLanternGradeUPDelay = 0.3f;
    float resultToalOpenDuration = 0.6f, resultbMoveDuration = 0.6f, resultEndDelay = 1;
    float resultInterval = 0.25f, resultLanternInterval = 0.45f;

    engine::Ref<engine::Object> linkUI, linkDimPanel;
    engine::Ref<LinkGrid> grid;
    engine::Ref<RespinCounter> respins;
    engine::Ref<engine::Object> nextPlate;
    engine::Ref<CollectedTotal> nextWin, allWin;  // what all coins are worth; with what lanterns drew in
    engine::Ref<Flights> sparks;
    engine::Ref<SlotMachine> slot;
    int32 currentSpinCount = 0;
    EXPOSE(LinkFeature1028, spinDelay, bn1UpdateDuration, AbsorbDelay, absorbInterval, absorbMoveDuration,
           absorbBN1Interval, absorbBN2EachInterval, absorbLanternGradeUPDelay, resultToalOpenDuration,
           resultbMoveDuration, resultEndDelay, resultInterval, resultLanternInterval, linkUI, linkDimPanel,
           grid, respins, nextPlate, nextWin, allWin, sparks)
};

}  // namespace slots::machine1028
