#pragma once

#include <vector>

#include "ui/popup/base_popup.h"

namespace ui {

// Knows the popups that stand in the scene below its object, from the scene's start on. Of two of a kind the
// first counts.
class AlwaysPopupController : public engine::Component {
public:
    engine::Ref<AlwaysPopup> GetAlwaysPopup(const PopupKind& kind) const;
    engine::Ref<BasePopupMonoBehaviour> ShowPopup(const PopupKind& kind, studio::QNVariant bag);

    void OnCreated() override;

private:
    std::vector<engine::Ref<AlwaysPopup>> popups_;
    EXPOSE(AlwaysPopupController)
};

}  // namespace ui
