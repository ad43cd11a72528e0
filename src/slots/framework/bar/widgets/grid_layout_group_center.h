#pragma once

#include "engine/ui/container.h"

namespace slots {

// A grid whose last line, if it isn't full, stands in the middle.
class GridLayoutGroupCenter : public engine::Grid {
protected:
    void Arrange(Items& items, engine::Vec2 room) override;
    EXPOSE(GridLayoutGroupCenter)
};

}  // namespace slots
