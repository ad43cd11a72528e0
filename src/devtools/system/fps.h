#pragma once

#include <array>
#include <functional>

#include "engine/core/component.h"

namespace devtools {

// Tells the mean frame rate of the last 60 frames, once a frame.
class FPS {
public:
    FPS(engine::Component& target, std::function<void(int)> onUpdate)
        : target(&target), onUpdate(std::move(onUpdate)) {}
    ~FPS() { Stop(); }
    FPS(const FPS&) = delete;

    void Start();
    void Stop() { sampling.Stop(); }

private:
    static constexpr size_t FRAME_RANGE = 60;
    static engine::Routine Sample(FPS* self);

    engine::Ref<engine::Component> target;  // whose routine it is
    std::function<void(int)> onUpdate;
    std::array<int, FRAME_RANGE> fpsBuffer{};
    size_t fpsBufferIndex = 0;
    engine::RoutineSlot sampling;
};

}  // namespace devtools
