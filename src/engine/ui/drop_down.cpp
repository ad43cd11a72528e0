/*
 * Shows the chosen text as a caption and lets the player pick another from a list that is built
 * anew each time it opens. Open hangs a shade over the whole screen at the canvas, with a panel, a
 * masked view and a row for each text in it. A row hands its index to Pick, and a press on the
 * shade calls Close; both destroy the whole tree. Whether list_ still points to the shade is what
 * tells if the list is open.
 */
#include "engine/ui/drop_down.h"

#include "engine/draw/canvas.h"
#include "engine/ui/container.h"
#include "engine/ui/mask.h"
#include "engine/ui/text.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

constexpr float kPadding = 22;
constexpr float kArrow = 24;
// Lies between the control and its list, between the list and the screen's edge, and around the
// rows inside the panel.
constexpr float kGap = 8;

// What lies behind the open list: a press beside the list closes it. The list lies over the whole screen, but
// goes with what it belongs to, also while that moves.
class DropDownShade : public Control {
public:
    Ref<DropDown> owner;
    Ref<Object> panel, content;

    void OnFrame() override {
        // ToOwn needs a living owner, so this is tested first. The list also goes once the
        // control's centre has left the shade's area.
        const bool seen = owner && owner->GetObject().InSight();
        if (!seen || !GetObject().Area().Contains(ToOwn().Apply(owner->GetObject().Area().Centre())))
            return GetObject().Destroy();
        if (placed_at_ != ToOwn().Apply({})) PlaceList();
    }

    // Below the control, or where there is more room above it, there.
    void PlaceList() {
        placed_at_ = ToOwn().Apply({});
        const Rect control = owner->GetObject().Area(), all = GetObject().Area();
        const Vec2 low = ToOwn().Apply({control.x, control.y});
        const Vec2 high = ToOwn().Apply({control.x, control.y + control.h});
        const float below = low.y - all.y, above = all.y + all.h - high.y;
        // Measures the rows, which must be there by now. Rows of 400 want 416 with the frame: 600
        // free below take that, but with 200 below and 740 above the list opens upwards. If
        // neither side has room, the larger one gets a shortened list.
        const float wanted = WantedSize(*content, control.w - 2 * kGap).y + 2 * kGap;
        const bool down = below >= wanted + 2 * kGap || below >= above;
        const float height = std::min(wanted, (down ? below : above) - 2 * kGap);
        Placement place;
        place.pivot = {0, down ? 1.f : 0.f};
        place.position = {low.x - all.Centre().x, (down ? low.y - kGap : high.y + kGap) - all.Centre().y};
        place.size = {control.w, height};
        panel->SetPlace(place);
    }

protected:
    void OnClick(const Gesture&) override { owner->Close(); }

private:
    Affine ToOwn() const { return GetObject().ToWorld().Inverse() * owner->GetObject().ToWorld(); }

    Vec2 placed_at_;
    EXPOSE(DropDownShade)
};

// A list that is longer than the screen is moved by dragging and by the wheel.
class DropDownScroll : public Widget {
public:
    Ref<Object> content;

    bool Takes(Gesture::Kind kind) const override {
        return kind == Gesture::Kind::Drag || kind == Gesture::Kind::Wheel;
    }
    void OnGesture(const Gesture& gesture) override {
        constexpr float kNotch = 60;
        if (gesture.kind == Gesture::Kind::Wheel) Move(-gesture.move.y * kNotch);
        // A drag comes in world units, but the content moves in the panel's: at a scale of 2, a
        // move of 10 becomes 5.
        const Affine to_world = GetObject().ToWorld();
        if (gesture.kind == Gesture::Kind::Drag) Move(gesture.move.y / std::hypot(to_world.a, to_world.b));
    }

private:
    void Move(float up) {
        const float hidden = std::max(0.f, content->Size().y - GetObject().Size().y);
        content->SetAnchoredPosition({0, std::clamp(content->AnchoredPosition().y + up, 0.f, hidden)});
    }
    EXPOSE(DropDownScroll)
};

}  // namespace

// Stands outside the unnamed namespace because DropDown names it as a friend, which lets it call
// the protected Pick.
class DropDownEntry : public Control {
public:
    Ref<DropDown> owner;
    int index = 0;

    std::optional<Wish> WantsHeight(float) override {
        const float height = Styles::Length("touch");
        return Wish{height, height};
    }

protected:
    void OnClick(const Gesture&) override { owner->Pick(index); }
    std::string_view Look() const override {
        return owner && owner->Selected() == index ? "selected" : Control::Look();
    }
    EXPOSE(DropDownEntry)
};

void DropDown::SetItems(std::vector<std::string> items) {
    Close();
    items_ = std::move(items);
    selected_ = 0;
    caption_ = items_.empty() ? "" : items_[0];
}

