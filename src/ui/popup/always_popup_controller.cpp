/*
 * Collects the standing popups among its object's children once, at creation, and shows them by
 * kind. ShowPopup searches that list, makes and adds what is missing, hands over the parameters
 * and then shows the popup.
 */
#include "ui/popup/always_popup_controller.h"

#include "studio/debug.h"
#include "ui/popup/popup_class.h"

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
    // A kind that the scene doesn't carry is made when it is first opened, and then stays like the others.
    if (!GetAlwaysPopup(kind) && HasPopupClass(kind))
        if (const auto made = MakePopup(kind, "", GetObject()))
            if (const auto always = made->GetObject().Get<AlwaysPopup>()) popups_.push_back(always);
    const engine::Ref<AlwaysPopup> popup = GetAlwaysPopup(kind);
    // Still empty if the kind has no class, if making it failed, or if what was made is no
    // AlwaysPopup.
    if (!popup) {
        studio::QNDebug::LogErr("InherePopupController", "ActivePopup - item is null");
        return {};
    }
    // The parameters go in first, because a popup reads them in its ShowPopup.
    popup->SetParam(std::move(bag));
    popup->ShowPopup();
    return popup;
}

}  // namespace ui
