/*
 * Keeps popups in the order of their opening, with a rising index for each registration. Register
 * and Remove change the list and drop empty references from it, while the queries work on filtered
 * copies.
 */
#include "ui/popup/instantiate_popups.h"

#include <algorithm>

namespace ui {

void InstantiatePopups::Register(InstantiatePopup& popup) {
    // Taken out first, so that a popup registered twice is listed once, at the end.
    Remove(popup);
    popup.SetIndex(++last_index_);
    popups_.push_back(popup);
}

void InstantiatePopups::Remove(const InstantiatePopup& popup) {
    std::erase_if(popups_, [&](const Popup& one) { return !one || one == &popup; });
}

InstantiatePopups::Popup InstantiatePopups::Get(const PopupKind& kind) const {
    for (const Popup& popup : popups_)
        if (popup && popup->GetPopupType() == kind) return popup;
    return {};
}

// Takes no account of whether that popup is active; only kinds marked aside are passed over.
InstantiatePopups::Popup InstantiatePopups::GetLast() const {
    const std::vector<Popup> listed = Listed();
    return listed.empty() ? Popup() : listed.back();
}

bool InstantiatePopups::IsAnyActive() const {
    const std::vector<Popup> listed = Listed();
    return std::any_of(listed.begin(), listed.end(),
                       [](const Popup& popup) { return popup->GetObject().ActiveInTree(); });
}

std::vector<InstantiatePopups::Popup> InstantiatePopups::All() const {
    std::vector<Popup> all = popups_;
    std::erase_if(all, [](const Popup& popup) { return !popup; });
    return all;
}

std::vector<InstantiatePopups::Popup> InstantiatePopups::Listed() const {
    // Starts from All, since the filter below dereferences each popup and must meet no empty
    // reference.
    std::vector<Popup> listed = All();
    std::erase_if(listed, [](const Popup& popup) { return popup->GetPopupType().traits.aside; });
    return listed;
}

}  // namespace ui
