#pragma once

#include "engine/ui/surface.h"
#include "net/packets/lobby/shared/rankings.h"
#include "profile/rankings/standings/selectable_card.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace rankings {

// A ranking that runs, comes or has just ended: its leader and the player's own place.
class ItemRanking : public SelectableCard {
public:
    using Board = packets::_s_general_ranking_info;

    // With `choose` the card is one of a list in which one is selected. Otherwise it opens the standings.
    void Set(const Board& info, packets::_e_ranking_rank_type type, std::function<void()> choose = {},
             bool selected = false);

private:
    void ShowKind();
    void ShowLeader();
    void ShowStatus();
    void OnClickMain();
    void OnClickHistory();

    engine::Ref<engine::Surface> _ground, _kindLabel;
    engine::Ref<engine::Text> _title, _tag, _kind, _period, _myRank, _nickName, _point, _status;
    engine::Ref<engine::Image> _bg, _art, _labelBadge;
    engine::Ref<engine::Widget> _first, _myRankObj, _special, _cover, _historyButton;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    bool pc = false;

    Board _info;
    packets::_e_ranking_rank_type _type{};
    engine::WebPictures::Load picture_;
    EXPOSE(ItemRanking, _ground, _title, _tag, _kind, _period, _myRank, _nickName, _point, _status, _bg, _art,
           _labelBadge, _kindLabel, _first, _myRankObj, _special, _cover, _historyButton, _playerPortrait, pc,
           OnClickMain, OnClickHistory)
};

}  // namespace rankings
