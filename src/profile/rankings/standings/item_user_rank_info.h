#pragma once

#include "engine/ui/surface.h"
#include "net/packets/lobby/shared/rankings.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace rankings {

// A player's line in any ranking but those of venues. A layout with a medal shows it in place of the first
// three ranks.
class ItemUserRankInfo : public engine::Component {
public:
    // The line of `myrank` is marked; 0 marks none.
    void Set(const packets::_s_general_rank_info& info, packets::uint32 myrank);

private:
    void OnClickBtn();

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _rank, _nickName, _point, _prize;
    engine::Ref<engine::Image> _medal, _labelBadge;
    engine::Ref<engine::Widget> _bg_my;
    packets::int64 _userno = 0;
    EXPOSE(ItemUserRankInfo, _playerPortrait, _rank, _nickName, _point, _prize, _medal, _labelBadge, _bg_my,
           OnClickBtn)
};

}  // namespace rankings
