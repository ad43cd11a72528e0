#pragma once
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

// A way through points, travelled at an even speed.
class TweenPath {
public:
    // Straight from point to point, or as a smooth curve through all of them.
    TweenPath(const std::vector<Vec2>& points, bool smooth);

    float Length() const { return lengths_.back(); }
    Vec2 At(float share) const;

private:
    void Add(Vec2 point);

    std::vector<Vec2> points_;
    std::vector<float> lengths_;  // from the start to each point
};

}  // namespace engine
