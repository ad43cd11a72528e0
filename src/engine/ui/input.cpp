#include "engine/ui/input.h"

#include "engine/base/log.h"
#include "engine/ui/button.h"
#include "engine/ui/hit_search.h"
#include "engine/ui/input_field.h"
#include "engine/ui/sight.h"
#include "engine/ui/typing_key.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

// Seconds.
constexpr double kDoubleClickSeconds = 0.35;
constexpr double kThinks = 3;  // between two letters; then he may be doing something else
constexpr double kTypes = 1;   // the same without a thought
constexpr double kLongestClick = 0.5;
constexpr double kByItself = 0.55;  // since the last key: no word is written so
constexpr double kWord = 2;         // of hot keys alone, after his last letter
constexpr double kUnnoticed = 10;   // that a window has come by itself, at most

bool IsHasty(const Widget* widget) {
    const auto* control = dynamic_cast<const Control*>(widget);
    return control && control->Hasty();
}

bool IsField(const Ref<Widget>& focus) { return focus && focus->TakesFocus(); }
bool IsAnswer(Key key) { return key == Key::Return || key == Key::KeypadEnter || key == Key::Escape; }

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
    if (!WentDown(key)) return false;
    TakePress(key);
    went_up_[Index(key)] = false;
    not_taken_[Index(key)] = held_[Index(key)];
    return true;
}

// What it did may have changed what a finger holds.
void UiInput::TakePress(Key key) {
    taken_[Index(key)] = true;
    ForgetHolds();
}

void UiInput::ForgetDeeds() { sight_->ForgetDeeds(); }

void UiInput::Renew(const Object* object) {
    sight_->Renew(object);
    // Who has written in it while another window lay in front writes on.
    if (object || (lies_behind && IsField(Focus()))) return;
    came_at_ = Now();
    ForgetHeldKeys();
    sight_->LetKeysRest();
}

void UiInput::NoteUncovered() { sight_->LetPressesRest(); }

void UiInput::SeeAll() { sight_->SeeAll(); }

void UiInput::BreakOffTyping() {
    ForgetHeldKeys();
    typed_at_ = struck_at_ = Now();
    sight_->BreakOffTyping();
}

bool UiInput::TypesOn() const { return sight_->TypesOn(); }

// --- Pointer

