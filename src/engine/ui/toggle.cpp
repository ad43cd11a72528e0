/*
 * Turns toggles on and off and keeps at most one of a group on. A click, Set and SetSilent all run
 * through Change, which asks the group, stores the new states with Put and only then raises
 * events. The group keeps no selection of its own: Selected searches the members' on_ each time.
 */
#include "engine/ui/toggle.h"

#include "engine/draw/canvas.h"
#include "engine/ui/ui.h"

namespace engine {

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    if (group_) std::erase(group_->joined_, Ref<Toggle>(this));
    group_ = group;
    if (group_) group_->joined_.push_back(this);
}

Ref<ToggleGroup> Toggle::Group() const { return group_ ? group_ : GetObject().GetAbove<ToggleGroup>(); }

void Toggle::Put(bool on) {
    on_ = on;
    UpdateLook();
}

void Toggle::Change(bool on, bool report) {
    if (on_ == on) return;
    const Ref<ToggleGroup> group = Group();
    Ref<Toggle> before;
    if (group) {
        // Has to be read before Put(on), or Selected could find this toggle itself.
        before = group->Selected();
        if (!on && !group->AllowsAllOff()) return;
    }
    // When turning off, before may be this very toggle, so it counts only for turning on.
    if (on && before) before->Put(false);
    Put(on);
    if (!report) {
        // A press that was to take the choice back would make it again.
        if (UiInput& input = Ui::Get().input; !input.Handling()) input.Renew(&GetObject());
        return;
    }
    if (on && before) before->Changed.Raise(false);
    Changed.Raise(on);
}

void Toggle::OnClick(const Gesture&) { Set(!on_); }

std::string_view Toggle::Look() const {
    const std::string_view look = Control::Look();
    return on_ && look != "disabled" ? "selected" : look;
}

bool Toggle::BindEvent(std::string_view event, const Handler& handler) {
    return event == "change" ? BindTo(Changed, handler) : Control::BindEvent(event, handler);
}

void Toggle::OnDraw(Canvas& canvas) {
    Surface::OnDraw(canvas);
    if (knob_.empty()) return;
    constexpr float kGap = 5;
    const Rect area = DrawArea();
    const float size = area.h - 2 * kGap;
    // With an area 100 by 40 from x = -50, size is 30: the knob lies at 15 when on, at -45 when
    // off.
    const float x = on_ ? area.Right() - kGap - size : area.x + kGap;
    canvas.DrawSurface({x, area.y + kGap, size, size}, Styles::SurfaceStyle(knob_, Look()));
}

std::vector<Ref<Toggle>> ToggleGroup::Members() const {
    std::vector<Ref<Toggle>> members = joined_;
    // A toggle below may have joined another group, so its own Group() decides.
    for (const Ref<Toggle>& toggle : GetObject().GetAllBelow<Toggle>(true))
        if (toggle->Group() == this) members.push_back(toggle);
    return members;
}

Ref<Toggle> ToggleGroup::Selected() const {
    for (const Ref<Toggle>& toggle : Members())
        if (toggle && toggle->On()) return toggle;
    return {};
}

}  // namespace engine
