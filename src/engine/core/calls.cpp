#include "engine/core/calls.h"

#include "engine/base/log.h"
#include "engine/core/clock.h"
#include "engine/core/component.h"

namespace engine {

void DelayedCalls::Add(Component& owner, double delay, double period, std::function<void()> call,
                       CallClock clock, std::string name) {
    const double now = clock == CallClock::Game ? clock_.GameTime() : clock_.RealTime();
    entries_.push_back(std::make_shared<Entry>(
        Entry{&owner, std::move(name), std::move(call), clock, now + delay, period, clock_.FrameNumber()}));
}

void DelayedCalls::Cancel(Component& owner, const std::string* name) {
    for (const auto& entry : entries_)
        if (entry->owner == &owner && (!name || entry->name == *name)) entry->owner = nullptr;
}

void DelayedCalls::Frame() {
    std::vector<std::shared_ptr<Entry>> due;
    for (const auto& entry : entries_) {
        const double now = entry->clock == CallClock::Game ? clock_.GameTime() : clock_.RealTime();
        const bool stands_still = entry->clock == CallClock::Game && clock_.GameStep() == 0;
        if (entry->owner && entry->due <= now && entry->since_frame != clock_.FrameNumber() && !stands_still)
            due.push_back(entry);
    }
    std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a->due < b->due; });

    for (const auto& entry : due) {
        if (!entry->owner) continue;  // cancelled by one before it
        const Ref<Component> owner = entry->owner;
        if (entry->period > 0)
            entry->due += entry->period;
        else
            entry->owner = nullptr;
        RunGuarded(entry->name.empty() ? owner->GetClass().Name() : entry->name, entry->call);
    }
    std::erase_if(entries_, [](const auto& entry) { return !entry->owner; });
}

}  // namespace engine
