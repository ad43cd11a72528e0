#pragma once

#include <vector>

#include "table/model/card.h"

namespace devtools {

// Finds the best hand by the rules as players know them, one category after the other. It shares nothing with
// the evaluator of the tables, so each can be checked by the other.
//
// The five cards stand in reading order: those that make the hand first, then the others from the highest
// down.
class HandCalculator {
public:
    using Card = table::Card;
    using Cards = std::vector<Card>;
    using Hands = table::CardDefine::Hands;

    // Below 0 when the first card ranks above the second, so that sorting begins with the Ace.
    static int CompareCard(const Card& card1_, const Card& card2_);

    // Up to nine cards. With fewer than five, the hand has as many as there are.
    static Hands GetHands(const Cards& cards_);
    static Hands GetHands(Cards cards_, Cards& resultHands_);
    // Two of the four hole cards with three of the board. None with fewer than four hole cards.
    static Hands GetOmahaHands(Cards _holeCards, const Cards& _communityCards, Cards* _resultHands = nullptr);
    static Hands GetOmahaHandsByTwoCards(const Cards& holeTwoCards_, const Cards& _communityCards,
                                         Cards& resultHands_);
    // The best of that one category, likewise. Empty where there is none.
    static Cards GetOmahaTwoPair(const Cards& holeTwoCards_, const Cards& _communityCards);
    static Cards GetOmahaOnePair(const Cards& holeTwoCards_, const Cards& _communityCards);
    static bool IsContainTwoHoleCards(const Cards& _holeCards, const Cards& resultHands_);

    // --- One category, in cards that are sorted from the highest down. Empty where they don't make it.
    static Cards GetRoyalStraightFlush(const Cards& cards_);
    static Cards GetStraightFlush(const Cards& cards_);
    static Cards GetFourOfAKind(const Cards& cards_);
    static Cards GetFullHouse(const Cards& cards_);
    static Cards GetFlush(const Cards& cards_);
    static Cards GetStraight(const Cards& cards_);
    static Cards GetThreeOfAKind(const Cards& cards_);
    static Cards GetTwoPair(const Cards& cards_);
    static Cards GetOnePair(const Cards& cards_);
    static Cards GetHighCard(const Cards& cards_);
    // Fills the made cards up to five.
    static Cards GetKicker(const Cards& cards_, Cards _resultCards);

    static bool IsRoyalStraightFlush(const Cards& cards_) { return !GetRoyalStraightFlush(cards_).empty(); }
    static bool IsStraightFlush(const Cards& cards_) { return !GetStraightFlush(cards_).empty(); }
    static bool IsFourOfAKind(const Cards& cards_) { return !GetFourOfAKind(cards_).empty(); }
    static bool IsFullHouse(const Cards& cards_) { return !GetFullHouse(cards_).empty(); }
    static bool IsFlush(const Cards& cards_) { return !GetFlush(cards_).empty(); }
    static bool IsStraight(const Cards& cards_) { return !GetStraight(cards_).empty(); }
    static bool IsThreeOfAKind(const Cards& cards_) { return !GetThreeOfAKind(cards_).empty(); }
    static bool IsTwoPair(const Cards& cards_) { return !GetTwoPair(cards_).empty(); }
    static bool IsOnePair(const Cards& cards_) { return !GetOnePair(cards_).empty(); }
};

}  // namespace devtools
