#pragma once

#include "engine/core/routine.h"
#include "engine/ui/text.h"
#include "profile/rankings/model/venue_rows.h"
#include "ui/widgets/portraits/player_portrait.h"
#include "ui/widgets/portraits/pub_portrait.h"

namespace rankings {

// The line of a venue, or of a player, in the rankings of venues. It opens the venue's page or the player's
// profile.
class ItemPubRankInfo : public engine::Component {
public:
    void Set(const VenueRow& row);
    // A venue's result on its own page, where being without a place has a reason.
    void SetResult(const VenueRow& row);

private:
    void ShowPrize(const VenueRow& row);
    void OnClickBtn();
    // While the points are held, they are told exactly.
    void PointInfo_On() { _point_info->Show(true); }
    void PointInfo_Off() { _point_info->Show(false); }

    engine::Ref<engine::Object> _venue, _player;
    engine::Ref<ui::PubPortrait> _pubPortrait;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _rank, _name, _address, _point, _money, _pointinfo;
    engine::Ref<engine::Widget> _point_info;
    bool is_player_ = false;
    packets::int64 _userno = 0;
    engine::RoutineSlot detail_;
    EXPOSE(ItemPubRankInfo, _venue, _player, _pubPortrait, _playerPortrait, _rank, _name, _address, _point,
           _money, _pointinfo, _point_info, OnClickBtn, PointInfo_On, PointInfo_Off)
};

}  // namespace rankings
