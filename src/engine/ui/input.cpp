#include "engine/ui/input.h"

#include "engine/base/log.h"
#include "engine/ui/button.h"
#include "engine/ui/hit_search.h"
#include "engine/ui/sight.h"
#include "engine/ui/typing_key.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

constexpr double kDoubleClickSeconds = 0.35;

bool IsHasty(const Widget* widget) {
    const auto* control = dynamic_cast<const Control*>(widget);
    return control && control->Hasty();
}

bool IsField(const Ref<Widget>& focus) { return focus && focus->TakesFocus(); }

// Points to something for as long as this lives.
template <class T>
struct Within {
    Within(T*& place, T& thing) : place(place) { place = &thing; }
    ~Within() { place = nullptr; }
    T*& place;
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

bool UiInput::Take(Key key, const Object& thing) { return WentDown(key) && Ready(thing, key) && Take(key); }

bool UiInput::Take(Key key) {
    const size_t index = Index(key);
    if (!went_down_[index]) return false;
    went_down_[index] = false;
    not_taken_[index] = held_[index];
    return true;
}

void UiInput::Renew(const Object* object) {
    sight_->Renew(object);
    // Who has written in it while another window lay in front writes on.
    if (object || (lies_behind && IsField(focus_))) return;
    ForgetHeldKeys();
    sight_->LetKeysRest();
}

void UiInput::SeeAll() { sight_->SeeAll(); }

void UiInput::BreakOffTyping() {
    ForgetHeldKeys();
    sight_->BreakOffTyping();
}

bool UiInput::TypesOn() const { return sight_->TypesOn(); }

// --- Pointer

void UiInput::Feed(const PointerEvent& event) {
    const Within handled(handled_, event);
    const Vec2 screen = world_.ScreenSize();
    pointer_ = {event.position.x - screen.x / 2, screen.y / 2 - event.position.y};
    hit_ = HitTest(pointer_);
    Hold* const hold = HoldOf(event);
    const bool is_mouse = event.finger == PointerEvent::kMouse;
    const bool hovers = is_mouse || (hold && hold == &holds_.front());  // of several fingers, the first one
    switch (event.kind) {
        case PointerEvent::Kind::Move:
            if (hovers) Hover(hit_.Get());
            if (hold) Move(*hold);
            return;
        case PointerEvent::Kind::Press:
            if (!hold) Press(event);  // a second button changes nothing
            return;
        case PointerEvent::Kind::Release:
            if (hold && hold->button == event.button) Release(*hold);
            if (!is_mouse && hovers) Hover(nullptr);
            return;
        case PointerEvent::Kind::Wheel: {
            const Ref<Widget> view = FindTaker(hit_.Get(), Gesture::Kind::Wheel);
            sight_->Scroll(view);
            return Send(Gesture::Kind::Wheel, view, latest_, event.wheel);
        }
    }
}

void UiInput::Send(Gesture::Kind kind, const Ref<Widget>& to, const Hold& hold, Vec2 move) {
    if (!to) return;
    const Gesture gesture{kind, pointer_, hold.pressed_at, move, hold.button, hold.clicks, hit_};
    RunGuarded(to->GetClass().Name(), [&] { to->OnGesture(gesture); });
}

UiInput::Hold* UiInput::HoldOf(const PointerEvent& event) {
    const auto hold = std::ranges::find(holds_, event.finger, &Hold::finger);
    return hold == holds_.end() ? nullptr : &*hold;
}

bool UiInput::IsDragged(const Ref<Widget>& widget) const {
    return widget && std::ranges::any_of(holds_, [&](const Hold& hold) {
               return hold.dragging && hold.drag_target == widget;
           });
}

void UiInput::Press(const PointerEvent& event) {
    // The press before this one may end with it: see TypingKey.
    const auto types = [next = FindTaker(hit_.Get(), Gesture::Kind::Click)](const Hold& hold) {
        return hold.click_target != next && dynamic_cast<const TypingKey*>(hold.click_target.Get());
    };
    if (const auto typed = std::ranges::find_if(holds_, types); typed != holds_.end()) {
        const Vec2 at = std::exchange(pointer_, typed->pressed_at);
        hit_ = HitTest(pointer_);
        Release(*typed);
        pointer_ = at;
        hit_ = HitTest(pointer_);
    }

    const Ref<Widget> click_target = FindTaker(hit_.Get(), Gesture::Kind::Click);
    const bool counts = sight_->Press(pointer_) || IsHasty(click_target.Get());
    if (holds_.empty()) Hover(hit_.Get());
    const double now = world_.clock.RealTime();
    const bool again = now - latest_.time < kDoubleClickSeconds && latest_.button == event.button &&
                       (pointer_ - latest_.pressed_at).Length() < drag_threshold;
    const int clicks = again ? latest_.clicks + 1 : 1;
    latest_ = {.finger = event.finger,
               .button = event.button,
               .clicks = counts ? clicks : 0,
               .time = now,
               .pressed_at = pointer_,
               .last_drag = pointer_};
    Hold& hold = holds_.emplace_back(latest_);

    const bool stopped = FindAbove(hit_.Get(), [](Widget& w) { return w.HoldStill(); });
    if (counts && !stopped) hold.click_target = click_target;
    sight_->Hold(hold.finger, hold.click_target ? Sight::ThingOf(hold.click_target->GetObject()) : 0);
    // What one finger drags, no other one moves.
    const auto free = [&](Gesture::Kind kind) {
        const Ref<Widget> taker = FindTaker(hit_.Get(), kind);
        return IsDragged(taker) ? Ref<Widget>() : taker;
    };
    hold.drag_target = free(Gesture::Kind::Drag);
    if (!counts) {
        // It was meant for what lay here before. Nothing but a view can be dragged by it.
        if (hold.drag_target && hold.drag_target->DragsAtOnce()) hold.drag_target = nullptr;
        return;
    }
    hold.press_target = free(Gesture::Kind::Press);
    // Whoever loses the focus reports the end of its edit before anything else happens.
    const bool reached = GroupsAllow(hit_.Get(), &Widget::TakesInput);
    SetFocus(reached ? FindAbove(hit_.Get(), [](Widget& w) { return w.TakesFocus(); }) : nullptr);
    Send(Gesture::Kind::Press, hold.press_target, hold);
    if (hold.drag_target && hold.drag_target->DragsAtOnce()) BeginDrag(hold);
}

void UiInput::BeginDrag(Hold& hold) {
    // What is dragged itself still gets its click; whoever lies inside a dragged view doesn't.
    if (hold.click_target != hold.drag_target) sight_->Hold(hold.finger, 0);
    if (IsDragged(hold.drag_target)) hold.drag_target = nullptr;
    hold.dragging = true;
    const Within moved(moved_, hold);
    Send(Gesture::Kind::DragBegin, hold.drag_target, hold);
}

void UiInput::Move(Hold& hold) {
    if (!hold.drag_target) return;
    if (!hold.dragging) {
        const Ref<UiCanvas> canvas = hold.drag_target->GetObject().GetAbove<UiCanvas>();
        const float unit = canvas ? canvas->PixelScale() : 1;
        if ((pointer_ - hold.pressed_at).Length() < drag_threshold * unit) return;
        BeginDrag(hold);
    }
    sight_->Scroll(hold.drag_target);
    const Vec2 move = pointer_ - std::exchange(hold.last_drag, pointer_);
    const Within moved(moved_, hold);
    Send(Gesture::Kind::Drag, hold.drag_target, hold, move);
}

void UiInput::HandDragUp() {
    if (!moved_ || !moved_->drag_target) return;
    const Ref<Widget> above = FindTaker(moved_->drag_target->GetObject().Parent(), Gesture::Kind::Drag);
    moved_->drag_target = IsDragged(above) ? Ref<Widget>() : above;
    if (moved_->dragging) Send(Gesture::Kind::DragBegin, moved_->drag_target, *moved_);
}

void UiInput::Release(const Hold& released) {
    const Hold hold = released;
    holds_.remove_if([&](const Hold& one) { return one.finger == hold.finger; });
    sight_->Act(pointer_);
    // Another one, perhaps, which shows the same item.
    const Ref<Widget> clicked = FindTaker(hit_.Get(), Gesture::Kind::Click);
    const Sight::Thing held = sight_->LetGo(hold.finger);
    const bool same = held && clicked && Sight::ThingOf(clicked->GetObject()) == held;
    Send(Gesture::Kind::Release, hold.press_target, hold);
    if (same) Send(Gesture::Kind::Click, clicked, hold);
    if (hold.dragging) Send(Gesture::Kind::DragEnd, hold.drag_target, hold);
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
    if (holds_.empty()) sight_->Act(pointer_);
    const std::vector<Ref<Widget>> before = std::exchange(hovered_, now);
    const auto has = [](const auto& list, const auto& w) {
        return std::find(list.begin(), list.end(), w) != list.end();
    };
    for (const Ref<Widget>& widget : before)
        if (!has(now, widget)) Send(Gesture::Kind::Exit, widget, latest_);
    for (const Ref<Widget>& widget : now)
        if (!has(before, widget)) Send(Gesture::Kind::Enter, widget, latest_);
}

// --- Focus and keys

void UiInput::SetFocus(Widget* widget) {
    by_key_ = false;
    if (focus_ == widget) return;
    const Ref<Widget> before = std::exchange(focus_, Ref<Widget>(widget));
    // Not when he has pressed elsewhere. Tab goes to buttons, too, and in those nobody types.
    const bool typed = before && before->TakesFocus() && !handled_;
    const auto has_gone = [](const Object& field) {
        return !field.ActiveInTree() || !GroupsAllow(&field, &Widget::TakesInput);
    };
    if (typed && !widget && has_gone(before->GetObject())) sight_->BreakOffTyping();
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
    const bool is_for_this = !lies_behind || IsField(focus_);
    const bool taken = takes_keys && is_for_this && sight_->TakesKeys();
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
    if (used) {  // and so nobody else does, also once it is let go
        sight_->Use(event.key);
        went_down_[key] = false;
        not_taken_[key] = true;
    }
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
