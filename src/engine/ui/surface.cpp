/*
 * Draws the named style in its current look, or nothing without one.
 */
#include "engine/ui/surface.h"

#include "engine/draw/canvas.h"

namespace engine {

void Surface::OnDraw(Canvas& canvas) {
    if (!style_.empty()) canvas.DrawSurface(DrawArea(), Styles::SurfaceStyle(style_, Look()));
}

}  // namespace engine
