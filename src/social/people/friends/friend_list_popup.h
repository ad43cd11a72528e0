/*
 * Declares the popup that owns neither list itself but passes requests on to the tab concerned.
 * RefreshTab follows the panel in front, while RefreshFriendList reaches the friends even when the
 * conversations are shown.
 */
#pragma once

#include "engine/lists/swipe_pager.h"
#include "social/people/conversations/message_tab.h"
#include "social/people/friends/friend_tab.h"
#include "ui/popup/base_popup.h"

namespace social {

// Friends and conversations on phones, side by side.
class FriendListPopup : public ui::InstantiatePopup {
public:
    // OnPanel casts the pager's number to this type, so Friend as 0 and Message as 1 must match
    // the order of the panels.
    enum class E_PANEL_TYPE { Unknown = -1, Friend, Message, MAX };

    bool ShowPopup() override;
    void RefreshTab();           // what is shown now, in place
    void RefreshMessageAlert();  // how many messages are new
    void RefreshFriendList() { _friendTab->RefreshList(); }

    void OnCreated() override;

private:
    void OnPanel(int panel);
    void OnClickBack();
    void OnClickSearch();
    void OnClickBlackList();
    // The tab ignores this while it has no conversations.
    void OnClickDelete() { _messageTab->ShowDeleteList(); }

    engine::Ref<FriendTab> _friendTab;
    engine::Ref<MessageTab> _messageTab;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    engine::Ref<engine::Widget> _goFriendTabBtn, _goMessageTabBtn, _goMessageAlert;
    engine::Ref<engine::Text> _textMessageAlertCount;
    // Starts as Friend, so a RefreshTab before the pager has reported goes to the friends.
    E_PANEL_TYPE _panelType = E_PANEL_TYPE::Friend;
    EXPOSE(FriendListPopup, _friendTab, _messageTab, _screenSwipe_Main, _goFriendTabBtn, _goMessageTabBtn,
           _goMessageAlert, _textMessageAlertCount, OnClickBack, OnClickSearch, OnClickBlackList,
           OnClickDelete)
};

}  // namespace social
