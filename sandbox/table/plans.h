#pragma once

#include <deque>
#include <map>

#include "sandbox/table/betting.h"

namespace sandbox {

using PlannedMoves = std::map<int64_t, std::deque<Choice>>;  // of house players, by user number

// What a scenario wants of one hand. All other cards come from the shuffled deck.
struct PlannedHand {
    std::map<int, std::vector<int>> seats;  // hole cards, up to two. The hand waits until these seats play
    std::vector<int> board;
    PlannedMoves moves;
};

// The first table that comes to it does what is planned:
//
//     world.parts.Get<TablePlans>().hands.push_back({.seats = {{2, {39, 26}}}, .board = {13, 0}});
struct TablePlans {
    std::deque<PlannedHand> hands;
    PlannedMoves moves;  // in the hand that is on

    // The next one that fits these players.
    std::optional<PlannedHand> Take(const std::vector<Hand::Player>& players);
};

// `players` and `dealer` say in which order the cards are dealt.
Deck PlannedDeck(uint64_t seed, const PlannedHand& plan, const std::vector<Hand::Player>& players,
                 int dealer);

}  // namespace sandbox
