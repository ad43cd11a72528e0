#pragma once

#include <any>

#include "app/toasts.h"
#include "engine/core/component.h"
#include "engine/core/event.h"

namespace ui {

// What this text says is no longer true: it goes from the screen, and from those that wait.
inline engine::Event<const std::string&> TakeToastBack;

// What PopupManager shows toasts with: "ToastMessageController" in popups/messages. A program without that
// has none.
class Toasts : public engine::Component {
public:
    virtual void ShowToast(const app::Toast& toast) = 0;
    virtual void ShowBottomToast(const app::Toast& toast) = 0;
    virtual void ForceHideBottomToast() = 0;
    virtual void ShowBroadcastToast(const std::any& record) = 0;
    virtual void ForceHideBroadcastToast() = 0;
};

}  // namespace ui
