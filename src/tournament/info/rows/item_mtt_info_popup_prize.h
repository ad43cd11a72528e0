#pragma once

#include "net/packets/lobby/shared/tournament_results.h"
#include "tournament/info/rows/info_rows.h"
#include "tournament/parts/tournament_prize_item.h"

namespace tournament {

// What one rank or a range of ranks wins. Its head is the layout PrizesHead.
class Item_mtt_InfoPopup_Prize : public engine::Component {
public:
    void Set(const packets::_s_prize_info& prize, bool is2ndTournament, bool isBounty);

private:
    engine::Ref<engine::Text> _textRank;
    engine::Ref<engine::Image> _imageMedal;
    engine::Ref<TournamentPrizeItem> _prizeItem1, _prizeItem2;
    EXPOSE(Item_mtt_InfoPopup_Prize, _textRank, _imageMedal, _prizeItem1, _prizeItem2)
};

// A prize in two cells. Added money takes the second one, also from a second currency.
struct PrizeCells {
    engine::Ref<TournamentPrizeItem> first, second;
    bool is2ndTournament = false;
    bool isBubble = false;
    bool hasBounty = false;

    void Show(const packets::_s_prize_info& prize) const;
};

}  // namespace tournament
