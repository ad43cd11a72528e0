#include "ui/widgets/parts/ui_scale_by_canvas.h"

#include "engine/base/log.h"

namespace ui {

void UIScaleByCanvas::UpdateUIScale() {
    if (!canvasRectTransform || !targetUIElement)
        return engine::LogWarning("UIScaleByCanvas needs its canvas and its element");
    const engine::Vec2 size = canvasRectTransform->Size();
    targetUIElement->SetScale(scaleAxis == ScaleAxis::Height ? size.y / baseHeight : size.x / baseWidth);
}

}  // namespace ui
