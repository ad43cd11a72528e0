// What a pointer does to a widget.
#pragma once
#include "engine/base/geometry.h"
#include "engine/core/object.h"

namespace engine {

struct Gesture {
    enum class Kind { Press, Release, Click, DragBegin, Drag, DragEnd, Wheel, Enter, Exit };

    Kind kind = Kind::Press;
    Vec2 position;    // in the world, y upwards
    Vec2 pressed_at;  // where this press began
    Vec2 move;        // since the last one of a drag; of a wheel, in notches
    int button = 0;   // 0 is the left one, and a finger
    int clicks = 1;   // 2 for a double click
    Ref<Object> hit;  // the frontmost object under the pointer
};

}  // namespace engine
