/*
 * Hands the canvas a rounded mask when corner_ is above 0, otherwise a plain clip.
 */
#include "engine/ui/mask.h"

#include "engine/draw/canvas.h"

namespace engine {

void Mask::OnDraw(Canvas& canvas) {
    if (corner_ > 0)
        canvas.Mask(DrawArea(), corner_);
    else
        canvas.Clip(DrawArea());
}

}  // namespace engine
