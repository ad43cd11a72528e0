/*
 * Keeps any number of pooled copies of one template in the air. Fly sets a copy up, lists it in
 * flying and starts it at once or after its delay; Arrive takes it off the list, returns it and
 * reports. The waiting routines watch the list, so they also end when StopAll clears it.
 * SendSymbols asks for one flight per matching symbol.
 */
#include "slots/framework/effects/flights/flights.h"

#include "engine/base/log.h"
#include "engine/core/world.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"

namespace slots {
namespace {

constexpr char kStart[] = "start";  // the name of delayed calls

}  // namespace

void Flights::OnFilled() {
    if (prefab) prefab->SetActive(false);
}

engine::Ref<engine::Object> Flights::Fly(engine::Vec2 from, engine::Vec2 to, const Flight& flight,
                                         OnArrival onArrival) {
    if (!prefab || !GetObject().ActiveInTree()) return {};
    const engine::Ref<CurveMovement> usual = prefab->Get<CurveMovement>();
    if (!usual) {
        engine::LogError("What flies has no CurveMovement");
        return {};
    }
    const engine::Ref<engine::Object> copy = engine::World::Get().pools.Take(*prefab, GetObject());
    CurveMovement& movement = *copy->Get<CurveMovement>();  // used before, perhaps by another flight
    // All four are written each time: a copy last flown with a max of 0.2 would otherwise keep it.
    movement.duration = flight.duration.value_or(usual->duration);
    movement.min = flight.min.value_or(usual->min);
    movement.max = flight.max.value_or(usual->max);
    movement.animationCurve = flight.animationCurve.value_or(usual->animationCurve);
    copy->SetWorldPosition(from);
    // Listed before it starts, so that a delayed copy counts as in the air and StopAll finds it.
    flying.push_back(copy);
    const auto start = [this, copy, to, onArrival = std::move(onArrival)] {
        // Must come before Move, which does nothing for an inactive object, and the copy would
        // never arrive.
        copy->SetActive(true);
        copy->Get<CurveMovement>()->Move(to, [this, copy, onArrival] { Arrive(copy, onArrival); });
    };
    copy->SetActive(flight.delay <= 0);
    flight.delay > 0 ? void(After(flight.delay, start, engine::CallClock::Game, kStart)) : start();
    return copy;
}

void Flights::Arrive(engine::Ref<engine::Object> copy, const OnArrival& onArrival) {
    const OnArrival arrived = onArrival;  // it belongs to the copy's routine
    // Off the list before the callback, which may read InTheAir or send another.
    std::erase(flying, copy);
    engine::World::Get().pools.Return(*copy);
    if (arrived) arrived();
}

engine::Routine Flights::WaitForFly(engine::Vec2 from, engine::Vec2 to, Flight flight) {
    const engine::Ref<engine::Object> mine = Fly(from, to, flight);
    while (mine && std::find(flying.begin(), flying.end(), mine) != flying.end())
        co_await engine::NextFrame();
}

engine::Routine Flights::WaitForAll() {
    while (!flying.empty()) co_await engine::NextFrame();
}

void Flights::StopAll() {
    // Delayed starts go first, or they would wake copies that are already back in the pool.
    CancelCalls(kStart);
    for (const engine::Ref<engine::Object>& copy : std::exchange(flying, {}))
        if (copy) engine::World::Get().pools.Return(*copy);
}

int32 SendSymbols(const ReelGroup& group, int32 reel, const IdList& ids, Flights& flights, engine::Vec2 to,
                  const Flight& flight, const Flights::OnArrival& onArrival) {
    int32 sent = 0;
    const engine::Ref<BaseReel> column = group.GetReel(reel);
    for (int32 row = 0; column && row < column->mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> symbol = column->GetMainSymbol(row);
        if (!symbol || !ids.Contains(symbol->symbolID)) continue;
        flights.Fly(symbol->GetObject().WorldPosition(), to, flight, onArrival);
        // Counts matching symbols, even where Fly returned nothing, so fewer arrivals may be
        // reported than this number.
        ++sent;
    }
    return sent;
}

}  // namespace slots
