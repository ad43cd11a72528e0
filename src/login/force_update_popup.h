#pragma once

#include <string>

#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace app {

namespace PopupType {
inline const ui::PopupKind ForceUpdate{55, "ForceUpdate", {.waits_for_no_spin = true}};
}

// There is a newer version of the program. Without it the player can't go on, or may go on for now.
class ForceUpdatePopup : public ui::InstantiatePopup {
public:
    enum class E_UPDATE_TYPE { Unknown = -1, ForceUpdate = 1, RecommandUpdate = 2 };

    bool ShowPopup() override;

private:
    void AskStoreAddress();
    void OnClickOK();
    void OnClickSkip();

    engine::Ref<engine::Object> _goForceUpdate, _goRecommandUpdate;
    std::string _url;     // of the store, or of the program's package
    std::string sha256_;  // of that package; empty for a store
    EXPOSE(ForceUpdatePopup, _goForceUpdate, _goRecommandUpdate, OnClickOK, OnClickSkip)
};

inline const ui::Opener ShowForceUpdatePopup{PopupType::ForceUpdate, "popup_instantiate_layer_update",
                                             ui::key::Number<ForceUpdatePopup::E_UPDATE_TYPE>("Type")};

}  // namespace app
