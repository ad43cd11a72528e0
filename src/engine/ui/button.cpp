/*
 * Turns pointer gestures and keys into looks, raised events and clicks. Gestures arrive in
 * OnGesture, which keeps the pressed and hovered flags, passes the new look to the texts below and
 * then raises the matching event. A click goes to OnClick instead, from where Button plays the
 * sound and raises Clicked; keys join in by a made-up click. One sound player serves all buttons.
 * ClickGuard stands apart, for whoever handles a click.
 */
#include "engine/ui/button.h"

#include "engine/ui/input.h"
#include "engine/ui/role.h"
#include "engine/ui/text.h"

namespace engine {
namespace {

std::function<void(const std::string&)> play_click_sound;

// Indexed by the value of ButtonRole, so the order must be that of the enum: Cancel is 2 and
// prints as "cancel".
constexpr std::string_view kRoles[] = {"none", "confirm", "cancel"};

// Texts on a control inside this one follow that control.
void SetLookBelow(const Object& object, std::string_view look) {
    if (Text* text = FindByRole<Text>(object, [](Role role) { return role.text; })) text->SetLook(look);
    for (const auto& child : object.Children())
        if (!FindByRole<Control>(*child, [](Role role) { return role.control; })) SetLookBelow(*child, look);
}

}  // namespace

// --- Control

void Control::SetInteractable(bool interactable) {
    // Look reads TakesInput, so input is set before SetDisabledLook works out the look anew.
    SetTakesInput(interactable);
    SetDisabledLook(!interactable);
}

void Control::SetDisabledLook(bool disabled) {
    disabled_look_ = disabled;
    UpdateLook();
}

bool Control::Takes(Gesture::Kind kind) const {
    using Kind = Gesture::Kind;
    return kind == Kind::Press || kind == Kind::Release || kind == Kind::Click || kind == Kind::Enter ||
           kind == Kind::Exit;
}

void Control::OnGesture(const Gesture& gesture) {
    const Ref<Control> self = this;
    const Event<const Gesture&>* event = nullptr;
    switch (gesture.kind) {
        case Gesture::Kind::Press:
            pressed_ = true;
            event = &Pressed;
            break;
        case Gesture::Kind::Release:
            pressed_ = false;
            event = &Released;
            break;
        case Gesture::Kind::Enter:
            hovered_ = true;
            event = &Entered;
            break;
        case Gesture::Kind::Exit:
            hovered_ = false;
            event = &Left;
            break;
        case Gesture::Kind::Click:
            // Neither a new look nor a raw event follows a click, hence the return. Without input,
            // or with another button than 0, it is dropped.
            if (TakesInput() && gesture.button == 0) OnClick(gesture);
            return;
        default:
            return;
    }
    UpdateLook();
    event->Raise(gesture);
}

bool Control::OnKey(const KeyEvent& event) {
    if (event.key != Key::Return && event.key != Key::KeypadEnter && event.key != Key::Space) return false;
    Gesture click;
    click.kind = Gesture::Kind::Click;
    click.position = GetObject().WorldPosition();
    click.hit = GetObject();
    // A held key clicks once; its repeats still count as handled.
    if (!event.repeated) OnGesture(click);
    return true;
}

void Control::OnHidden() {
    // Otherwise a control hidden while pressed would look pressed when it is shown again.
    hovered_ = pressed_ = false;
    UpdateLook();
}

std::string_view Control::Look() const {
    if (disabled_look_ || !Enabled()) return "disabled";
    if (!TakesInput()) return {};
    return pressed_ ? "pressed" : hovered_ ? "hover" : "";
}

void Control::UpdateLook() { SetLookBelow(GetObject(), Look()); }

bool Control::BindEvent(std::string_view event, const Handler& handler) {
    if (event == "press") return BindTo(Pressed, handler);
    if (event == "release") return BindTo(Released, handler);
    if (event == "enter") return BindTo(Entered, handler);
    if (event == "exit") return BindTo(Left, handler);
    return false;
}

// --- Button

bool ParseSetting(std::string_view text, ButtonRole& setting) { return ParseName(text, kRoles, setting); }
std::string PrintSetting(ButtonRole setting) { return std::string(kRoles[size_t(setting)]); }

void Button::SetClickSound(std::function<void(const std::string&)> play) {
    play_click_sound = std::move(play);
}

void Button::Click() {
    // TakesInput isn't asked here, so a click by code works on a control without input too.
    if (play_click_sound && !sound_.empty()) play_click_sound(sound_);
    Clicked.Raise();
}

void Button::OnClick(const Gesture& gesture) {
    // Set before Click, so that handlers of Clicked can already read it.
    click_count_ = gesture.clicks;
    Click();
}

bool Button::BindEvent(std::string_view event, const Handler& handler) {
    return event == "click" ? BindTo(Clicked, handler) : Control::BindEvent(event, handler);
}

// --- ClickGuard

bool ClickGuard::Take() {
    const double now = World::Get().clock.RealTime();
    // Taken at 10, it refuses until 12 and lets a click at 12 through. A refused one doesn't
    // lengthen the wait.
    if (now < free_at_) return false;
    free_at_ = now + 2;
    return true;
}

}  // namespace engine
