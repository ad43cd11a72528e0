/*
 * Checks the evaluator against the slow ranker on sampled hands, against the known counts of all
 * five card hands, and against written out values. The rank tests go through CheckRanks, which
 * runs a hold'em or Omaha function over a table of RankCase. Card numbers start with the ace as 0,
 * while the ranks inside evaluator values run from 0 for a deuce to 12 for an ace.
 */
#include <gtest/gtest.h>

#include <numeric>
#include <random>

#include "handeval/hand_evaluator.h"
#include "tests/handeval/cards_text.h"
#include "tests/handeval/slow_ranker.h"

namespace handeval {
namespace {

std::vector<int> Deck() {
    std::vector<int> deck(kCards);
    std::iota(deck.begin(), deck.end(), 0);
    return deck;
}

TEST(Evaluate, AgreesWithSlowRankerOnSampledHands) {
    std::mt19937 random(1);
    std::vector<int> deck = Deck();
    std::array<int, 9> types{};
    // The term i % 3 gives hands of five, six and seven cards in turn, 20,000 of each.
    for (int i = 0; i < 60'000; ++i) {
        std::shuffle(deck.begin(), deck.end(), random);
        const std::vector<int> hand(deck.begin(), deck.begin() + 5 + i % 3);
        const uint32_t value = HandAnalysis::Evaluate(HandEvaluator::to_lib_card_masks(hand));
        ASSERT_EQ(value, slow::Best(hand)) << Text(hand);
        ++types[HandAnalysis::GET_HandType(value)];
    }
    // Without this, a sample that lacks a category would pass without having tested it.
    for (int count : types) EXPECT_GT(count, 0);
}

// The counts run from high card to straight flush and add up to 2,598,960, the ways to choose 5 of
// 52 cards. The last one, 40, includes the four royal flushes.
TEST(Evaluate, CountsAllFiveCardHands) {
    std::array<int, 9> types{};
    HandAnalysis::Hands(0, 0, 5, [&](const CardSum& hand) {
        ++types[HandAnalysis::GET_HandType(HandTables::Get().Value(hand))];
    });
    EXPECT_EQ(types, (std::array{1'302'540, 1'098'240, 123'552, 54'912, 10'200, 5'108, 3'744, 624, 40}));
}

// The top byte is the type, and the ranks follow as hex digits from bit 16 down. Kings and tens
// with an ace are 2, B, 8, C, or 0x020B8C00; the third pair is dropped. In the last case a
// queen-high straight flush must beat the ace-high straight.
TEST(Evaluate, KnownValues) {
    const std::pair<const char*, uint32_t> cases[] = {
        {"As Ks Qs Js Ts 2c 3d", 0x080C0000}, {"Ac 2d 3h 4s 5c 9d Jh", 0x04030000},
        {"Kc Kd Tc Th As 5d 5h", 0x020B8C00}, {"Ac Ad Kh Qs Jc 4d 6h", 0x010CBA90},
        {"Ac Kd Th 8s 6c 4d 3h", 0x000CB864}, {"4c 4d 4h 3c 3d 3h Ts", 0x06021000},
        {"8c 8d 8h 8s Ac Kd 3h", 0x0706C000}, {"Ac Kc Qd Jd Td 9d 8d", 0x080A0000},
    };
    for (const auto& [cards, value] : cases)
        EXPECT_EQ(HandAnalysis::Evaluate(HandEvaluator::to_lib_card_masks(Cards(cards))), value) << cards;
}

struct RankCase {
    const char* pocket;
    const char* board;
    _e_pkhand category;
    const char* made;  // the best five in display order
    // Card numbers, ace 0 to king 12, of what names the hand: both pairs with the higher first,
    // only the triple of a full house, or the top card of a straight or flush. Aces and kings give
    // {0, 12}.
    std::vector<int> numbers;
};

void CheckRanks(bool (*rank)(const _s_rank_req&, _s_rank_res&), const std::vector<RankCase>& cases) {
    _s_rank_res res;  // one for all: nothing of an earlier hand may stay
    for (const RankCase& c : cases) {
        SCOPED_TRACE(std::string(c.pocket) + " | " + c.board);
        ASSERT_TRUE(rank({Cards(c.pocket), Cards(c.board)}, res));
        EXPECT_EQ(res.dwResult, c.category);
        EXPECT_EQ(Text(res.cCardMade), c.made);
        EXPECT_EQ(res.cCardMadeNumber, c.numbers);
        EXPECT_EQ(res.cTop, res.cCardMade[0]);
    }
}

// Of two triples the higher leads and the lower gives the pair, and a triple of fives goes before
// a pair of kings. The ace of a five-high straight comes last, so cTop is the five.
TEST(Rank, Holdem) {
    CheckRanks(HandEvaluator::HO_Calc_Rank,
               {
                   {"9c 9s", "", CX_PKHAND_ONEPAIR, "9s 9c", {8}},
                   {"Kc Ah", "", CX_PKHAND_NONE, "Ah Kc", {0}},
                   {"As 2d", "Ts Ks 3c Js Qs", CX_PKHAND_ROYALFLUSH, "As Ks Qs Js Ts", {0}},
                   {"Ah 2h", "4h 5h 3h Ks Kd", CX_PKHAND_STRAIGHTFLUSH, "5h 4h 3h 2h Ah", {4}},
                   {"8c 8d", "8h 8s Ac Ad Ah", CX_PKHAND_FOURCARD, "8s 8h 8d 8c Ac", {7}},
                   {"4c 4d", "4h 3c 3d 3h Ts", CX_PKHAND_FULLHOUSE, "4h 4d 4c 3h 3d", {3}},
                   {"2h 9h", "Ah 7h 4h Kh Qs", CX_PKHAND_FLUSH, "Ah Kh 9h 7h 4h", {0}},
                   {"9c 8d", "7h 6c 5s 9s 9d", CX_PKHAND_STRAIGHT, "9s 8d 7h 6c 5s", {8}},
                   {"7c 7d", "7s Ac 2d Jh 4s", CX_PKHAND_THREECARD, "7s 7d 7c Ac Jh", {6}},
                   {"Kc Kd", "Tc Th 5s 5d 5c", CX_PKHAND_FULLHOUSE, "5s 5d 5c Kd Kc", {4}},
                   {"Ac Ad", "Kc Kd Qh Qs 2c", CX_PKHAND_TWOPAIR, "Ad Ac Kd Kc Qh", {0, 12}},
               });
}

// The made five come first and the spare card last. Each entry of cCardOrgPos is the input place
// of the arranged card: 9s leads and stood at 2, 2c ends and stood at 0.
TEST(Rank, HoldemListsAllCardsWithTheirPlaces) {
    _s_rank_res res;
    ASSERT_TRUE(HandEvaluator::HO_Calc_Rank({Cards("2c 9d"), Cards("9s Kd 5h 3c")}, res));
    EXPECT_EQ(Text(res.cCard), "2c 9d 9s Kd 5h 3c");
    EXPECT_EQ(Text(res.cCardArrange), "9s 9d Kd 5h 3c 2c");
    EXPECT_EQ(res.cCardOrgPos, (std::vector{2, 1, 3, 4, 5, 0}));
}

// So a single heart in the hand makes no flush, four aces in the hand count as one pair, and four
// nines on the board give only three to a full house.
TEST(Rank, OmahaTakesTwoOfTheHandAndThreeOfTheBoard) {
    CheckRanks(HandEvaluator::OM_Calc_Rank,
               {
                   {"Ah Kc 8d 2s", "Qh 9h 5h 7c 3s", CX_PKHAND_NONE, "Ah Kc Qh 9h 7c", {0}},
                   {"Ah Kh 8d 2s", "Qh 9h 5h 7c 3s", CX_PKHAND_FLUSH, "Ah Kh Qh 9h 5h", {0}},
                   {"Ac Ad Ah As", "Kc 7d 2h", CX_PKHAND_ONEPAIR, "As Ah Kc 7d 2h", {0}},
                   {"Kc Kd 4h 2s", "9c 9d 9h 9s 3c", CX_PKHAND_FULLHOUSE, "9s 9h 9d Kd Kc", {8}},
                   {"Kc Kd 4h 2s", "Qc Qd 9h 5s", CX_PKHAND_TWOPAIR, "Kd Kc Qd Qc 9h", {12, 11}},
               });
}

TEST(Rank, BadInputIsRefusedAndLeavesTheResult) {
    using Rank = bool (*)(const _s_rank_req&, _s_rank_res&);
    const std::tuple<Rank, std::vector<int>, std::vector<int>> cases[] = {
        {HandEvaluator::HO_Calc_Rank, {}, {}},
        {HandEvaluator::HO_Calc_Rank, {1, 2}, {3, 4, 5, 6, 7, 8}},
        {HandEvaluator::HO_Calc_Rank, {1, 2}, {3, 4, 2}},
        {HandEvaluator::HO_Calc_Rank, {1, 52}, {3, 4, 5}},
        {HandEvaluator::HO_Calc_Rank, {1, -1}, {3, 4, 5}},
        {HandEvaluator::OM_Calc_Rank, {1, 2, 3}, {4, 5, 6}},
        {HandEvaluator::OM_Calc_Rank, {1, 2, 3, 4, 5}, {6, 7, 8}},
        {HandEvaluator::OM_Calc_Rank, {1, 2, 3, 4}, {5, 6}},
        {HandEvaluator::OM_Calc_Rank, {1, 2, 3, 4}, {5, 6, 7, 8, 9, 10}},
        {HandEvaluator::OM_Calc_Rank, {1, 2, 3, 4}, {4, 5, 6}},
        {HandEvaluator::OM_Calc_Rank, {1, 2, 3, 4}, {5, 6, 53}},
    };
    for (const auto& [rank, pocket, board] : cases) {
        _s_rank_res res;
        // A mark that a refused call must not touch.
        res.cCardMade = {7};
        EXPECT_FALSE(rank({pocket, board}, res)) << testing::PrintToString(std::pair(pocket, board));
        EXPECT_EQ(res.cCardMade, std::vector{7});
    }
}

TEST(CardValues, ConvertBothWays) {
    // The other numbering keeps the suits in blocks of 13 but starts each with the deuce, so the
    // ace of diamonds goes from 13 to 25.
    const std::pair<int, int> index_of_value[] = {{0, 12}, {1, 0}, {13, 25}, {51, 50}};
    for (auto [value, index] : index_of_value) EXPECT_EQ(HandEvaluator::convert_to_cshap(value), index);
    for (int value : Deck()) {
        EXPECT_EQ(HandEvaluator::convert_to_cplusplus(HandEvaluator::convert_to_cshap(value)), value);
        EXPECT_EQ(HandEvaluator::transform_to_card_list(HandEvaluator::to_lib_card_mask(value)),
                  std::vector{value});
    }
    EXPECT_EQ(HandEvaluator::get_card_shape_string(2), "h");
    EXPECT_EQ(HandEvaluator::get_card_shape_string(4), "");
    // Values outside 0 to 51 are skipped, and a doubled card sets its bit once. A mask keeps no
    // input order, so the list below comes out by suit with spades first, and the ace before the
    // deuce.
    EXPECT_EQ(HandEvaluator::to_lib_card_masks({52, 53, -1, 3, 3}), HandEvaluator::to_lib_card_mask(3));
    EXPECT_EQ(
        Text(HandEvaluator::transform_to_card_list(HandEvaluator::to_lib_card_masks(Cards("2s Kc As Kd")))),
        "As 2s Kd Kc");
}

}  // namespace
}  // namespace handeval
