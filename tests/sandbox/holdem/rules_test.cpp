/*
 * Checks the rules that differ between kinds of game: Omaha hands and pot limits, all-in or fold,
 * and the straddle. The Omaha results are compared with slow counts made here from the cards and
 * stacks alone, over many decks. The other two tests play one fixed hand each. As long as Turn
 * gives a seat, that seat acts; otherwise the hand needs its next street or, with everybody all
 * in, RunOut.
 */
#include <gtest/gtest.h>

#include <bit>
#include <random>
#include <set>

#include "handeval/hand_evaluator.h"
#include "sandbox/holdem/hand.h"

namespace sandbox {
namespace {

using Move = Hand::Move;

constexpr Hand::Stakes kBlinds{.small_blind = 50, .big_blind = 100};

// Equal stacks let a test tell what a player has paid from the stack alone.
std::vector<Hand::Player> Players(int count, int64_t stack) {
    std::vector<Hand::Player> players;
    for (int seat = 0; seat < count; ++seat) players.push_back({.seat = seat, .stack = stack});
    return players;
}

// Every five of the nine cards, of which only those count that hold two of the first four.
uint32_t SlowOmahaValue(Cards cards, const Cards& board) {
    // The hole cards have to come first, and there have to be four of them: the mask 15 below
    // picks them out by their place.
    cards.insert(cards.end(), board.begin(), board.end());
    uint32_t best = 0;
    // Each number is one choice of cards, bit i standing for card i. Of the 512 choices from nine
    // cards, 6 * 10 = 60 pass: two of four from the hand and three of five from the board.
    for (unsigned chosen = 0; chosen < 1u << cards.size(); ++chosen) {
        if (std::popcount(chosen) != 5 || std::popcount(chosen & 15u) != 2) continue;
        Cards five;
        for (size_t i = 0; i < cards.size(); ++i)
            if (chosen >> i & 1) five.push_back(cards[i]);
        best = std::max(best,
                        handeval::HandAnalysis::Evaluate(handeval::HandEvaluator::to_lib_card_masks(five)));
    }
    return best;
}

TEST(RulesTest, OmahaPotsGoToTheBestTwoHoleCardsOnEveryBoard) {
    for (uint64_t seed = 0; seed < 2'000; ++seed) {
        // The stacks are as large as the big blind, so calling puts everybody all in and all 300
        // chips are in the pot.
        Hand hand(kBlinds, Players(3, 100), 0, Deck(seed), Hand::kOmaha);
        while (hand.Turn() >= 0) hand.Act(hand.Turn(), Move::Call);
        // The seed also sets how often the board is dealt, from one to three times.
        hand.RunOut(int(1 + seed % 3));
        std::set<int> dealt;
        int64_t chips = 0;
        for (const Hand::Run& run : hand.Runs()) {
            uint32_t best = 0;
            for (const auto& player : hand.Players())
                best = std::max(best, SlowOmahaValue(player.cards, run.board));
            for (const auto& player : hand.Players()) {
                // A seat that ties for the best hand has exactly one share in the run, and any
                // other seat has none.
                ASSERT_EQ(std::ranges::count(run.shares, player.seat, &Hand::Share::seat),
                          SlowOmahaValue(player.cards, run.board) == best)
                    << seed;
            }
            dealt.insert(run.board.begin(), run.board.end());
        }
        for (const auto& player : hand.Players()) chips += player.stack;
        ASSERT_EQ(chips, 300);
        // A set drops duplicates, so a card that lay on two boards would make it smaller than five
        // for each run.
        ASSERT_EQ(dealt.size(), 5 * hand.Runs().size());
    }
}

// As a dealer counts it: call first, count what has left the stacks, and raise by that.
TEST(RulesTest, ThePotLimitIsExact) {
    constexpr int64_t kStack = 20'000;
    std::mt19937_64 random(1);
    int limited = 0;
    for (int round = 0; round < 3'000; ++round) {
        // This gives two to nine players, with an ante of 25 in every other round.
        Hand hand({50, 100, round % 2 * 25}, Players(2 + round % 8, kStack), 0, Deck(random()), Hand::kOmaha);
        if (round % 3 == 0 && hand.MayBetBlind()) hand.BetBlind(200);
        while (!hand.Over()) {
            const int seat = hand.Turn();
            if (seat < 0) {
                hand.NextStreet();
                continue;
            }
            const Hand::Offer offer = hand.Options();
            if (offer.max_raise > 0) {
                int64_t highest = 0, pot = 0;
                for (const auto& player : hand.Players()) highest = std::max(highest, player.bet);
                const int64_t call = highest - hand.At(seat).bet;
                // What has left a stack counts from the start of the hand, so antes and earlier
                // streets are in the pot too. Three players with blinds of 50 and 100 and no ante:
                // the opener calls 100, the pot is then 250, and the most it may put in is 350.
                for (const auto& player : hand.Players())
                    pot += kStack - player.stack + (player.seat == seat ? call : 0);
                ASSERT_EQ(offer.max_raise, std::min(call + pot, hand.At(seat).stack));
                // A refused move must leave the hand as it was, since the same seat moves again
                // right below.
                ASSERT_FALSE(hand.Act(seat, Move::Raise, offer.max_raise + 1));
                limited += offer.max_raise < hand.At(seat).stack;
            }
            if (offer.max_raise > 0 && random() % 4 == 0) {
                ASSERT_TRUE(hand.Act(seat, Move::Raise, random() % 2 ? offer.max_raise : offer.min_raise));
            } else {
                ASSERT_TRUE(hand.Act(seat, random() % 4 == 0 ? Move::Fold
                                           : offer.call      ? Move::Call
                                                             : Move::Check));
            }
        }
    }
    // If the stack were nearly always the lower limit, the pot limit would hardly be tested.
    EXPECT_GT(limited, 10'000);
}

TEST(RulesTest, AllInOrFoldKnowsNothingInBetween) {
    Hand hand(kBlinds, Players(3, 1'000), 0, Deck(1), Hand::kAllInOrFold);
    EXPECT_FALSE(hand.Act(0, Move::Call));
    EXPECT_FALSE(hand.Act(0, Move::Raise, 999));
    EXPECT_TRUE(hand.Act(0, Move::Raise, 1'000));
    EXPECT_TRUE(hand.Act(1, Move::Fold));
    // This call is allowed because it takes the whole stack: the 900 left behind the big blind.
    EXPECT_TRUE(hand.Act(2, Move::Call));
    EXPECT_TRUE(hand.ShowsHands());
}

TEST(RulesTest, AStraddleHasToBeCalledAndActsLast) {
    Hand hand(kBlinds, Players(4, 1'000), 0, Deck(1));
    // Seat 3, the first after the big blind, puts in 200. The least raise is then to 400, and the
    // turn goes round to seat 3 last.
    hand.BetBlind(200);
    EXPECT_EQ(hand.Options().min_raise, 400);
    for (const int seat : {0, 1, 2}) EXPECT_TRUE(hand.Act(seat, Move::Call));
    EXPECT_TRUE(hand.Act(3, Move::Check));
    EXPECT_EQ(hand.TotalPot(), 800);
}

}  // namespace
}  // namespace sandbox
