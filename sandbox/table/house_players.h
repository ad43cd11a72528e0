#pragma once

#include <random>
#include <span>

#include "sandbox/server/clock.h"
#include "sandbox/server/residents.h"
#include "sandbox/table/betting.h"

namespace sandbox {

// A resident at a table, with simple habits.
struct HousePlayer : Resident {
    int patience;            // how good a hand has to be to put chips in for it, in percent of all hands
    int courage;             // how often a good hand raises, in percent
    int cunning;             // how often a bad one does
    Clock::Duration thinks;  // about so long

    Choice Decide(const Hand& hand, std::mt19937_64& random) const;
    // Cards hardly matter, and every third move is as large as it may be.
    static Choice DecideWildly(const Hand& hand, std::mt19937_64& random);
};

std::span<const HousePlayer> HousePlayers();

}  // namespace sandbox
