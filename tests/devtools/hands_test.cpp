/*
 * Hands are written as short texts such as "Kh As", which small helpers turn into cards, into the
 * numbers that the analysis takes, and back into text. The calculator's cases compare the kind of
 * hand and also the five cards in their order. Random deals then set it against the evaluator of
 * the table, for two and for four hole cards. The last tests ask the analysis how two players
 * stand on a board, and which cards earlier runs have used up.
 */
#include <gtest/gtest.h>

#include "devtools/hands/hand_analysis_manager.h"
#include "devtools/hands/hand_calculator.h"
#include "devtools/hands/test_card_deck_manager.h"
#include "engine/core/member.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace devtools {
namespace {

using Cards = HandCalculator::Cards;
using table::CardDefine::Hands;

// TakePart cuts the front part off `text`, which is what ends the loop.
Cards Read(std::string_view text) {
    Cards cards;
    while (!text.empty()) cards.push_back(table::Card(engine::TakePart(text, ' ')));
    return cards;
}

std::vector<int> Values(const Cards& cards) {
    std::vector<int> values;
    for (const table::Card& card : cards) values.push_back(card.Value());
    return values;
}

// The way back from Read: one space between cards, none at the ends, and an empty text for no
// cards.
std::string Text(const Cards& cards) {
    std::string text;
    for (const table::Card& card : cards) text += (text.empty() ? "" : " ") + card.ToString();
    return text;
}

// The cards that make the hand come first and the kickers after them, high to low. A run goes
// downwards, and the Ace stands last where it counts as one. Of three pairs the lowest is broken
// up for the kicker: 5c beats 2h, but Ah beats 5c. Fewer than five cards are judged too.
TEST(HandCalculator, FindsTheBestFiveInReadingOrder) {
    const std::tuple<const char*, Hands, const char*> cases[] = {
        {"Kh As Ks Qs Ad Js Ts", Hands::RoyalStraightFlush, "As Ks Qs Js Ts"},
        // A longer run of mixed suits lies above it.
        {"Ah Kd Qs Js Ts 9s 8s", Hands::StraightFlush, "Qs Js Ts 9s 8s"},
        {"Ks Qh Qs Js Ts 9s", Hands::StraightFlush, "Ks Qs Js Ts 9s"},
        {"Ad 2d 3d 4d 5d Kc", Hands::StraightFlush, "5d 4d 3d 2d Ad"},
        {"9c 9d 9h 9s 2c Ah", Hands::FourOfaKind, "9c 9d 9h 9s Ah"},
        {"7c 7d 7h 5c 5d 5h 2s", Hands::FullHouse, "7c 7d 7h 5c 5d"},
        {"Ah Kd Js 9s 7s 4s 2s", Hands::Flush, "Js 9s 7s 4s 2s"},
        {"Ah Kd Qs Jc Ts", Hands::Straight, "Ah Kd Qs Jc Ts"},
        {"Ah 2d 3s 4c 5s", Hands::Straight, "5s 4c 3s 2d Ah"},
        {"Kh Ad 2s 3c 4s", Hands::HighCard, "Ad Kh 4s 3c 2s"},  // a run ends at the Ace
        {"9c 9d 7h 7s 5c 5d 2h", Hands::TwoPair, "9c 9d 7h 7s 5c"},
        {"9c 9d 7h 7s 5c 5d Ah", Hands::TwoPair, "9c 9d 7h 7s Ah"},
        {"2c 2d", Hands::OnePair, "2c 2d"},
    };
    for (const auto& [cards, hand, best] : cases) {
        // New for each case, so that no cards of the case before can be left in it.
        Cards found;
        EXPECT_EQ(HandCalculator::GetHands(Read(cards), found), hand) << cards;
        EXPECT_EQ(Text(found), best);
    }
}

// Exactly two cards come from the hand and three from the board. So Ah with four hearts on the
// board is no flush, and 6d 2s with 5d 4s 3d is a straight. In the last case three hole cards give
// no hand at all, though two and three could be picked.
TEST(HandCalculator, UsesTwoHoleCardsInOmaha) {
    const std::tuple<const char*, const char*, Hands, const char*> cases[] = {
        {"Ks Kh 5d 3c", "7c 7d Qh 9s 2h", Hands::TwoPair, "Ks Kh 7c 7d Qh"},
        {"Ks 7s 4d 5c", "Kh 7h 9c 3d 2c", Hands::TwoPair, "Ks Kh 7s 7h 9c"},
        // The board's trips take both kickers from the hand.
        {"9h 8c 7d 6s", "4c 4d 4h Ts 2c", Hands::ThreeOfaKind, "4c 4d 4h 9h 8c"},
        {"6d 6s 4d 2s", "3d Qc Ac 5d 4s", Hands::Straight, "6d 5d 4s 3d 2s"},
        // Four hearts on the board need two of the hand.
        {"Ah Kc 4c 3d", "Th 9h 8h 2h 5c", Hands::HighCard, "Ah Kc Th 9h 8h"},
        {"As Ks Qs", "Js Ts 2c", Hands::None, ""},
    };
    for (const auto& [hole, board, hand, best] : cases) {
        Cards found;
        EXPECT_EQ(HandCalculator::GetOmahaHands(Read(hole), Read(board), &found), hand) << hole;
        EXPECT_EQ(Text(found), best);
    }
}

// With other cards on the board they would make more.
TEST(HandCalculator, FindsTheBestPairsOfTwoHoleCards) {
    const Cards board = Read("7c 7d Qh 9s 2h");
    EXPECT_EQ(Text(HandCalculator::GetOmahaTwoPair(Read("Ks Kh"), board)), "Ks Kh 7c 7d Qh");
    // The board's sevens are the one pair here, so there is no second and the answer is empty.
    EXPECT_EQ(Text(HandCalculator::GetOmahaTwoPair(Read("Ks 3c"), board)), "");
    // Both hole cards have to be in: beside the sevens and Ks the board may add one card, Qh, and
    // 3c takes the last place although 9s is higher.
    EXPECT_EQ(Text(HandCalculator::GetOmahaOnePair(Read("Ks 3c"), board)), "7c 7d Ks Qh 3c");
    EXPECT_EQ(Text(HandCalculator::GetOmahaOnePair(Read("Ks 3c"), Read("7c 8d Qh 9s 2h"))), "");
}

// Both were written apart from each other.
TEST(HandCalculator, AgreesWithTheTablesEvaluator) {
    engine::World world;
    const auto deck = TestCardDeckManager::Instance();
    const auto deal = [&](int count) {
        Cards cards;
        while (count-- > 0) cards.push_back(deck->GetCard());
        return cards;
    };
    for (int round = 0; round < 500; ++round) {
        // A round takes nine cards, so 500 rounds would need 4,500 without this.
        deck->Reset();
        // One deal serves both games: the first two hole cards with the board make the seven cards
        // of Hold'em, all four are the hand in Omaha.
        const Cards hole = deal(4), board = deal(5), two(hole.begin(), hole.begin() + 2);
        Cards seven = two, best, best_in_omaha;
        seven.insert(seven.end(), board.begin(), board.end());
        const Hands hand = HandCalculator::GetHands(seven, best);
        const Hands in_omaha = HandCalculator::GetOmahaHands(hole, board, &best_in_omaha);

        // Keeps the kind of hand from the evaluator's result and leaves out the ranks in it, as
        // GetHands doesn't tell them either.
        const auto hand_of = [](const handeval::_s_rank_res& rank) {
            return Hands(table::TableCommonFuction::GetHandIndex(packets::_e_pkhand(rank.dwResult)));
        };
        // The full worth, with ranks and kickers. Two choices of five that differ just in the suit
        // of a kicker are worth the same, so neither side has to pick the same cards.
        const auto worth = [](const Cards& cards) {
            return handeval::HandAnalysis::Evaluate(
                handeval::HandEvaluator::to_lib_card_masks(Values(cards)));
        };
        EXPECT_EQ(hand, hand_of(HandAnalysisManager::GetHand(Values(two), Values(board)))) << Text(seven);
        // The five that were picked must be worth as much as all seven. A wrong kicker fails here,
        // though the kind of hand above would still agree.
        EXPECT_EQ(worth(best), worth(seven)) << Text(seven);
        const auto rank = HandAnalysisManager::GetHand(Values(hole), Values(board));
        EXPECT_EQ(in_omaha, hand_of(rank)) << Text(hole) << " on " << Text(board);
        // The right kind of hand could also come from a forbidden choice, such as four cards of
        // the board. This looks at the cards themselves.
        EXPECT_TRUE(HandCalculator::IsContainTwoHoleCards(hole, best_in_omaha)) << Text(best_in_omaha);
    }
}

// The leader is player 7 and the other is player 8. The lists in the outlook name players by these
// numbers.
HandOutlook OutlookOf(const char* leader, const char* other, const char* board) {
    return HandAnalysisManager::GetOutlook({{7, Values(Read(leader))}, {8, Values(Read(other))}},
                                           Values(Read(board)));
}

TEST(HandAnalysis, SaysWhoNeedsOneCardTwoCardsOrAnotherHand) {
    using Players = std::vector<int64_t>;
    // After the cards come the players who need two more cards, then those whom nothing helps.
    // Whoever can win with a single card is in neither list.
    const std::tuple<const char*, const char*, Players, Players> cases[] = {
        {"8h 9h", "Kd 7c 2h", {8}, {}},     // two more hearts
        {"8h 9h", "Kd 7h 2h", {}, {}},      // one is enough
        {"7s 8c", "Ah Kc 2d", {}, {8}},     // against three Aces nothing helps
        {"8h 9h", "Kd 7c 2h 3s", {}, {8}},  // only one card comes
    };
    for (const auto& [other, board, runner_runner, dead] : cases) {
        // The leader gets the pair that makes trips with the board's first card, Ah or Kd. A new
        // case has to begin its board with one of these, and must not use the leader's own cards
        // again.
        const HandOutlook outlook = OutlookOf(board[0] == 'A' ? "As Ad" : "Ks Kh", other, board);
        EXPECT_EQ(outlook.runnerRunner, runner_runner) << other << " on " << board;
        EXPECT_EQ(outlook.drawingDead, dead) << other << " on " << board;
    }
    // Both play A K J 9 7, so the pot is split. An outlook without players, as below, is no split.
    EXPECT_TRUE(HandAnalysisManager::CheckSplit(OutlookOf("As Kd", "Ac Kh", "2c 7d 9s 3h Jc").equity));
    EXPECT_FALSE(HandAnalysisManager::CheckSplit(HandOutlook().equity));
    EXPECT_EQ(OutlookOf("As Kd Qs Jd", "2c 3c 4d 5d", "Ah Kh 7s").equity.res_odd_list.size(), 2u);
    EXPECT_TRUE(HandAnalysisManager::GetOutlook({{7, {0, 1}}}, {}).outs.res_outs_list.empty());
}

TEST(HandAnalysis, CardsOfEarlierRunsCantComeAgain) {
    table::TableInfo record;
    const char* boards[] = {"2c 3c 4c 5c 6c", "2c 3c 4c 7d 8d"};
    for (int board = 0; board < 2; ++board) {
        // The place counts on from the first card of the flop through turn and river.
        int place = table::TableInfo::Flop1;
        for (const table::Card& card : Read(boards[board]))
            record.AddCommunityCards(board, place++, card.mNumber, card.mSuit);
    }
    packets::P_RIT_Result_INFO runs;
    runs.handDataList.emplace_back().bCardList.resize(2);
    std::vector<int> dead;
    HandAnalysisManager::FilteringDeadCard(2, dead, record, &runs);
    // The turn and river of both boards, in the order of the boards. The flop 2c 3c 4c, which both
    // share, isn't among them.
    EXPECT_EQ(dead, Values(Read("5c 6c 7d 8d")));
    // Emptied first, so that what is found below can only come from the second call.
    dead.clear();
    HandAnalysisManager::FilteringDeadCard(0, dead, record, &runs);
    EXPECT_TRUE(dead.empty());
}

}  // namespace
}  // namespace devtools
