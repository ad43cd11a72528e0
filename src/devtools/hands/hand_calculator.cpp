/*
 * Finds the best five cards of a hand and names their category. GetHands sorts the cards from high
 * to low and asks one finder after the other, strongest category first; a finder returns its
 * cards, or none if it doesn't apply. The finders rely on that sorting and don't check it. Omaha
 * runs the same search over pairs of hole cards with three cards of the board, and IsBetter picks
 * among the answers.
 */
#include "devtools/hands/hand_calculator.h"

#include <algorithm>

namespace devtools {
namespace {

using Card = HandCalculator::Card;
using Cards = HandCalculator::Cards;
using Hands = HandCalculator::Hands;
using table::CardDefine::Number;

constexpr size_t kHand = 5;

// The order is the logic, as the first finder with an answer wins: a full house also holds three
// of a kind and two pair, and must be asked for before them.
constexpr std::pair<Hands, Cards (*)(const Cards&)> kCategories[] = {
    {Hands::RoyalStraightFlush, HandCalculator::GetRoyalStraightFlush},
    {Hands::StraightFlush, HandCalculator::GetStraightFlush},
    {Hands::FourOfaKind, HandCalculator::GetFourOfAKind},
    {Hands::FullHouse, HandCalculator::GetFullHouse},
    {Hands::Flush, HandCalculator::GetFlush},
    {Hands::Straight, HandCalculator::GetStraight},
    {Hands::ThreeOfaKind, HandCalculator::GetThreeOfAKind},
    {Hands::TwoPair, HandCalculator::GetTwoPair},
    {Hands::OnePair, HandCalculator::GetOnePair},
    {Hands::HighCard, HandCalculator::GetHighCard}};

// The Two is 1 and the Ace 13.
int RankOf(const Card& card) { return card.mNumber == Number::Ace ? 13 : int(card.mNumber); }

// Compares by Value, which tells the suits apart; the == used by the finders stands for equal
// rank.
bool IsIn(const Cards& cards, const Card& wanted) {
    return std::ranges::count(cards, wanted.Value(), &Card::Value) > 0;
}

// The highest cards of one rank, `count` of them, that isn't the rank of the others.
Cards OfOneRank(const Cards& sorted, size_t count, const Cards& others = {}) {
    for (const Card& first : sorted) {
        Cards equal;
        std::ranges::copy_if(sorted, std::back_inserter(equal),
                             [&](const Card& card) { return card == first; });
        // More than `count` cards will do as well: a pair can be taken out of three of a kind,
        // unless `others` has used up that rank.
        if (equal.size() < count || std::ranges::count(others, first) > 0) continue;
        equal.resize(count);
        return equal;
    }
    return {};
}

// The cards of the suit that has five or more.
Cards OfOneSuit(const Cards& sorted) {
    for (const Card& first : sorted) {
        Cards suited;
        std::ranges::copy_if(sorted, std::back_inserter(suited),
                             [&](const Card& card) { return card.mSuit == first.mSuit; });
        // Returns all cards of the suit, still sorted, as a straight flush may lie below the top
        // five: of A K 9 8 7 6 5 it is the last five.
        if (suited.size() >= kHand) return suited;
    }
    return {};
}

// The Ace also goes below the Two, to end a straight from the Five down.
bool Follows(const Card& card, const Card& above) {
    return RankOf(above) - RankOf(card) == 1 || (above.mNumber == Number::Two && card.mNumber == Number::Ace);
}

// High to low. Cards of equal rank keep the order they came in.
Cards Sorted(Cards cards) {
    std::ranges::stable_sort(
        cards, [](const Card& a, const Card& b) { return HandCalculator::CompareCard(a, b) < 0; });
    return cards;
}

bool IsBetter(Hands hand, const Cards& cards, Hands than, const Cards& others) {
    if (hand != than) return hand > than;
    // Compares rank by rank from the front, so results must list their groups before the kickers:
    // K K 7 7 9 beats K K 5 5 A at the third card. Equal hands aren't better, and the earlier one
    // stays.
    return std::ranges::lexicographical_compare(others, cards, {}, RankOf, RankOf);
}

// Asks for each choice of three from the board, or for all that lie there, and keeps the best answer.
template <class Find>
Hands BestWithBoard(const Cards& hole_cards, const Cards& board, Cards& best_cards, const Find& find) {
    Hands best = Hands::None;
    std::vector<bool> chosen(board.size());
    // Starting with the marks in front, prev_permutation reaches each choice once and then ends
    // the loop: 10 rounds for a board of five. With three cards or fewer all are marked and there
    // is one round.
    std::fill_n(chosen.begin(), std::min<size_t>(3, chosen.size()), true);
    do {
        Cards cards = hole_cards, found;
        for (size_t i = 0; i < chosen.size(); ++i)
            if (chosen[i]) cards.push_back(board[i]);
        const Hands hand = find(std::move(cards), found);
        if (!IsBetter(hand, found, best, best_cards)) continue;
        best = hand;
        best_cards = std::move(found);
    } while (std::prev_permutation(chosen.begin(), chosen.end()));
    return best;
}

Cards BestOfCategory(const Cards& hole_cards, const Cards& board, Hands category,
                     Cards (*get)(const Cards&)) {
    Cards best;
    BestWithBoard(hole_cards, board, best, [&](Cards cards, Cards& found) {
        found = get(Sorted(std::move(cards)));
        // An empty answer becomes None, which can't beat anything. Between hits the category is
        // equal and the cards decide.
        return found.empty() ? Hands::None : category;
    });
    return best;
}

}  // namespace

int HandCalculator::CompareCard(const Card& card1_, const Card& card2_) {
    // Negative if the first card is the higher one, so sorting by it puts high cards in front.
    return std::clamp(RankOf(card2_) - RankOf(card1_), -1, 1);
}

// --- Hold'em

Hands HandCalculator::GetHands(const Cards& cards_) {
    Cards unused;
    return GetHands(cards_, unused);
}

Hands HandCalculator::GetHands(Cards cards_, Cards& resultHands_) {
    // Without cards the answer is HighCard, and resultHands_ stays untouched.
    if (cards_.empty()) return Hands::HighCard;
    cards_ = Sorted(std::move(cards_));
    for (const auto& [hand, find] : kCategories) {
        Cards found = find(cards_);
        if (found.empty()) continue;
        resultHands_ = std::move(found);
        return hand;
    }
    return Hands::HighCard;
}

Cards HandCalculator::GetRoyalStraightFlush(const Cards& cards_) {
    Cards found = GetStraightFlush(cards_);
    // A straight flush from the Five down has its Ace at the end, so it doesn't pass for a royal
    // one.
    return !found.empty() && found.front().mNumber == Number::Ace ? found : Cards();
}

Cards HandCalculator::GetStraightFlush(const Cards& cards_) { return GetStraight(OfOneSuit(cards_)); }

// The fifth card is the highest of the others. If there are no four, GetKicker hands the empty
// result on.
Cards HandCalculator::GetFourOfAKind(const Cards& cards_) { return GetKicker(cards_, OfOneRank(cards_, 4)); }

Cards HandCalculator::GetFullHouse(const Cards& cards_) {
    Cards found = OfOneRank(cards_, 3);
    // The rank of the three is left out, so K K K 7 7 7 2 gives K K K 7 7.
    const Cards pair = OfOneRank(cards_, 2, found);
    if (found.empty() || pair.empty()) return {};
    found.insert(found.end(), pair.begin(), pair.end());
    return found;
}

Cards HandCalculator::GetFlush(const Cards& cards_) {
    Cards found = OfOneSuit(cards_);
    if (!found.empty()) found.resize(kHand);
    return found;
}

Cards HandCalculator::GetStraight(const Cards& cards_) {
    Cards ranks;
    // Drops further cards of a rank, which would break the run. This works on neighbours and so
    // needs sorted cards.
    std::ranges::unique_copy(cards_, std::back_inserter(ranks));
    // An Ace in front is added again at the end, as the low one. A K 5 4 3 2 becomes A K 5 4 3 2
    // A: the run breaks at the 5, starts over there and is full with the last Ace.
    if (!ranks.empty() && ranks.front().mNumber == Number::Ace) ranks.push_back(Card(ranks.front()));
    Cards run;
    for (const Card& card : ranks) {
        if (!run.empty() && !Follows(card, run.back())) run.clear();
        run.push_back(card);
        // Coming from above, the first full run is the highest straight.
        if (run.size() == kHand) return run;
    }
    return {};
}

Cards HandCalculator::GetThreeOfAKind(const Cards& cards_) { return GetKicker(cards_, OfOneRank(cards_, 3)); }

Cards HandCalculator::GetTwoPair(const Cards& cards_) {
    Cards found = OfOneRank(cards_, 2);
    const Cards second = OfOneRank(cards_, 2, found);
    // Covers a missing first pair too, as there can't be a second one then. Four of a kind isn't
    // two pair here, because the second must have another rank.
    if (second.empty()) return {};
    found.insert(found.end(), second.begin(), second.end());
    return GetKicker(cards_, std::move(found));
}

Cards HandCalculator::GetOnePair(const Cards& cards_) { return GetKicker(cards_, OfOneRank(cards_, 2)); }

Cards HandCalculator::GetHighCard(const Cards& cards_) { return GetKicker(cards_, OfOneRank(cards_, 1)); }

Cards HandCalculator::GetKicker(const Cards& cards_, Cards _resultCards) {
    if (_resultCards.empty()) return {};
    // Fills up to five from the highest card down. With fewer cards in hand the result is shorter.
    for (const Card& card : cards_)
        if (_resultCards.size() < kHand && !IsIn(_resultCards, card)) _resultCards.push_back(card);
    return _resultCards;
}

// --- Omaha

Hands HandCalculator::GetOmahaHands(Cards _holeCards, const Cards& _communityCards, Cards* _resultHands) {
    constexpr size_t kHoleCards = 4;
    if (_holeCards.size() < kHoleCards) return Hands::None;
    _holeCards = Sorted(std::move(_holeCards));
    Hands best = Hands::None;
    Cards best_cards;
    // Goes through the 6 pairs of four hole cards; with a board of five that makes 60 hands to
    // compare.
    for (size_t first = 0; first < kHoleCards; ++first) {
        for (size_t second = first + 1; second < kHoleCards; ++second) {
            Cards cards;
            const Hands hand =
                GetOmahaHandsByTwoCards({_holeCards[first], _holeCards[second]}, _communityCards, cards);
            if (!IsBetter(hand, cards, best, best_cards)) continue;
            best = hand;
            best_cards = std::move(cards);
        }
    }
    // Written only here, so a caller's cards stay untouched when there are too few hole cards.
    if (_resultHands) *_resultHands = std::move(best_cards);
    return best;
}

Hands HandCalculator::GetOmahaHandsByTwoCards(const Cards& holeTwoCards_, const Cards& _communityCards,
                                              Cards& resultHands_) {
    // GetHands sorts for itself, so the cards go in as they are chosen.
    return BestWithBoard(holeTwoCards_, _communityCards, resultHands_,
                         [](Cards cards, Cards& found) { return GetHands(std::move(cards), found); });
}

Cards HandCalculator::GetOmahaTwoPair(const Cards& holeTwoCards_, const Cards& _communityCards) {
    // Looks for this category alone, even if the cards make more: K K K 7 7 gives K K 7 7 K.
    return BestOfCategory(holeTwoCards_, _communityCards, Hands::TwoPair, GetTwoPair);
}

Cards HandCalculator::GetOmahaOnePair(const Cards& holeTwoCards_, const Cards& _communityCards) {
    return BestOfCategory(holeTwoCards_, _communityCards, Hands::OnePair, GetOnePair);
}

bool HandCalculator::IsContainTwoHoleCards(const Cards& _holeCards, const Cards& resultHands_) {
    // Exactly two, compared by suit as well as rank; one or three hole cards in the result give
    // false.
    return std::ranges::count_if(resultHands_, [&](const Card& card) { return IsIn(_holeCards, card); }) == 2;
}

}  // namespace devtools
