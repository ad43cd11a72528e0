/*
 * Shows the actions that fit the relation to one user, and carries them out. Wait hides them,
 * SetUser brings the card, and ShowButton then sorts the buttons by relation, again whenever
 * RelationChanged names this user. The transfer button takes a further step: ShowButton asks for
 * the conditions, and OnTransferAnswered decides. Clicks work on _userNo and the copied card_, so
 * they need SetUser first.
 */
#include "profile/player/popups/relation_buttons.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "social/model/relations.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"

namespace profile {

void RelationButtons::OnCreated() {
    // The news covers changes for any user, so those about others are passed over.
    social::RelationChanged.Add(this, [this](int64 user, int relation) {
        if (user == _userNo) ShowButton(relation);
    });
    lobby::TransferAnswered.Add(this, &RelationButtons::OnTransferAnswered);
    lobby::TransferEnded.Add(this, &RelationButtons::OnTransferEnded);
}

void RelationButtons::Wait() {
    // With 0 here, news and answers about the former user no longer match until SetUser names the
    // next one.
    _userNo = 0;
    card_ = {};
    for (const auto& button :
         {_buttonFollow, _buttonUnFollow, _buttonBlock, _buttonRelease, _buttonMessage, _buttonTransfer})
        button->Hide();
}

void RelationButtons::SetUser(int64 user, const ProfileCard& card, bool in_lobby) {
    _userNo = user;
    card_ = card;
    in_lobby_ = in_lobby;
    ShowButton(card.r);
}

void RelationButtons::ShowButton(int relation) {
    // Kept in the card because OnTransferAnswered checks it later and OnClickMessage passes it on.
    card_.r = relation;
    const bool blocked = relation == social::kBlocked;
    _buttonFollow->Show(relation == social::kStranger);
    _buttonUnFollow->Show(relation == social::kFollowed);
    _buttonBlock->Show(!blocked);
    _buttonMessage->Show(!blocked);
    _buttonRelease->Show(blocked);
    // Raised on every change of relation, so that unfollowing somebody also takes the gold away
    // from the profile view.
    GoldMayShow.Raise(relation == social::kFollowed && card_.viewcoin);
    // Gold goes to people whom the player follows, and not from a table.
    _buttonTransfer->Hide();
    // The button was hidden just above and comes back only with the answer, so it can't be pressed
    // before the conditions are known.
    if (relation == social::kFollowed && in_lobby_)
        lobby::AskTransferConditions(_userNo, packets::_e_currency::gold);
}

void RelationButtons::OnTransferAnswered(const lobby::TransferQuestion& question,
                                         const lobby::TransferConditions& conditions) {
    // Answers go to all listeners, so the question is compared with the one this user would need.
    // The relation is checked again, as the player may have unfollowed in the meantime.
    const lobby::TransferQuestion ours{_userNo, packets::_e_currency::gold};
    // Without an answer the button stays as it is: the player may try again.
    if (question != ours || card_.r != social::kFollowed || !conditions) return;
    _buttonTransfer->Show(conditions->view);
}

void RelationButtons::OnTransferEnded(const packets::P_Gold_Transfer_RES& reply) {
    // A failed transfer hides the button whoever it was meant for. After a success, the new total
    // counts only if it is gold and went to the user shown.
    if (!Succeeded(reply.errCd)) return _buttonTransfer->Hide();
    if (reply.recv_user_no == _userNo && reply.currency_type == packets::_e_currency::gold)
        GoldChanged.Raise(reply.recv_user_gold_total);
}

void RelationButtons::OnClickFollow() { social::Request(social::RelationStep::Follow, {_userNo}); }
void RelationButtons::OnClickBlock() { social::Request(social::RelationStep::Block, {_userNo}); }
void RelationButtons::OnClickUnFollow() { social::Post(social::RelationStep::Unfollow, _userNo, this); }
void RelationButtons::OnClickRelease() { social::Post(social::RelationStep::Release, _userNo, this); }

void RelationButtons::OnClickMessage() {
    // The chat gets its own copy of the card's fields, so they outlast the profile popup, which is
    // closed below when in the lobby.
    auto partner = std::make_shared<social::UserListInfo>();
    partner->_userNo = _userNo;
    partner->_userNick = card_.n;
    partner->_imagePic = card_.i;
    partner->_level = card_.tier;
    partner->_countrycode = card_.country;
    partner->_relation = card_.r;
    partner->_st = int32(card_.st);
    partner->_lastLoginTime = card_.login_dt;
    // The frame isn't part of the card: it comes separately through SetFrame.
    std::tie(partner->_frame_id, partner->_frame_lv) = frame_;
    if (in_lobby_) ui::PopupManager::Instance()->ClosePopup(ui::PopupType::ProfilePopup);
    ui::ShowFriendChatPopup(partner);
}

void RelationButtons::OnClickCoinTransfer() { lobby::OpenTransfer(_userNo, card_.n); }

// The older page for it, which takes a certain level.
void RelationButtons::OnClickTransfer() {
    const int least = app::DataManager::Instance()->_GoldTransferLevel;
    // The least level itself is enough: with a limit of 10, level 9 gets the message and level 10
    // opens the page.
    if (app::AccountManager::Instance()->level < least)
        return commands::Tell(app::Say("transfer_lv_limit", least));
    ui::ShowTransferPopup(_userNo, card_.n, card_.i);
}

void RelationButtons::OnClickReport() {
    ui::ShowContactUsPopup(ui::ContactUsCategory_KRV::Other, ui::ContactUsType::IngameProfile, card_.n,
                           _userNo);
}

}  // namespace profile
