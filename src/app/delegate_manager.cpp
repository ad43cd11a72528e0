/*
 * Raises events without values, at once or after a delay in real seconds. Emit queues the delayed
 * ones, and a callback in the Notifications phase passes those that are due back to Emit without a
 * delay.
 */
#include "app/delegate_manager.h"

#include "engine/core/world.h"

namespace app {

void DelegateManager::OnCreated() {
    engine::World::Get().In(engine::Phase::Notifications, [self = engine::Ref(this)] {
        if (self) self->CheckEmitDelayInfo();
    });
}

void DelegateManager::Emit(eDelegateEnum id, double delay) {
    if (delay > 0)
        delayed_.push_back({id, engine::World::Get().clock.RealTime() + delay});
    else
        events_[id].Raise();
}

void DelegateManager::CheckEmitDelayInfo() {
    const double now = engine::World::Get().clock.RealTime();
    const auto waiting = std::stable_partition(delayed_.begin(), delayed_.end(),
                                               [now](const Delayed& entry) { return entry.end_time < now; });
    // Due entries leave the queue before they are raised, because a listener may ask for another
    // delayed event and so change delayed_ during the loop.
    const std::vector<Delayed> due(delayed_.begin(), waiting);
    delayed_.erase(delayed_.begin(), waiting);
    for (const Delayed& entry : due) Emit(entry.id);
}

}  // namespace app
