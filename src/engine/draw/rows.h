// Rows of pixels, laid over the frame four pixels at a time. A pixel comes out the same wherever its row is
// cut, so a part of a frame equals the whole.
#pragma once
#include <cstdint>

#include "engine/base/geometry.h"

namespace engine {

class Picture;

// Where the pixels of a row lie in a texture, measured from the middle of its first pixel.
struct TextureWalk {
    Vec2 start;  // for the frame's column 0
    Vec2 step;
};

void FillRow(uint32_t* to, int count, uint32_t color);
void CopyRow(uint32_t* to, const uint32_t* from, int count, uint32_t tint);
// The columns from `left` to before `right`, each with the colour between four pixels of the texture.
void SampleRow(uint32_t* row, int left, int right, const Picture& texture, const TextureWalk& walk,
               uint32_t tint);
uint32_t Sample(const Picture& texture, Vec2 at);

}  // namespace engine
