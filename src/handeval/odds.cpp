/*
 * Finds how often each player wins or shares the pot. ReadDeal turns the request into masks and
 * notes which cards can't come any more; each Calc method then goes through boards, all of them or
 * a random sample, and gives each to a Tally, which counts boards by the set of their winners.
 * Tally::Report alone turns the counts into rates and writes the result, so an earlier failure
 * leaves it untouched.
 */
#include <algorithm>
#include <cmath>
#include <numeric>
#include <optional>
#include <random>

#include "handeval/request_cards.h"

namespace handeval {
namespace {

struct Deal {
    CardMask board = 0;
    CardMask seen = 0;  // everything that can't come any more
    std::vector<CardMask> hands;
};

std::optional<Deal> ReadDeal(const _s_odds_req& req, int hole_cards) {
    if (req.player_list.size() < 2 || req.player_list.size() > HandAnalysis::MAX_SEAT) return {};
    if (req.board_card_list.size() > HandAnalysis::MAX_BOARD_COUNT) return {};
    RequestCards cards;
    Deal deal;
    CardMask dead;
    if (!cards.Read(req.board_card_list, deal.board) || !cards.Read(req.dead_card_list, dead) ||
        !cards.ReadHands(req.player_list, hole_cards, deal.hands))
        return {};
    deal.seen = cards.seen();
    return deal;
}

// Who won how many boards.
class Tally {
public:
    explicit Tally(size_t players) : players_(players) {}

    // One more board, on which value_of(i) is what player i holds.
    template <class ValueOf>
    void Add(const ValueOf& value_of) {
        // With values 5, 9, 9 the set goes from 001 to 010 to 110. It has to be updated before
        // best, as it is compared with the old best.
        uint32_t best = 0;
        uint32_t winners = 0;
        for (size_t i = 0; i < players_; ++i) {
            const uint32_t value = value_of(i);
            // Without branches: who wins can't be predicted.
            winners = (value > best ? 0 : winners) | uint32_t{value >= best} << i;
            best = std::max(best, value);
        }
        ++boards_[winners];
    }

    // False when there was no board: too few cards are left to come.
    bool Report(const std::vector<_player_info>& players, _s_odds_res& res) const {
        const double all = std::accumulate(boards_.begin(), boards_.end(), int64_t{0});
        if (all == 0) return false;
        res.res_odd_list.clear();
        for (size_t i = 0; i < players_; ++i) {
            // A split board counts by the player's share: who wins 4 of 10 boards alone and splits
            // 2 with one other gets a win_rate of 4000 and a tie_rate of 1000.
            double ties = 0;
            for (uint32_t winners = 0; winners < boards_.size(); ++winners) {
                const int sharing = std::popcount(winners);
                if (winners >> i & 1 && sharing > 1) ties += static_cast<double>(boards_[winners]) / sharing;
            }
            res.res_odd_list.push_back(
                {players[i].user_no, boards_[size_t{1} << i] * 10000 / all, ties * 10000 / all});
        }
        return true;
    }

private:
    size_t players_;
    // By the set of those who won, one bit each.
    std::array<int64_t, 1 << HandAnalysis::MAX_SEAT> boards_{};
};

std::vector<std::vector<CardSum>> PocketChoices(const Deal& deal) {
    std::vector<std::vector<CardSum>> pockets;
    for (CardMask hand : deal.hands) pockets.push_back(HandAnalysis::compose_pockets_combination(hand));
    return pockets;
}

// An Omaha hand takes two hole cards and three of the board. The choices of three are made once
// per board for all players, those of two once per request in PocketChoices.
void AddOmahaBoard(Tally& tally, const std::vector<std::vector<CardSum>>& pockets, const CardSum& board) {
    const std::vector<CardSum> boards = HandAnalysis::compose_boards_combination(board.mask);
    tally.Add([&](size_t i) { return HandAnalysis::get_om_combinations(pockets[i], boards); });
}

}  // namespace

int _res_odd_info::finish_rate() const { return static_cast<int>(std::nearbyint(win_rate + tie_rate)); }

bool HandEvaluator::HO_Calc_Odds(const _s_odds_req& req, _s_odds_res& res) {
    const std::optional<Deal> deal = ReadDeal(req, HandAnalysis::HO_POCKET_COUNT);
    if (!deal) return false;

    std::vector<CardSum> hands;
    // Card sums can be added, so each hand is summed once here and only joined with the board
    // inside the loop.
    for (CardMask hand : deal->hands) hands.push_back(SumOf(hand));
    const HandTables& tables = HandTables::Get();
    Tally tally(hands.size());
    HandAnalysis::Hands(deal->board, deal->seen, HandAnalysis::MAX_BOARD_COUNT, [&](const CardSum& board) {
        tally.Add([&](size_t i) { return tables.Value(board + hands[i]); });
    });
    return tally.Report(req.player_list, res);
}

bool HandEvaluator::OM_Calc_Odds(const _s_odds_req& req, _s_odds_res& res) {
    const std::optional<Deal> deal = ReadDeal(req, HandAnalysis::OM_POCKET_COUNT);
    const size_t board_cards = req.board_card_list.size();
    // Unlike the sampling method, this one takes no board of one or two cards.
    if (!deal || board_cards == 1 || board_cards == 2) return false;

    const auto pockets = PocketChoices(*deal);
    Tally tally(pockets.size());
    HandAnalysis::Hands(deal->board, deal->seen, HandAnalysis::MAX_BOARD_COUNT,
                        [&](const CardSum& board) { AddOmahaBoard(tally, pockets, board); });
    return tally.Report(req.player_list, res);
}

bool HandEvaluator::OM_Calc_Odds_monte(const _s_odds_req& req, _s_odds_res& res, int trials) {
    const std::optional<Deal> deal = ReadDeal(req, HandAnalysis::OM_POCKET_COUNT);
    if (!deal) return false;
    std::vector<CardSum> deck = CardsOf(~deal->seen & kAllCards);
    const size_t missing = HandAnalysis::MAX_BOARD_COUNT - req.board_card_list.size();
    // Keeps the range from i to deck.size() - 1 below from being empty.
    if (deck.size() < missing) return false;

    std::mt19937_64 random(std::random_device{}());
    const auto pockets = PocketChoices(*deal);
    Tally tally(pockets.size());
    for (int trial = 0; trial < trials; ++trial) {
        CardSum board = SumOf(deal->board);
        for (size_t i = 0; i < missing; ++i) {
            // A partial shuffle: card i is drawn from those not yet used in this trial. The deck
            // needn't be put back in order between trials, since each draw is uniform whatever the
            // order.
            std::swap(deck[i], deck[std::uniform_int_distribution<size_t>(i, deck.size() - 1)(random)]);
            board = board + deck[i];
        }
        AddOmahaBoard(tally, pockets, board);
    }
    // With zero trials the tally is empty and the answer is false.
    return tally.Report(req.player_list, res);
}

}  // namespace handeval
