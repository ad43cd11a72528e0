/*
 * Runs the private chat with one player around a ChatView: header, relation buttons, draft and
 * sending. ShowPopup takes the partner from the popup's parameters or directly, SetUserListInfo
 * fills the header, and the first page then corrects nick and relation through OnPartnerTold.
 * Events about relations, news and refused messages are heard for all players, so each handler
 * compares the number with mUserNo first. A sent message goes out as a packet and stands as a
 * local bubble until a page of the service replaces it or a refusal removes it.
 */
#include "social/people/chat/friend_chat_popup.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/process_role.h"
#include "app/text/players.h"
#include "commands/lobby/balance_hooks.h"
#include "engine/anim/tween.h"
#include "net/session/send.h"
#include "social/model/relations.h"
#include "social/people/friends/friend_list_popup.h"
#include "social/people/friends/friend_row.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

const ui::PopupClass<FriendChatPopup> friend_chat_popup_row(ui::PopupType::Friend_privatechat);

// Lets a conversation open the chat in the same way as an entry of the friend list.
UserListInfo PartnerOf(const UserMessageInfo& info) {
    return {._userNo = info._userNo,
            ._level = info._level,
            ._userNick = info._userNick,
            ._countrycode = info._country,
            ._imagePic = info._imagePic,
            ._relation = info._relation,
            ._isOnline = info._isOnline,
            ._st = info._st,
            ._lastLoginTime = info._lastLoginTime,
            ._frame_id = info._frame_id,
            ._frame_lv = info._frame_lv};
}

}  // namespace

void FriendChatPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _chat->PartnerTold.Add(this, &FriendChatPopup::OnPartnerTold);
    _chat->CountChanged.Add(this, [this] { _btnDelAll->SetInteractable(!_chat->Empty()); });
    RelationChanged.Add(this, &FriendChatPopup::OnRelationChanged);
    NewsCame.Add(this, &FriendChatPopup::OnNews);
    _chat->LatestTold.Add(this, [this](const ChatLog::Messages& page) {
        // The field is filled again only when TakeBack answers true, so that other pages leave
        // alone what is being typed.
        if (Drafts::Instance()->TakeBack(mUserNo, page)) ShowDraft();
    });
    Drafts::Instance()->Refused.Add(this, [this](int64 user, const std::string& text) {
        if (user != mUserNo) return;
        // The bubble is found by its exact text, which is why OnClickSend gives Drafts and the
        // chat the same string.
        _chat->DropOwn(text);
        ShowDraft();
    });
}

bool FriendChatPopup::ShowPopup() {
    PlayOpenSound();
    using User = std::shared_ptr<const UserListInfo>;
    using Conversation = std::shared_ptr<const UserMessageInfo>;
    // Both the parameter and the pointer in it may be missing. A user wins over a conversation,
    // and with neither the partner stays as it was.
    if (const auto* user = GetParam().GetObject<User>("userInfo"); user && *user)
        ShowPopup(**user);
    else if (const auto* conversation = GetParam().GetObject<Conversation>("messageUserInfo");
             conversation && *conversation)
        ShowPopup(**conversation);
    return InstantiatePopup::ShowPopup();
}

bool FriendChatPopup::ShowPopup(const UserMessageInfo& info) { return ShowPopup(PartnerOf(info)); }

bool FriendChatPopup::ShowPopup(const UserListInfo& info) {
    GetObject().SetActive(true);
    SetUserListInfo(info);
    // The frame joins number and level, so 12 at level 3 becomes "12_3". Picture, online state and
    // label serve the bubbles until the service tells the latest picture.
    _chat->Open({.user = info._userNo,
                 .picture = info._imagePic,
                 .frame = fmt::format("{}_{}", info._frame_id, info._frame_lv),
                 .online = info._isOnline != 0,
                 .label = info._st});
    HideNotice();
    return true;
}

void FriendChatPopup::ShowSample(const UserListInfo& partner, const ChatLog::Messages& messages) {
    SetUserListInfo(partner);
    _chat->ShowSample(
        {.user = partner._userNo, .picture = partner._imagePic, .online = partner._isOnline != 0}, messages);
}

void FriendChatPopup::SetUserListInfo(const UserListInfo& info) {
    // The new number is stored before ShowDraft runs, because Own builds the draft's key from it.
    // For the same partner the field is left as it is.
    if (std::exchange(mUserNo, info._userNo) != info._userNo) ShowDraft();
    mRelation = info._relation;
    _textNick->Set(info._userNick);
    _playerPortrait->SetAvatar(info._imagePic);
    _playerPortrait->SetFrame(info._frame_id, info._frame_lv);
    _playerPortrait->DisplayNationalFlag(info._countrycode);
    ShowLastLogin(_textLastLogin, info._isOnline != 0, info._lastLoginTime);
    app::SetHighlightPlayer_TMP(packets::_e_client_label(info._st), "#f3eee2", _textNick, _img_badge);
    SetRelationButton();
}

