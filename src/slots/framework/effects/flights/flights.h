#pragma once

#include <functional>
#include <optional>

#include "slots/framework/effects/flights/curve_movement.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class ReelGroup;

// How one thing flies, as far as it differs from the template.
struct Flight {
    float delay = 0;  // seconds before it is seen
    std::optional<float> duration, min, max;
    std::optional<engine::Easing> animationCurve;
};

// Any number of things that fly at once: coins to the win, symbols to a gauge. Each is a copy of the
// template, which a CurveMovement moves; as it arrives it goes back to its pool.
//
//     <Flights name="coins"><CurveMovement name="prefab" size="60" duration="0.7"><Image
//     .../></CurveMovement></Flights>
//
//     coins->Fly(symbol.WorldPosition(), gauge.WorldPosition(), [this] { gauge->Add(1); });
//     coins->Fly(from, to, {.delay = 0.1f * reel, .max = 0.2f}, onArrival);
//
// Fly answers the copy, for its text or picture; nothing while the flights aren't seen.
class Flights : public engine::Component {
public:
    using OnArrival = std::function<void()>;

    engine::Ref<engine::Object> Fly(engine::Vec2 from, engine::Vec2 to, OnArrival onArrival = {}) {
        return Fly(from, to, Flight(), std::move(onArrival));
    }
    engine::Ref<engine::Object> Fly(engine::Vec2 from, engine::Vec2 to, const Flight& flight,
                                    OnArrival onArrival = {});
    engine::Routine WaitForFly(engine::Vec2 from, engine::Vec2 to, Flight flight = {});
    // All have arrived, were stopped or are hidden: a state never hangs on it.
    engine::Routine WaitForAll();
    int32 InTheAir() const { return int32(flying.size()); }
    void StopAll();  // takes them out of the air, without an arrival

    void OnFilled() override;
    void OnHidden() override { StopAll(); }

private:
    void Arrive(engine::Ref<engine::Object> copy, const OnArrival& onArrival);

    engine::Ref<engine::Object> prefab;
    std::vector<engine::Ref<engine::Object>> flying;
    EXPOSE(Flights, prefab)
};

// One flight from each visible symbol of a reel that has such an id. Answers how many there were.
int32 SendSymbols(const ReelGroup& group, int32 reel, const IdList& ids, Flights& flights, engine::Vec2 to,
                  const Flight& flight = {}, const Flights::OnArrival& onArrival = {});

}  // namespace slots
