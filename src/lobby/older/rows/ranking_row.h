/*
 * Declares a ranking row that is filled whole by either overload of Set, so a row can be used
 * again for another player.
 */
#pragma once

#include "net/packets/lobby/shared/tournament_results.h"
#include "tournament/parts/tournament_prize_item.h"

namespace lobby {

// One player in a tournament's ranking, with the stack, or with the prizes that are theirs already.
class gridItem_TournamentRankingListItem : public engine::Component {
public:
    // Shows the prizes in place of the stack once there are some, and draws no ground.
    void Set(const packets::P_MTT_InGame_Rank_Change& rankInfo, int myRanking);
    // `index` only decides the striped ground; a `myRanking` of 0 marks nobody.
    void Set(int index, int rank, const std::string& nickname, const std::string& flag, int64_t stack,
             int myRanking);

private:
    // Sets whatever both overloads share, and has to run before prizes are shown, since it hides
    // them.
    void ShowPlayer(int rank, const std::string& name, const std::string& flag, int64_t stack, int myRanking);

    engine::Ref<engine::Widget> _imageBackground;
    engine::Ref<engine::Text> _textRanking, _textNickname, _textStack;
    engine::Ref<engine::Image> _imageFlag, _imageChips;
    engine::Ref<tournament::TournamentPrizeItem> _prizeItem_1st, _prizeItem_2nd;
    EXPOSE(gridItem_TournamentRankingListItem, _imageBackground, _textRanking, _textNickname, _textStack,
           _imageFlag, _imageChips, _prizeItem_1st, _prizeItem_2nd)
};

}  // namespace lobby
