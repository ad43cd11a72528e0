#pragma once

#include <set>

#include "slots/framework/effects/flights/flights.h"

namespace slots::machine1028 {

// Sends wilds into the pot, each cell once in a spin.
class WildCollector1028 : public engine::Component {
public:
    void Collect(engine::Vec2 symbolPos, engine::Vec2 pot, int32 col, int32 row);
    bool CanCollect(int32 col, int32 row) const { return !collected.contains({col, row}); }
    bool HasMovingWilds() const { return effects->InTheAir() > 0; }
    engine::Routine WaitForMovingWilds() { return effects->WaitForAll(); }
    void Clear() { collected.clear(); }

    engine::Event<> OnArrived;

private:
    engine::Ref<Flights> effects;
    std::set<std::pair<int32, int32>> collected;  // since the last Clear
    EXPOSE(WildCollector1028, effects)
};

}  // namespace slots::machine1028
