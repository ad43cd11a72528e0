#pragma once

#include "engine/ui/widget.h"
#include "pc/desktop/desktop.h"

namespace pc {

// An unseen area that is dragged with the left button, from the first pixel on.
class DragHandle : public engine::Widget {
public:
    DragHandle() { solid_ = true; }

    engine::Event<const engine::Gesture&> Moved;  // press, and the three steps of a drag

    bool Takes(engine::Gesture::Kind kind) const override;
    bool DragsAtOnce() const override { return true; }
    void OnGesture(const engine::Gesture& gesture) override;

private:
    EXPOSE(DragHandle)
};

// An edge or corner of the window. Dragging it sizes the window, which keeps its shape.
class SizingGrip : public DragHandle {
public:
    bool Takes(engine::Gesture::Kind kind) const override;
    void OnGesture(const engine::Gesture& gesture) override;

private:
    RECT Proposed() const;

    int side_ = 0;  // a SizingWindowSide
    RECT pressed_rect_;
    Point pressed_cursor_;
    EXPOSE(SizingGrip, side_)
};

}  // namespace pc
