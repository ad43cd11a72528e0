/*
 * Keeps a scene's popups in the order of their opening and answers questions about them.
 * Registering and removing also drop references that have become empty. The list queries build on
 * one another: All gives a copy without empty references, and GetInstantiatePopupList takes out
 * the kinds marked aside.
 */
#include "ui/popup/instantiate_popup_controller.h"

#include <algorithm>

namespace ui {

void InstantiatePopupController::RegisterInstantiatePopupInstance(InstantiatePopup& popup) {
    RemoveInstantiatePopupInstance(popup);
    // Indices only grow: if A has 0 and B has 1, registering A again gives it 2 and the order B,
    // A.
    popup.SetIndex(++last_index_);
    popups_.push_back(popup);
}

void InstantiatePopupController::RemoveInstantiatePopupInstance(const InstantiatePopup& popup) {
    std::erase_if(popups_, [&](const Popup& one) { return !one || one == &popup; });
}

InstantiatePopupController::Popup InstantiatePopupController::GetInstantiatePopup(
    const PopupKind& kind) const {
    // References can become empty between two removals, so each is tested before use.
    for (const Popup& popup : popups_)
        if (popup && popup->GetPopupType() == kind) return popup;
    return {};
}

// What stands aside is none for the player: no key of his is meant for it.
InstantiatePopupController::Popup InstantiatePopupController::GetLastInstantiatePopup() const {
    std::vector<Popup> listed = GetInstantiatePopupList();
    // With A in sight and a later B out of sight, the answer is A.
    std::erase_if(listed, [](const Popup& popup) { return popup->GetObject().OutOfSight(); });
    return listed.empty() ? Popup() : listed.back();
}

bool InstantiatePopupController::IsActiveInstantiatePopup() const {
    // Being listed isn't enough: at least one popup has to be in sight.
    return std::ranges::any_of(GetInstantiatePopupList(),
                               [](const Popup& popup) { return popup->InSight(); });
}

std::vector<InstantiatePopupController::Popup> InstantiatePopupController::All() const {
    std::vector<Popup> all = popups_;
    std::erase_if(all, [](const Popup& popup) { return !popup; });
    return all;
}

std::vector<InstantiatePopupController::Popup> InstantiatePopupController::GetInstantiatePopupList() const {
    std::vector<Popup> listed = All();
    std::erase_if(listed, [](const Popup& popup) { return popup->GetPopupType().traits.aside; });
    return listed;
}

}  // namespace ui
