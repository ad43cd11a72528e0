#pragma once

#include "engine/core/event.h"
#include "studio/debug.h"

namespace commands {

// Something that a command asks of a screen, if that is open. It bears the names of the screen's class and of
// the operation, which adds itself when the screen is created:
//
//     inline ScreenCall<> RefreshAccountTab{"GameSettingPopup.RefreshAccountTab"};               here
//     commands::RefreshAccountTab.Add(this, &GameSettingPopup::RefreshAccountTab);               there
template <class... Args>
class ScreenCall : public engine::Event<Args...> {
public:
    explicit ScreenCall(const char* name) : name_(name) {}

    bool IsOpen() const { return this->HasListeners(); }
    void operator()(Args... args) const {
        if (!IsOpen()) studio::QNDebug::Log("ScreenCall", "{} isn't there", name_);
        this->Raise(args...);
    }

private:
    const char* name_;
};

}  // namespace commands
