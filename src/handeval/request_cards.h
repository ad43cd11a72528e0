#pragma once

#include "handeval/hand_evaluator.h"

namespace handeval {

// Reads the card lists of one request and keeps the rule that a card lies in one place only.
class RequestCards {
public:
    // False when a value is no card or a card already lies elsewhere.
    bool Read(const std::vector<int>& card_values, CardMask& cards) {
        cards = 0;
        for (int value : card_values) {
            const CardMask card = HandEvaluator::to_lib_card_mask(value);
            if (!card || (seen_ & card)) return false;
            seen_ |= card;
            cards |= card;
        }
        return true;
    }

    // The hands of all players, each with `count` cards.
    bool ReadHands(const std::vector<_player_info>& players, int count, std::vector<CardMask>& hands) {
        hands.resize(players.size());
        for (size_t i = 0; i < players.size(); ++i) {
            if (!Read(players[i].card_list, hands[i]) || HandAnalysis::bitCount(hands[i]) != count)
                return false;
        }
        return true;
    }

    // All cards read so far: none of them can still come.
    CardMask seen() const { return seen_; }

private:
    CardMask seen_ = 0;
};

}  // namespace handeval
