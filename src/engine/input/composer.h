#pragma once
#include <optional>
#include <set>

#include "engine/core/ref.h"
#include "engine/platform/input_method.h"

union SDL_Event;

namespace engine {

class InputField;
class UiInput;

// Stands between a window and the desktop's input method. Only the field that is being written in has it, and
// each key is judged by it before anybody else hears of that key.
class Composer {
public:
    // `has_keyboard` answers whether the window does at this very moment. World::Focused may be behind.
    Composer(UiInput& input, std::function<bool()> has_keyboard)
        : input_(input), has_keyboard_(std::move(has_keyboard)) {}
    ~Composer();

    // Around a frame's events and before each of them: who writes may have changed.
    void Follow();
    // What comes before SDL's own events for it: a key, or something else.
    void Judge(const std::optional<InputMethod::Key>& key);
    // Whether SDL's event is a part of a key that the input method has taken.
    bool HasTaken(const SDL_Event& event);

private:
    void Begin(InputField& field);

    UiInput& input_;
    const std::function<bool()> has_keyboard_;
    Ref<InputField> field_;  // that has it
    bool active_ = false;    // one has it, or did until it was destroyed
    bool composes_ = false;  // the input method does
    bool takes_ = false;     // the last key
    std::set<int> taken_;    // SDL's codes of those that are held
};

}  // namespace engine
