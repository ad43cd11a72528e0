/*
 * Gives a scenario the hands it asked for. Take picks the first waiting plan that suits the table,
 * hands out its parts and removes it from the queue; PlannedDeck then stacks a deck so that
 * ordinary dealing brings out the planned cards. Both need the same list of players, because the
 * plan's cards are tied to seats.
 */
#include "sandbox/table/plans.h"

#include <algorithm>

#include "sandbox/table/ring.h"

namespace sandbox {
namespace {

// False when nobody is there to play a part.
bool GiveOutParts(PlannedHand& plan, const Ring& ring, const std::vector<Hand::Player>& players) {
    if (plan.cast.wish == Wish::Nothing) return true;
    Cast& cast = plan.cast;
    for (const Hand::Player& player : players) {
        const bool of_house = ring.seats[size_t(player.seat)].house != nullptr;
        // The hero is the first player of the wanted kind, and the rival is the first house player
        // after that who isn't the hero.
        if (cast.hero < 0 && of_house == plan.house_only) {
            cast.hero = player.seat;
        } else if (cast.rival < 0 && of_house) {
            cast.rival = player.seat;
        }
    }
    if (cast.hero < 0 || cast.rival < 0) return false;
    // Replaces whatever seats the plan named itself.
    plan.seats = {{cast.hero, plan.hero}, {cast.rival, plan.rival}};
    return true;
}

}  // namespace

std::optional<PlannedHand> TablePlans::Take(const Ring& ring, const Hand::Rules& rules,
                                            const std::vector<Hand::Player>& players) {
    const bool all_in_or_fold = rules.limit == Hand::Limit::AllInOrFold;
    const auto plays = [&](const auto& seat) {
        return std::ranges::count(players, seat.first, &Hand::Player::seat) > 0;
    };
    for (auto next = hands.begin(); next != hands.end(); ++next) {
        // Works on a copy, so a plan that doesn't fit stays in the queue unchanged.
        PlannedHand plan = *next;
        // A plan without a preference takes on the table's own value and so always passes.
        if (plan.all_in_or_fold.value_or(all_in_or_fold) != all_in_or_fold) continue;
        if (!GiveOutParts(plan, ring, players) || !std::ranges::all_of(plan.seats, plays)) continue;
        hands.erase(next);
        return plan;
    }
    return {};
}

Deck PlannedDeck(uint64_t seed, const PlannedHand& plan, const std::vector<Hand::Player>& players, int dealer,
                 int hole_cards) {
    std::vector<int> chosen = plan.board;
    for (const auto& [seat, own] : plan.seats) chosen.insert(chosen.end(), own.begin(), own.end());
    // The planned cards lie on top and are dealt off, so the rest can't repeat one.
    Deck rest(seed, chosen);
    for (size_t i = 0; i < chosen.size(); ++i) rest.Deal();

    std::vector<int> top;
    const auto button = std::ranges::find(players, dealer, &Hand::Player::seat) - players.begin();
    for (size_t card = 0; card < size_t(hole_cards); ++card) {
        // Goes round card by card from the seat after the button. With players on seats 1, 4 and 6
        // and the dealer on 4, the order is 6, 1, 4.
        for (size_t i = 1; i <= players.size(); ++i) {
            const auto own = plan.seats.find(players[(size_t(button) + i) % players.size()].seat);
            const bool planned = own != plan.seats.end() && card < own->second.size();
            top.push_back(planned ? own->second[card] : rest.Deal());
        }
    }
    // The board follows the last hole card directly, with no card between.
    top.insert(top.end(), plan.board.begin(), plan.board.end());
    return Deck(seed, top);
}

}  // namespace sandbox
