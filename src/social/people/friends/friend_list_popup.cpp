/*
 * Keeps the two tabs in step with the pager and the badge in step with the count of new messages.
 * OnPanel records the panel in _panelType, and RefreshTab uses that to choose the tab to renew
 * when another popup closes over this one.
 */
#include "social/people/friends/friend_list_popup.h"

#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "lobby/home/lobby_entry.h"
#include "social/people/friends/friend_row.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

const ui::PopupClass<FriendListPopup> friend_list_popup_row(ui::PopupType::Friend);

}  // namespace

void FriendListPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    lobby::FriendMessagesCounted.Add(this, &FriendListPopup::RefreshMessageAlert);
    // Bound to the start of the move, so the tab begins to load while the panel is still sliding
    // in.
    _screenSwipe_Main->MoveStarted.Add(this, &FriendListPopup::OnPanel);
}

bool FriendListPopup::ShowPopup() {
    // The event tells of later counts; this shows the one that is already held.
    RefreshMessageAlert();
    return InstantiatePopup::ShowPopup();
}

void FriendListPopup::OnPanel(int panel) {
    _panelType = E_PANEL_TYPE(panel);
    const bool friends = _panelType == E_PANEL_TYPE::Friend;
    _goFriendTabBtn->Show(friends);
    _goMessageTabBtn->Show(!friends);
    // Leaving the conversations ends deleting, so the bar for it is not found open on return.
    if (friends) _messageTab->DeleteCancel();
    friends ? _friendTab->OnPage() : _messageTab->OnPage();
}

void FriendListPopup::RefreshTab() {
    // Refresh keeps the place in the list, whereas OnPage would load it again from the first page.
    if (_panelType == E_PANEL_TYPE::Message)
        _messageTab->Conversations()->Refresh();
    else
        _friendTab->OnPage();
}

void FriendListPopup::RefreshMessageAlert() {
    ShowUnread(_goMessageAlert, _textMessageAlertCount,
               app::DataManager::Instance()->_friendMessageAlramCount);
}

void FriendListPopup::OnClickBack() {
    ClosePopup();
    app::GameUIManager::Instance()->GotoMainLobby();
}

void FriendListPopup::OnClickSearch() { ui::ShowFriendSearchPopup(); }
void FriendListPopup::OnClickBlackList() { ui::ShowBlacklistPopup(); }

}  // namespace social
