/*
 * Shuffles 52 cards by the seed alone and deals them from the back of the vector.
 */
#include "sandbox/holdem/deck.h"

#include <numeric>
#include <random>

namespace sandbox {

Deck::Deck(uint64_t seed) : Deck(seed, {}) {}

Deck::Deck(uint64_t seed, const std::vector<int>& top) : cards_(52) {
    std::iota(cards_.begin(), cards_.end(), 0);
    // Not std::shuffle, whose order differs between standard libraries.
    std::mt19937_64 random(seed);
    for (size_t left = cards_.size(); left > 1; --left) std::swap(cards_[left - 1], cards_[random() % left]);

    // Taken out first, so that no card is there twice. Reversed, {5, 9} ends as 9, 5, and 5 is
    // dealt first.
    for (const int card : top) std::erase(cards_, card);
    cards_.insert(cards_.end(), top.rbegin(), top.rend());
}

int Deck::Deal() {
    const int card = cards_.back();
    cards_.pop_back();
    return card;
}

}  // namespace sandbox
