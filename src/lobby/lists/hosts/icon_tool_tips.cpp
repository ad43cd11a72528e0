/*
 * Shows a tip beside an icon for as long as the icon is pressed. Attach hooks the press and the
 * release of a control; each of them looks for the host's tips through Near and hands over the
 * kind of icon, which is the index into _toolTips. Hiding the host's tips also ends one whose
 * release never came.
 */
#include "lobby/lists/hosts/icon_tool_tips.h"

#include "engine/ui/container.h"

namespace lobby {

using engine::Object;
using engine::Ref;
using engine::Vec2;

void TourIconToolTip::ShowIconPanel(Vec2 targetPosition) {
    constexpr float kFinger = 36, kMargin = 12;
    GetObject().SetActive(true);
    // The sizes read below are those of the layout, so it has to be done by then.
    engine::LayOut(GetObject());
    panel_icon->SetWorldPosition(targetPosition);
    const Vec2 half = panel_icon->Size() * 0.5f;
    const Vec2 reach = GetObject().Size() * 0.5f - half - Vec2{kMargin, kMargin};
    Vec2 at = panel_icon->LocalPosition();
    // A panel wider than the room has a negative reach; raised to 0 it keeps the bounds of clamp
    // in order, and the panel is centred.
    at.x = std::clamp(at.x, -std::max(reach.x, 0.f), std::max(reach.x, 0.f));
    const float away = half.y + kFinger;
    // Goes up if it fits, else down: with half.y 30, away is 66, and from 150 with a reach of 200
    // the panel goes to 84.
    at.y += at.y + away <= reach.y ? away : -away;
    panel_icon->SetLocalPosition(at);
}

void TourIconToolTip::HideIconPanel() { GetObject().SetActive(false); }

Ref<IconToolTips> IconToolTips::Near(const Object& inside) {
    // Climbs from parent to parent and looks among the children of each, so the nearest host wins.
    for (const Object* above = inside.Parent(); above; above = above->Parent())
        for (const auto& child : above->Children())
            if (const auto tips = child->Get<IconToolTips>()) return tips;
    return {};
}

void IconToolTips::Attach(engine::Control& control, RowIcon icon) {
    control.Pressed.Add(&control, [&control, icon](const engine::Gesture&) {
        if (const auto tips = Near(control.GetObject()))
            tips->Show(icon, control.GetObject().WorldPosition());
    });
    control.Released.Add(&control, [&control, icon](const engine::Gesture&) {
        if (const auto tips = Near(control.GetObject())) tips->Hide(icon);
    });
}

void IconToolTips::Show(RowIcon icon, Vec2 targetPosition) {
    _toolTips.at(size_t(icon))->ShowIconPanel(targetPosition);
}

void IconToolTips::Hide(RowIcon icon) { _toolTips.at(size_t(icon))->HideIconPanel(); }

void IconToolTips::OnHidden() {
    for (const auto& tip : _toolTips)
        if (tip) tip->HideIconPanel();
}

}  // namespace lobby
