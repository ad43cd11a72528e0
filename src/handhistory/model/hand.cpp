#include "handhistory/model/hand.h"

#include <algorithm>

#include "app/text/hands.h"
#include "handeval/hand_evaluator.h"

namespace handhistory {
namespace {

using handeval::HandEvaluator;

// Omaha before the flop has too many boards to try them all.
constexpr int kOmahaTrials = 10'000;

bool IsDecision(const Action& action) {
    return action.kind >= Action::Kind::Fold && action.kind <= Action::Kind::AllIn;
}

std::vector<int32> WorkOutWinRates(const Hand& hand) {
    const std::optional<Street> opened = hand.CardsOpenedOn();
    if (!opened) return {};
    const Cards& board = hand.On(*opened).board;
    handeval::_s_odds_req request{{board.begin(), board.end()}};
    for (const int64 user_no : hand.showdown) {
        const Cards& cards = hand.Find(user_no)->cards;
        request.player_list.push_back({user_no, {cards.begin(), cards.end()}});
    }

    handeval::_s_odds_res result;
    const bool known = !hand.omaha     ? HandEvaluator::HO_Calc_Odds(request, result)
                       : board.empty() ? HandEvaluator::OM_Calc_Odds_monte(request, result, kOmahaTrials)
                                       : HandEvaluator::OM_Calc_Odds(request, result);
    if (!known) return {};
    std::vector<int32> rates;
    for (const auto& odds : result.res_odd_list) rates.push_back(odds.finish_rate());
    return rates;
}

}  // namespace

std::string MadeHand::Text() const { return app::GetHandString(code, top_cards, true); }

const Run::Win* Run::WinOf(int64 user_no) const {
    const auto found = std::ranges::find(wins, user_no, &Win::user_no);
    return found == wins.end() ? nullptr : &*found;
}

std::optional<Street> Hand::LastStreet() const {
    for (const Street street : {Street::River, Street::Turn, Street::Flop, Street::PreFlop})
        if (On(street).dealt) return street;
    return {};
}

const ActionUserInfo* Hand::Find(int64 user_no) const {
    const auto found = std::ranges::find(players, user_no, &ActionUserInfo::user_no);
    return found == players.end() ? nullptr : &*found;
}

int64 Hand::BadBeatJackpotOf(int64 user_no) const {
    const auto found = std::ranges::find(bad_beat_jackpot, user_no, &BadBeatShare::user_no);
    return found == bad_beat_jackpot.end() ? 0 : found->amount;
}

std::string Hand::GetAllUserNum() const {
    std::string numbers;
    for (const ActionUserInfo& player : players)
        numbers += (numbers.empty() ? "" : ",") + std::to_string(player.user_no);
    return numbers;
}

std::optional<Street> Hand::CardsOpenedOn() const {
    if (showdown.size() < 2 || std::ranges::any_of(On(Street::River).actions, IsDecision)) return {};
    const auto is_theirs = [&](const Action& action) {
        return IsDecision(action) && std::ranges::count(showdown, action.user_no) > 0;
    };
    for (const Street street : {Street::Turn, Street::Flop})
        if (std::ranges::any_of(On(street).actions, is_theirs)) return street;
    return Street::PreFlop;
}

const std::vector<int32>& Hand::WinRates() const {
    if (!win_rates_) win_rates_ = WorkOutWinRates(*this);
    return *win_rates_;
}

Cards BestFive(const Cards& hole, const Cards& board) {
    if (hole.empty() || board.size() != kBoardCards) return {};
    const handeval::_s_rank_req request{{hole.begin(), hole.end()}, {board.begin(), board.end()}};
    handeval::_s_rank_res rank;
    (hole.size() > 2 ? HandEvaluator::OM_Calc_Rank : HandEvaluator::HO_Calc_Rank)(request, rank);
    return {rank.cCardMade.begin(), rank.cCardMade.end()};
}

}  // namespace handhistory
