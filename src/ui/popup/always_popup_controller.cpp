#include "ui/popup/always_popup_controller.h"

#include "studio/debug.h"

namespace ui {

void AlwaysPopupController::OnCreated() {
    for (const auto& child : GetObject().Children())
        if (const engine::Ref<AlwaysPopup> popup = child->Get<AlwaysPopup>()) popups_.push_back(popup);
}

engine::Ref<AlwaysPopup> AlwaysPopupController::GetAlwaysPopup(const PopupKind& kind) const {
    for (const auto& popup : popups_)
        if (popup && popup->GetPopupType() == kind) return popup;
    return {};
}

engine::Ref<BasePopupMonoBehaviour> AlwaysPopupController::ShowPopup(const PopupKind& kind,
                                                                     studio::QNVariant bag) {
    const engine::Ref<AlwaysPopup> popup = GetAlwaysPopup(kind);
    if (!popup) {
        studio::QNDebug::LogErr("InherePopupController", "ActivePopup - item is null");
        return {};
    }
    popup->SetParam(std::move(bag));
    popup->ShowPopup();
    return popup;
}

}  // namespace ui