void FriendChatPopup::OnPartnerTold(const app::FormReply& reply) {
    mRelation = int(reply.Number("relation"));
    _textNick->Set(reply.Text("nick"));
    SetRelationButton();
    // What was unread isn't any more.
    commands::RefreshMessageCount();
    TellLobbyOfReading();
}

void FriendChatPopup::OnRelationChanged(int64 user, int relation) {
    // Relations also change from other places, and for players who aren't shown here.
    if (user != mUserNo) return;
    mRelation = relation;
    SetRelationButton();
}

void FriendChatPopup::SetRelationButton() {
    _goBlock->Show(mRelation == kBlocked);
    _goFollow->Show(mRelation == kFollowed);
    // Exactly one of the three shows; whatever is neither blocked nor followed counts as normal.
    _goNormal->Show(mRelation != kBlocked && mRelation != kFollowed);
}

// It says what to keep to oneself, and makes room for the messages after a while.
void FriendChatPopup::HideNotice() {
    _goNotice->Show();
    // An earlier timer would cut the new notice short: opened at 0 and again at 2 seconds, it
    // would vanish at 2.5, after half a second.
    CancelCall(notice_call_);
    notice_call_ = After(2.5, [this] { _goNotice->Hide(); });
}

bool FriendChatPopup::GetChatNotify(int64 fromUserNo, int64 /*toUserNo*/) {
    // A hidden chat must not refresh, since fetching the messages counts as reading them.
    if (fromUserNo != mUserNo || !GetObject().ActiveInTree()) return false;
    _chat->Refresh();
    return true;
}

void FriendChatPopup::OnNews(const ConversationNews& news) {
    // It is set but never cleared here, so a yes from another listener stays.
    if (GetChatNotify(news.from, 0)) news.seen = true;
}

void FriendChatPopup::OnInputChanged() {
    const std::string& text = _inputField->Get();
    Drafts::Instance()->Keep(Own(), text);
    _goClear->Show(!text.empty());
}

void FriendChatPopup::OnClickSend() {
    // With a keyboard the player goes on writing.
    if (_inputField->Focused() && app::ProcessRole::isMultiClient) After(0, [this] { _inputField->Focus(); });
    // Read before the field is emptied in the next step.
    const std::string typed = _inputField->Get();
    _inputField->Set({});
    if (typed.empty() || mUserNo == 0) return;
    // From here on the filtered text is used throughout: for the packet, for Drafts and for the
    // bubble.
    const std::string text = app::DataManager::Instance()->ReplaceBanString(typed);
    packets::P_Chatting_Send_REQ request;
    request.user_no = app::AccountManager::Instance()->userNumber;
    request.target_user_no = mUserNo;
    request.message = ToWire(text);
    // Drafts knows the text before the packet leaves, so a refusal finds it there.
    Drafts::Instance()->Send(mUserNo, text);
    session::Send(request);
    _chat->ShowOwn(text);
}

void FriendChatPopup::OnClickDelAll() {
    using Box = ui::MessageBoxPopup;
    ui::PopupManager::Instance()->ShowMessageBox(
        Box::E_MESSAGEBOX_TYPE::YESNO,
        ui::Answer(this,
                   [this, user = mUserNo](int button) {
                       // The partner may have changed while the question was open; a yes then
                       // deletes nothing, as it was meant for the other conversation.
                       if (button == Box::Yes && user == mUserNo) _chat->DeleteAll();
                   }),
        app::Say("freind_ask_messagedelet"), app::Say("friend_chat_commonpopup_delet"),
        app::Say("common_confirm"), app::Say("common_cancel"), ui::TextAnchor::Left);
}

void FriendChatPopup::OnClickProfile() {
    ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, mUserNo, 0);
}

void FriendChatPopup::PCHidePopup() {
    // With 0 no partner's news or refusals match any more, and opening the same player again
    // counts as a change, which brings the draft back.
    mUserNo = 0;
    _chat->Close();
    GetObject().SetActive(false);
}

void FriendChatPopup::ClosePopup() {
    commands::RefreshMessageCount();
    // The friend list is refreshed only if it is open.
    if (const auto friends = ui::PopupManager::Instance()->Find<FriendListPopup>()) friends->RefreshTab();
    InstantiatePopup::ClosePopup();
}

}  // namespace social
