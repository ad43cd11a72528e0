#pragma once

#include <functional>
#include <vector>

#include "ui/popup/base_popup.h"

namespace ui {

// The popups of a scene that were made when they were opened, in the order of opening.
class InstantiatePopupController {
public:
    using Popup = engine::Ref<InstantiatePopup>;

    void RegisterInstantiatePopupInstance(
        InstantiatePopup& popup);  // as the last one, also when it is there already
    void RemoveInstantiatePopupInstance(const InstantiatePopup& popup);

    // The first one of that kind.
    Popup GetInstantiatePopup(const PopupKind& kind) const;
    // The last one that was opened; system messages don't count.
    Popup GetLastInstantiatePopup() const;
    bool IsShowInstantiatePopup() const { return !All().empty(); }
    bool IsActiveInstantiatePopup() const;
    // A copy: what is done to them may open and close others.
    std::vector<Popup> All() const;
    // Without system messages, which neither a turn nor another popup puts aside.
    std::vector<Popup> GetInstantiatePopupList() const;

private:
    std::vector<Popup> popups_;
    int64_t last_index_ = -1;
};

}  // namespace ui
