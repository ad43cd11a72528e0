#pragma once

#include <functional>

#include "slots/framework/effects/flights/curve_movement.h"

namespace slots {

// Any number of things that fly at once: coins to the win, symbols to a gauge. Each is a copy of the
// template, which a CurveMovement moves; as it arrives it goes back to its pool.
//
//     <Flights name="coins"><CurveMovement name="prefab" size="60" duration="0.7"><Image
//     .../></CurveMovement></Flights>
//
//     coins->Fly(symbol.WorldPosition(), gauge.WorldPosition(), [this] { gauge->Add(1); });
//
// Fly answers the copy, for its text or picture; nothing while the flights aren't seen.
class Flights : public engine::Component {
public:
    engine::Ref<engine::Object> Fly(engine::Vec2 from, engine::Vec2 to, std::function<void()> onArrival = {});
    engine::Routine WaitForFly(engine::Vec2 from, engine::Vec2 to);
    int32 InTheAir() const { return int32(flying.size()); }
    void StopAll();  // takes them out of the air, without an arrival

    void OnFilled() override;
    void OnHidden() override { StopAll(); }

private:
    engine::Ref<engine::Object> prefab;
    std::vector<engine::Ref<engine::Object>> flying;
    EXPOSE(Flights, prefab)
};

}  // namespace slots
