/*
 * Fills one row of the conversation list and answers presses on it. ShowIn stores the list, a copy
 * of the data and the index before anything else, since ShowTime and the press handlers read these
 * members and not the arguments. A press on the row ticks it while the list ticks, otherwise hands
 * its index to a listener of ChatWanted, and without one calls OpenChat.
 */
#include "social/people/conversations/message_row.h"

#include "app/text/periods.h"
#include "app/text/players.h"
#include "social/people/friends/friend_row.h"
#include "ui/openers/people.h"

namespace social {
namespace {

// Of a message that was written in several lines.
std::string InOneLine(std::string text) {
    // Carriage returns go first, so "a\r\nb" becomes "a b" with one blank and not two.
    std::erase(text, '\r');
    std::ranges::replace(text, '\n', ' ');
    return text;
}

}  // namespace

void item_krvMessage::ShowIn(ConversationList& list, const UserMessageInfo& info, int index) {
    list_ = engine::Ref(&list);
    _messageInfo = info;
    _index = index;
    _textLevel->Set(fmt::format("LV {}", info._level));
    _textNick->Set(info._userNick);
    _textLastMsg->Set(InOneLine(info._lastChat));
    _playerPortrait->SetAvatar(info._imagePic);
    _playerPortrait->SetFrame(info._frame_id, info._frame_lv);
    _playerPortrait->DisplayNationalFlag(info._country);
    _goOnline->Show(info._isOnline != 0);
    _goSelected->Show(list.Selected() == info._userNo);
    ShowUnread(_goMsgAlret, _textMsgAlretCount, info._newCount);
    ShowTime();
    _goDeleteCheck->Show(list.IsTicking());
    _goDeleteCheckOn->Show(list.IsTicking() && info._isDelete);
    app::SetHighlightPlayer_TMP(packets::_e_client_label(info._st), "#f3eee2", _textNick, _img_badge);
}

void item_krvMessage::ShowTime() {
    const auto time = engine::ReadDate(_messageInfo._lastRecvTime);
    // A date that cannot be read leaves the text empty, while one in year 1 or before counts as no
    // message yet and gets a term of its own.
    if (!time)
        _textLastMsgTime->Clear();
    else if (engine::PartsOf(engine::ToLocal(*time)).year <= 1)
        _textLastMsgTime->SetTerm("message_box_nodata");
    else
        _textLastMsgTime->Set(TimeText(*time));
    // Today is recognised by its wording: GetDateString must yield exactly the text of this term,
    // or the brass colour is lost.
    const bool today =
        time && app::GetDateString(*time, false) == engine::Terms::Text("traderecord_btn_today");
    _textLastMsgTime->SetColor(engine::Styles::Color(today ? "brass" : "dim"));
}

std::string item_krvMessage::TimeText(engine::UtcTime time) const { return app::GetDateString(time, true); }

void item_krvMessage::OnClickMsg() {
    if (list_->IsTicking()) {
        // The row flips its own copy, then reports the tick by _chatNo, as its index may belong to
        // another conversation after the list moves.
        _messageInfo._isDelete = !_messageInfo._isDelete;
        _goDeleteCheckOn->Show(_messageInfo._isDelete);
        list_->Tick(_messageInfo._chatNo, _messageInfo._isDelete);
    } else if (list_->ChatWanted.HasListeners()) {
        list_->ChatWanted.Raise(_index);
    } else {
        OpenChat();
    }
}

void item_krvMessage::OpenChat() {
    ui::ShowFriendChatPopup(std::make_shared<const UserMessageInfo>(_messageInfo));
}

void item_krvMessage::OnClickProfile() {
    ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, _messageInfo._userNo, 0);
}

}  // namespace social
