/*
 * Declares the private chat, which keeps the partner's number and relation and leaves the messages
 * to ChatView. A partner must be set through one of the ShowPopup overloads before anything can be
 * sent. The number also picks the draft, so the text in the field belongs to the partner and not
 * to the popup.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "social/model/drafts.h"
#include "social/people/chat/chat_view.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// The private chat with one player: a popup on phones, and a part of the PC lobby's page.
class FriendChatPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;
    // On the PC lobby's page, or in a window of its own.
    bool ShowPopup(const UserListInfo& info);
    // Turns the conversation into a UserListInfo and goes on as the overload above.
    bool ShowPopup(const UserMessageInfo& info);
    void PCHidePopup();

    // Whether the player sees the message arrive.
    bool GetChatNotify(int64 fromUserNo, int64 toUserNo);
    // 0 before the first partner and after PCHidePopup.
    int64 Partner() const { return mUserNo; }
    int Relation() const { return mRelation; }
    // For samples.
    void ShowSample(const UserListInfo& partner, const ChatLog::Messages& messages);

    void OnCreated() override;

private:
    Draft Own() const { return {Draft::Kind::Message, mUserNo}; }
    // Replaces whatever stands in the field, so it must run after mUserNo was set.
    void ShowDraft() { _inputField->Set(Drafts::Instance()->Get(Own())); }
    void SetUserListInfo(const UserListInfo& info);
    void OnPartnerTold(const app::FormReply& reply);
    void OnRelationChanged(int64 user, int relation);
    void OnNews(const ConversationNews& news);
    void SetRelationButton();
    void HideNotice();

    void OnClickSend();
    void OnClickClear() { _inputField->Set({}); }
    void OnInputChanged();
    void OnClickDelAll();
    void OnClickProfile();
    // None of these four clicks touches mRelation; the buttons follow when OnRelationChanged or
    // the next page tells the new relation.
    void OnClickFollow() { Request(RelationStep::Follow, {mUserNo}); }
    void OnClickBlock() { Request(RelationStep::Block, {mUserNo}); }
    void OnClickUnFollow() { Post(RelationStep::Unfollow, mUserNo); }
    void OnClickRelease() { Post(RelationStep::Release, mUserNo); }

    engine::Ref<ChatView> _chat;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textNick, _textLastLogin;
    engine::Ref<engine::Image> _img_badge;
    engine::Ref<engine::InputField> _inputField;
    engine::Ref<engine::Widget> _goFollow, _goBlock, _goNormal, _goNotice, _goClear;
    engine::Ref<engine::Control> _btnDelAll, _btnSend;

    int64 mUserNo = 0;
    int mRelation = kStranger;
    // The timer that hides the notice, kept so that a new opening can cancel it.
    engine::CallId notice_call_ = 0;
    EXPOSE(FriendChatPopup, _chat, _playerPortrait, _textNick, _textLastLogin, _img_badge, _inputField,
           _goFollow, _goBlock, _goNormal, _goNotice, _goClear, _btnDelAll, _btnSend, PCHidePopup,
           OnClickSend, OnClickClear, OnInputChanged, OnClickDelAll, OnClickProfile, OnClickFollow,
           OnClickBlock, OnClickUnFollow, OnClickRelease)
};

}  // namespace social
