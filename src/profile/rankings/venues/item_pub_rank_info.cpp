/*
 * Fills one line of the venue rankings from a VenueRow and opens the matching page on a click. Set
 * draws either a venue or a player and keeps the kind and the number, which OnClickBtn reads
 * later; SetResult runs Set first and then replaces some of its texts.
 */
#include "profile/rankings/venues/item_pub_rank_info.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "profile/rankings/model/rank_texts.h"
#include "profile/rankings/venues/venue_detail.h"
#include "ui/openers/people.h"

namespace rankings {

// The exact points split the whole number into units and four padded decimals, so 12'340'056 reads
// 1,234.0056.
void ItemPubRankInfo::Set(const VenueRow& row) {
    is_player_ = row.is_player;
    _userno = packets::int64(row.user_no);
    _venue->SetActive(!row.is_player);
    _player->SetActive(row.is_player);
    if (row.is_player) {
        _playerPortrait->SetAvatar(row.picture);
        _playerPortrait->SetFrame(int(row.frame_id), int(row.frame_lv));
    } else {
        SetVenuePicture(_pubPortrait, _userno, row.picture);
    }
    _rank->Set(row.rank ? app::FillTerm("rankingboard_reward_rainking", row.rank) : "-");
    _name->Set(row.name);
    _address->Show(!row.address.empty());
    _address->Set(row.address);
    _point->Set(VenuePointsText(row.point));
    // All four decimals: the number is too long for a double to keep them.
    _pointinfo->Set(app::FillTerm("ranking_rankpoint", engine::FillText("{0:#,0}.{1:D4}", row.point / 10'000,
                                                                        packets::int64(row.point % 10'000))));
    // A line can be filled again while the points are held, so the exact figure starts hidden.
    _point_info->Show(false);
    ShowPrize(row);
}

void ItemPubRankInfo::ShowPrize(const VenueRow& row) {
    _money->Show(row.prize != 0);
    _money->Set(row.is_player ? row.ticket_name + " x" + std::to_string(row.prize)
                              : engine::Terms::Text("common_prize") + ":" +
                                    app::DisplayChipText(packets::int64(row.prize), app::MoneyType::None));
}

void ItemPubRankInfo::SetResult(const VenueRow& row) {
    Set(row);
    // These steps overwrite what Set wrote, so they come after it: rank 140 turns into a dash, and
    // rank 0 says either unranked, if there are points, or not played.
    if (row.rank > 100) _rank->Set("-");
    if (row.rank == 0) _rank->SetTerm(row.point ? "ranking_unrank" : "rankingboard_rank_notplayed");
    if (row.point == 0) _point->Clear();
}

void ItemPubRankInfo::OnClickBtn() {
    if (!is_player_) return detail_.Restart(*this, ShowVenue(_userno));
    // A player row without a positive number opens nothing.
    if (_userno > 0) ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, _userno, 0);
}

}  // namespace rankings
