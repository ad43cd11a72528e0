/*
 * Ranks hands against a board and works out how often each one wins. ValueOf turns a hand into a
 * number that can be compared, and both the sampling and the search for outs rest on it. Chances
 * leaves the rest to the library's odds calculation and samples only Omaha before the flop. Cards
 * travel as lists of ints and become bit masks where sets are joined or subtracted.
 */
#include "sandbox/holdem/odds.h"

#include <algorithm>
#include <random>

#include "handeval/hand_evaluator.h"

namespace sandbox {

using handeval::CardMask;
using handeval::HandAnalysis;
using handeval::HandEvaluator;

namespace {

constexpr int kSamples = 1000;

CardMask Mask(const Cards& cards) { return HandEvaluator::to_lib_card_masks(cards); }

Cards Unseen(const std::vector<Cards>& hands, CardMask seen) {
    for (const Cards& hand : hands) seen |= Mask(hand);
    // The complement also sets the bits above the deck, so only the lowest kCards bits are kept.
    return HandEvaluator::transform_to_card_list(~seen & ((CardMask{1} << handeval::kCards) - 1));
}

std::vector<int> SampledChances(const std::vector<Cards>& hands, const Cards& dead) {
    Cards deck = Unseen(hands, Mask(dead));
    // The deck's own mask is the seed, so equal hands and dead cards draw the same boards again.
    std::mt19937_64 random(Mask(deck));
    std::vector<double> won(hands.size());
    std::vector<uint32_t> values(hands.size());
    for (int sample = 0; sample < kSamples; ++sample) {
        // Shuffles only the first five places. Each takes a card from its own place or a later
        // one, so no card comes twice on a board. The deck must hold at least five cards, or the
        // remainder has no valid divisor.
        for (size_t i = 0; i < 5; ++i) std::swap(deck[i], deck[i + random() % (deck.size() - i)]);
        const Cards board(deck.begin(), deck.begin() + 5);
        for (size_t i = 0; i < hands.size(); ++i) values[i] = ValueOf(hands[i], board);
        const uint32_t best = std::ranges::max(values);
        // Tied hands split the board: two best hands get 0.5 each, so the shares of one board add
        // up to 1.
        const double share = 1.0 / double(std::ranges::count(values, best));
        for (size_t i = 0; i < hands.size(); ++i) won[i] += values[i] == best ? share : 0;
    }
    std::vector<int> chances;
    // Rounds to the nearest hundredth of a percent, each hand by itself. Three hands with a third
    // of the boards each get 3333, which adds up to 9999 and not 10,000.
    for (const double boards : won) chances.push_back(int(boards * 10'000 / kSamples + 0.5));
    return chances;
}

}  // namespace

uint32_t ValueOf(const Cards& hole, const Cards& board) {
    if (hole.size() == 2) return HandAnalysis::Evaluate(Mask(hole) | Mask(board));
    const auto pairs = HandAnalysis::compose_pockets_combination(Mask(hole));
    if (!board.empty())
        return HandAnalysis::get_om_combinations(pairs,
                                                 HandAnalysis::compose_boards_combination(Mask(board)));
    uint32_t best = 0;
    for (const auto& pair : pairs) best = std::max(best, HandAnalysis::Evaluate(pair.mask));
    return best;
}

std::vector<int> Chances(const std::vector<Cards>& hands, const Cards& board, const Cards& dead) {
    // Only the first hand is looked at, so there must be one, and all hands must be of the same
    // game.
    const bool omaha = hands.front().size() == 4;
    if (omaha && board.empty()) return SampledChances(hands, dead);

    handeval::_s_odds_req request{.board_card_list = board, .dead_card_list = dead};
    for (const Cards& hand : hands) request.player_list.push_back({std::ssize(request.player_list), hand});
    handeval::_s_odds_res odds;
    (omaha ? HandEvaluator::OM_Calc_Odds : HandEvaluator::HO_Calc_Odds)(request, odds);
    std::vector<int> chances;
    for (const auto& player : odds.res_odd_list) chances.push_back(player.finish_rate());
    return chances;
}

Outs OutsAgainst(const Cards& leader, const std::vector<Cards>& rivals, const Cards& board,
                 const Cards& dead) {
    Outs outs{.of_rival = std::vector<int>(rivals.size())};
    Cards next = board;
    // A place that each candidate card overwrites in turn.
    next.push_back(0);
    for (const int card : Unseen(rivals, Mask(leader) | Mask(board) | Mask(dead))) {
        next.back() = card;
        std::vector<uint32_t> values;
        for (const Cards& rival : rivals) values.push_back(ValueOf(rival, next));
        const uint32_t best = std::ranges::max(values), leading = ValueOf(leader, next);
        if (best < leading) continue;
        (best > leading ? outs.lose : outs.chop).push_back(card);
        // Counts ties too: a card that makes two rivals equally best adds one to both, so these
        // counts can add up to more than the number of outs.
        for (size_t i = 0; i < rivals.size(); ++i) outs.of_rival[i] += values[i] == best;
    }
    return outs;
}

}  // namespace sandbox
