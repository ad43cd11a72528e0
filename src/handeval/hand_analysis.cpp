/*
 * Lists the cards of a mask as CardSums and finds the best Omaha hand by adding each pocket choice
 * to each board choice and looking up the sum.
 */
#include "handeval/hand_analysis.h"

#include <algorithm>

namespace handeval {

std::vector<CardSum> CardsOf(CardMask cards) {
    std::vector<CardSum> list;
    // Clears the lowest set bit: 1100 becomes 1000.
    for (; cards; cards &= cards - 1) list.push_back(SumOfCard(std::countr_zero(cards)));
    return list;
}

namespace {

// Four cards give 6 pairs, five give 10 triples; fewer than count give none.
template <int count>
std::vector<CardSum> Choices(CardMask cards) {
    std::vector<CardSum> choices;
    const std::vector<CardSum> from = CardsOf(cards);
    EachChoice<count>(std::span(from), CardSum{}, [&](const CardSum& choice) { choices.push_back(choice); });
    return choices;
}

}  // namespace

std::vector<CardSum> HandAnalysis::compose_pockets_combination(CardMask pocket) { return Choices<2>(pocket); }
std::vector<CardSum> HandAnalysis::compose_boards_combination(CardMask board) { return Choices<3>(board); }

// Pocket and board must share no card, since their keys are added. Six pairs and ten triples take
// 60 lookups; an empty list gives 0.
uint32_t HandAnalysis::get_om_combinations(const std::vector<CardSum>& pockets,
                                           const std::vector<CardSum>& boards) {
    const HandTables& tables = HandTables::Get();
    uint32_t best = 0;
    for (const CardSum& pocket : pockets) {
        for (const CardSum& board : boards) best = std::max(best, tables.Value(pocket + board));
    }
    return best;
}

}  // namespace handeval
