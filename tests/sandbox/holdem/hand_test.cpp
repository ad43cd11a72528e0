/*
 * Plays hands of hold'em move by move and checks turns, raise limits, pots and payouts. Turn gives
 * the seat that has to act; when it is negative, nobody can, and NextStreet goes on until the hand
 * is over. The short tests fix the stacks and work out the chips by hand. The last one plays
 * random hands and compares the stacks with a second, slower way of dividing the pots.
 */
#include "sandbox/holdem/hand.h"

#include <gtest/gtest.h>

#include <numeric>
#include <random>

namespace sandbox {
namespace {

using Move = Hand::Move;

// The index becomes the seat, so a seat number in these tests also finds the player's stack.
std::vector<Hand::Player> Stacks(std::vector<int64_t> stacks) {
    std::vector<Hand::Player> players;
    for (size_t i = 0; i < stacks.size(); ++i)
        players.push_back({.seat = static_cast<int>(i), .stack = stacks[i]});
    return players;
}

// Chips already bet are in no stack, so this equals the chips brought in only once the hand is
// over and paid out.
int64_t Chips(const Hand& hand) {
    int64_t sum = 0;
    for (const auto& player : hand.Players()) sum += player.stack;
    return sum;
}

constexpr Hand::Stakes kStakes{.small_blind = 50, .big_blind = 100};

TEST(HandTest, TheBigBlindActsLastBeforeTheFlopAndTheSmallBlindFirstAfterIt) {
    // The dealer is seat 0, so seat 1 has the small blind and seat 2 the big one, and with three
    // players the dealer opens.
    Hand hand(kStakes, Stacks({1000, 1000, 1000}), 0, Deck(1));
    EXPECT_EQ(hand.Turn(), 0);
    EXPECT_TRUE(hand.Act(0, Move::Call));
    EXPECT_FALSE(hand.Act(0, Move::Call)) << "not its turn any more";
    EXPECT_TRUE(hand.Act(1, Move::Call));
    EXPECT_EQ(hand.Turn(), 2) << "the big blind may still raise";
    EXPECT_FALSE(hand.Act(2, Move::Call)) << "there is nothing to call";
    EXPECT_TRUE(hand.Act(2, Move::Check));
    hand.NextStreet();
    EXPECT_EQ(hand.Board().size(), 3u);
    EXPECT_EQ(hand.Turn(), 1);
}

TEST(HandTest, HeadsUpTheDealerHasTheSmallBlind) {
    Hand hand(kStakes, Stacks({1000, 1000}), 0, Deck(1));
    EXPECT_EQ(hand.At(0).bet, 50);
    EXPECT_EQ(hand.Turn(), 0);
    hand.Act(0, Move::Call);
    hand.Act(1, Move::Check);
    hand.NextStreet();
    EXPECT_EQ(hand.Turn(), 1);
}

TEST(HandTest, NobodyIsAskedToCallAnAllInThatIsAlreadyCovered) {
    // The dealer's small blind of 50 already covers the 30 of seat 1. Only 30 of it can be won,
    // which makes a pot of 60 and leaves nobody to act.
    Hand hand(kStakes, Stacks({1000, 30}), 0, Deck(1));
    EXPECT_EQ(hand.Turn(), -1);
    EXPECT_TRUE(hand.ShowsHands());
    EXPECT_EQ(hand.TotalPot(), 60);
}

TEST(HandTest, ARaiseIsAtLeastAsLargeAsTheLastOne) {
    Hand hand(kStakes, Stacks({5000, 5000, 5000}), 0, Deck(1));
    // A raise is given as the chips that the move adds, not as the total bet. The least opening
    // raise is to 200, the big blind and as much again, so 199 is refused.
    EXPECT_FALSE(hand.Act(0, Move::Raise, 199));
    EXPECT_TRUE(hand.Act(0, Move::Raise, 400));  // by 300
    EXPECT_EQ(hand.Options().min_raise, 650);    // to 700, 50 of which are in
    EXPECT_FALSE(hand.Act(1, Move::Raise, 649));
    EXPECT_TRUE(hand.Act(1, Move::Raise, 650));
    // The bet is now 700, and the big blind already has 100 of it in.
    EXPECT_EQ(hand.Options().call, 600);
}

TEST(HandTest, AnAllInThatIsNoRaiseMustOnlyBeCalled) {
    Hand hand(kStakes, Stacks({5000, 5000, 450}), 0, Deck(1));
    hand.Act(0, Move::Raise, 400);
    hand.Act(1, Move::Call);
    // The last full raise was by 300. One by only 50 doesn't open the betting again, so seat 0 may
    // add its 50 or fold, but its largest raise is 0.
    EXPECT_TRUE(hand.Act(2, Move::Raise, 350));  // to 450, by 50
    EXPECT_EQ(hand.Turn(), 0);
    EXPECT_EQ(hand.Options().call, 50);
    EXPECT_EQ(hand.Options().max_raise, 0);
}

TEST(HandTest, WhatNobodyCalledComesBack) {
    Hand hand(kStakes, Stacks({1000, 1000, 1000}), 0, Deck(1));
    hand.Act(0, Move::Raise, 600);
    hand.Act(1, Move::Fold);
    hand.Act(2, Move::Fold);
    ASSERT_TRUE(hand.Over());
    ASSERT_EQ(hand.Returned().size(), 1u);
    // The highest other bet is the big blind's 100, so 500 of the 600 come back. The pot keeps 100
    // + 50 + 100 = 250, and the stack ends at 1000 - 600 + 500 + 250 = 1150.
    EXPECT_EQ(hand.Returned()[0].chips, 500);
    ASSERT_EQ(hand.Pots().size(), 1u);
    EXPECT_EQ(hand.Pots()[0].chips, 250);
    EXPECT_EQ(hand.At(0).stack, 1150);
}

TEST(HandTest, EqualHandsSplitAndTheOddChipGoesToTheFirstAfterTheDealer) {
    // The board plays: a royal flush of spades.
    const std::vector<int> top = {0, 1, 2, 13, 14, 15, 39, 48, 49, 50, 51};
    // The first six cards go to the three players and the last five to the board, so the order of
    // this list matters.
    Hand hand({.small_blind = 1, .big_blind = 2}, Stacks({100, 100, 100}), 0, Deck(1, top));
    hand.Act(0, Move::Call);
    hand.Act(1, Move::Fold);
    hand.Act(2, Move::Check);
    while (!hand.Over()) {
        hand.NextStreet();
        while (hand.Turn() >= 0) hand.Act(hand.Turn(), Move::Check);
    }
    // The pot is 2 + 1 + 2 = 5. Both winners get 2, and the odd chip goes to seat 2, as seat 1 has
    // folded: 98 + 3 against 98 + 2.
    EXPECT_EQ(hand.At(2).stack, 101);
    EXPECT_EQ(hand.At(0).stack, 100);
}

// Another way to divide the pots: every chip level is a pot of its own, and halves stay fractions.
std::vector<double> ShareChipByChip(const Hand& hand) {
    const auto& players = hand.Players();
    std::vector<double> won(players.size());
    int64_t most = 0;
    for (const auto& player : players) most = std::max(most, player.paid);
    std::vector<size_t> winners;
    for (int64_t level = 1; level <= most; ++level) {
        int64_t chips = 0;
        uint32_t best = 0;
        std::vector<size_t> now;
        for (size_t i = 0; i < players.size(); ++i) {
            // Folded players still add their chip to a level, but can't win it.
            if (players[i].paid < level) continue;
            chips++;
            if (players[i].folded) continue;
            // Without a full board the hand ended by folds. One contender is left and any value
            // above 0 will do.
            const uint32_t value = hand.Board().size() == 5 ? hand.ValueOf(players[i]) : 1;
            if (value > best) now.clear();
            if (value >= best) now.push_back(i);
            best = std::max(best, value);
        }
        // Above the last contender's chips lie only those of players who folded later.
        if (!now.empty()) winners = now;
        // A level without a contender goes to the winners of the level below. If one player stays
        // in with 50 and another folds after paying 80, levels 51 to 80 go to the first.
        for (const size_t i : winners)
            won[i] += static_cast<double>(chips) / static_cast<double>(winners.size());
    }
    return won;
}

TEST(HandTest, RandomHandsConserveChipsAndPayWhatASlowCountPays) {
    // The fixed seed deals the same hands at every run, so a round named in a failure can be
    // played again.
    std::mt19937_64 random(7);
    const auto below = [&](int64_t end) {
        return static_cast<int64_t>(random() % static_cast<uint64_t>(end));
    };
    for (int round = 0; round < 100'000; ++round) {
        std::vector<int64_t> stacks(static_cast<size_t>(2 + below(7)));
        // About half the stacks are 30 chips or fewer, which brings many all-ins and side pots at
        // different heights.
        for (int64_t& stack : stacks) stack = 1 + below(below(2) ? 30 : 300);
        const int64_t all = std::accumulate(stacks.begin(), stacks.end(), int64_t{0});
        std::vector<Hand::Player> players = Stacks(stacks);
        players.back().owes_blind = below(3) == 0;
        const int dealer = static_cast<int>(below(static_cast<int64_t>(stacks.size())));
        Hand hand({.small_blind = 1, .big_blind = 2, .ante = below(3)}, players, dealer, Deck(random()));

        for (int moves = 0; !hand.Over(); ++moves) {
            // A hand that never ends fails here instead of hanging the test.
            ASSERT_LT(moves, 2000);
            const int seat = hand.Turn();
            if (seat < 0) {
                hand.NextStreet();
                continue;
            }
            const Hand::Offer offer = hand.Options();
            ASSERT_LE(offer.call, hand.At(seat).stack);
            const int64_t choice = below(10);
            // Two moves in ten are raises where one is allowed, by any amount from the least to
            // the largest; the + 1 includes the largest. This needs min_raise to be no higher than
            // max_raise.
            if (choice < 2 && offer.max_raise > 0)
                ASSERT_TRUE(hand.Act(seat, Move::Raise,
                                     offer.min_raise + below(offer.max_raise - offer.min_raise + 1)));
            else if (choice == 2 && offer.call > 0)
                ASSERT_TRUE(hand.Act(seat, Move::Fold));
            else
                ASSERT_TRUE(hand.Act(seat, offer.call > 0 ? Move::Call : Move::Check));
        }
        ASSERT_EQ(Chips(hand), all) << "round " << round;

        const std::vector<double> expected = ShareChipByChip(hand);
        for (size_t i = 0; i < stacks.size(); ++i) {
            // What was won is the final stack less what was left after paying in: from 100, with
            // 40 paid and 130 at the end, that is 130 - 60 = 70.
            const double won =
                static_cast<double>(hand.Players()[i].stack - (stacks[i] - hand.Players()[i].paid));
            // Odd chips: less than one for each pot.
            ASSERT_NEAR(won, expected[i], static_cast<double>(hand.Pots().size()))
                << "round " << round << " seat " << i;
        }
    }
}

}  // namespace
}  // namespace sandbox
