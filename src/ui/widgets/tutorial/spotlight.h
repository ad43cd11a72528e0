#pragma once
#include "engine/ui/widget.h"

namespace ui {

// Darkens the whole screen but its own area.
class Spotlight : public engine::Widget {
public:
    void OnDraw(engine::Canvas& canvas) override;

private:
    float corner = 20;  // radius
    EXPOSE(Spotlight, corner)
};

}  // namespace ui
