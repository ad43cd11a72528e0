#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/object.h"

namespace ui {

// How popups come and go. The names tell the direction in which they open; they close the way they came.
// Everything runs in real time, so that a popup also opens while the game stands still.
class PopupAction {
public:
    enum class ActionType { Fade, Scale, ToLeft, ToRight, ToBottom, ToTop, Custom, NONE };
    using Done = std::function<void()>;

    // Slides go as far as this area is wide or high.
    explicit PopupAction(const engine::Object& area) : area_(area) {}

    // `done` never comes for Custom and NONE: nothing was played.
    void OpenPopupAction(engine::Ref<engine::Object> target, ActionType type, Done done = {}) const;
    // Takes the target's input away until `done` has run. For NONE it only waits; for Custom it never comes.
    void ClosePopupAction(engine::Ref<engine::Object> target, ActionType type, Done done = {}) const;

    // Ends what plays on the target, and puts it where an opening of that type ends.
    static void ShowAtOnce(engine::Object& target, ActionType type);

private:
    void Play(engine::Object& target, ActionType type, bool open, Done done) const;

    const engine::Object& area_;
};

bool ParseSetting(std::string_view text, PopupAction::ActionType& setting);
std::string PrintSetting(PopupAction::ActionType setting);

}  // namespace ui
