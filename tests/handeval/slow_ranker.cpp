/*
 * Values a hand by trying each choice of five cards and keeping the highest result. BestOfFive
 * sorts five cards into groups to find their type, and Value packs type and ranks so that
 * comparing two numbers compares two hands. BestOmaha differs only in which fives it allows.
 */
#include "tests/handeval/slow_ranker.h"

#include <algorithm>
#include <map>

namespace slow {
namespace {

int Rank(int card) { return card % 13 == 0 ? 12 : card % 13 - 1; }

uint32_t Value(int type, const std::vector<int>& ranks) {
    uint32_t value = type << 24;
    for (size_t i = 0; i < ranks.size(); ++i) value |= ranks[i] << (16 - 4 * i);
    return value;
}

uint32_t BestOfFive(const std::vector<int>& cards) {
    std::map<int, int> held;
    for (int card : cards) ++held[Rank(card)];
    std::vector<std::pair<int, int>> groups;  // how many, of which rank
    for (auto [rank, count] : held) groups.emplace_back(count, rank);
    // Larger groups come first and higher ranks break ties, so kickers end up last: K K 5 5 A
    // becomes 11, 3, 12 and the value 0x020B3C00.
    std::sort(groups.rbegin(), groups.rend());

    std::vector<int> ranks;
    for (auto [count, rank] : groups) ranks.push_back(rank);
    const int most = groups[0].first;
    if (most == 4) return Value(7, ranks);
    if (most == 3) return Value(groups.size() == 2 ? 6 : 3, ranks);
    if (most == 2) return Value(groups.size() == 3 ? 2 : 1, ranks);

    const bool flush =
        std::all_of(cards.begin(), cards.end(), [&](int c) { return c / 13 == cards[0] / 13; });
    const bool low = ranks == std::vector{12, 3, 2, 1, 0};
    // Five different ranks in falling order are a straight if they span 4. The ace in A 2 3 4 5
    // has rank 12, so that hand needs its own test and is valued by its five, rank 3.
    if (low || ranks[0] - ranks[4] == 4) return Value(flush ? 8 : 4, {low ? 3 : ranks[0]});
    return Value(flush ? 5 : 0, ranks);
}

}  // namespace

std::vector<std::vector<int>> Choices(const std::vector<int>& cards, size_t count) {
    // One empty choice, not none, or the recursion would never yield anything.
    if (count == 0) return {{}};
    std::vector<std::vector<int>> choices;
    for (size_t i = 0; i < cards.size(); ++i) {
        for (std::vector<int>& choice : Choices({cards.begin() + i + 1, cards.end()}, count - 1)) {
            choice.push_back(cards[i]);
            choices.push_back(std::move(choice));
        }
    }
    return choices;
}

uint32_t Best(const std::vector<int>& cards) {
    uint32_t best = 0;
    for (const auto& five : Choices(cards, 5)) best = std::max(best, BestOfFive(five));
    return best;
}

uint32_t BestOmaha(const std::vector<int>& pocket, const std::vector<int>& board) {
    uint32_t best = 0;
    for (std::vector<int> five : Choices(pocket, 2)) {
        for (const auto& three : Choices(board, 3)) {
            // Drops the board cards of the round before and keeps the two from the hand.
            five.resize(2);
            five.insert(five.end(), three.begin(), three.end());
            best = std::max(best, BestOfFive(five));
        }
    }
    return best;
}

}  // namespace slow
