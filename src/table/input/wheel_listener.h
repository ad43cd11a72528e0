#pragma once

#include "engine/ui/widget.h"

namespace table {

// Hears the mouse wheel over whatever lies below its object.
class WheelListener : public engine::Widget {
public:
    engine::Event<float> Turned;  // notches, upwards

    bool Takes(engine::Gesture::Kind kind) const override { return kind == engine::Gesture::Kind::Wheel; }
    void OnGesture(const engine::Gesture& gesture) override { Turned.Raise(gesture.move.y); }

    EXPOSE(WheelListener)
};

}  // namespace table
