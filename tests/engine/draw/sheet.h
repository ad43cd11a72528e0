// One picture of everything that the canvas draws: for people to look at, and for tests as a full frame.
#pragma once
#include "engine/draw/canvas.h"

namespace engine {

// 720 x 1280 layout units.
void DrawSheet(Canvas& canvas);

}  // namespace engine
