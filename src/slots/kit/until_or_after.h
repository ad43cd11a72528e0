#pragma once

#include <limits>

#include "engine/core/routine.h"
#include "engine/core/world.h"

namespace slots {

inline constexpr float kNever = std::numeric_limits<float>::infinity();

// Waits for the player, but no longer than so many seconds of game time.
//
//     co_await UntilOrAfter([&] { return isPressed; }, ClosesByItself() ? autoStartDelay : kNever);
template <class Condition>
engine::Wait UntilOrAfter(Condition isDone, float seconds) {
    const engine::Clock& clock = engine::World::Get().clock;
    const double end = clock.GameTime() + double(seconds);
    return engine::Until([isDone, end, &clock] { return isDone() || clock.GameTime() >= end; });
}

}  // namespace slots
