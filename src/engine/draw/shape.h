// Rounded rectangles as pixels.
#pragma once
#include "engine/draw/picture.h"
#include "engine/draw/styles.h"

namespace engine {

// The part of a pixel that lies inside a rounded rectangle; `p` is the pixel's middle.
float Coverage(Vec2 p, const Rect& area, float radius);

// How much wider than the rectangle itself its picture is, on each side: room for the shadow and a smooth
// edge.
int SurfaceMargin(const SurfaceStyle& style);

// All lengths of the style in pixels.
Raster DrawSurfacePixels(const SurfaceStyle& style, int width, int height);

}  // namespace engine
