// Chooses the scale at which to rasterise. What is at rest gets the scale it is shown at. What grows or
// shrinks is stretched from one of a few sizes, as rasterising a drawing takes milliseconds.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

class RasterScales {
public:
    void NextFrame(float base_scale);
    float For(const Affine& matrix);

private:
    struct Frame {
        std::vector<float>
            settled;  // scales at which something has stood still, for as long as they are used
        std::vector<uint64_t> moving;  // hashes of the other matrices
    };

    float base_ = 1;
    int64_t frames_ = 0;
    Frame now_, before_;
};

}  // namespace engine
