/*
 * Decides the moves of house players. Decide rates the cards on a scale up to 100, then weighs
 * that against the player's habits and the price of a call; DecideWildly looks only at the largest
 * raise allowed. Chance comes from the caller's generator alone, so the same hand and generator
 * state give the same move.
 */
#include "sandbox/table/house_players.h"

#include <algorithm>

#include "handeval/hand_evaluator.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"

namespace sandbox {

using handeval::CardMask;
using handeval::HandAnalysis;
using handeval::HandEvaluator;
using Move = Hand::Move;
using namespace std::chrono_literals;

namespace {

// The values follow the order of the fields in HousePlayer, after the resident it derives from:
// patience, courage, cunning, thinking time.
constexpr HousePlayer kPlayers[] = {
    {kResidents[0], 65, 45, 2, 2500ms},   // tight
    {kResidents[1], 35, 40, 8, 1500ms},   // loose
    {kResidents[2], 25, 8, 0, 1800ms},    // calls
    {kResidents[3], 50, 60, 25, 2200ms},  // bluffs
    {kResidents[4], 55, 70, 6, 1200ms},   // raises
    {kResidents[5], 45, 20, 4, 3000ms},   // waits
    {kResidents[6], 40, 50, 12, 1700ms}, {kResidents[7], 60, 35, 5, 2000ms},
};

// How many in a hundred hands of two cards are worse, roughly.
int StrengthOfTwo(const Cards& cards) {
    const auto rank = [](int card) { return HandEvaluator::convert_to_cshap(card) % handeval::kRanks; };
    const int high = std::max(rank(cards[0]), rank(cards[1]));
    const int low = std::min(rank(cards[0]), rank(cards[1]));
    // A pair of rank 5 gives 80. The highest pairs would pass a hundred, so they are capped.
    if (high == low) return std::min(60 + 4 * high, 99);
    // Cards are numbered suit by suit, so dividing by the ranks gives the suit. Suited ranks 10
    // and 9 make 40 + 27 + 6 + 4 = 77.
    const int suited = cards[0] / handeval::kRanks == cards[1] / handeval::kRanks ? 6 : 0;
    return 4 * high + 3 * low + suited + (high - low == 1 ? 4 : 0);
}

// The same once there is a board: how many other hands this one beats.
int StrengthOnBoard(const Hand::Player& player, const std::vector<int>& board) {
    const CardMask shared = HandEvaluator::to_lib_card_masks(board);
    const CardMask own = HandEvaluator::to_lib_card_masks({player.cards.begin(), player.cards.end()});
    const handeval::HandTables& tables = handeval::HandTables::Get();
    const uint32_t value = HandAnalysis::Evaluate(shared | own);
    int worse = 0, all = 0;
    HandAnalysis::Hands(shared, own, int(board.size()) + 2, [&](const handeval::CardSum& other) {
        // Only hands strictly below count, so ties pull the strength down: 900 worse out of 990
        // give 90.
        worse += tables.Value(other) < value;
        ++all;
    });
    return 100 * worse / all;
}

// Everybody has two good cards among four, so they count for less.
int StrengthOfFour(const Cards& cards) {
    // Takes the best of the six pairs. If that is worth 77, the four cards count 62.
    int best = 0;
    for (size_t i = 0; i < cards.size(); ++i)
        for (size_t k = i + 1; k < cards.size(); ++k)
            best = std::max(best, StrengthOfTwo({cards[i], cards[k]}));
    return best - 15;
}

// There are too many Omaha hands to try them all.
int StrengthAmongSome(const Cards& cards, const Cards& board, std::mt19937_64& random) {
    // The known cards are put on top of the deck and dealt off, so no other hand can hold them. On
    // the last street nine are known, which leaves 43 of 52 cards: enough for ten hands of four,
    // but not for eleven.
    constexpr int kOthers = 10;
    Cards seen = board;
    seen.insert(seen.end(), cards.begin(), cards.end());
    Deck deck(random(), seen);
    for (size_t i = 0; i < seen.size(); ++i) deck.Deal();
    const uint32_t value = ValueOf(cards, board);
    int worse = 0;
    for (int other = 0; other < kOthers; ++other)
        worse += ValueOf({deck.Deal(), deck.Deal(), deck.Deal(), deck.Deal()}, board) < value;
    // With seven of the ten worse, this is 69.
    return 99 * worse / kOthers;
}

int StrengthOf(const Hand::Player& player, const Cards& board, std::mt19937_64& random) {
    if (player.cards.size() == 2)
        return board.empty() ? StrengthOfTwo(player.cards) : StrengthOnBoard(player, board);
    return board.empty() ? StrengthOfFour(player.cards) : StrengthAmongSome(player.cards, board, random);
}

// To two digits, as people bet.
int64_t RoundAmount(int64_t amount) {
    // Rounds down: 1234 has a unit of 100 and becomes 1200, while anything below 100 stays as it
    // is.
    int64_t unit = 1;
    while (unit * 100 <= amount) unit *= 10;
    return amount / unit * unit;
}

}  // namespace

Choice HousePlayer::Decide(const Hand& hand, std::mt19937_64& random) const {
    const auto happens = [&](int percent) { return int(random() % 100) < percent; };
    // It must be somebody's turn.
    const Hand::Player& player = hand.At(hand.Turn());
    const int strength = StrengthOf(player, hand.Board(), random);
    if (hand.rules().limit == Hand::Limit::AllInOrFold)
        return {strength >= patience || happens(cunning) ? Move::Call : Move::Fold};
    const int64_t pot = hand.TotalPot();
    const int64_t call = hand.Options().call;
    // Calling 50 into a pot of 150 costs 50 * 50 / 200 = 12 points of strength, and a free check
    // costs none.
    const int price = int(50 * call / (pot + call));  // a large bet asks for a better hand than a small one

    // One draw decides, with courage for a good hand and cunning for the rest. With a patience of
    // 35 and a price of 12, a hand is good from 72 on but calls from 47 on.
    if (happens(strength >= std::max(patience, 60) + price ? courage : cunning)) {
        // Adds one, two or three thirds of the pot as it is after the call. With 150 in the pot
        // and 50 to call, a third is 66, so the raise is 116, 182 or 248, rounded to 110, 180 or
        // 240.
        const int64_t third_of_pot = (pot + call) / 3;
        return {Move::Raise, RoundAmount(call + third_of_pot * int64_t(1 + random() % 3))};
    }
    // Nothing is folded while checking is free.
    if (call == 0) return {Move::Check};
    return {strength >= patience + price ? Move::Call : Move::Fold};
}

Choice HousePlayer::DecideWildly(const Hand& hand, std::mt19937_64& random) {
    const uint64_t mood = random() % 3;
    if (mood == 0) return {Move::Raise, hand.Options().max_raise};
    return {mood == 1 ? Move::Call : Move::Check};
}

std::span<const HousePlayer> HousePlayers() { return kPlayers; }

}  // namespace sandbox
