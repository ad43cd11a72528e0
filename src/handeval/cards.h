#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <span>
#include <vector>

namespace handeval {

// A set of cards, one bit each. A card's index is suit * 13 + rank; suits run clubs, diamonds, hearts,
// spades, ranks from 0 (Two) to 12 (Ace). Card values, which the rest of the client uses, have the Ace first
// instead.
using CardMask = uint64_t;

constexpr int kCards = 52;
constexpr int kRanks = 13;
constexpr int kSuits = 4;

constexpr CardMask kAllCards = (CardMask{1} << kCards) - 1;

constexpr CardMask MaskOf(int index) { return CardMask{1} << index; }
constexpr uint32_t RanksOfSuit(CardMask cards, int suit) { return cards >> suit * kRanks & 0x1FFF; }

// Up to seven cards in the form that is quickest to evaluate: adding cards is an addition, and what they are
// worth a lookup (HandTables).
struct CardSum {
    CardMask mask = 0;
    // From the lowest bit: 16 bits for the ranks Two to Eight, 4 bits for the number of cards of each suit,
    // 32 bits for the ranks Nine to Ace.
    uint64_t key = 0;

    friend constexpr CardSum operator+(const CardSum& a, const CardSum& b) {
        return {a.mask | b.mask, a.key + b.key};
    }
};

constexpr int kLowRanks = 7;

// What a card adds for its rank, from Two and from Nine on. These are the smallest weights that give every
// combination of up to seven cards, with at most four of a rank, a sum of its own.
constexpr std::array<uint32_t, kLowRanks> kRankWeights{1, 5, 24, 112, 521, 2247, 9244};

// Of that many ranks: four cards of the heaviest and three of the next.
constexpr uint32_t LargestRankSum(int ranks) {
    return 4 * kRankWeights[ranks - 1] + 3 * kRankWeights[ranks - 2];
}

constexpr CardSum SumOfCard(int index) {
    const int rank = index % kRanks;
    const uint64_t ranks =
        rank < kLowRanks ? kRankWeights[rank] : uint64_t{kRankWeights[rank - kLowRanks]} << 32;
    return {MaskOf(index), ranks + (uint64_t{1} << (16 + 4 * (index / kRanks)))};
}

// The cards of a set, by rising index.
std::vector<CardSum> CardsOf(CardMask cards);

inline CardSum SumOf(CardMask cards) {
    CardSum sum;
    for (; cards; cards &= cards - 1) sum = sum + SumOfCard(std::countr_zero(cards));
    return sum;
}

// Calls visit(start + cards) for every choice of `count` cards of the deck, in lexicographic order.
// Inlined by force, since the innermost loop is too short for a call of its own.
template <int count, class Cards, class Visit>
[[gnu::always_inline]] inline void EachChoice(std::span<const Cards> deck, const Cards& start,
                                              const Visit& visit) {
    if constexpr (count == 0) {
        visit(start);
    } else {
        for (size_t i = 0; i + count <= deck.size(); ++i)
            EachChoice<count - 1>(deck.subspan(i + 1), start + deck[i], visit);
    }
}

}  // namespace handeval
