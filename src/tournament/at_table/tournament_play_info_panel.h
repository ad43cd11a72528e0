/*
 * Shows a tournament's figures through two calls, Refresh for what the server sends and ShowTimes
 * for what moves with the clock. It keeps none of the data, so each call has to bring what it
 * shows.
 */
#pragma once

#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_detail.h"

namespace tournament {

using packets::int32;
using packets::int64;

// How a running tournament stands: its clocks, the player's place, the stacks and what was bought.
class TournamentPlayInfoPanel : public engine::Component {
public:
    void Clear();
    // The pane passes 0 as bigBlind when the model does not know the tournament.
    void Refresh(const packets::P_MTT_InGame_Detail_Update_Data& update, int64 bigBlind);
    void RefreshRank(int32 rank_);
    void ShowTimes(const packets::P_MTT_InGame_Detail_Data& detail, packets::tour::_e_state state);

private:
    engine::Ref<engine::Text> _textPlayTime, _textLRTime, _textMyPosition, _textEntries, _textAverageStack,
        _textLargestStack, _textSmallestStack, _textTotalBuyIns, _textRebuys, _textAddons;
    EXPOSE(TournamentPlayInfoPanel, _textPlayTime, _textLRTime, _textMyPosition, _textEntries,
           _textAverageStack, _textLargestStack, _textSmallestStack, _textTotalBuyIns, _textRebuys,
           _textAddons)
};

}  // namespace tournament
