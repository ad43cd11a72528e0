/*
 * Works out ahead of time what hands are worth, so that Value needs only lookups. The constructor
 * fills one table for the ranks held in a single suit and one for the ranks of a whole hand, both
 * packed by MakeValue, so their numbers compare directly. Flushes can stand apart because five
 * cards of a suit leave no room among seven for four of a kind or a full house.
 */
#include "handeval/hand_tables.h"

#include <algorithm>

#include "handeval/hand_analysis.h"

namespace handeval {
namespace {

constexpr int kMostCards = 7;

struct Place {
    uint32_t ranks;  // a set, bit 0 is the Two
    int count;       // how many of its highest ranks the value names
};

// Puts the type on top and the named ranks below it, strongest place first: three Kings with Ace
// and Five give Trips, 11, 12, 3. A lacking card leaves its field zero, as a Two does, so only the
// last place may run short.
uint32_t MakeValue(HandAnalysis::HandTypes_t type, std::initializer_list<Place> places) {
    uint32_t value = type << HandAnalysis::HANDTYPE_SHIFT;
    int shift = HandAnalysis::TOP_CARD_SHIFT;
    for (auto [ranks, count] : places) {
        for (; ranks && count > 0; --count, shift -= HandAnalysis::CARD_WIDTH) {
            const int top = std::bit_width(ranks) - 1;
            value |= top << shift;
            ranks ^= 1u << top;
        }
    }
    return value;
}

// The top rank of the highest five in a row, as a set; empty when there are none.
uint32_t StraightTop(uint32_t ranks) {
    const uint32_t with_low_ace = ranks << 1 | ranks >> (kRanks - 1);
    const uint32_t starts =
        with_low_ace & with_low_ace >> 1 & with_low_ace >> 2 & with_low_ace >> 3 & with_low_ace >> 4;
    // In with_low_ace bit 0 is the Ace and bit 1 the Two, so a run from bit s ends at rank s + 3:
    // Ace to Five starts at bit 0 and gives bit 3, the Five.
    return std::bit_floor(starts) << 3;
}

// Must be zero for fewer than five ranks, as FlushValue joins the results of the four suits with
// OR.
uint32_t ValueOfFlush(uint32_t ranks) {
    if (std::popcount(ranks) < 5) return 0;
    if (const uint32_t top = StraightTop(ranks)) return MakeValue(HandAnalysis::StraightFlush, {{top, 1}});
    return MakeValue(HandAnalysis::Flush, {{ranks, 5}});
}

// Cards by rank alone: held[n] is the set of ranks held n times.
struct RankCombination {
    uint32_t sum = 0;
    int cards = 0;
    std::array<uint32_t, 5> held{};
};

uint32_t ValueOfRanks(const std::array<uint32_t, 5>& held) {
    const uint32_t all = held[1] | held[2] | held[3] | held[4];
    if (const uint32_t four = held[4])
        return MakeValue(HandAnalysis::FourOfAKind, {{four, 1}, {all ^ four, 1}});

    const uint32_t three = std::bit_floor(held[3]);
    // A second three of a kind fills the house too: KKK QQQ 2 is Kings full of Queens.
    const uint32_t full_of = held[2] | (held[3] ^ three);
    if (three && full_of) return MakeValue(HandAnalysis::FullHouse, {{three, 1}, {full_of, 1}});
    if (const uint32_t top = StraightTop(all)) return MakeValue(HandAnalysis::Straight, {{top, 1}});
    if (three) return MakeValue(HandAnalysis::Trips, {{three, 1}, {all ^ three, 2}});

    const uint32_t pair = std::bit_floor(held[2]);
    const uint32_t second = std::bit_floor(held[2] ^ pair);
    // A third pair can supply the kicker: for KK QQ JJ 5 it is the Jack.
    if (second) return MakeValue(HandAnalysis::TwoPair, {{pair | second, 2}, {all ^ pair ^ second, 1}});
    if (pair) return MakeValue(HandAnalysis::Pair, {{pair, 1}, {all ^ pair, 3}});
    return MakeValue(HandAnalysis::HighCard, {{all, 5}});
}

// Every way to hold up to seven cards of these ranks, fewest cards first.
std::vector<RankCombination> Combinations(int first_rank, int ranks) {
    std::vector<RankCombination> all(1);
    for (int i = 0; i < ranks; ++i) {
        const size_t without = all.size();
        for (size_t k = 0; k < without; ++k) {
            for (int n = 1; n <= 4 && all[k].cards + n <= kMostCards; ++n) {
                RankCombination with = all[k];
                with.sum += n * kRankWeights[i];
                with.cards += n;
                with.held[n] |= 1u << (first_rank + i);
                all.push_back(with);
            }
        }
    }
    // The constructor relies on this order: the lows that fit beside a high combination are then
    // the first of the list, so a low keeps the same place in each row that has it.
    std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.cards < b.cards; });
    return all;
}

}  // namespace

HandTables::HandTables() {
    for (uint32_t ranks = 0; ranks < flushes_.size(); ++ranks) flushes_[ranks] = ValueOfFlush(ranks);

    const std::vector<RankCombination> lows = Combinations(0, kLowRanks);
    for (size_t i = 0; i < lows.size(); ++i) places_[lows[i].sum] = static_cast<uint16_t>(i);

    size_t end = 0;
    for (const RankCombination& high : Combinations(kLowRanks, kRanks - kLowRanks)) {
        rows_[high.sum] = static_cast<uint32_t>(end);
        for (const RankCombination& low : lows) {
            if (high.cards + low.cards > kMostCards) break;
            std::array<uint32_t, 5> held;
            for (size_t n = 0; n < held.size(); ++n) held[n] = high.held[n] | low.held[n];
            values_[end++] = ValueOfRanks(held);
        }
    }
}

const HandTables& HandTables::Get() {
    static const HandTables tables;
    return tables;
}

}  // namespace handeval
