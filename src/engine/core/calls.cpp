/*
 * Keeps calls with a due time on the game's or the real clock and runs those that are due when
 * Frame is called. Cancelling only empties an entry's owner; Frame skips such entries and sweeps
 * them out at its end.
 */
#include "engine/core/calls.h"

#include "engine/base/log.h"
#include "engine/core/clock.h"
#include "engine/core/component.h"

namespace engine {

uint64_t DelayedCalls::Add(Component& owner, double delay, std::optional<double> period,
                           std::function<void()> call, CallClock clock, std::string name) {
    const double now = clock == CallClock::Game ? clock_.GameTime() : clock_.RealTime();
    entries_.push_back(std::make_shared<Entry>(Entry{++last_id_, &owner, std::move(name), std::move(call),
                                                     clock, now + delay, period, clock_.FrameNumber()}));
    return last_id_;
}

void DelayedCalls::Cancel(uint64_t id) {
    for (const auto& entry : entries_)
        if (entry->id == id) entry->owner = nullptr;
}

void DelayedCalls::Cancel(const Component& owner, const std::string* name) {
    for (const auto& entry : entries_)
        if (entry->owner == &owner && (!name || entry->name == *name)) entry->owner = nullptr;
}

void DelayedCalls::Frame() {
    // Gathered first, because a call may Add more and so move what `entries_` holds.
    std::vector<std::shared_ptr<Entry>> due;
    for (const auto& entry : entries_) {
        const bool game = entry->clock == CallClock::Game;
        if (!entry->owner || entry->since_frame == clock_.FrameNumber()) continue;
        // While game time stands still, even a call without delay waits.
        if (game && clock_.GameStep() == 0) continue;
        if (entry->due <= (game ? clock_.GameTime() : clock_.RealTime()) + Clock::kGrace)
            due.push_back(entry);
    }
    std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a->due < b->due; });

    for (const auto& entry : due) {
        if (!entry->owner) continue;  // cancelled by one before it
        const Component& owner = *entry->owner;
        // Counted from the due time, not from now, so the beat doesn't drift: due at 5 with a
        // period of 1 but run at 7.2, it comes again in the next two frames for 6 and 7.
        if (entry->period)
            entry->due += *entry->period;
        else
            entry->owner = nullptr;
        RunGuarded(entry->name.empty() ? owner.GetClass().Name() : entry->name, entry->call);
    }
    std::erase_if(entries_, [](const auto& entry) { return !entry->owner; });
}

}  // namespace engine
