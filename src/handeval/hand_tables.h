#pragma once

#include "handeval/cards.h"

namespace handeval {

// What up to seven cards are worth, by lookup. See HandAnalysis for how a value is built.
//
// But for flushes, only the ranks count. There are 76,155 combinations of them; the sum of the high ranks
// finds the row of a combination and the sum of the low ranks its place in the row.
class HandTables {
public:
    // Takes a few milliseconds.
    HandTables();

    // The tables that all share. Loops fetch them once, outside.
    static const HandTables& Get();

    uint32_t Value(const CardSum& hand) const {
        // Three more cards carry a suit that holds five into the top bit of its four.
        const bool flush = (static_cast<uint32_t>(hand.key) + 0x3333'0000u) & 0x8888'0000u;
        if (flush) [[unlikely]]
            return FlushValue(hand.mask);
        return values_[rows_[hand.key >> 32] + places_[hand.key & 0xFFFF]];
    }

private:
    // No two suits can hold five cards each, and fewer than five are worth nothing here.
    uint32_t FlushValue(CardMask cards) const {
        return flushes_[RanksOfSuit(cards, 0)] | flushes_[RanksOfSuit(cards, 1)] |
               flushes_[RanksOfSuit(cards, 2)] | flushes_[RanksOfSuit(cards, 3)];
    }

    std::array<uint32_t, 1 << kRanks> flushes_{};
    std::array<uint32_t, LargestRankSum(kRanks - kLowRanks) + 1> rows_{};
    std::array<uint16_t, LargestRankSum(kLowRanks) + 1> places_{};
    std::array<uint32_t, 76'155> values_{};
};

}  // namespace handeval
