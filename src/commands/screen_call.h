#pragma once

#include "engine/core/event.h"
#include "studio/hook.h"

namespace commands {

// Something that a command asks of a screen, if that is open. It bears the names of the screen's class and of
// the operation, which adds itself when the screen is created:
//
//     inline ScreenCall<> CloseUppPopup{"UppPopup_KRV.ClosePopup"};         here
//     commands::CloseUppPopup.Add(this, &UppPopup_KRV::ClosePopup);         there
//     const commands::Listened listened(commands::CloseUppPopup);           and beside it
template <class... Args>
class ScreenCall : public engine::Event<Args...>, public studio::Joint {
public:
    explicit ScreenCall(const char* name) : Joint(name) {}

    bool IsOpen() const { return this->HasListeners(); }
    void operator()(Args... args) const {
        if (!IsOpen()) LogOpen();
        this->Raise(args...);
    }

private:
    friend struct Listened;
};

// Put into a constant beside the screen that adds itself, it takes these calls off the list of open ends.
struct Listened {
    template <class... Calls>
    explicit Listened(Calls&... calls) {
        (calls.Connect(), ...);
    }
};

}  // namespace commands
