#include "social/inbox/transfer/transfer_user_row.h"

#include "app/text/dates.h"
#include "app/text/players.h"
#include "engine/content/terms.h"
#include "engine/draw/styles.h"

namespace social {

void item_transferUser::UpdateInfo(const UserListInfo& user, bool chosen, OnClick on_click) {
    user_ = user;
    on_click_ = std::move(on_click);
    _portrait->SetAvatar(user._imagePic);
    _portrait->SetFrame(user._frame_id, user._frame_lv);
    _portrait->DisplayNationalFlag(user._countrycode);
    _textNickname->Set(user._userNick);
    app::SetHighlightPlayer_TMP(packets::_e_client_label(user._st), "#f3eee2", _textNickname, _imageBadge);
    _textLevel->Set(fmt::format("LV {}", user._level));
    _textLevel->Show(user._level > 0);
    _goCheckOn->SetActive(chosen);
    _goCheckOff->SetActive(!chosen);
    ShowLastSeen();
}

void item_transferUser::ShowLastSeen() {
    const bool online = user_._isOnline != 0;
    _goOnline->SetActive(online);
    _textLastLogin->SetColor(engine::Styles::Color(online ? "green" : "dim"));
    if (online) return _textLastLogin->SetTerm("friend_item_online");
    const auto seen = engine::ReadDate(user_._lastLoginTime);
    _textLastLogin->Set(seen ? app::GetTimeString_noSec(engine::ToLocal(*seen)) : "");
    // Today, not the same day of another year.
    if (seen && engine::DateText(engine::ToLocal(*seen), "yyyyMMdd") ==
                    engine::DateText(app::GetCurrentTime(), "yyyyMMdd"))
        _textLastLogin->SetColor(engine::Styles::Color("brass"));
}

}  // namespace social
