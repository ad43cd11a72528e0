#include "ui/popup/popup_manager.h"
#include "ui/popup/toasts.h"

namespace ui {
namespace {

// Made at the first toast. It stays for all scenes, and goes with the manager.
Toasts* Controller() {
    const auto manager = PopupManager::Instance();
    if (!manager) return nullptr;
    if (const auto toasts = manager->GetObject().GetBelow<Toasts>()) return toasts.Get();
    const engine::ClassInfo* const info = engine::ClassInfo::Find("ToastMessageController");
    if (!info) return nullptr;
    return dynamic_cast<Toasts*>(&manager->GetObject().AddChild(info->Name()).Add(*info));
}

void Show(const app::Toast& toast) {
    if (Toasts* const toasts = Controller()) toasts->ShowToast(toast);
}

// The layers below may have something to say before anybody has asked for the manager.
struct WantedToasts : engine::Tracked {
    WantedToasts() { app::Toast::Wanted().Add(this, Show); }
};
const WantedToasts wanted;

}  // namespace

void PopupManager::ShowToastPopup(std::string message, double seconds, app::Toast::Icon icon) {
    Show({std::move(message), seconds, icon});
}

void PopupManager::ShowBottomToastPopup(std::string message, double seconds) {
    if (Toasts* const toasts = Controller()) toasts->ShowBottomToast({std::move(message), seconds});
}

void PopupManager::ForceHideBottomToastPopup() {
    if (Toasts* const toasts = Controller()) toasts->ForceHideBottomToast();
}

void PopupManager::ShowBroadcastToast(std::any record, double) {
    if (Toasts* const toasts = Controller()) toasts->ShowBroadcastToast(record);
}

void PopupManager::ForceHideBroadcastToast() {
    if (Toasts* const toasts = Controller()) toasts->ForceHideBroadcastToast();
}

}  // namespace ui
