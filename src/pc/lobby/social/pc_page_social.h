/*
 * Declares the social page, whose two lists share a single chat. OnShown only arms a flag, and the
 * first OnFrame after it does the opening. The lists report clicks by index, and these are turned
 * into records before the chat sees them.
 */
#pragma once

#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/shell/page_tabs.h"
#include "social/people/chat/friend_chat_popup.h"
#include "social/people/conversations/message_tab.h"
#include "social/people/friends/friend_tab.h"

namespace pc {

// Friends and conversations in the PC lobby, with the chat beside them. The lists are those of phones.
class PCPage_Social : public BasePage {
public:
    // The values are the tab numbers that are passed to PageTabs and come back to ChangePanel,
    // FRIEND being 0 and MESSAGE 1. Their order must be that of the tabs.
    enum PCSOCIAL_TOGGLE_TYPE { FRIEND, MESSAGE };

    engine::Ref<social::FriendChatPopup> Get_FriendchatPopup() const { return _chatPopup; }

    void OnCreated() override;
    void OnShown() override { opened_ = false; }
    void OnFrame() override;
    void OnHidden() override;

private:
    void ChangePanel(int panel);
    void RefreshMessageAlert();
    void OnConversations();
    void OnClickChat(int friend_index);
    void ClickMessage(int conversation_index);
    void HideChat();
    void Select(int64_t partner);  // in both lists
    template <class Record>
    void ShowChat(const Record& partner);

    engine::Ref<PageTabs> _tabs;
    engine::Ref<social::FriendTab> _friendTab;
    engine::Ref<social::MessageTab> _messageTab;
    engine::Ref<social::FriendChatPopup> _chatPopup;
    engine::Ref<engine::Widget> _goMessageAlert, _goNoChat;
    // False from OnShown until the next frame has opened the page.
    bool opened_ = false;
    EXPOSE(PCPage_Social, _tabs, _friendTab, _messageTab, _chatPopup, _goMessageAlert, _goNoChat)
};

}  // namespace pc
