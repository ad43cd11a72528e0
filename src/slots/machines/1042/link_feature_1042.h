#pragma once

#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/collected_total.h"
#include "slots/kit/link_grid.h"
#include "slots/kit/respin_counter.h"
#include "slots/machines/1042/pinata_1042.h"

namespace slots::machine1042 {

// The respins, one result of the server for each. Piñatas stay, and join where the server says so; in the end
// they are broken one after the other.
class LinkFeature1042 : public engine::Component {
public:
    void Setup(SlotMachine& slotMachine);
    // Also for a player who comes back in the middle.
    void Initialize(std::vector<std::string> startSymbolIDList, bool isSuperBonus);
    std::vector<int32> SpinStart();  // answers which cells spin
    void SpinStop();
    engine::Routine SpinEnd();
    engine::Routine OnResult();
    void LinkEnd();

private:
    void OnHeld(int32 cell, Symbol& symbol);
    bool OnPinataMerge(const std::vector<std::vector<int32>>& groups, bool init);
    bool Merge(const std::vector<int32>& cells, bool isSuper, bool init);
    Pinata1042* PinataOn(int32 cell) const;  // null: a single one
    engine::Routine OnResultNormal(ResultSymbolInfo result);
    engine::Routine OnResultMergePress(ResultSymbolInfo result);
    void Show(int32 cell, const std::string& amount);
    void OnMoveCoinText(int32 cell, int64 value);

    float transitionTime = 0.8f, resultStartDelayTime = 0.6f, normalResultDelayTime = 0.5f;
    float autoCloseDuration = 6, prizeTime = 0.9f, jackpotDelayTime = 0.6f, mergeResultDelayTime = 0.9f;

    engine::Ref<LinkGrid> grid;
    engine::Ref<RespinCounter> respins;
    engine::Ref<CollectedTotal> total;
    engine::Ref<Flights> coinTexts;
    std::vector<engine::Ref<Pinata1042>> pinatas;
    engine::Ref<SlotMachine> slot;
    bool isSuper = false;
    EXPOSE(LinkFeature1042, transitionTime, resultStartDelayTime, normalResultDelayTime, autoCloseDuration,
           prizeTime, jackpotDelayTime, mergeResultDelayTime, grid, respins, total, coinTexts, pinatas)
};

}  // namespace slots::machine1042
