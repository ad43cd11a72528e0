#pragma once

#include "engine/ui/widget.h"

namespace ui {

// Scales an object by how much wider, or higher, the canvas is than the one that it was drawn for.
class UIScaleByCanvas : public engine::Widget {
public:
    enum class ScaleAxis { Width, Height };

    void OnFirstRun() override { UpdateUIScale(); }
    void UpdateUIScale();

    engine::Ref<engine::Object> canvasRectTransform;
    engine::Ref<engine::Object> targetUIElement;
    ScaleAxis scaleAxis = ScaleAxis::Width;
    float baseWidth = 1920;
    float baseHeight = 1080;
    EXPOSE(UIScaleByCanvas, canvasRectTransform, targetUIElement, scaleAxis, baseWidth, baseHeight)
};

}  // namespace ui
