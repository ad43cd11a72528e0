#pragma once

#include <deque>
#include <map>

#include "sandbox/table/betting.h"

namespace sandbox {

class Ring;

using PlannedMoves = std::map<int64_t, std::deque<Choice>>;  // of house players, by user number

// What a scenario wants to see in a hand, where luck would otherwise decide.
enum class Wish {
    Nothing,
    Twice,
    Thrice,
    Care,
    Insurance,
    Straddle,
    Show,
    TimeChip,
    CallTime,
    Settle,
    Bingo,
    Piggy,
    Jackpot,
    LevelUp,
    Emoji
};

// Who has which part in a wish. The hero is a user, unless the house plays it alone.
struct Cast {
    Wish wish = Wish::Nothing;
    int hero = -1;
    int rival = -1;     // a house player
    bool duel = false;  // house players: the hero and a rival go all-in, and the others fold
};

// What a scenario wants of one hand. All other cards come from the shuffled deck.
struct PlannedHand {
    std::map<int, Cards> seats;  // hole cards. The hand waits until these seats play
    Cards board;
    PlannedMoves moves;

    Cast cast;
    Cards hero, rival;  // their hole cards; hold'em takes the first two
    bool house_only = false;
    std::optional<bool> all_in_or_fold;  // the hand waits for such a table
};

// The first table that comes to it does what is planned:
//
//     world.parts.Get<TablePlans>().hands.push_back({.seats = {{2, {39, 26}}}, .board = {13, 0}});
struct TablePlans {
    std::deque<PlannedHand> hands;
    PlannedMoves moves;  // in the hand that is on

    bool features = true;
    bool quick = false;          // house players hardly think
    bool wild = false;           // and like to go all-in
    std::optional<bool> agrees;  // their answer to every offer

    // The next one that fits this table and these players, with its parts given out.
    std::optional<PlannedHand> Take(const Ring& ring, const Hand::Rules& rules,
                                    const std::vector<Hand::Player>& players);
};

// `players` and `dealer` say in which order the cards are dealt.
Deck PlannedDeck(uint64_t seed, const PlannedHand& plan, const std::vector<Hand::Player>& players, int dealer,
                 int hole_cards);

}  // namespace sandbox