void UiInput::Feed(const PointerEvent& event) {
    NoteFocus();
    const Within handled(handled_, event);
    const Vec2 screen = world_.ScreenSize();
    pointer_ = {event.position.x - screen.x / 2, screen.y / 2 - event.position.y};
    hit_ = HitTest(pointer_);
    Hold* const hold = HoldOf(event);
    const bool is_mouse = event.finger == PointerEvent::kMouse;
    const bool hovers = is_mouse || (hold && hold == &holds_.front());  // of several fingers, the first one
    switch (event.kind) {
        case PointerEvent::Kind::Move:
            if (hold) SlideOff(*hold);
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
            if (view) ForgetHolds();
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
    struck = {};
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
    Widget* const field = reached ? FindAbove(hit_.Get(), [](Widget& w) { return w.TakesFocus(); }) : nullptr;
    // He leaves no field that he can't see.
    if (field || Focus()) SetFocus(field);
    if (field && focus_ == field) NoteWriting(false);
    Send(Gesture::Kind::Press, hold.press_target, hold);
    if (hold.drag_target && hold.drag_target->DragsAtOnce()) BeginDrag(hold);
}

void UiInput::BeginDrag(Hold& hold) {
    // What is dragged itself still gets its click; whoever lies inside a dragged view doesn't.
    if (hold.click_target != hold.drag_target) sight_->Hold(hold.finger, 0);
    if (IsDragged(hold.drag_target)) hold.drag_target = nullptr;
    hold.dragging = true;
    if (hold.drag_target) ForgetHolds(&hold);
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
    // A thumb that merely rests on a view must not keep the other one from playing.
    if (hold.drag_target && hold.drag_target->DragsAtOnce()) ForgetHolds(&hold);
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

// One that doesn't hover hears of it here.
void UiInput::SlideOff(Hold& hold) {
    const Ref<Widget> pressed = hold.press_target;
    if (!pressed || (hit_ && hit_->IsBelow(pressed->GetObject())) || std::exchange(hold.left, true)) return;
    if (std::ranges::find(hovered_, pressed) == hovered_.end()) TellLeft(hold);
}

void UiInput::TellLeft(const Hold& hold) {
    if (hold.press_target && hold.press_target->Takes(Gesture::Kind::Exit))
        Send(Gesture::Kind::Exit, hold.press_target, hold);
}

void UiInput::ForgetOtherHolds(const Widget& held) {
    const auto own =
        std::ranges::find(holds_, &held, [](const Hold& hold) { return hold.press_target.Get(); });
    if (own != holds_.end()) ForgetHolds(&*own);
}

void UiInput::ForgetHolds(const Hold* but) {
    std::vector<Hold> forgotten;  // who hears of it may do anything
    for (Hold& hold : holds_) {
        if (&hold == but) continue;
        sight_->Hold(hold.finger, 0);
        if (!std::exchange(hold.left, true)) forgotten.push_back(hold);
    }
    for (const Hold& hold : forgotten) TellLeft(hold);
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
    if (same) ForgetHolds();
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

Ref<Widget> UiInput::Focus() const {
    return focus_ && focus_->GetObject().InSight() ? focus_ : Ref<Widget>();
}

void UiInput::SetFocus(Widget* widget) {
    by_key_ = false;
    if (focus_ == widget) return;
    NoteFocus();
    const Ref<Widget> before = std::exchange(focus_, Ref<Widget>(widget));
    text_before_.reset();            // he may have sent it
    focus_in_sight_ = bool(focus_);  // a chat takes it again for the next message, and may be aside by then
    if (before) {
        // A press elsewhere may be on "Send", which must still lie there when he lets it go.
        writes_until_ = HandlingPress() && IsField(before) ? Now() + kLongestClick : 0;
        writes_in_ = before;
        if (!handled_) typed_in_ = {};  // he has sent it, or given it up
        RunGuarded("focus", [&] { before->OnFocus(false); });
    }
    if (focus_ && focus_ == widget) RunGuarded("focus", [&] { focus_->OnFocus(true); });
}

void UiInput::NoteWriting(bool typed) {
    if (!IsField(focus_)) return;
    writes_in_ = focus_;
    wrote_at_ = Now();
    writes_until_ = wrote_at_ + kThinks;
    text_before_.reset();
    if (typed) typed_in_ = focus_;
}

void UiInput::NoteText() {
    const auto* field = dynamic_cast<const InputField*>(focus_.Get());
    if (!lies_behind || !field || Now() < types_until_) return NoteWriting(true);
    if (!text_before_) text_before_ = field->Get();
}

void UiInput::LoseKeyboard() {
    struck = {};
    const Ref<InputField> field = dynamic_cast<InputField*>(focus_.Get());
    const std::optional<std::string> text = std::exchange(text_before_, {});
    if (field && text && lies_behind) field->Set(*text);
}

Ref<Widget> UiInput::Writes() const {
    const bool writes = Now() < writes_until_ && writes_in_ && writes_in_->GetObject().InSight();
    return writes ? writes_in_ : Ref<Widget>();
}

bool UiInput::HoldsBegunText() const {
    const auto* field = dynamic_cast<const InputField*>(focus_.Get());
    return field && typed_in_ == focus_ && !field->Get().empty();
}

// What he writes in may have stepped aside, or gone. He types on, and hasn't noticed yet: also if he has just
// sent something, as the next message follows.
void UiInput::NoteFocus() {
    const bool in_sight = bool(Focus());
    if (std::exchange(focus_in_sight_, in_sight) == in_sight || handled_) return;
    if (in_sight) return sight_->ResumeTyping();
    if (writes_in_ == focus_ && Now() - wrote_at_ < kThinks) sight_->BreakOffTyping();
    if (HoldsBegunText()) sight_->AwaitHand();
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

// A field gets all letters. Return and Escape are for a box that covers it, unless he is typing just now.
bool UiInput::IsForFocus(Key key) const {
    const Ref<Widget> focus = Focus();
    if (!focus) return false;
    const bool types = writes_in_ == focus && Now() - wrote_at_ < kTypes;
    return (IsField(focus) && (types || !IsAnswer(key))) || Ready(focus->GetObject(), key);
}

void UiInput::Strike(Key key) {
    const double now = Now(), pause = now - std::exchange(struck_at_, now);
    if (pause == 0 && key == struck.key) return;  // an input method has handed it back
    struck = {key, Plays && Plays(key)};
    if (!struck.plays) typed_at_ = now;
    types_until_ = !struck.plays ? kForEver : pause < kByItself ? typed_at_ + kWord : 0;
    // Where another window lies in front, a key that would play there is no writing.
    if (lies_behind && now >= types_until_) writes_until_ = 0;
}

void UiInput::Feed(const KeyEvent& event) {
    NoteFocus();
    const size_t key = Index(event.key);
    const bool strikes = event.down && !event.repeated, is_modifier = event.key >= Key::NumLock;
    if (strikes && !is_modifier) Strike(event.key);
    const bool is_for_this = !lies_behind || IsField(Focus());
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
        if (!is_modifier) sight_->NoteKey(types_until_);  // it may be up again within this frame
        if (strikes && IsWriting(event.key)) sight_->BreakOffTyping();    // as another window has just come
        if (strikes && event.key == Key::Escape) sight_->ResumeTyping();  // no message goes on with that
        return;
    }
    if (!event.repeated) {
        held_[key] = true;
        went_down_[key] = true;
        taken_[key] = false;
    }
    // What Tab went to may have gone since, or lie behind a popup.
    if (by_key_ && focus_ && !IsField(focus_) && !CanBeClicked(*focus_)) SetFocus(nullptr);
    bool used = false;
    const Ref<Widget> focus = focus_;
    if (IsForFocus(event.key)) RunGuarded("key", [&] { used = focus->OnKey(event); });
    if (used) {  // and so nobody else does, also once it is let go
        sight_->Use(event.key);
        went_down_[key] = false;
        not_taken_[key] = true;
        wrote_at_ = Now();  // also if he has left the field by it, as by Return
        if (focus_ == focus) NoteWriting(true);
    }
    if (!used && event.key == Key::Tab && tab_moves_focus) {
        struck = {};
        return FocusNext(Held(Key::LeftShift) || Held(Key::RightShift));
    }
    if (used || event.repeated || event.key != Key::Escape) return;
    std::erase_if(back_, [](const BackHandler& handler) { return !handler.owner; });
    if (back_.empty()) return;
    const auto call = back_.back().call;
    RunGuarded("back key", call);
    Take(Key::Escape);
}

void UiInput::Feed(const TextEvent& event) {
    NoteFocus();
    const Ref<Widget> focus = Focus();
    if (!focus || !takes_keys || !sight_->TakesKeys()) return;
    if (!event.text.empty()) NoteText();
    RunGuarded("text", [&] { focus->OnText(event); });
}

void UiInput::TakeBack(Tracked* owner, std::function<void()> call) {
    std::erase_if(back_,
                  [&](const BackHandler& handler) { return !handler.owner || handler.owner == owner; });
    if (call) back_.push_back({owner, std::move(call)});
}

// He may write on after a pause, and still not see that the field has stepped aside, or that another window
// has come. A letter that nobody takes, and that plays nothing, tells so.
bool UiInput::IsWriting(Key letter) const {
    const bool is_letter = letter >= Key::A && letter <= Key::Z;
    const bool in_chord = (held_ >> size_t(Key::NumLock)).any();
    const bool may_write = !IsField(Focus()) && (IsField(focus_) || Now() - came_at_ < kUnnoticed);
    return is_letter && !in_chord && may_write && !(Plays && Plays(letter));
}

void UiInput::EndFrame() {
    NoteFocus();
    for (Key letter = Key::A; letter <= Key::Z; letter = Key(int(letter) + 1))
        if (WentDown(letter) && IsWriting(letter)) sight_->BreakOffTyping();
    if (!lies_behind) text_before_.reset();  // he sees it
    sight_->EndFrame(KeysInUse());
    went_down_.reset();
    taken_.reset();
    went_up_.reset();
}

}  // namespace engine
