/*
 * Tells what a hand is and which cards make it. A value holds only a type and ranks, so
 * get_rank_Hi takes the ranks from MadeRanks and finds the actual cards among those held; Arrange
 * puts the other cards behind them, and FillMade reads the shown fields off that order.
 * HO_Calc_Rank does this once for all cards, OM_Calc_Rank for each choice of two hole cards and
 * three board cards that reaches the best value.
 */
#include <algorithm>

#include "handeval/request_cards.h"

namespace handeval {
namespace {

// The rank of each card that makes a hand of this value, in display order.
std::vector<int> MadeRanks(uint32_t value) {
    const int top = HandAnalysis::TopCard(value);
    // Depending on the type this is the lower pair, the pair of a full house, the next card of a
    // flush or a mere kicker, which the cases below leave out.
    const int second = HandAnalysis::SECOND_CARD(value);
    switch (HandAnalysis::GET_HandType(value)) {
        case HandAnalysis::HighCard:
            return {};
        case HandAnalysis::Pair:
            return {top, top};
        case HandAnalysis::TwoPair:
            return {top, top, second, second};
        case HandAnalysis::Trips:
            return {top, top, top};
        case HandAnalysis::FullHouse:
            return {top, top, top, second, second};
        case HandAnalysis::FourOfAKind:
            return {top, top, top, top};
        case HandAnalysis::Flush:
            return {top, second, HandAnalysis::THIRD_CARD(value), HandAnalysis::FOURTH_CARD(value),
                    HandAnalysis::FIFTH_CARD(value)};
        // With a top of 3, the Five, the last rank is (3 - 4 + 13) % 13 = 12, the Ace.
        case HandAnalysis::Straight:
        case HandAnalysis::StraightFlush:
            // Below the Five's Two comes the Ace.
            return {top, top - 1, top - 2, top - 3, (top - 4 + kRanks) % kRanks};
    }
    return {};
}

// Used for flushes only: among seven cards just one suit can hold five, so ties between suits
// don't matter.
CardMask LargestSuit(CardMask cards) {
    CardMask largest = 0;
    for (int suit = 0; suit < kSuits; ++suit) {
        const CardMask of_suit = cards & CardMask{0x1FFF} << suit * kRanks;
        if (HandAnalysis::bitCount(of_suit) > HandAnalysis::bitCount(largest)) largest = of_suit;
    }
    return largest;
}

bool Contains(const std::vector<int>& cards, int card) {
    return std::find(cards.begin(), cards.end(), card) != cards.end();
}

// The cards in display order: those that make the hand, then the others from the Ace down.
std::vector<int> Arrange(const std::vector<int>& cards, const MadeHand& made) {
    std::vector<int> arranged = made.cards;
    for (int card : cards) {
        if (!Contains(made.cards, card)) arranged.push_back(card);
    }
    const auto rank = [](int card) { return HandEvaluator::convert_to_cshap(card) % kRanks; };
    // Starts behind the made cards, whose order must stay.
    std::stable_sort(arranged.begin() + made.cards.size(), arranged.end(),
                     [&](int a, int b) { return rank(a) > rank(b); });
    return arranged;
}

// What the player is shown: the best five and the numbers that name the hand.
void FillMade(_e_pkhand category, const std::vector<int>& arranged, _s_rank_res& res) {
    res.dwResult = category;
    res.cTop = arranged.front();
    res.cCardMade.assign(arranged.begin(), arranged.begin() + std::min<size_t>(arranged.size(), 5));
    res.cCardMadeNumber = {res.cCardMade[0] % kRanks};
    if (category == CX_PKHAND_TWOPAIR) res.cCardMadeNumber.push_back(res.cCardMade[2] % kRanks);
}

}  // namespace

_e_pkhand HandEvaluator::Category(uint32_t value) {
    // Indexed by HandTypes_t, so the order must match it. A royal flush has no type of its own: it
    // is a straight flush with the Ace, rank 12, on top.
    constexpr _e_pkhand kByType[] = {CX_PKHAND_NONE,      CX_PKHAND_ONEPAIR,  CX_PKHAND_TWOPAIR,
                                     CX_PKHAND_THREECARD, CX_PKHAND_STRAIGHT, CX_PKHAND_FLUSH,
                                     CX_PKHAND_FULLHOUSE, CX_PKHAND_FOURCARD, CX_PKHAND_STRAIGHTFLUSH};
    const _e_pkhand category = kByType[HandAnalysis::GET_HandType(value)];
    const bool royal = category == CX_PKHAND_STRAIGHTFLUSH && HandAnalysis::TopCard(value) == kRanks - 1;
    return royal ? CX_PKHAND_ROYALFLUSH : category;
}

MadeHand HandEvaluator::get_rank_Hi(CardMask cards) {
    const uint32_t value = HandAnalysis::Evaluate(cards);
    MadeHand made{Category(value), {}};
    // Otherwise the search below could take a card from outside the flush, such as the King of
    // spades for a flush in hearts.
    if (made.OfOneSuit()) cards = LargestSuit(cards);
    for (int rank : MadeRanks(value)) {
        // Of several cards of a rank, the highest suit that is left.
        int index = rank + (kSuits - 1) * kRanks;
        while (!(cards & MaskOf(index))) index -= kRanks;
        // Taking the card out makes the next search for this rank go on to a lower suit: Nines of
        // spade and diamond are found at index 46, then 20. The search ends because the value was
        // made from these same cards, so the rank is there.
        cards ^= MaskOf(index);
        made.cards.push_back(convert_to_cplusplus(index));
    }
    return made;
}

bool HandEvaluator::HO_Calc_Rank(const _s_rank_req& req, _s_rank_res& res) {
    std::vector<int> cards = req.p_card_list;
    cards.insert(cards.end(), req.b_card_list.begin(), req.b_card_list.end());
    CardMask mask;
    if (cards.empty() || cards.size() > 7 || !RequestCards().Read(cards, mask)) return false;

    res.clear();
    const MadeHand made = get_rank_Hi(mask);
    res.cCardArrange = Arrange(cards, made);
    for (int card : res.cCardArrange) {
        res.cCardOrgPos.push_back(
            static_cast<int>(std::find(cards.begin(), cards.end(), card) - cards.begin()));
    }
    FillMade(made.category, res.cCardArrange, res);
    res.cCard = std::move(cards);
    return true;
}

bool HandEvaluator::OM_Calc_Rank(const _s_rank_req& req, _s_rank_res& res) {
    RequestCards cards;
    CardMask pocket, board;
    if (!cards.Read(req.p_card_list, pocket) || !cards.Read(req.b_card_list, board)) return false;
    if (req.p_card_list.size() != HandAnalysis::OM_POCKET_COUNT || req.b_card_list.size() < 3 ||
        req.b_card_list.size() > HandAnalysis::MAX_BOARD_COUNT)
        return false;

    const std::vector<CardSum> pockets = HandAnalysis::compose_pockets_combination(pocket);
    const std::vector<CardSum> boards = HandAnalysis::compose_boards_combination(board);
    const uint32_t value = HandAnalysis::get_om_combinations(pockets, boards);

    // Of choices that are worth the same, the one with the higher suits is shown.
    std::vector<int> best;
    for (const CardSum& two : pockets) {
        for (const CardSum& three : boards) {
            const CardMask hand = two.mask | three.mask;
            if (HandAnalysis::Evaluate(hand) != value) continue;
            // Equal values mean equal ranks place by place, so the lists differ in suits alone. A
            // card value grows with its suit, and the first difference decides.
            best = std::max(best, Arrange(transform_to_card_list(hand), get_rank_Hi(hand)));
        }
    }

    res.clear();
    FillMade(Category(value), best, res);
    // Collects the five shown cards in request order, hole cards first; cCardArrange and
    // cCardOrgPos stay empty for Omaha.
    for (const std::vector<int>* list : {&req.p_card_list, &req.b_card_list}) {
        std::copy_if(list->begin(), list->end(), std::back_inserter(res.cCard),
                     [&](int card) { return Contains(best, card); });
    }
    return true;
}

}  // namespace handeval
