#pragma once
#include "engine/ui/widget.h"

namespace engine {

// Fades an object with all that is below it, and says whether pointers reach it. Three separate things:
//  - opacity: at 0 nothing is drawn, but everything runs on;
//  - takes input: without it, controls below are not used, but still stop pointers;
//  - solid: without it, pointers go through to what lies behind.
class AlphaGroup : public Widget {
public:
    AlphaGroup() { solid_ = true; }
    void SetOpacity(float opacity) { opacity_ = opacity; }
    float Opacity() const { return opacity_; }
    // Fully: what is still fading in doesn't count.
    bool Shown() const { return opacity_ == 1; }
    // The group is no target of its own.
    bool Hits(Vec2) const override { return false; }

private:
    float opacity_ = 1;
    EXPOSE(AlphaGroup, opacity_)
};

}  // namespace engine
