#pragma once

#include <optional>

#include "app/enums.h"
#include "handeval/hand_evaluator.h"
#include "net/packets/game/run_it_twice.h"
#include "table/model/types.h"

namespace devtools {

// What can still happen between several hands on one board. Players are known by the numbers that the request
// gave them.
struct HandOutlook {
    handeval::_s_odds_res equity;
    // Of those behind the leading hand. Empty in Omaha, and with a full board.
    handeval::_s_outs_res outs;
    std::vector<int64_t> runnerRunner;  // one card isn't enough for them, two are
    std::vector<int64_t> drawingDead;   // nothing helps them
};

class HandAnalysisManager {
public:
    using Players = std::vector<handeval::_player_info>;
    using Cards = std::vector<int>;

    // Four hole cards are an Omaha hand.
    static handeval::_s_odds_res GetEquity(const Players& playerInfoList_, const Cards& boardCardList_,
                                           const Cards& deadCardList_ = {});
    static handeval::_s_rank_res GetHand(const Cards& playerCardList_, const Cards& boardCardList_);
    static HandOutlook GetOutlook(const Players& playerInfoList_, const Cards& boardCardList_,
                                  const Cards& deadCardList_ = {});
    // Of an open table, by display seats. Nothing where the table or its view is missing.
    static std::optional<HandOutlook> GetOuts(int64_t gcKey_, int boardIndex_,
                                              const packets::P_RIT_Result_INFO* rit_Result_ = nullptr);

    // A further run of a hand can't have the cards that the runs before it were dealt.
    static void FilteringDeadCard(int boardIndex_, Cards& deadCardList_, const table::TableInfo& tableInfo_,
                                  const packets::P_RIT_Result_INFO* rit_Result_);
    static bool CheckSplit(const handeval::_s_odds_res& equity_);
    // Fills the two lists of an outlook from the rest of it.
    static void CheckRunnerRunnerAndDrawingDead(handeval::_s_outs_req req_, HandOutlook& outlook_);
};

}  // namespace devtools
