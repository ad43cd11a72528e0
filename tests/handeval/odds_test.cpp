/*
 * Checks the hold'em and Omaha odds against a plain count over the boards that can still come.
 * Request builds the input from card text, SlowOdds deals out the cards that Unseen leaves and
 * lets the slow ranker pick the winners, and ExpectOdds compares row by row. Rates run from 0 to
 * 10000, with wins and shared pots counted apart. Other cases rest on symmetry, a full board or
 * refused input instead of a slow count.
 */
#include <gtest/gtest.h>

#include <random>

#include "handeval/hand_evaluator.h"
#include "tests/handeval/cards_text.h"
#include "tests/handeval/slow_ranker.h"

namespace handeval {
namespace {

// Numbers the players 100, 101 and so on in the order of their hands, which ExpectOdds relies on
// to match rows with rates.
_s_odds_req Request(const std::vector<std::string>& hands, const std::string& board = "",
                    const std::string& dead = "") {
    _s_odds_req req{Cards(board), {}, Cards(dead)};
    for (const std::string& hand : hands)
        req.player_list.push_back({int64_t(100 + req.player_list.size()), Cards(hand)});
    return req;
}

std::vector<int> Unseen(const _s_odds_req& req) {
    std::set<int> seen(req.board_card_list.begin(), req.board_card_list.end());
    seen.insert(req.dead_card_list.begin(), req.dead_card_list.end());
    for (const auto& player : req.player_list) seen.insert(player.card_list.begin(), player.card_list.end());
    std::vector<int> unseen;
    for (int card = 0; card < 52; ++card) {
        if (!seen.contains(card)) unseen.push_back(card);
    }
    return unseen;
}

using Value = std::function<uint32_t(const std::vector<int>& hand, const std::vector<int>& board)>;

// Win and tie rates in the plainest way.
std::vector<std::pair<double, double>> SlowOdds(const _s_odds_req& req, const Value& value_of) {
    std::vector<std::pair<double, double>> rates(req.player_list.size());
    // With five cards on the board Choices returns one empty choice, so the given board is still
    // scored once.
    const auto arrivals = slow::Choices(Unseen(req), 5 - req.board_card_list.size());
    for (std::vector<int> board : arrivals) {
        board.insert(board.end(), req.board_card_list.begin(), req.board_card_list.end());
        std::vector<uint32_t> values;
        for (const auto& player : req.player_list) values.push_back(value_of(player.card_list, board));
        const uint32_t best = *std::max_element(values.begin(), values.end());
        const auto winners = std::count(values.begin(), values.end(), best);
        for (size_t i = 0; i < values.size(); ++i) {
            // Each board is worth 10000 / arrivals.size(), shared evenly by its winners. With 42
            // boards a sole winner gains about 238.1 in wins, and two that split gain about 119.05
            // each in ties.
            if (values[i] == best)
                (winners == 1 ? rates[i].first : rates[i].second) += 10000.0 / winners / arrivals.size();
        }
    }
    return rates;
}

void ExpectOdds(const _s_odds_res& res, const std::vector<std::pair<double, double>>& rates,
                double tolerance) {
    ASSERT_EQ(res.res_odd_list.size(), rates.size());
    for (size_t i = 0; i < rates.size(); ++i) {
        EXPECT_EQ(res.res_odd_list[i].user_no, int64_t(100 + i));
        EXPECT_NEAR(res.res_odd_list[i].win_rate, rates[i].first, tolerance);
        EXPECT_NEAR(res.res_odd_list[i].tie_rate, rates[i].second, tolerance);
    }
}

TEST(Odds, HoldemAgreesWithSlowCount) {
    const Value value = [](std::vector<int> hand, const std::vector<int>& board) {
        hand.insert(hand.end(), board.begin(), board.end());
        return slow::Best(hand);
    };
    // The first request leaves 42 unseen cards for one place. The second, with three dead cards,
    // leaves 42 for two places, which makes 861 boards.
    for (const _s_odds_req& req : {Request({"As Kd", "Ac Kh", "7h 7d"}, "2h 7c Kc 4h"),
                                   Request({"As Kd", "Ac Kh"}, "2h 9h Tc", "Qd Jd 3c")}) {
        _s_odds_res res;
        ASSERT_TRUE(HandEvaluator::HO_Calc_Odds(req, res));
        ExpectOdds(res, SlowOdds(req, value), 1e-6);
    }
}

TEST(Odds, OmahaExactAndSampledAgreeWithSlowCount) {
    // Sixteen cards are known, so 36 remain for two places and the exact count covers 630 boards.
    const _s_odds_req req = Request({"As Ad Kh 4c", "9h 8h 7d 6c", "Qs Qd Jh 2c"}, "Th 7h 2d", "3s");
    const auto rates = SlowOdds(req, slow::BestOmaha);
    _s_odds_res res;
    ASSERT_TRUE(HandEvaluator::OM_Calc_Odds(req, res));
    ExpectOdds(res, rates, 1e-6);
    // Six standard deviations.
    ASSERT_TRUE(HandEvaluator::OM_Calc_Odds_monte(req, res, 10'000));
    // A rate near one half has a standard deviation of sqrt(0.25 / 10000) = 0.005, which is 50 on
    // this scale, hence 300. The exact count already filled this result, so its rows must be
    // replaced, not added to.
    ExpectOdds(res, rates, 300);
}

// The hands swap when spades trade places with diamonds and hearts with clubs, so both must have
// equal rates. Wins and shared pots add up to 10000 over the two players, which leaves 5000 for
// each.
TEST(Odds, HoldemBeforeTheFlop) {
    _s_odds_res res;
    ASSERT_TRUE(HandEvaluator::HO_Calc_Odds(Request({"As Kh", "Ad Kc"}), res));
    const _res_odd_info& first = res.res_odd_list[0];
    const _res_odd_info& second = res.res_odd_list[1];
    EXPECT_DOUBLE_EQ(first.win_rate, second.win_rate);
    EXPECT_GT(first.win_rate, 0);
    EXPECT_DOUBLE_EQ(first.tie_rate, second.tie_rate);
    EXPECT_NEAR(first.win_rate + first.tie_rate, 5000, 1e-6);
}

// The first two hands both make a pair of aces with the same kickers and the third is weaker, so
// the one board splits 5000 to 5000. The added low pairs make four card hands without changing
// that.
TEST(Odds, FullBoardIsWonLostOrSplit) {
    for (auto calc : {HandEvaluator::HO_Calc_Odds, HandEvaluator::OM_Calc_Odds}) {
        const bool omaha = calc == HandEvaluator::OM_Calc_Odds;
        const std::string rest = omaha ? " 2c 2d" : "", rest2 = omaha ? " 2h 2s" : "",
                          rest3 = omaha ? " 3c 3d" : "";
        _s_odds_res res;
        ASSERT_TRUE(calc(Request({"As 5h" + rest, "Ad 5c" + rest2, "8h 6d" + rest3}, "Ah Ks Qd 9c 7h"), res));
        ExpectOdds(res, {{0, 5000}, {0, 5000}, {0, 0}}, 1e-9);
    }
}

// The finish rate is win plus tie. These sums end in exactly .5, and rounding halves up would give
// 2451 and 5001 for the first and last.
TEST(Odds, FinishRateRoundsHalvesToEven) {
    for (auto [rate, rounded] : {std::pair(2450.5, 2450), {2451.5, 2452}, {4999.5, 5000}, {5000.5, 5000}})
        EXPECT_EQ((_res_odd_info{1, rate - 100, 100}.finish_rate()), rounded);
}

TEST(Odds, BadInputIsRefusedAndLeavesTheResult) {
    const auto holdem = HandEvaluator::HO_Calc_Odds;
    const auto omaha = HandEvaluator::OM_Calc_Odds;
    const auto sampled = [](const _s_odds_req& req, _s_odds_res& res) {
        return HandEvaluator::OM_Calc_Odds_monte(req, res, 10);
    };
    const auto no_trials = [](const _s_odds_req& req, _s_odds_res& res) {
        return HandEvaluator::OM_Calc_Odds_monte(req, res, 0);
    };
    struct Case {
        const char* what;
        std::function<bool(const _s_odds_req&, _s_odds_res&)> calc;
        _s_odds_req req;
    };
    const _s_odds_req good = Request({"As Ad", "Ks Kd"}, "2c 3c 4c");
    const _s_odds_req good_omaha = Request({"As Ad 9c 9d", "Ks Kd 8c 8d"}, "2c 3c 4c");
    const auto with_board = [](_s_odds_req req, const char* board) {
        req.board_card_list = Cards(board);
        return req;
    };
    _s_odds_req unknown = good;
    unknown.player_list[1].card_list[0] = 52;
    _s_odds_req negative = good;
    negative.board_card_list[0] = -5;
    // Two hands leave 48 cards. With 44 of them dead only 4 remain for the 5 places of an empty
    // board.
    _s_odds_req nearly_all_dead = Request({"As Ad", "Ks Kd"});
    nearly_all_dead.dead_card_list = Unseen(nearly_all_dead);
    nearly_all_dead.dead_card_list.resize(44);
    const Case cases[] = {
        {"one hand", holdem, Request({"As Ad"})},
        {"ten hands", holdem,
         Request({"As Ad", "Ks Kd", "Qs Qd", "Js Jd", "Ts Td", "9s 9d", "8s 8d", "7s 7d", "6s 6d", "5s 5d"})},
        {"no hole cards", holdem, Request({"As Ad", ""})},
        {"three hole cards", holdem, Request({"As Ad", "Ks Kd Kc"})},
        {"doubled hole card", holdem, Request({"As Ad", "Ks Ks"})},
        {"unknown card", holdem, unknown},
        {"negative card", holdem, negative},
        {"card in two hands", holdem, Request({"As Ad", "Ad Kd"})},
        {"card in hand and on the board", holdem, with_board(good, "2c 3c Kd")},
        {"card on the board and dead", holdem, Request({"As Ad", "Ks Kd"}, "2c 3c 4c", "3c")},
        {"card in hand and dead", holdem, Request({"As Ad", "Ks Kd"}, "", "Ks")},
        {"doubled board card", holdem, with_board(good, "2c 3c 3c")},
        {"six board cards", holdem, with_board(good, "2c 3c 4c 5c 6c 7c")},
        {"too few cards left", holdem, nearly_all_dead},
        {"hold'em hands", omaha, good},
        {"board of one", omaha, with_board(good_omaha, "2c")},
        {"board of two", omaha, with_board(good_omaha, "2c 3c")},
        {"card in hand and on the board", omaha, with_board(good_omaha, "2c 3c 9d")},
        {"hold'em hands", sampled, good},
        {"six board cards", sampled, with_board(good_omaha, "2c 3c 4c 5c 6c 7c")},
        {"no trials", no_trials, good_omaha},
    };
    for (const Case& c : cases) {
        // Starts with one row, so that a refused call which cleared or filled the list would show.
        _s_odds_res res{{{7, 1, 2}}};
        EXPECT_FALSE(c.calc(c.req, res)) << c.what;
        EXPECT_EQ(res.res_odd_list.size(), 1u) << c.what;
    }
    _s_odds_res res;
    // Hold'em takes a board of two and the sampled Omaha count a board of one, though the exact
    // Omaha count refused both sizes above.
    EXPECT_TRUE(holdem(with_board(good, "2c 3c"), res));
    EXPECT_TRUE(sampled(with_board(good_omaha, "2c"), res));
}

}  // namespace
}  // namespace handeval
