#pragma once

#include "net/packets/lobby/shared/tournament_results.h"
#include "tournament/info/rows/info_rows.h"
#include "tournament/parts/tournament_prize_item.h"

namespace tournament {

// An entrant, with one or two prizes, a stack, or the word that they are out. Its head is EntrantsHead.
class Item_mtt_InfoPopup_Entry : public engine::Component {
public:
    // isRegist: nobody has a rank yet. A bounty below 0 hides its column.
    void Set(const packets::P_MTT_InGame_Rank_Change& entrant, int64 bigBlind, bool isRegist,
             bool is2ndTournament, int64 bounty_value);
    // Of a sit-and-go.
    void Set(const std::string& name, int64 stack, int32 ranking, int64 bigBlind,
             packets::_e_client_label client_label, const std::string& flag);

private:
    bool ShowPrizes(const packets::P_MTT_InGame_Rank_Change::PrizeData& prize, bool is2ndTournament);
    void SetPlayerMarked(const std::string& userName);

    engine::Ref<engine::Text> _textRank, _textName, _textReEntry, _textChips, _textBounty;
    engine::Ref<engine::Image> _imageFlag, _imageBadge;
    engine::Ref<TournamentPrizeItem> _prizeItem1, _prizeItem2;
    EXPOSE(Item_mtt_InfoPopup_Entry, _textRank, _textName, _textReEntry, _textChips, _textBounty, _imageFlag,
           _imageBadge, _prizeItem1, _prizeItem2)
};

}  // namespace tournament
