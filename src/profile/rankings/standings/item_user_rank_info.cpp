/*
 * Fills one player's line from a server entry and remembers the user number, which a click later
 * uses to open the profile. The layout decides how the rank appears, depending on whether it has a
 * medal.
 */
#include "profile/rankings/standings/item_user_rank_info.h"

#include "app/text/amounts.h"
#include "app/text/players.h"
#include "engine/content/terms.h"
#include "profile/rankings/model/rank_texts.h"
#include "ui/openers/people.h"

namespace rankings {

void ItemUserRankInfo::Set(const packets::_s_general_rank_info& info, packets::uint32 myrank) {
    _userno = packets::int64(info.user_no);
    _playerPortrait->SetAvatar(info.img);
    _playerPortrait->SetFrame(int(info.frame_id), int(info.frame_lv));
    _playerPortrait->DisplayNationalFlag(info.flag);

    // Rank 2 shows the picture medal_2 and hides the number; rank 4 does the reverse.
    const bool medal = _medal && info.rank >= 1 && info.rank <= 3;
    _medal->Show(medal);
    if (medal) _medal->Set("rankings", "medal_" + std::to_string(info.rank));
    _rank->Show(!medal);
    // A layout without a medal uses RankText, one with a medal the bare number, or "-" for rank 0.
    _rank->Set(!_medal ? RankText(info.rank) : info.rank ? std::to_string(info.rank) : "-");

    _nickName->Set(info.nick_name);
    app::SetHighlightPlayer_TMP(info.user_label, "#f3eee2", _nickName, _labelBadge);
    _point->Set(PointsText(info.score));
    _prize->Show(info.reward_value != 0);
    _prize->Set(engine::Terms::Text("common_prize") + " " +
                app::DisplayChipText(packets::int64(info.reward_value), app::MoneyType::Gold));
    _bg_my->Show(myrank != 0 && myrank == info.rank);
}

void ItemUserRankInfo::OnClickBtn() {
    // Without a user number, as before the first Set, a click does nothing.
    if (_userno > 0) ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, _userno, 0);
}

}  // namespace rankings
