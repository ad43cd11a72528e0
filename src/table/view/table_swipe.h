#pragma once

#include "engine/ui/widget.h"

namespace table {

// Turns a drag across the tables into at most one step to a neighbour.
class TableSwipe : public engine::Widget {
public:
    engine::Event<int> Swiped;  // -1: to the right, which brings a lower slot in. 1: to the left.

    bool Takes(engine::Gesture::Kind kind) const override;
    void OnGesture(const engine::Gesture& gesture) override;

private:
    bool spent_ = true;
    EXPOSE(TableSwipe)
};

}  // namespace table
