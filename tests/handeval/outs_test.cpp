/*
 * Checks which next cards cost the leader the hand, which ones split it, and what the strongest
 * hand after the next card is. Request makes the leader user 1 and numbers the opponents from 2,
 * and the answer has a row for each opponent. Outs are compared as text, so their order counts as
 * much as the cards. Bad outs requests must be refused with the result left empty.
 */
#include <gtest/gtest.h>

#include "handeval/hand_evaluator.h"
#include "tests/handeval/cards_text.h"

namespace handeval {
namespace {

using Suits = std::vector<HandAnalysis::CARD_SHAPE>;

_s_outs_req Request(const std::string& leader, const std::vector<std::string>& opponents,
                    const std::string& board, const std::string& dead = "") {
    _s_outs_req req{Cards(board), {}, Cards(dead), {1, Cards(leader)}};
    for (const std::string& hand : opponents)
        req.player_list.push_back({int64_t(req.player_list.size()) + 2, Cards(hand)});
    return req;
}

TEST(Outs, CardsAndSuitsThatTurnTheGame) {
    struct Case {
        _s_outs_req req;
        std::string lose;
        Suits lose_flushes;
        std::string tie;
        Suits tie_flushes;
    };
    // In the third case a ten or a five completes a straight on the board for both players, while
    // a three pairs only the opponent. In the fourth the opponent leads with ace high, and the
    // cards listed are those that pair him or the board.
    const Case cases[] = {
        // The dead nine is no out; three eights come before two nines.
        {Request("As Ad", {"9c 8c"}, "9d 5h 2s Kh", "9h"), "8d 8h 8s 9s", {}, "", {}},
        // A flush counts as its suit, not as cards.
        {Request("As Ad", {"Kh 8h"}, "5h 2h Ts 3c"), "", {HandAnalysis::Hearts}, "", {}},
        // The board's own straight is split.
        {Request("As Kd", {"Ac 3h"}, "9d 8h 7s 6c"), "3c 3d 3s", {}, "Tc Td Th Ts 5c 5d 5h 5s", {}},
        // Already ahead: what only is a kicker (Queen, Ten, ...) is no out.
        {Request("6c 4d", {"Ah Kh"}, "Jc 9d 8s 2h"),
         "Ac Ad As Kc Kd Ks Jd Jh Js 9c 9h 9s 8c 8d 8h 2c 2d 2s",
         {},
         "",
         {}},
        // Before the flop only the cards that make sets are named.
        {Request("As Ad", {"7c 6c"}, ""), "7d 7h 7s 6d 6h 6s", {HandAnalysis::Clubs}, "", {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(Text(c.req.player_list[0].card_list) + " on " + Text(c.req.board_card_list));
        _s_outs_res res;
        ASSERT_TRUE(HandEvaluator::HO_Calc_Outs(c.req, res));
        ASSERT_EQ(res.res_outs_list.size(), 1u);
        const _res_outs_info& outs = res.res_outs_list[0];
        EXPECT_EQ(outs.user_no, 2);
        EXPECT_EQ(Text(outs.lose_outs), c.lose);
        EXPECT_EQ(outs.lose_flush_types, c.lose_flushes);
        EXPECT_EQ(Text(outs.tie_outs), c.tie);
        EXPECT_EQ(outs.tie_flush_types, c.tie_flushes);
    }
}

// A seven gives both opponents kings and sevens, and the king of spades gives both three kings.
// They tie with each other yet both beat the aces, so each row has all three cards.
TEST(Outs, OpponentsThatSplitAboveTheLeaderBothBeatHim) {
    _s_outs_res res;
    ASSERT_TRUE(HandEvaluator::HO_Calc_Outs(Request("As Ad", {"Kc 7c", "Kd 7d"}, "Kh 8s 4s 2h"), res));
    ASSERT_EQ(res.res_outs_list.size(), 2u);
    for (const _res_outs_info& outs : res.res_outs_list) EXPECT_EQ(Text(outs.lose_outs), "7h 7s Ks");
}

TEST(Outs, BadInputIsRefused) {
    // These pairs share no card with the leader or the board, so only their number can be the
    // reason for refusal.
    const std::vector<std::string> nine{"2c 2d", "3c 3d", "4c 4d", "5c 5d", "6c 6d",
                                        "7c 7d", "8c 8d", "9c 9d", "Tc Td"};
    const std::pair<const char*, _s_outs_req> cases[] = {
        {"no leader", Request("", {"Kc Kd"}, "Ah 8s 4s")},
        {"no opponent", Request("As Ad", {}, "Ah 8s 4s")},
        {"nine opponents", Request("As Ad", nine, "Ah 8s 4s")},
        {"full board", Request("As Ad", {"Kc Kd"}, "Ah 8s 4s 2c 3c")},
        {"board of two", Request("As Ad", {"Kc Kd"}, "Ah 8s")},
        {"leader's card on the board", Request("As Ad", {"Kc Kd"}, "As 8s 4s")},
        {"one card in two hands", Request("As Ad", {"Kc Kd", "Kc 2d"}, "Ah 8s 4s")},
    };
    for (const auto& [what, req] : cases) {
        _s_outs_res res;
        EXPECT_FALSE(HandEvaluator::HO_Calc_Outs(req, res)) << what;
        EXPECT_TRUE(res.res_outs_list.empty()) << what;
    }
}

// The rate belongs to the strongest category that one card can make, not to the likeliest. In the
// first case only Ts of 47 unseen cards makes the royal flush, and 10000 / 47 is cut to 212. In
// the second, two dead hearts leave 7 among 45 cards, or 1555. In the third the four aces are
// already there, so every card counts.
TEST(BestDraw, StrongestHandOfTheNextCardAndItsRate) {
    const std::tuple<const char*, const char*, const char*, int, int> cases[] = {
        {"As Ks", "Qs Js 2d", "", CX_PKHAND_ROYALFLUSH, 10000 / 47},
        {"Ah 7h", "Kh 2h 9c", "3h 4h", CX_PKHAND_FLUSH, 7 * 10000 / 45},
        {"As Ad", "Ah Ac 2d", "", CX_PKHAND_FOURCARD, 10000},
    };
    for (const auto& [pocket, board, dead, category, rate] : cases) {
        _s_best_draw_res res;
        ASSERT_TRUE(HandEvaluator::HO_Calc_Best_Draw({Cards(pocket), Cards(board), Cards(dead)}, res));
        EXPECT_EQ(res.dwResult, category) << pocket;
        EXPECT_EQ(res.rate, rate) << pocket;
    }
    // Refused in turn: one hole card, a hole card on the board, a dead hole card and a full board.
    _s_best_draw_res res;
    EXPECT_FALSE(HandEvaluator::HO_Calc_Best_Draw({Cards("As"), Cards("Ah Ac 2d"), {}}, res));
    EXPECT_FALSE(HandEvaluator::HO_Calc_Best_Draw({Cards("As Ks"), Cards("Ah As 2d"), {}}, res));
    EXPECT_FALSE(HandEvaluator::HO_Calc_Best_Draw({Cards("As Ks"), Cards("Ah Ac 2d"), Cards("Ks")}, res));
    EXPECT_FALSE(HandEvaluator::HO_Calc_Best_Draw({Cards("As Ks"), Cards("Ah Ac 2d 3d 4d"), {}}, res));
}

}  // namespace
}  // namespace handeval
