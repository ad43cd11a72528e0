/*
 * Moves a list by buttons for previous, next, first and last. Run turns a SwipePager by whole
 * pages and scrolls other views by the length of what is seen. UpdateButtons switches the buttons
 * by whether anything is left in their direction. Both measure plain views with PartOf.
 */
#include "slots/framework/popups/list_view_control_panel.h"

#include "engine/anim/tween.h"
#include "engine/lists/swipe_pager.h"

namespace slots {
namespace {

// Where the view stands in its content, from the start: 0 to 1.
struct ViewPart {
    bool upright;
    float at, length;  // of the view, in parts of the way
};

// The axis with more hidden content counts, and a tie goes to the horizontal one. Content of 1000
// in a view of 400 has a way of 600 and a length of 400 / 600, about 0.67: one step from the start
// leads to 0.67, and the next is clamped to 1.
ViewPart PartOf(const engine::ScrollView& view) {
    const engine::Ref<engine::Object> content = view.Content();
    const engine::Vec2 all = content ? content->Size() : engine::Vec2{}, seen = view.ViewSize();
    const bool upright = all.y - seen.y > all.x - seen.x;
    const float way = upright ? all.y - seen.y : all.x - seen.x;
    // The vertical position is 1 at the start and falls to 0, so it is turned round here and back
    // again in ScrollTo.
    const float at = upright ? 1 - view.Position().y : view.Position().x;
    // With no more than one unit to scroll, both are 0, which avoids dividing by next to nothing
    // and tells UpdateButtons that there is nowhere to go.
    return {upright, way > 1 ? at : 0, way > 1 ? (upright ? seen.y : seen.x) / way : 0};
}

void ScrollTo(engine::ScrollView& view, float to, float seconds) {
    const ViewPart part = PartOf(view);
    view.Stop();
    Animate(
        view,
        engine::Tween::Number(
            part.at, std::clamp(to, 0.f, 1.f),
            [&view, part](double at) {
                view.SetPosition(part.upright ? engine::Vec2{0, 1 - float(at)} : engine::Vec2{float(at), 1});
            }),
        {.seconds = seconds});
}

}  // namespace

void ListViewControlPanel::Run(ButtonBehaviour behaviour, float seconds) {
    if (!target || !target->IsActive()) return;
    const int step = behaviour == ButtonBehaviour::Prev ? -1 : 1;
    const bool toEnd = behaviour == ButtonBehaviour::First || behaviour == ButtonBehaviour::Last;
    if (const auto pager = dynamic_cast<engine::SwipePager*>(target.Get())) {
        const int end = behaviour == ButtonBehaviour::First ? 0 : pager->PageCount() - 1;
        const int page = toEnd ? end : pager->Page() + step;
        // Steps past either end do nothing. An empty pager stops here as well: its first page 0
        // isn't below the count, and its last is -1.
        if (page < 0 || page >= pager->PageCount()) return;
        pager->SetMoveTime(seconds);
        return pager->GoTo(page);
    }
    const ViewPart part = PartOf(*target);
    const float end = behaviour == ButtonBehaviour::First ? 0 : 1;
    ScrollTo(*target, toEnd ? end : part.at + float(step) * part.length, seconds);
}

void ListViewControlPanel::UpdateButtons() {
    if (!target) return;
    bool back = false, forward = false;
    if (const auto pager = dynamic_cast<engine::SwipePager*>(target.Get())) {
        back = pager->Page() > 0;
        forward = pager->Page() + 1 < pager->PageCount();
    } else if (const ViewPart part = PartOf(*target); part.length > 0) {
        // The small margin lets a view that rests a hair from its end count as being there.
        back = part.at > 0.005f;
        forward = part.at < 0.995f;
    }
    for (const auto& button : {prev, first}) SetActiveButton(button, back);
    for (const auto& button : {next, last}) SetActiveButton(button, forward);
}

void ListViewControlPanel::SetActiveButton(const engine::Ref<engine::Button>& button, bool isOn) const {
    // With None the buttons stay as they are, even at the ends, where Run goes no further.
    if (!button || disableType == ButtonDisableType::None) return;
    if (disableType == ButtonDisableType::InactiveSceneObject) return button->Show(isOn);
    if (button->Interactable() != isOn) button->SetInteractable(isOn);
}

}  // namespace slots
