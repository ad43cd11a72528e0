#include "pc/lobby/shell/controls.h"

#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "engine/lists/list_view.h"

namespace pc {

void UnderlinedTab::OnDraw(engine::Canvas& canvas) {
    constexpr float kThick = 3, kInset = 4;
    Toggle::OnDraw(canvas);
    if (!On()) return;
    const engine::Rect area = DrawArea();
    canvas.DrawSurface({area.x + kInset, area.Bottom() - kThick, area.w - 2 * kInset, kThick},
                       engine::Styles::SurfaceStyle("badge-brass"));
}

void SideTab::OnDraw(engine::Canvas& canvas) {
    constexpr float kThick = 3, kInset = 9;
    Toggle::OnDraw(canvas);
    if (!On()) return;
    const engine::Rect area = DrawArea();
    canvas.DrawSurface({area.x, area.y + kInset, kThick, area.h - 2 * kInset},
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

void WholeRows::OnLateFrame() {
    const auto list = GetObject().Get<engine::ListView>();
    const auto rows = list->ShownRows();
    if (rows.size() < 2 || !rows[0].row || !rows[1].row) return;
    const float pitch = rows[0].row->LocalPosition().y - rows[1].row->LocalPosition().y;
    const float room = GetObject().Parent()->Size().y;
    if (pitch < 1) return;
    const float spacing = pitch - rows[0].row->Size().y;
    const float cut = room - (std::floor((room + spacing) / pitch) * pitch - spacing);
    engine::Placement place = engine::Placement::Fill();
    place.size.y = -cut;
    place.position.y = cut / 2;
    if (place.size == GetObject().Place().size) return;
    const bool nearly_gone = list->CornerInView(rows[0].index, {0, 1}).y > pitch / 2;
    GetObject().SetPlace(place);
    list->MoveTo(rows[nearly_gone ? 1 : 0].index);
}

bool IsWindowWide() { return engine::World::Get().ScreenSize().x >= 1600; }

void WideParts::Fit() {
    for (const auto& part : _wide) part->SetActive(IsWindowWide());
    for (const auto& part : _narrow) part->SetActive(!IsWindowWide());
    if (wide_height_ == 0) return;
    engine::Placement place = GetObject().Place();
    if (usual_height_ == 0) usual_height_ = place.size.y;
    place.size.y = IsWindowWide() ? wide_height_ : usual_height_;
    GetObject().SetPlace(place);
}

void WideParts::OnResized() {
    Fit();
    if (const auto row = GetObject().Get<engine::ListRow>()) row->SizeChanged();
}

void WideGrid::OnShown() {
    Grid::OnShown();
    Fit();
}

void WideGrid::Fit() {
    const auto shown =
        std::ranges::count_if(GetObject().Children(), [](const auto& child) { return child->Active(); });
    SetColumns(IsWindowWide() && shown > 1 ? 2 : 1);
}

}  // namespace pc
