#pragma once
#include "engine/ui/surface.h"

namespace engine {

// What can be pressed: it knows whether it is hovered, pressed or disabled, and shows it, also in the texts
// on it.
//
// Three things are set apart: whether it takes input, whether it looks disabled, and whether its object is
// active. SetInteractable sets the first two together.
class Control : public Surface {
public:
    void SetInteractable(bool interactable);
    bool Interactable() const { return TakesInput(); }
    void SetDisabledLook(bool disabled);
    bool DisabledLook() const { return disabled_look_; }
    // Takes presses at once, however lately it came (see UiInput::Ready).
    bool Hasty() const { return hasty_; }

    // Raw ones: they come also while the control takes no input.
    Event<const Gesture&> Pressed;
    Event<const Gesture&> Released;
    Event<const Gesture&> Entered;
    Event<const Gesture&> Left;

    bool Takes(Gesture::Kind kind) const override;
    void OnGesture(const Gesture& gesture) override;
    bool OnKey(const KeyEvent& event) override;  // Enter and Space click
    void OnShown() override { UpdateLook(); }
    void OnHidden() override;
    void OnFilled() override { UpdateLook(); }

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;
    std::string_view Look() const override;
    // A click by a pointer, while it takes input.
    virtual void OnClick(const Gesture&) {}
    // Tells the texts on it how it looks now.
    void UpdateLook();

private:
    bool disabled_look_ = false;
    bool hasty_ = false;
    bool hovered_ = false;
    bool pressed_ = false;
    EXPOSE(Control, disabled_look_, hasty_)
};

// What a button is to its popup's question, whatever it looks like. Return stands for the first, Escape for
// the second.
enum class ButtonRole { None, Confirm, Cancel };
bool ParseSetting(std::string_view text, ButtonRole& setting);
std::string PrintSetting(ButtonRole setting);

// <Button name="mBtnOk" style="button-main" term="common_ok" click="OnClickOk"/>
class Button : public Control {
public:
    ButtonRole Role() const { return role_; }
    // A press and release on the button. What the layout bound comes first.
    Event<> Clicked;
    // Clicks by code have the same effect.
    void Click();
    // Of the last click: 2 for a double click.
    int ClickCount() const { return click_count_; }

    // Plays the sound of a click, by name; it comes before anything else happens.
    static void SetClickSound(std::function<void(const std::string&)> play);

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;
    void OnClick(const Gesture& gesture) override;

private:
    std::string sound_ = "click";
    ButtonRole role_ = ButtonRole::None;
    int click_count_ = 1;
    EXPOSE(Button, sound_, role_)
};

// Lets one click through and then none for two seconds, so that a request isn't sent twice. Clear it when the
// screen is shown, hidden or filled again.
//
//     if (!guard_.Take()) return;
class ClickGuard {
public:
    bool Take();
    void Clear() { free_at_ = 0; }

private:
    double free_at_ = 0;  // real time
};

}  // namespace engine
