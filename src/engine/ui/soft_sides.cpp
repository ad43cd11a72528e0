/*
 * Masks its draw area, handing the current fade to the canvas.
 */
#include "engine/ui/soft_sides.h"

#include "engine/draw/canvas.h"

namespace engine {

void SoftSides::OnDraw(Canvas& canvas) { canvas.Mask(DrawArea(), 0, fade); }

}  // namespace engine
