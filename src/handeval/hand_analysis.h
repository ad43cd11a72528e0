#pragma once

#include <utility>

#include "handeval/hand_tables.h"

namespace handeval {

// The arithmetic below HandEvaluator: what hands are worth, and the cards that can still come.
//
// A hand's value is one number. The larger one wins, equal ones split. From the highest bits: the type, then
// the ranks that decide between hands of one type, four bits each; for a straight only its highest card.
class HandAnalysis {
public:
    enum HandTypes_t {
        HighCard,
        Pair,
        TwoPair,
        Trips,
        Straight,
        Flush,
        FullHouse,
        FourOfAKind,
        StraightFlush,
    };
    enum CARD_SHAPE { Clubs, Diamonds, Hearts, Spades };
    enum eHandAnalysis {
        HANDTYPE_SHIFT = 24,
        TOP_CARD_SHIFT = 16,
        SECOND_CARD_SHIFT = 12,
        THIRD_CARD_SHIFT = 8,
        FOURTH_CARD_SHIFT = 4,
        FIFTH_CARD_SHIFT = 0,
        CARD_WIDTH = 4,
        CARD_MASK = 0x0F,
    };
    enum eSize {
        MAX_SEAT = 9,
        OTHER_MAX_SEAT = 8,
        HO_POCKET_COUNT = 2,
        OM_POCKET_COUNT = 4,
        MAX_BOARD_COUNT = 5,
        HO_MAX_COMBI_COUNT = 1'712'304,  // boards of two hold'em hands before the flop
    };

    static constexpr HandTypes_t GET_HandType(uint32_t value) { return HandTypes_t(value >> HANDTYPE_SHIFT); }
    static constexpr int TopCard(uint32_t value) { return value >> TOP_CARD_SHIFT & CARD_MASK; }
    static constexpr int SECOND_CARD(uint32_t value) { return value >> SECOND_CARD_SHIFT & CARD_MASK; }
    static constexpr int THIRD_CARD(uint32_t value) { return value >> THIRD_CARD_SHIFT & CARD_MASK; }
    static constexpr int FOURTH_CARD(uint32_t value) { return value >> FOURTH_CARD_SHIFT & CARD_MASK; }
    static constexpr int FIFTH_CARD(uint32_t value) { return value >> FIFTH_CARD_SHIFT & CARD_MASK; }

    static int bitCount(CardMask cards) { return std::popcount(cards); }

    // The value of up to seven cards. Loops over many hands add up CardSums and ask HandTables.
    static uint32_t Evaluate(CardMask cards) { return HandTables::Get().Value(SumOf(cards)); }

    // Calls visit(CardSum) for every way to fill `shared` up to `numberOfCards` cards (at most seven more)
    // from the cards that are neither shared nor dead.
    template <class Visit>
    static void Hands(CardMask shared, CardMask dead, int numberOfCards, const Visit& visit) {
        const std::vector<CardSum> deck = CardsOf(~(shared | dead) & kAllCards);
        const int missing = numberOfCards - bitCount(shared);
        const auto walk = [&]<int... count>(std::integer_sequence<int, count...>) {
            ((missing == count ? EachChoice<count>(std::span(deck), SumOf(shared), visit) : void()), ...);
        };
        walk(std::make_integer_sequence<int, 8>{});
    }

    // An Omaha hand is made of exactly two of the four hole cards and three of the board: the choices of
    // either, and the value of the best hand they make.
    static std::vector<CardSum> compose_pockets_combination(CardMask pocket);
    static std::vector<CardSum> compose_boards_combination(CardMask board);
    static uint32_t get_om_combinations(const std::vector<CardSum>& pockets,
                                        const std::vector<CardSum>& boards);
};

}  // namespace handeval
