/*
 * Declares the chat popup of the messenger service, which stores what the service last told about
 * the partner. ChatView holds the messages and raises PartnerTold with each page; the popup turns
 * that into nick, picture, relation and the buttons that fit.
 */
#pragma once

#include "engine/ui/input_field.h"
#include "social/model/drafts.h"
#include "social/people/chat/chat_view.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// The older lobby's chat, which goes through the messenger service alone. It also leads to gifts of gold.
class UserMessageDetailPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

    void OnCreated() override;

private:
    void OnPartnerTold(const app::FormReply& reply);
    void OnRelationChanged(int64 user, int relation);
    void OnNews(const ConversationNews& news);
    void ShowRelation();
    void OnSent(int result);
    // The draft goes by the partner's number, so each conversation has its own.
    Draft Own() const { return {Draft::Kind::Message, _myUserNo}; }

    void OnClickBack();
    void OnClickSend();
    // The bubbles stay until the service has confirmed; a failed reply leaves them in place.
    void OnClickDelAll() { _chat->DeleteAll(); }
    // The four steps leave _relation alone. It changes in OnRelationChanged or with the next page.
    void OnClickFollow() { Post(RelationStep::Follow, _myUserNo); }
    void OnClickUnFollow() { Post(RelationStep::Unfollow, _myUserNo); }
    void OnClickBlock() { Post(RelationStep::Block, _myUserNo); }
    void OnClickRelease() { Post(RelationStep::Release, _myUserNo); }
    void OnClickUserPic();
    void OnClickTransfer();
    void OnClickTransferRecord();

    engine::Ref<ChatView> _chat;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::InputField> _inputField;
    engine::Ref<engine::Text> _textUserNick, _textUID, _textMessage;
    engine::Ref<engine::Widget> _goRelationBack, _goRelationNormal, _goRelationFollower, _goRelationBlock,
        _goAmbassador, _goTeamPro, _goTransferBtns;
    engine::Ref<engine::Control> _btnDelAll;

    int64 _myUserNo = 0;  // the partner's
    int _relation = kStranger;
    // Kept from the last page because the transfer popup needs them besides the number.
    std::string _userNick, _imagePic;
    EXPOSE(UserMessageDetailPopup, _chat, _playerPortrait, _inputField, _textUserNick, _textUID, _textMessage,
           _goRelationBack, _goRelationNormal, _goRelationFollower, _goRelationBlock, _goAmbassador,
           _goTeamPro, _goTransferBtns, _btnDelAll, OnClickBack, OnClickSend, OnClickDelAll, OnClickFollow,
           OnClickUnFollow, OnClickBlock, OnClickRelease, OnClickUserPic, OnClickTransfer,
           OnClickTransferRecord)
};

}  // namespace social
