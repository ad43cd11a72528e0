#pragma once

#include "engine/core/event.h"

namespace commands {

// Something that a command asks of a screen, if that is open. It bears the names of the screen's class and of
// the operation, which adds itself when the screen is created:
//
//     inline ScreenCall<> RefreshAccountTab{"GameSettingPopup.RefreshAccountTab"};               here
//     commands::RefreshAccountTab.Add(this, &GameSettingPopup::RefreshAccountTab);               there
template <class... Args>
class ScreenCall : public engine::Event<Args...> {
public:
    explicit ScreenCall(const char* name) : name(name) {}

    void operator()(Args... args) const { this->Raise(args...); }
    bool IsOpen() const { return this->HasListeners(); }

    const char* const name;
};

}  // namespace commands
