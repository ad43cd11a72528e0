#include "engine/ui/input.h"

#include "engine/base/log.h"
#include "engine/ui/button.h"
#include "engine/ui/hit_search.h"
#include "engine/ui/sight.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

constexpr double kDoubleClickSeconds = 0.35;

bool IsHasty(const Widget* widget) {
    const auto* control = dynamic_cast<const Control*>(widget);
    return control && control->Hasty();
}

struct Within {
    explicit Within(bool& flag) : flag(flag) { flag = true; }
    ~Within() { flag = false; }
    bool& flag;
};

}  // namespace

UiInput::UiInput(World& world) : world_(world), sight_(std::make_unique<Sight>(world)) {}
UiInput::~UiInput() = default;

Ref<Object> UiInput::HitTest(Vec2 position) const { return FindHit(position); }

// --- What the player has seen

bool UiInput::Ready(const Object& object, Key by) const {
    if (by != Key::None) return takes_keys && sight_->Counts(object, by);
    const Vec2 centre = object.ToWorld().Apply(object.Area().Centre());
    return IsHasty(FindTaker(FindHit(centre), Gesture::Kind::Click)) || sight_->Counts(centre);
}

void UiInput::Renew(const Object* object) {
    if (!object) ForgetHeldKeys();
    sight_->Renew(object);
}

void UiInput::SeeAll() { sight_->SeeAll(); }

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
            return Press(event);
        case PointerEvent::Kind::Release:
            Release(event);
            if (event.touch) Hover(nullptr);
            return;
        case PointerEvent::Kind::Wheel: {
            const Ref<Widget> view = FindTaker(hit_.Get(), Gesture::Kind::Wheel);
            sight_->Scroll(view);
            return Send(Gesture::Kind::Wheel, view, event.wheel);
        }
    }
}

void UiInput::Send(Gesture::Kind kind, const Ref<Widget>& to, Vec2 move) {
    if (!to) return;
    const Gesture gesture{kind, pointer_, pressed_at_, move, button_, clicks_, hit_};
    RunGuarded(to->GetClass().Name(), [&] { to->OnGesture(gesture); });
}

void UiInput::Press(const PointerEvent& event) {
    if (pressed_) return;  // a second finger or button changes nothing
    click_target_ = FindTaker(hit_.Get(), Gesture::Kind::Click);
    const bool counts = sight_->Press(pointer_) || IsHasty(click_target_.Get());
    Hover(hit_.Get());
    const bool again = world_.clock.RealTime() - last_press_ < kDoubleClickSeconds &&
                       button_ == event.button && (pointer_ - pressed_at_).Length() < drag_threshold;
    clicks_ = !counts ? 0 : again ? clicks_ + 1 : 1;
    last_press_ = world_.clock.RealTime();
    pressed_ = true;
    dragging_ = false;
    button_ = event.button;
    pressed_at_ = last_drag_ = pointer_;

    const bool stopped = FindAbove(hit_.Get(), [](Widget& w) { return w.HoldStill(); });
    if (!counts || stopped) click_target_ = nullptr;
    sight_->held = click_target_ ? Sight::ThingOf(click_target_->GetObject()) : 0;
    drag_target_ = FindTaker(hit_.Get(), Gesture::Kind::Drag);
    press_target_ = counts ? FindTaker(hit_.Get(), Gesture::Kind::Press) : nullptr;
    if (!counts) {
        // It was meant for what lay here before. Nothing but a view can be dragged by it.
        if (drag_target_ && drag_target_->DragsAtOnce()) drag_target_ = nullptr;
        return;
    }
    // Whoever loses the focus reports the end of its edit before anything else happens.
    const bool reached = GroupsAllow(hit_.Get(), &Widget::TakesInput);
    SetFocus(reached ? FindAbove(hit_.Get(), [](Widget& w) { return w.TakesFocus(); }) : nullptr);
    Send(Gesture::Kind::Press, press_target_);
    if (drag_target_ && drag_target_->DragsAtOnce()) BeginDrag();
}

void UiInput::BeginDrag() {
    dragging_ = true;
    Send(Gesture::Kind::DragBegin, drag_target_);
    // What is dragged itself still gets its click; whoever lies inside a dragged view doesn't.
    if (click_target_ != drag_target_) sight_->held = 0;
}

void UiInput::Move() {
    if (!pressed_ || !drag_target_) return;
    if (!dragging_) {
        const Ref<UiCanvas> canvas = drag_target_->GetObject().GetAbove<UiCanvas>();
        const float unit = canvas ? canvas->PixelScale() : 1;
        if ((pointer_ - pressed_at_).Length() < drag_threshold * unit) return;
        BeginDrag();
    }
    sight_->Scroll(drag_target_);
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
    sight_->Act(pointer_);
    // Another one, perhaps, which shows the same item.
    const Ref<Widget> clicked = FindTaker(hit_.Get(), Gesture::Kind::Click);
    const Sight::Thing held = std::exchange(sight_->held, 0);
    const bool same = held && clicked && Sight::ThingOf(clicked->GetObject()) == held;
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
    if (now == hovered_) return;
    if (!pressed_) sight_->Act(pointer_);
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
    // Not when he has pressed elsewhere. Tab goes to buttons, too, and in those nobody types.
    const bool typed = before && before->TakesFocus() && !handling_;
    if (typed && !widget && !GroupsAllow(&before->GetObject(), &Widget::TakesInput)) sight_->BreakOffTyping();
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
    // What outlives the scenes, as the buttons of a drawn caption bar, comes last.
    std::vector<Object*> roots = world_.Roots();
    std::rotate(roots.begin(), roots.begin() + 1, roots.end());
    for (Object* root : roots)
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
    const bool taken = takes_keys && sight_->TakesKeys();
    if (taken && !event.repeated) sight_->Act(event.key);
    if (!event.down) {
        held_[key] = false;
        went_up_[key] = !not_taken_[key];
        not_taken_[key] = false;
        return;
    }
    if (!taken) {
        held_[key] = not_taken_[key] = true;
        sight_->NoteKeyInUse();  // it may be up again within this frame
        return;
    }
    if (!event.repeated) {
        held_[key] = true;
        went_down_[key] = true;
    }
    // What Tab went to may have gone since, or lie behind a popup.
    if (by_key_ && focus_ && !CanBeClicked(*focus_)) SetFocus(nullptr);
    bool used = false;
    const bool seen = !by_key_ || (focus_ && Ready(focus_->GetObject(), event.key));
    if (focus_ && seen) RunGuarded("key", [&] { used = focus_->OnKey(event); });
    if (used) sight_->Use(event.key);
    if (!used && event.key == Key::Tab && tab_moves_focus)
        return FocusNext(Held(Key::LeftShift) || Held(Key::RightShift));
    if (used || event.repeated || event.key != Key::Escape) return;
    std::erase_if(back_, [](const BackHandler& handler) { return !handler.owner; });
    if (back_.empty()) return;
    const auto call = back_.back().call;
    RunGuarded("back key", call);
}

void UiInput::Feed(const TextEvent& event) {
    if (focus_ && takes_keys && sight_->TakesKeys()) RunGuarded("text", [&] { focus_->OnText(event); });
}

void UiInput::TakeBack(Tracked* owner, std::function<void()> call) {
    std::erase_if(back_,
                  [&](const BackHandler& handler) { return !handler.owner || handler.owner == owner; });
    back_.push_back({owner, std::move(call)});
}

void UiInput::EndFrame() {
    sight_->EndFrame(KeysInUse());
    went_down_.reset();
    went_up_.reset();
}

}  // namespace engine
