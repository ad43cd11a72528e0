/*
 * Turns a tap on an entry of the menu into the popup behind it; for users and messages that popup
 * is opened first, and then the menu closes.
 */
#include "ui/inputs/lobby_sub_menu_popup.h"

#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace ui {
namespace {
const PopupClass<LobbySubMenuPopup> lobby_sub_menu_popup_row(PopupType::LobbySubMenu);
}

void LobbySubMenuPopup::OnClickUsers() {
    ShowUserListPopup();
    ClosePopup();
}

void LobbySubMenuPopup::OnClickMessage() {
    ShowUserMessagePopup();
    ClosePopup();
}

void LobbySubMenuPopup::OnClickTrnasfer() {
    PopupManager::Instance()->ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {}, "Under development");
}

}  // namespace ui
