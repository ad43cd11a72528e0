/*
 * Answers how several hands stand against each other, by putting requests to HandEvaluator and
 * reading more out of its results. GetOuts collects hands, board and dead cards from an open table
 * and passes them to GetOutlook. That takes the equity first, picks the leader from it, asks for
 * the outs of the others, and last sorts those without outs into runner-runner and drawing dead.
 * Nothing is kept between calls.
 */
#include "devtools/hands/hand_analysis_manager.h"

#include <algorithm>

#include "app/game_setting_manager.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/table_lookups.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"

namespace devtools {

using namespace handeval;
using table::TableInfo;

namespace {

// Numbers of cards on the board, not positions.
constexpr size_t kFlop = 3, kTurn = 4;

// Outs to a tie count as well, so a player who can still split isn't drawing dead.
bool HasOuts(const _res_outs_info& info) {
    return !info.lose_outs.empty() || !info.tie_outs.empty() || !info.lose_flush_types.empty() ||
           !info.tie_flush_types.empty();
}

std::vector<int> ValuesOf(const std::vector<table::Card>& cards) {
    std::vector<int> values;
    for (const table::Card& card : cards)
        if (card.IsVaild() && !card.IsBack()) values.push_back(card.Value());
    return values;
}

// The first hand speaks for all; a request mustn't mix the two games.
bool IsOmaha(const HandAnalysisManager::Players& players) {
    return !players.empty() && players[0].card_list.size() == HandAnalysis::OM_POCKET_COUNT;
}

}  // namespace

_s_odds_res HandAnalysisManager::GetEquity(const Players& playerInfoList_, const Cards& boardCardList_,
                                           const Cards& deadCardList_) {
    constexpr int kTrials = 20'000;
    const _s_odds_req req{boardCardList_, playerInfoList_, deadCardList_};
    _s_odds_res res;
    // Two Omaha hands without a board leave 44 cards and 1,086,008 possible boards, so that case
    // is given a fixed number of trials. After the flop 41 cards are left, and only 820 ways to
    // finish.
    if (!IsOmaha(playerInfoList_))
        HandEvaluator::HO_Calc_Odds(req, res);
    else if (boardCardList_.size() < kFlop)
        HandEvaluator::OM_Calc_Odds_monte(req, res, kTrials);
    else
        HandEvaluator::OM_Calc_Odds(req, res);
    return res;
}

_s_rank_res HandAnalysisManager::GetHand(const Cards& playerCardList_, const Cards& boardCardList_) {
    _s_rank_res res;
    const _s_rank_req req{playerCardList_, boardCardList_};
    if (playerCardList_.size() == HandAnalysis::OM_POCKET_COUNT)
        HandEvaluator::OM_Calc_Rank(req, res);
    else
        HandEvaluator::HO_Calc_Rank(req, res);
    return res;
}

HandOutlook HandAnalysisManager::GetOutlook(const Players& playerInfoList_, const Cards& boardCardList_,
                                            const Cards& deadCardList_) {
    HandOutlook outlook{.equity = GetEquity(playerInfoList_, boardCardList_, deadCardList_)};
    const auto& rates = outlook.equity.res_odd_list;
    // In Omaha the outlook ends here, with the equity alone.
    if (rates.empty() || IsOmaha(playerInfoList_)) return outlook;

    // Of equal rates the first one counts as the leader.
    const auto top = std::ranges::max_element(rates, {}, &_res_odd_info::finish_rate);
    _s_outs_req req{boardCardList_, playerInfoList_, deadCardList_};
    const auto leader = std::ranges::find(req.player_list, top->user_no, &_player_info::user_no);
    // Copied out before the erase, which invalidates the iterator. What remains in player_list are
    // those behind.
    req.top_player_info = *leader;
    req.player_list.erase(leader);
    HandEvaluator::HO_Calc_Outs(req, outlook.outs);
    // Reads the outs just filled in, so it has to come last; the request isn't needed afterwards.
    CheckRunnerRunnerAndDrawingDead(std::move(req), outlook);
    return outlook;
}

std::optional<HandOutlook> HandAnalysisManager::GetOuts(int64_t gcKey_, int boardIndex_,
                                                        const packets::P_RIT_Result_INFO* rit_Result_) {
    const table::TablePtr table = table::TableCommonFuction::GetTableInfo(gcKey_);
    const auto ring = table::TableCommonFuction::GetSeatRing(gcKey_);
    if (!app::GameSettingManager::IsOuts() || !table || !ring) return {};
    Players players;
    Cards dead;
    for (int index = 0; index < ring->GetSeatCount(); ++index) {
        const auto view = ring->GetPlayerSeat(index);
        const table::SeatPtr seat = view ? view->GetSeatInfo() : nullptr;
        if (!seat || seat->IsEmpty() || seat->mHoleCardList.empty()) continue;
        const Cards cards = ValuesOf(seat->mHoleCardList);
        // My own folded hand can't win any more, but its cards are known and can't come on the
        // board, so they count as dead.
        if (seat->mIsMySeat && seat->mIsFoldedInGame)
            dead.insert(dead.end(), cards.begin(), cards.end());
        else
            players.push_back({index, cards});
    }
    FilteringDeadCard(boardIndex_, dead, *table, rit_Result_);
    return GetOutlook(players, ValuesOf(table->GetCommunityCards(boardIndex_)), dead);
}

void HandAnalysisManager::FilteringDeadCard(int boardIndex_, Cards& deadCardList_,
                                            const TableInfo& tableInfo_,
                                            const packets::P_RIT_Result_INFO* rit_Result_) {
    if (!rit_Result_ || rit_Result_->handDataList.empty()) return;
    // How many cards each run deals itself, taken from the first run. With 2 of them and
    // boardIndex_ 1, the last two positions of board 0 are added; boardIndex_ 0 has no run before
    // it and adds nothing.
    const int dealt_anew = int(rit_Result_->handDataList.front().bCardList.size());
    for (int board = 0; board < std::min(boardIndex_, TableInfo::kBoards); ++board) {
        for (int position = TableInfo::River - dealt_anew + 1; position <= TableInfo::River; ++position) {
            const auto card = tableInfo_.GetCommunityCard(board, position);
            if (card && card->IsVaild() && !card->IsBack()) deadCardList_.push_back(card->Value());
        }
    }
}

bool HandAnalysisManager::CheckSplit(const _s_odds_res& equity_) {
    const auto& rates = equity_.res_odd_list;
    // The rates must be exactly equal. A single player counts as a split, an empty result doesn't.
    return !rates.empty() && std::ranges::all_of(rates, [&](const _res_odd_info& info) {
        return info.finish_rate() == rates.front().finish_rate();
    });
}

// Takes the request by value because it puts cards on the board. Before the flop and with a full
// board both lists stay as they are.
void HandAnalysisManager::CheckRunnerRunnerAndDrawingDead(_s_outs_req req_, HandOutlook& outlook_) {
    const size_t open = req_.board_card_list.size();
    std::vector<int64_t> behind;
    for (const _res_outs_info& info : outlook_.outs.res_outs_list)
        if (!HasOuts(info)) behind.push_back(info.user_no);

    // Only one card is to come, so having no outs now is final.
    if (open == kTurn) {
        outlook_.drawingDead = behind;
    } else if (open == kFlop) {
        req_.board_card_list.push_back(0);
        // The loop variable is the fourth board card itself, so each round asks for the outs after
        // another turn card. The board mustn't grow in here, or the reference would dangle.
        for (int& next = req_.board_card_list.back(); next < kCards; ++next) {
            _s_outs_res after;  // stays empty for a card that lies elsewhere
            HandEvaluator::HO_Calc_Outs(req_, after);
            // Two hearts in the hand and one on the flop have no outs now, but a heart on the turn
            // gives them some. The erase succeeds once for each player, so nobody is listed twice,
            // and whoever is left over is drawing dead.
            for (const _res_outs_info& info : after.res_outs_list)
                if (HasOuts(info) && std::erase(behind, info.user_no) > 0)
                    outlook_.runnerRunner.push_back(info.user_no);
        }
        outlook_.drawingDead = behind;
    }
}

}  // namespace devtools
