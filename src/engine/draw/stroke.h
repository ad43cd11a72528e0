// Lines as triangles whose edges fade out, so that they are smooth at any width and angle.
#pragma once
#include <span>
#include <vector>

#include "engine/draw/batch.h"

namespace engine {

// The most corners that the triangles of a line with so many points have.
constexpr size_t StrokeCorners(size_t points) { return 8 * points + 104; }

// Round ends and corners; points, width and result in pixels.
void AddStroke(Batch& batch, std::span<const Vec2> points, float width, uint32_t color);

// The first part of a line, by its length.
std::vector<Vec2> FirstPart(std::span<const Vec2> points, float part);

// Degrees, clockwise from the top.
std::vector<Vec2> ArcPoints(Vec2 centre, float radius, float from, float sweep, float pixels_per_unit);

}  // namespace engine
