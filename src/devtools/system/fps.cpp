/*
 * Measures each frame's rate in a routine and reports the mean over a ring of recent frames.
 */
#include "devtools/system/fps.h"

#include <numeric>

#include "engine/core/world.h"

namespace devtools {

void FPS::Start() {
    if (!target) return;
    fpsBuffer.fill(0);
    fpsBufferIndex = 0;
    sampling.Restart(*target, Sample(this));
}

engine::Routine FPS::Sample(FPS* self) {
    for (;;) {
        const float step = engine::World::Get().clock.RealStep();
        self->fpsBuffer[self->fpsBufferIndex] = step > 0 ? int(1 / step) : 0;
        self->fpsBufferIndex = (self->fpsBufferIndex + 1) % FRAME_RANGE;
        // Unfilled places count as 0, so after a start at a steady 60 the mean reads 30 at the
        // 30th frame.
        self->onUpdate(std::accumulate(self->fpsBuffer.begin(), self->fpsBuffer.end(), 0) / int(FRAME_RANGE));
        co_await engine::NextFrame();
    }
}

}  // namespace devtools
