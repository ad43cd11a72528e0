#pragma once

#include "engine/core/event.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/link_grid.h"
#include "slots/kit/respin_counter.h"
#include "slots/machines/1042/bottom_ui_1042.h"
#include "slots/machines/1042/pinata_1042.h"

namespace slots::machine1042 {

// The respins, one result of the server for each. Piñatas stay, and join where the server says so; in the end
// they are broken one after the other.
class LinkFeature1042 : public engine::Component {
public:
    void Setup(SlotMachine& slotMachine);
    // Otherwise the player comes back in the middle.
    void Initialize(std::vector<std::string> startSymbolIDList, bool isSuperBonus, bool begins);
    engine::Routine SetSuperBonusMerge();  // what a super link is given: a piñata, and some respins
    std::vector<int32> SpinStart();        // answers which cells spin
    void SpinStop();
    engine::Routine SpinEnd();
    engine::Routine OnResult();
    void LinkEnd();

    engine::Event<int64> onDispatchGetCoin;  // each piñata's amount, as it is paid

private:
    void OnHeld(int32 cell, Symbol& symbol);
    void UpdateRespinCount();
    bool OnPinataMerge(const std::vector<std::vector<int32>>& groups, bool init);
    bool OnMergeSymbol(const std::vector<int32>& cells, bool isSuper, bool init);
    Pinata1042* PinataOn(int32 cell) const;  // null: a single one
    engine::Routine OnResultNormal(ResultSymbolInfo result);
    engine::Routine OnResultMergePress(ResultSymbolInfo result);
    void Show(int32 cell, const std::string& amount);
    engine::Routine MoveReel(int32 cell, std::string amount);
    static void OnMergeSound(size_t cells);
    void OnMoveCoinText(int32 cell, int64 value);
    engine::Vec2 PlaceOf(int32 cell) const;

    float transitionTime = 0.8f, resultStartDelayTime = 0.6f, normalResultDelayTime = 0.5f;
    float autoCloseDuration = 6, prizeTime = 0.5f, jackpotDelayTime = 0.6f, resultDelayTime = 0.4f,
          mergeResultDelayTime = 0.9f;

    engine::Ref<LinkGrid> grid;
    engine::Ref<RespinCounter> respins;
    engine::Ref<BottomUI1042> bottomUI;
    engine::Ref<Flights> coinTexts;
    std::vector<engine::Ref<Pinata1042>> pinatas;
    engine::Ref<SlotMachine> slot;
    bool isSuper = false;
    EXPOSE(LinkFeature1042, transitionTime, resultStartDelayTime, normalResultDelayTime, autoCloseDuration,
           prizeTime, jackpotDelayTime, resultDelayTime, mergeResultDelayTime, grid, respins, bottomUI,
           coinTexts, pinatas)
};

}  // namespace slots::machine1042
