#include "slots/framework/effects/flights/flights.h"

#include "engine/base/log.h"
#include "engine/core/world.h"

namespace slots {

void Flights::OnFilled() {
    if (prefab) prefab->SetActive(false);
}

engine::Ref<engine::Object> Flights::Fly(engine::Vec2 from, engine::Vec2 to,
                                         std::function<void()> onArrival) {
    if (!prefab || !GetObject().ActiveInTree()) return {};
    const engine::Ref<engine::Object> copy = engine::World::Get().pools.Take(*prefab, GetObject());
    copy->SetWorldPosition(from);
    copy->SetActive(true);
    const engine::Ref<CurveMovement> movement = copy->Get<CurveMovement>();
    if (!movement) {
        engine::LogError("What flies has no CurveMovement");
        return {};
    }
    flying.push_back(copy);
    movement->Move(to, [this, copy, onArrival = std::move(onArrival)] {
        std::erase(flying, copy);
        engine::World::Get().pools.Return(*copy);
        if (onArrival) onArrival();
    });
    return copy;
}

engine::Routine Flights::WaitForFly(engine::Vec2 from, engine::Vec2 to) {
    const engine::Ref<engine::Object> mine = Fly(from, to);
    while (mine && std::find(flying.begin(), flying.end(), mine) != flying.end())
        co_await engine::NextFrame();
}

void Flights::StopAll() {
    for (const engine::Ref<engine::Object>& copy : std::exchange(flying, {}))
        if (copy) engine::World::Get().pools.Return(*copy);
}

}  // namespace slots
