#include "engine/ui/input.h"

#include "engine/base/log.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/mask.h"
#include "engine/ui/ui_canvas.h"
#include "engine/ui/widget.h"

namespace engine {
namespace {

constexpr double kDoubleClickSeconds = 0.35;

// Finds the frontmost object under a point.
class HitSearch {
public:
    explicit HitSearch(Vec2 position) : position_(position) {}

    Object* Visit(Object& object, const Affine& parent_from_world) const {
        if (!object.ActiveInTree()) return nullptr;
        const Affine from_world = object.ToParent().Inverse() * parent_from_world;
        const Vec2 point = from_world.Apply(position_);
        bool hit = false;
        for (const auto& component : object.Components()) {
            auto* widget = dynamic_cast<Widget*>(component.get());
            if (!widget || (!widget->Enabled() && !dynamic_cast<Control*>(widget))) continue;
            if (dynamic_cast<AlphaGroup*>(widget) && !widget->Solid()) return nullptr;
            if (dynamic_cast<Mask*>(widget) && !object.Area().Contains(point)) return nullptr;
            hit |= widget->Solid() && widget->Hits(point);
        }
        for (size_t i = object.ChildCount(); i-- > 0;)
            if (!object.Child(i).Get<UiCanvas>())
                if (Object* front = Visit(object.Child(i), from_world)) return front;
        return hit ? &object : nullptr;
    }

private:
    const Vec2 position_;
};

// Whether all groups around an object let pointers stop there, or use what is there.
bool GroupsAllow(const Object* object, bool (Widget::*allows)() const) {
    for (; object; object = object->Parent())
        if (const Ref<AlphaGroup> group = object->Get<AlphaGroup>(); group && !((*group).*allows)())
            return false;
    return true;
}

struct Within {
    explicit Within(bool& flag) : flag(flag) { flag = true; }
    ~Within() { flag = false; }
    bool& flag;
};

template <class Test>
Widget* FindAbove(Object* object, const Test& test) {
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (auto* widget = dynamic_cast<Widget*>(component.get());
                widget && widget->Enabled() && test(*widget))
                return widget;
    return nullptr;
}

Widget* FindTaker(Object* object, Gesture::Kind kind) {
    if (!GroupsAllow(object, &Widget::TakesInput)) return nullptr;
    return FindAbove(object, [&](Widget& widget) { return widget.Takes(kind); });
}

}  // namespace

Ref<Object> UiInput::HitTest(Vec2 position) const {
    const HitSearch search(position);
    std::vector<Ref<UiCanvas>> canvases = UiCanvas::AllShown();
    for (size_t i = canvases.size(); i-- > 0;) {
        Object& root = canvases[i]->GetObject();
        if (!GroupsAllow(root.Parent(), &Widget::Solid)) continue;
        const Affine from_world = root.Parent() ? root.Parent()->ToWorld().Inverse() : Affine();
        if (Object* front = search.Visit(root, from_world)) return front;
    }
    return {};
}

// --- Pointer

void UiInput::Feed(const PointerEvent& event) {
    const Within handled(handling_);
    const Vec2 screen = world_.ScreenSize();
    pointer_ = {event.position.x - screen.x / 2, screen.y / 2 - event.position.y};
    hit_ = HitTest(pointer_);
    switch (event.kind) {
        case PointerEvent::Kind::Move:
            if (!event.touch || pressed_) Hover(hit_.Get());
            return Move();
        case PointerEvent::Kind::Press:
            Hover(hit_.Get());
            return Press(event);
        case PointerEvent::Kind::Release:
            Release(event);
            if (event.touch) Hover(nullptr);
            return;
        case PointerEvent::Kind::Wheel:
            return Send(Gesture::Kind::Wheel, FindTaker(hit_.Get(), Gesture::Kind::Wheel), event.wheel);
    }
}

void UiInput::Send(Gesture::Kind kind, const Ref<Widget>& to, Vec2 move) {
    if (!to) return;
    const Gesture gesture{kind, pointer_, pressed_at_, move, button_, clicks_, hit_};
    RunGuarded(to->GetClass().Name(), [&] { to->OnGesture(gesture); });
}

void UiInput::Press(const PointerEvent& event) {
    if (pressed_) return;  // a second finger or button changes nothing
    const bool again = world_.clock.RealTime() - last_press_ < kDoubleClickSeconds &&
                       button_ == event.button && (pointer_ - pressed_at_).Length() < drag_threshold;
    clicks_ = again ? clicks_ + 1 : 1;
    last_press_ = world_.clock.RealTime();
    pressed_ = true;
    dragging_ = false;
    button_ = event.button;
    pressed_at_ = last_drag_ = pointer_;

    // Whoever loses the focus reports the end of its edit before anything else happens.
    const bool reached = GroupsAllow(hit_.Get(), &Widget::TakesInput);
    SetFocus(reached ? FindAbove(hit_.Get(), [](Widget& w) { return w.TakesFocus(); }) : nullptr);

    press_target_ = FindTaker(hit_.Get(), Gesture::Kind::Press);
    const bool stopped = FindAbove(hit_.Get(), [](Widget& w) { return w.HoldStill(); });
    click_target_ = stopped ? nullptr : FindTaker(hit_.Get(), Gesture::Kind::Click);
    drag_target_ = FindTaker(hit_.Get(), Gesture::Kind::Drag);
    Send(Gesture::Kind::Press, press_target_);
    if (drag_target_ && drag_target_->DragsAtOnce()) BeginDrag();
}

void UiInput::BeginDrag() {
    dragging_ = true;
    Send(Gesture::Kind::DragBegin, drag_target_);
    // What is dragged itself still gets its click; whoever lies inside a dragged view doesn't.
    if (click_target_ != drag_target_) click_target_ = nullptr;
}

void UiInput::Move() {
    if (!pressed_ || !drag_target_) return;
    if (!dragging_) {
        const Ref<UiCanvas> canvas = drag_target_->GetObject().GetAbove<UiCanvas>();
        const float unit = canvas ? canvas->PixelScale() : 1;
        if ((pointer_ - pressed_at_).Length() < drag_threshold * unit) return;
        BeginDrag();
    }
    const Vec2 move = pointer_ - std::exchange(last_drag_, pointer_);
    Send(Gesture::Kind::Drag, drag_target_, move);
}

void UiInput::HandDragUp() {
    if (!drag_target_) return;
    drag_target_ = FindTaker(drag_target_->GetObject().Parent(), Gesture::Kind::Drag);
    if (dragging_) Send(Gesture::Kind::DragBegin, drag_target_);
}

void UiInput::Release(const PointerEvent& event) {
    if (!pressed_ || event.button != button_) return;
    pressed_ = false;
    const Ref<Widget> clicked = click_target_;
    const bool same = clicked && clicked == FindTaker(hit_.Get(), Gesture::Kind::Click);
    Send(Gesture::Kind::Release, press_target_);
    if (same) Send(Gesture::Kind::Click, clicked);
    if (std::exchange(dragging_, false)) Send(Gesture::Kind::DragEnd, drag_target_);
}

void UiInput::Hover(Object* hit) {
    std::vector<Ref<Widget>> now;
    for (Object* object = hit; object;) {
        Widget* widget = FindTaker(object, Gesture::Kind::Enter);
        if (!widget) break;
        now.push_back(widget);
        object = widget->GetObject().Parent();
    }
    const std::vector<Ref<Widget>> before = std::exchange(hovered_, now);
    const auto has = [](const auto& list, const auto& w) {
        return std::find(list.begin(), list.end(), w) != list.end();
    };
    for (const Ref<Widget>& widget : before)
        if (!has(now, widget)) Send(Gesture::Kind::Exit, widget);
    for (const Ref<Widget>& widget : now)
        if (!has(before, widget)) Send(Gesture::Kind::Enter, widget);
}

// --- Focus and keys

void UiInput::SetFocus(Widget* widget) {
    by_key_ = false;
    if (focus_ == widget) return;
    const Ref<Widget> before = std::exchange(focus_, Ref<Widget>(widget));
    if (before) RunGuarded("focus", [&] { before->OnFocus(false); });
    if (focus_ && focus_ == widget) RunGuarded("focus", [&] { focus_->OnFocus(true); });
}

bool UiInput::CanBeClicked(const Widget& widget) const {
    const Object& object = widget.GetObject();
    if (!widget.TakesInput() || !object.ActiveInTree()) return false;
    const Ref<Object> hit = HitTest(object.ToWorld().Apply(object.Area().Centre()));
    return hit && FindTaker(hit.Get(), Gesture::Kind::Click) == &widget;
}

void UiInput::FocusNext(bool backwards) {
    std::vector<Ref<Widget>> stops;
    for (Object* root : world_.Roots())
        for (const Ref<Control>& control : root->GetAllBelow<Control>())
            if (CanBeClicked(*control)) stops.push_back(control);
    if (stops.empty()) return;
    if (backwards) std::reverse(stops.begin(), stops.end());
    const auto now = std::find(stops.begin(), stops.end(), focus_);
    const auto next = now == stops.end() || now + 1 == stops.end() ? stops.begin() : now + 1;
    SetFocus(next->Get());
    by_key_ = true;
}

void UiInput::Feed(const KeyEvent& event) {
    const size_t key = Index(event.key);
    if (!event.down) {
        held_[key] = false;
        went_up_[key] = !not_taken_[key];
        not_taken_[key] = false;
        return;
    }
    if (!takes_keys) {
        held_[key] = not_taken_[key] = true;
        return;
    }
    if (!event.repeated) {
        held_[key] = true;
        went_down_[key] = true;
    }
    // What Tab went to may have gone since, or lie behind a popup.
    if (by_key_ && focus_ && !CanBeClicked(*focus_)) SetFocus(nullptr);
    bool used = false;
    if (focus_) RunGuarded("key", [&] { used = focus_->OnKey(event); });
    if (!used && event.key == Key::Tab && tab_moves_focus)
        return FocusNext(Held(Key::LeftShift) || Held(Key::RightShift));
    if (used || event.repeated || event.key != Key::Escape) return;
    std::erase_if(back_, [](const BackHandler& handler) { return !handler.owner; });
    if (back_.empty()) return;
    const auto call = back_.back().call;
    RunGuarded("back key", call);
}

void UiInput::Feed(const TextEvent& event) {
    if (focus_ && takes_keys) RunGuarded("text", [&] { focus_->OnText(event); });
}

void UiInput::TakeBack(Tracked* owner, std::function<void()> call) {
    std::erase_if(back_,
                  [&](const BackHandler& handler) { return !handler.owner || handler.owner == owner; });
    back_.push_back({owner, std::move(call)});
}

void UiInput::EndFrame() {
    // A held button that goes and comes back may mean something else by then: a call in place of a check.
    if (click_target_ && !click_target_->GetObject().ActiveInTree()) click_target_ = nullptr;
    went_down_.reset();
    went_up_.reset();
}

}  // namespace engine
