#pragma once

#include <cstdint>
#include <vector>

namespace sandbox {

// A shuffled deck of card values (suit * 13 + number, the Ace being number 0). The seed tells the order.
class Deck {
public:
    explicit Deck(uint64_t seed);
    // With these on top, in this order: scripted hands.
    Deck(uint64_t seed, const std::vector<int>& top);

    int Deal();

private:
    std::vector<int> cards_;  // the next one is the last
};

}  // namespace sandbox
