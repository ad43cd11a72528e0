#pragma once

namespace engine {

// Pixels for each one of an ordinary monitor, as the player has set his desktop. Programs in windows go by
// it: UiCanvas::Fit::Shrink magnifies so far. A phone's layouts fill the screen anyway.
inline float desktop_scale = 1;

}  // namespace engine
