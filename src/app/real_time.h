#pragma once

#include "engine/core/world.h"

namespace app {

// The clock for what must move on while the game is slowed or paused. Seconds.
struct QNRealTime {
    static double time() { return engine::World::Get().clock.RealTime(); }
    static float deltaTime() { return engine::World::Get().clock.RealStep(); }
};

}  // namespace app
