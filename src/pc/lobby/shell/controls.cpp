/*
 * Draws the marks of tabs and sort heads, and fits lists, panes, rows and grids to their room.
 * WholeRows and EndsWithRow shrink an object that otherwise fills its parent; both measure against
 * the parent, so that an earlier cut isn't counted again. The first reckons with rows of equal
 * height, while the second waits until scrolling stops and lets CutRow measure the rows one by
 * one. WideParts and WideGrid follow IsWindowWide instead.
 */
#include "pc/lobby/shell/controls.h"

#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "engine/lists/list_view.h"
#include "engine/ui/desktop_scale.h"

namespace pc {
namespace {

using engine::Object;
using engine::Ref;
using engine::ScrollView;

// Here y grows upwards, so top is the larger number.
struct Span {
    float top = 0, bottom = 0;
};

// In the units of another object, upwards.
Span HeightIn(const Object& room, const Object& object) {
    const engine::Affine to_room = room.ToWorld().Inverse() * object.ToWorld();
    const engine::Rect area = object.Area();
    // Bottom() is the far edge of the rectangle, which is the upper one where y grows upwards.
    return {to_room.Apply({0, area.Bottom()}).y, to_room.Apply({0, area.y}).y};
}

// The only one that is shown and holds no other ones, as a pager does.
Ref<ScrollView> InnerView(const Object& pane) {
    Ref<ScrollView> inner;
    for (const Ref<ScrollView>& view : pane.GetAllBelow<ScrollView>()) {
        // The count includes the view itself, so more than 1 means that it holds another.
        if (view->GetObject().GetAllBelow<ScrollView>().size() > 1) continue;
        // With two candidates it isn't clear whose rows matter, so the pane stays uncut.
        if (inner) return nullptr;
        inner = view;
    }
    return inner;
}

// Of a list, or the lines of a page's last column.
std::vector<Ref<Object>> RowsOf(const ScrollView& view) {
    std::vector<Ref<Object>> rows;
    if (const auto* list = dynamic_cast<const engine::ListView*>(&view)) {
        for (const auto& shown : list->ShownRows()) rows.push_back(shown.row);
        return rows;
    }
    const auto shown_below = [](const Object& parent) {
        std::vector<Ref<Object>> shown;
        for (const auto& child : parent.Children())
            if (child->Active()) shown.emplace_back(child.get());
        return shown;
    };
    const Ref<Object> content = view.Content();
    const auto columns = content ? shown_below(*content) : rows;
    // Hidden columns and lines are left out, as they take no part in what the player sees.
    return columns.empty() ? rows : shown_below(*columns.back());
}

// How much of the room must stay empty so that no row is cut.
float CutRow(const ScrollView& view, const Object& room) {
    constexpr float kNearly = 1, kTallest = 100;  // a card may be cut: the gap would look like the end
    const float floor = room.Area().y, top = HeightIn(room, view.GetObject()).top;
    const auto* list = dynamic_cast<const engine::ListView*>(&view);
    // A last row that the list hasn't made lies further down, so it counts as more below.
    bool whole_above = false, more_below = list && !list->RowAt(list->Count() - 1);
    Span last;
    for (const Ref<Object>& row : RowsOf(view)) {
        if (!row) continue;
        const Span span = HeightIn(room, *row);
        // A row must begin at the top edge of the view, give or take 1. Otherwise the view begins
        // with a cut row, and trimming its end gains nothing.
        whole_above |= std::abs(span.top - top) < kNearly;
        // Rows come from top to bottom, so this ends with the lowest one that is whole.
        if (span.bottom >= floor - kNearly)
            last = span;
        else
            more_below = true;
    }
    // With the floor at -250 and the last whole row from -172 to -220, cut is 30 and height 48:
    // the pane loses 30. A gap of 60 gives 0, as another such row would fit. If no row is whole,
    // height is 0 and the result is 0 too.
    const float cut = last.bottom - floor, height = last.top - last.bottom;
    // A list makes only the rows that it has room for. Where one more would fit, it gets the room first.
    return whole_above && more_below && height < kTallest && cut > 0 && cut < height ? cut : 0;
}

}  // namespace

void UnderlinedTab::OnDraw(engine::Canvas& canvas) {
    constexpr float kThick = 3, kInset = 4;
    Toggle::OnDraw(canvas);
    if (!On()) return;
    const engine::Rect area = DrawArea();
    // Drawing counts y downwards, unlike the layout. A tab of 100 by 40 gets a strip of 92 by 3
    // that begins at y 37.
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
    // Look() depends on the order, so it has to be asked again.
    UpdateLook();
}

std::string_view SortHead::Look() const {
    const std::string_view look = Button::Look();
    // The sorted look only fills in where the button has none of its own to show.
    return look.empty() && order_ != Order::None ? "selected" : look;
}

void WholeRows::OnLateFrame() {
    const auto list = GetObject().Get<engine::ListView>();
    const auto rows = list->ShownRows();
    // The pitch is taken from two neighbouring rows, so a list with fewer stays as it is.
    if (rows.size() < 2 || !rows[0].row || !rows[1].row) return;
    const float pitch = rows[0].row->LocalPosition().y - rows[1].row->LocalPosition().y;
    const float room = GetObject().Parent()->Size().y;
    if (pitch < 1) return;
    const float spacing = pitch - rows[0].row->Size().y;
    // Rows of 60 with a spacing of 10 have a pitch of 70. In a room of 500, floor(510 / 70) = 7
    // rows take 7 * 70 - 10 = 480, so cut is 20. The spacing is added first because the last row
    // needs none after it.
    const float cut = room - (std::floor((room + spacing) / pitch) * pitch - spacing);
    engine::Placement place = engine::Placement::Fill();
    place.size.y = -cut;
    // The object is centred in its parent, so moving it up by half the cut keeps its top edge in
    // place.
    place.position.y = cut / 2;
    // Without this the list would be placed and scrolled again every frame, and the player
    // couldn't scroll it.
    if (place.size == GetObject().Place().size) return;
    // Asked before the new place is set, while the scroll position is still the old one. Past half
    // a pitch the second row becomes the first.
    const bool nearly_gone = list->CornerInView(rows[0].index, {0, 1}).y > pitch / 2;
    GetObject().SetPlace(place);
    list->MoveTo(rows[nearly_gone ? 1 : 0].index);
}

void EndsWithRow::OnLateFrame() {
    NoticeChanges();
    // While the view moves, changed_ stays set, so the fit is put off and not lost.
    if (!changed_ || (view_ && view_->Velocity() != engine::Vec2{})) return;
    changed_ = false;
    Fit();
}

void EndsWithRow::NoticeChanges() {
    // The layout follows the late steps: its sizes are seen a frame after the touch.
    const bool touched = GetObject().LayoutTouched();
    // Looks in the frame of the touch and in the one after it. As touched_ begins as true, the
    // first frame looks too.
    if (std::exchange(touched_, touched) || touched) {
        view_ = InnerView(GetObject());
        changed_ = true;
    }
    const engine::Vec2 room = GetObject().Parent()->Size();
    const engine::Vec2 scrolled = view_ ? view_->Position() : engine::Vec2{};
    changed_ |= room != room_ || scrolled != scrolled_;
    room_ = room;
    scrolled_ = scrolled;
}

void EndsWithRow::Fit() {
    const float cut = view_ ? CutRow(*view_, *GetObject().Parent()) : 0;
    engine::Placement place = engine::Placement::Fill();
    place.size.y = -cut;
    place.position.y = cut / 2;
    // Differences up to half a unit are ignored, so rounding doesn't set off layout after layout.
    if (std::abs(place.size.y - GetObject().Place().size.y) > 0.5f) GetObject().SetPlace(place);
}

// With a desktop_scale of 1.5 the screen must be 2400 across.
bool IsWindowWide() { return engine::World::Get().ScreenSize().x >= 1600 * engine::desktop_scale; }

void WideParts::Fit() {
    for (const auto& part : _wide) part->SetActive(IsWindowWide());
    for (const auto& part : _narrow) part->SetActive(!IsWindowWide());
    if (wide_height_ == 0) return;
    engine::Placement place = GetObject().Place();
    // The layout's own height has to be kept before the wide one replaces it, or a window made
    // narrow again couldn't get it back.
    if (usual_height_ == 0) usual_height_ = place.size.y;
    place.size.y = IsWindowWide() ? wide_height_ : usual_height_;
    GetObject().SetPlace(place);
}

void WideParts::OnResized() {
    Fit();
    // The list has to learn of the row's new height to place the rows after it.
    if (const auto row = GetObject().Get<engine::ListRow>()) row->SizeChanged();
}

void WideGrid::OnShown() {
    Grid::OnShown();
    Fit();
}

void WideGrid::Fit() {
    const auto shown =
        std::ranges::count_if(GetObject().Children(), [](const auto& child) { return child->Active(); });
    // A single child gets the whole width, even in a wide window.
    SetColumns(IsWindowWide() && shown > 1 ? 2 : 1);
}

}  // namespace pc
