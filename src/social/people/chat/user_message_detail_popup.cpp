/*
 * Runs a chat that both reads and sends through the messenger service. ShowPopup knows little more
 * than the partner's number; nick, picture and relation come with each page through OnPartnerTold.
 * After sending, the reply's result decides in OnSent whether the chat fetches the new message or
 * shows a refusal as a bubble. Replies and events are compared with _myUserNo, as the partner may
 * have changed in between.
 */
#include "social/people/chat/user_message_detail_popup.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "social/model/relations.h"
#include "social/people/conversations/user_message_popup.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {
namespace {

const ui::PopupClass<UserMessageDetailPopup> user_message_detail_row(ui::PopupType::UserMessageDetail);

// It only fills the text of message_info. ChatLog has its own limit of 100 after newer pages, so a
// change there needs one here too.
constexpr int kMessagesKept = 100;

}  // namespace

void UserMessageDetailPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _chat->PartnerTold.Add(this, &UserMessageDetailPopup::OnPartnerTold);
    _chat->CountChanged.Add(this, [this] { _btnDelAll->SetInteractable(!_chat->Empty()); });
    RelationChanged.Add(this, &UserMessageDetailPopup::OnRelationChanged);
    NewsCame.Add(this, &UserMessageDetailPopup::OnNews);
    _inputField->Changed.Add(this,
                             [this](const std::string& text) { Drafts::Instance()->Keep(Own(), text); });
}

bool UserMessageDetailPopup::ShowPopup() {
    _goTransferBtns->Show(!app::ThisRun::isBlock);
    _goRelationBack->Hide();
    // Must come before the draft is read, since Own uses this number.
    _myUserNo = GetParam().GetLong("userNo");
    const int label = GetParam().GetInt("label");
    // Any other label hides both badges.
    _goTeamPro->Show(label == int(packets::_e_client_label::_e_client_labelTeamPro));
    _goAmbassador->Show(label == int(packets::_e_client_label::_e_client_labelAmbassador));
    _textMessage->Set(app::FillTerm("message_info", kMessagesKept));
    _inputField->SetSilent(Drafts::Instance()->Get(Own()));
    // Only the number is known here. The picture is stored with the first page before the bubbles
    // are drawn, while frame, online state and label keep their defaults.
    _chat->Open({.user = _myUserNo});
    return InstantiatePopup::ShowPopup();
}

void UserMessageDetailPopup::ClosePopup() {
    ConversationsChanged.Raise();  // nothing is unread here any more
    InstantiatePopup::ClosePopup();
}

void UserMessageDetailPopup::OnPartnerTold(const app::FormReply& reply) {
    _userNick = reply.Text("nick");
    _imagePic = reply.Text("img");
    _relation = int(reply.Number("relation"));
    _playerPortrait->SetAvatar(_imagePic);
    _textUserNick->Set(_userNick);
    // A reply without a uid leaves the text as it stands.
    if (const std::string uid = reply.Text("uid"); !uid.empty()) _textUID->Set(fmt::format("(UID: {})", uid));
    ShowRelation();
}

void UserMessageDetailPopup::OnRelationChanged(int64 user, int relation) {
    if (user != _myUserNo) return;
    _relation = relation;
    ShowRelation();
}

void UserMessageDetailPopup::ShowRelation() {
    // The colour follows every relation, but a relation other than these three shows none of the
    // widgets below.
    _textUserNick->SetColor(engine::Styles::Color(RelationColor(_relation)));
    _goRelationNormal->Show(_relation == kStranger);
    _goRelationFollower->Show(_relation == kFollowed);
    _goRelationBlock->Show(_relation == kBlocked);
}

void UserMessageDetailPopup::OnNews(const ConversationNews& news) {
    // News for a hidden popup stays unseen, so that others can still announce it.
    if (news.from != _myUserNo || !GetObject().ActiveInTree()) return;
    _chat->Refresh();
    news.seen = true;
}

void UserMessageDetailPopup::OnClickSend() {
    const std::string typed = _inputField->Get();
    const std::string text = app::DataManager::Instance()->ReplaceBanString(typed);
    _inputField->Set({});
    if (text.empty()) return;
    // The filtered text is sent, but the lambda keeps what was typed, so a failure gives the
    // player back the original words.
    Ask(Messenger::Send, With(_myUserNo) + app::FormFields{{"chat", text}}, this,
        [this, user = _myUserNo, typed](const app::FormReply& reply) {
            if (user != _myUserNo) return;
            // Only an empty field is filled again; whatever was written while the reply was on its
            // way stays.
            if (!reply && _inputField->Get().empty()) _inputField->Set(typed);
            OnSent(reply.result);
        });
}

// A refusal stands where the message would.
void UserMessageDetailPopup::OnSent(int result) {
    // No bubble is added beforehand: the message appears when the service returns it. The two
    // refusals below are local entries, so the next newer page removes them, and other results
    // show nothing.
    if (result == 0) return _chat->Refresh();
    if (result == 2) _chat->ShowOwn(engine::Terms::Text("message_block_me"));
    if (result == 12) _chat->ShowOwn(engine::Terms::Text("message_block_you"));
}

void UserMessageDetailPopup::OnClickBack() {
    // The list is opened only when it isn't there already, so going back doesn't stack a second
    // one.
    if (!ui::PopupManager::Instance()->Find<UserMessagePopup>()) ui::ShowUserMessagePopup();
    ClosePopup();
}

void UserMessageDetailPopup::OnClickUserPic() {
    _goRelationBack->Show(!_goRelationBack->GetObject().Active());
}

void UserMessageDetailPopup::OnClickTransfer() {
    const int least = app::DataManager::Instance()->_GoldTransferLevel;
    // The least level itself is enough: with a limit of 10, level 9 is told about it and level 10
    // goes on.
    if (app::AccountManager::Instance()->level < least)
        return commands::Tell(app::Say("transfer_lv_limit", least));
    ui::ShowTransferPopup(_myUserNo, _userNick, _imagePic);
}

void UserMessageDetailPopup::OnClickTransferRecord() { ui::ShowTransferRecordPopup(_myUserNo); }

}  // namespace social