void DropDown::ExchangeTexts(std::vector<std::string> items) {
    Close();
    // A caption that Select has emptied stays empty. The selection isn't touched: with index 3 and
    // two new texts, nothing is shown and Selected still gives 3.
    const bool emptied = caption_.empty();
    items_ = std::move(items);
    const auto index = static_cast<size_t>(selected_);
    caption_ = emptied || index >= items_.size() ? "" : items_[index];
}

void DropDown::Select(int index) {
    const bool known = index >= 0 && static_cast<size_t>(index) < items_.size();
    caption_ = known ? items_[static_cast<size_t>(index)] : "";
    if (known) selected_ = index;
}

// Raises the event last, so that a handler finds the list closed and the new selection in place.
void DropDown::Pick(int index) {
    Close();
    Select(index);
    Picked.Raise(index);
}

void DropDown::OnClick(const Gesture&) { Open(); }

// The list hangs at the canvas, not below this control, so it wouldn't be hidden along with it.
void DropDown::OnHidden() {
    Control::OnHidden();
    Close();
}

// These three aren't exposed, so they are copied by hand. list_ is left out, as an open list
// belongs to the original.
void DropDown::OnCopied(const Component& from) {
    const auto& other = static_cast<const DropDown&>(from);
    items_ = other.items_;
    selected_ = other.selected_;
    caption_ = other.caption_;
    Control::OnCopied(from);
}

void DropDown::Close() {
    if (list_) list_->Destroy();
}

void DropDown::Open() {
    const Ref<UiCanvas> canvas = GetObject().GetAbove<UiCanvas>();
    if (items_.empty() || IsOpen() || !canvas) return;
    Object& screen = canvas->GetObject();
    // Starts inactive and is activated last, when the panel, content and rows that the shade works
    // with are there.
    Object& shade = screen.AddChild(GetObject().Name() + "List", false);
    shade.SetPlace(Placement::Fill());
    DropDownShade& list = shade.Add<DropDownShade>();
    list.owner = this;
    list_ = &shade;

    Object& panel = shade.AddChild("panel");
    panel.Add<Surface>().SetStyle("box");
    DropDownScroll& scroll = panel.Add<DropDownScroll>();
    Object& view = panel.AddChild("view");
    Placement inside = Placement::Fill();
    inside.size = {-2 * kGap, -2 * kGap};
    view.SetPlace(inside);
    view.Add<Mask>();
    Object& content = view.AddChild("content");
    content.SetPlace({{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, 0}});
    content.Add<Column>().SetFit(false, true);
    scroll.content = &content;

    for (int i = 0; i < std::ssize(items_); ++i) AddEntry(content, i);

    list.panel = &panel;
    list.content = &content;
    list.PlaceList();
    shade.SetActive(true);
}

void DropDown::AddEntry(Object& list, int index) {
    const std::string& item = items_[static_cast<size_t>(index)];
    // The row is named after its text, so a UiDriver can press it by that.
    Object& object = list.AddChild(item);
    DropDownEntry& entry = object.Add<DropDownEntry>();
    entry.owner = this;
    entry.index = index;
    entry.SetStyle("tab");
    Object& label = object.AddChild("label");
    label.SetPlace({{0, 0}, {1, 1}, {0.5f, 0.5f}, {}, {-2 * kPadding, 0}});
    Text& text = label.Add<Text>();
    text.SetStyle("tab");
    text.Set(item);
}

bool DropDown::BindEvent(std::string_view event, const Handler& handler) {
    return event == "pick" ? BindTo(Picked, handler) : Control::BindEvent(event, handler);
}

std::optional<Wish> DropDown::WantsHeight(float) {
    const float height = Styles::Length("button-height");
    return Wish{height, height};
}

void DropDown::OnDraw(Canvas& canvas) {
    Surface::OnDraw(canvas);
    const Rect area = DrawArea();
    // The paddings lie left of the caption, before the arrow and after it: a width of 300 leaves
    // 300 - 66 - 24 = 210.
    const TextFit fit{.width = area.w - 3 * kPadding - kArrow, .height = area.h, .ellipsis = true};
    const TextLayout caption(caption_, Styles::TextStyle(text_style_, Look()), fit);
    canvas.DrawText(caption, {area.x + kPadding, area.y + (area.h - caption.Size().y) / 2});
    canvas.DrawSprite(Sprites::Find("icons", IsOpen() ? "arrow-up" : "arrow-down"),
                      {area.Right() - kPadding - kArrow, area.Centre().y - kArrow / 2, kArrow, kArrow},
                      {.tint = Styles::Color("soft")});
}

}  // namespace engine
