#pragma once

#include <any>

#include "app/toast_back.h"
#include "app/toasts.h"
#include "engine/core/component.h"

namespace ui {

using app::TakeToastBack;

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
