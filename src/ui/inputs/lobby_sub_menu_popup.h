/*
 * Ties together the popup kind, the menu with its click handlers and the opener that shows it; the
 * opener takes no parameters, so the menu has none to read.
 */
#pragma once

#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind LobbySubMenu{19, "LobbySubMenu"};
}

// A small menu of the lobby: players, messages, transfers.
class LobbySubMenuPopup : public InstantiatePopup {
private:
    void OnClickClose() { ClosePopup(); }
    void OnClickUsers();
    void OnClickTrnasfer();
    void OnClickMessage();
    EXPOSE(LobbySubMenuPopup, OnClickClose, OnClickUsers, OnClickTrnasfer, OnClickMessage)
};

inline const Opener ShowSubMenuPopup{PopupType::LobbySubMenu, "popup_instantiate_layer_SubMenu"};

}  // namespace ui
