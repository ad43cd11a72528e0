#include "sandbox/table/plans.h"

#include <algorithm>

namespace sandbox {

std::optional<PlannedHand> TablePlans::Take(const std::vector<Hand::Player>& players) {
    const auto plan = std::ranges::find_if(hands, [&](const PlannedHand& hand) {
        return std::ranges::all_of(hand.seats, [&](const auto& seat) {
            return std::ranges::count(players, seat.first, &Hand::Player::seat) > 0;
        });
    });
    if (plan == hands.end()) return {};
    PlannedHand taken = std::move(*plan);
    hands.erase(plan);
    return taken;
}

Deck PlannedDeck(uint64_t seed, const PlannedHand& plan, const std::vector<Hand::Player>& players,
                 int dealer) {
    std::vector<int> chosen = plan.board;
    for (const auto& [seat, own] : plan.seats) chosen.insert(chosen.end(), own.begin(), own.end());
    Deck rest(seed, chosen);
    for (size_t i = 0; i < chosen.size(); ++i) rest.Deal();

    std::vector<int> top;
    const auto button = std::ranges::find(players, dealer, &Hand::Player::seat) - players.begin();
    for (size_t card = 0; card < 2; ++card) {
        for (size_t i = 1; i <= players.size(); ++i) {
            const auto own = plan.seats.find(players[(size_t(button) + i) % players.size()].seat);
            const bool planned = own != plan.seats.end() && card < own->second.size();
            top.push_back(planned ? own->second[card] : rest.Deal());
        }
    }
    top.insert(top.end(), plan.board.begin(), plan.board.end());
    return Deck(seed, top);
}

}  // namespace sandbox
