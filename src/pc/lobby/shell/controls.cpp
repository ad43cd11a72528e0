#include "pc/lobby/shell/controls.h"

#include "engine/draw/canvas.h"

namespace pc {

void UnderlinedTab::OnDraw(engine::Canvas& canvas) {
    constexpr float kThick = 3, kInset = 4;
    Toggle::OnDraw(canvas);
    if (!On()) return;
    const engine::Rect area = DrawArea();
    canvas.DrawSurface({area.x + kInset, area.Bottom() - kThick, area.w - 2 * kInset, kThick},
                       engine::Styles::SurfaceStyle("badge-brass"));
}

void SortHead::SetOrder(Order order) {
    order_ = order;
    arrow->Show(order != Order::None);
    arrow->Set("icons", order == Order::Descending ? "arrow-down" : "arrow-up");
    UpdateLook();
}

std::string_view SortHead::Look() const {
    const std::string_view look = Button::Look();
    return look.empty() && order_ != Order::None ? "selected" : look;
}

}  // namespace pc
