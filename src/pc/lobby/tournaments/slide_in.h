#pragma once

#include "engine/anim/tween.h"

namespace pc {

// How the pages beside a list come when another game is selected. They fill a parent that has a Mask.
inline void SlideIn(engine::Object& pages) {
    pages.SetAnchoredPosition({-pages.Size().x, 0});
    engine::Animate(pages, engine::Tween::X(0), {.seconds = 0.4, .ease = engine::Ease::OutExpo});
}

}  // namespace pc
