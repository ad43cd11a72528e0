#pragma once
#include "engine/core/component.h"

namespace ui {

// Fits the canvas on its object to the screen's width on very tall phones, and to its height elsewhere.
class ResolutionAdjust : public engine::Component {
public:
    void OnShown() override { Apply(); }
    void OnResized() override { Apply(); }

private:
    void Apply();
    EXPOSE(ResolutionAdjust)
};

}  // namespace ui
