#pragma once

#include <random>
#include <span>

#include "sandbox/server/clock.h"
#include "sandbox/table/betting.h"

namespace sandbox {

class User;
class World;

// A player without a client, and its simple habits.
struct HousePlayer {
    int64_t user_number;
    const char* name;
    const char* country;
    int patience;            // how good a hand has to be to put chips in for it, in percent of all hands
    int courage;             // how often a good hand raises, in percent
    int cunning;             // how often a bad one does
    Clock::Duration thinks;  // about so long

    Choice Decide(const Hand& hand, std::mt19937_64& random) const;
    // Cards hardly matter, and every third move is as large as it may be.
    static Choice DecideWildly(const Hand& hand, std::mt19937_64& random);
};

std::span<const HousePlayer> HousePlayers();
// Their accounts hold more than they can lose.
User& AccountOf(World& world, const HousePlayer& player);

}  // namespace sandbox
