/*
 * Fills one row of a list of players and keeps the player and the callback for a later press.
 */
#include "social/inbox/transfer/transfer_user_row.h"

#include "app/text/players.h"
#include "social/people/friends/friend_row.h"

namespace social {

void item_transferUser::UpdateInfo(const UserListInfo& user, bool chosen, OnClick on_click) {
    // A copy, so a press reports this player even if the list has changed since.
    user_ = user;
    on_click_ = std::move(on_click);
    _portrait->SetAvatar(user._imagePic);
    _portrait->SetFrame(user._frame_id, user._frame_lv);
    _portrait->DisplayNationalFlag(user._countrycode);
    _textNickname->Set(user._userNick);
    app::SetHighlightPlayer_TMP(packets::_e_client_label(user._st), "#f3eee2", _textNickname, _imageBadge);
    _textLevel->Set(fmt::format("LV {}", user._level));
    // A level of 0 or less is hidden rather than shown as LV 0.
    _textLevel->Show(user._level > 0);
    _goCheckOn->SetActive(chosen);
    _goCheckOff->SetActive(!chosen);
    _goOnline->SetActive(user._isOnline != 0);
    ShowLastLogin(_textLastLogin, user._isOnline != 0, user._lastLoginTime);
}

}  // namespace social
