/*
 * Fills one player's row, decides which buttons suit the relation and passes presses on. ShowIn
 * stores the list and the data first, because ShowButtons and ShowActions read them. The helpers
 * at the end, for the last login and the unread badge, are free functions, so other rows and
 * popups can use them.
 */
#include "social/people/friends/friend_row.h"

#include "app/text/periods.h"
#include "app/text/players.h"
#include "ui/openers/people.h"

namespace social {

void item_krvFriend::ShowIn(PeopleList& list, const UserListInfo& info, int index) {
    list_ = engine::Ref(&list);
    _userinfo = info;
    _index = index;
    _textLevel->Set(fmt::format("LV {}", info._level));
    _textNick->Set(info._userNick);
    _playerPortrait->SetAvatarLoading(info._imagePic);
    _playerPortrait->SetFrame(info._frame_id, info._frame_lv);
    _playerPortrait->DisplayNationalFlag(info._countrycode);
    _goOnline->Show(info._isOnline != 0);
    _goSelected->Show(list.Selected() == info._userNo);
    ShowLastLogin(_textLastLogin, info._isOnline != 0, info._lastLoginTime);
    app::SetHighlightPlayer_TMP(packets::_e_client_label(info._st), "#f3eee2", _textNick, _img_badge);
    ShowButtons();
}

void item_krvFriend::ShowButtons() {
    const bool ticking = list_->IsTicking();
    const int relation = _userinfo._relation;
    _goDeleteCheck->Show(ticking);
    _goDeleteCheckOn->Show(ticking && _userinfo._isDelete);
    // A stranger can be followed or blocked, a followed player unfollowed or blocked, and a
    // blocked one just released.
    _goMessageOn->Show(relation != kBlocked);
    _goBlackList->Show(relation == kBlocked);
    _btnFollow->Show(relation == kStranger);
    _btnUnFollow->Show(relation == kFollowed);
    _btnBlock->Show(relation != kBlocked);
    _btnRelease->Show(relation == kBlocked);
    _btnExtend->Show(!ticking);
    // Closes the actions at each fill, or a reused row would keep them open for the next player.
    ShowActions(false);
}

// The name needs the room that the count leaves.
void item_krvFriend::ShowActions(bool shown) {
    const bool ticking = list_->IsTicking();
    _goActions->Show(shown);
    // Opened actions replace the usual buttons, and ticking hides these as well.
    _goButtons->Show(!shown && !ticking);
    // A count of 0 hides the badge: with 5 new messages it shows 5 while the actions are closed
    // and vanishes when they open.
    ShowUnread(_goMsgAlret, _textMsgAlretCount, shown || ticking ? 0 : _userinfo._newCount);
}

void item_krvFriend::OnClickMsg() {
    if (list_->IsTicking()) {
        _userinfo._isDelete = !_userinfo._isDelete;
        _goDeleteCheckOn->Show(_userinfo._isDelete);
        // Ticks go by index here, while the conversation rows report a chat number.
        list_->Tick(_index, _userinfo._isDelete);
    } else if (_userinfo._relation == kBlocked) {
        // Tested before the listeners, so a blocked player's row leads to the profile even where a
        // chat stands beside the list.
        OnClickProfile();
    } else if (list_->ChatWanted.HasListeners()) {
        list_->ChatWanted.Raise(_index);
    } else {
        // The popup gets its own copy, which stays as it is when this row is filled with another
        // player.
        ui::ShowFriendChatPopup(std::make_shared<const UserListInfo>(_userinfo));
    }
}

void item_krvFriend::OnClickProfile() {
    ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, _userinfo._userNo, 0);
}

// The row may show somebody else when the answer comes. The list hears whom it is about.
void item_krvFriend::Change(RelationStep step) {
    ShowActions(false);
    Post(step, _userinfo._userNo);
}

void ShowLastLogin(engine::Ref<engine::Text> text, bool online, std::string_view last_login) {
    const auto login = engine::ReadDate(last_login);
    if (online)
        text->SetTerm("friend_item_online");
    else
        text->Set(login ? app::GetDateString(*login, false) : "");
    // Compared as text, so both sides must use the same words. Being online outranks this: the
    // colour is then green even if the login was today.
    const bool today =
        login && app::GetDateString(*login, false) == engine::Terms::Text("traderecord_btn_today");
    text->SetColor(engine::Styles::Color(online ? "green" : today ? "brass" : "dim"));
}

void ShowUnread(engine::Ref<engine::Widget> badge, engine::Ref<engine::Text> text, int count) {
    badge->Show(count > 0);
    // 99 is written out and 100 becomes "99+". Zero is still written, under a hidden badge.
    text->Set(count > 99 ? "99+" : std::to_string(count));
}

}  // namespace social
