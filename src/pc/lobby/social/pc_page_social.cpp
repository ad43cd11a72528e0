/*
 * Puts one chat beside two lists, friends and conversations, and keeps the three in agreement. A
 * click in either list ends in ShowChat, which marks the partner in both lists and opens the chat.
 * Opening waits for the first frame after the page is shown. When conversations load, the chat
 * that is open is kept, or else the first one is opened.
 */
#include "pc/lobby/social/pc_page_social.h"

#include "app/data_manager.h"
#include "lobby/home/lobby_entry.h"
#include "pc/lobby/shell/pc_lobby_main.h"

namespace pc {

static const PageClass<PCPage_Social> social_page(E_PCLOBBY_TYPE::SOCIAL);

void PCPage_Social::OnCreated() {
    _tabs->Opened.Add(this, &PCPage_Social::ChangePanel);
    _friendTab->People()->ChatWanted.Add(this, &PCPage_Social::OnClickChat);
    _messageTab->Conversations()->ChatWanted.Add(this, &PCPage_Social::ClickMessage);
    _messageTab->Conversations()->Loaded.Add(this, &PCPage_Social::OnConversations);
    // This event belongs to the lobby and not to a tab, so the alert follows the count whichever
    // tab is open.
    lobby::FriendMessagesCounted.Add(this, &PCPage_Social::RefreshMessageAlert);
}

// What lies below it is made after this page, so it is opened in the first frame.
void PCPage_Social::OnFrame() {
    // exchange returns the old value and sets the flag in one step, so the rest runs once for each
    // showing, until OnShown clears the flag again.
    if (std::exchange(opened_, true)) return;
    HideChat();
    RefreshMessageAlert();
    if (const auto lobby = PCLobbyMain::Current()) lobby->RefreshMessageCount();
    // A caller can name the tab with "type"; without it the friends are opened.
    _tabs->Open(GetParam().IsExistKey("type") ? GetParam().GetInt("type") : FRIEND);
}

void PCPage_Social::OnHidden() {
    if (_chatPopup) _chatPopup->PCHidePopup();
    if (_tabs) _tabs->Reset();
}

void PCPage_Social::ChangePanel(int panel) {
    // The conversations are loaded each time their tab opens. Any other tab number returns the
    // friend tab to its first view.
    if (panel == MESSAGE)
        _messageTab->OnPage();
    else
        _friendTab->GotoBack();
}

void PCPage_Social::RefreshMessageAlert() {
    _goMessageAlert->Show(app::DataManager::Instance()->_friendMessageAlramCount > 0);
}

// The first conversation is shown, unless the player is in another one already, or has left the tab before
// the list came.
void PCPage_Social::OnConversations() {
    if (!_messageTab->IsActive()) return;
    const auto& conversations = _messageTab->Conversations()->Conversations();
    const int64_t partner = _chatPopup->Partner();
    const auto is_open = [partner](const auto& one) { return one._userNo == partner; };
    // The chat is already open, so only the mark is set again in the new list; the chat itself is
    // not reopened.
    if (std::ranges::any_of(conversations, is_open)) return _messageTab->Conversations()->Select(partner);
    if (!conversations.empty()) return ClickMessage(0);
    HideChat();
}

void PCPage_Social::HideChat() {
    // Zero stands for no partner, so neither list keeps a mark for a chat that is closed.
    Select(0);
    _chatPopup->PCHidePopup();
    _goNoChat->Show();
}

void PCPage_Social::Select(int64_t partner) {
    _friendTab->People()->Select(partner);
    _messageTab->Conversations()->Select(partner);
}

void PCPage_Social::OnClickChat(int friend_index) {
    // The index is a place in the list as it stands now, so it must be used before the list is
    // loaded again.
    ShowChat(_friendTab->People()->People().at(size_t(friend_index)));
}

void PCPage_Social::ClickMessage(int conversation_index) {
    ShowChat(_messageTab->Conversations()->Conversations().at(size_t(conversation_index)));
}

// Friends and conversations have different record types. A record needs a _userNo and must be one
// that the chat's ShowPopup takes.
template <class Record>
void PCPage_Social::ShowChat(const Record& partner) {
    const Record record = partner;  // selecting changes the list that holds it
    _goNoChat->Hide();
    Select(record._userNo);
    _chatPopup->ShowPopup(record);
}

}  // namespace pc
