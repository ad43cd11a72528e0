/*
 * Sets up the pretended world from a seed and a start time, and finds its players by number.
 */
#include "sandbox/server/world.h"

#include "sandbox/lobby/ring_games.h"

namespace sandbox {

World::World(uint64_t seed_, int64_t start_utc) : seed(seed_), clock(start_utc), options(RingGameOptions()) {}

// Map entries don't move, so references to users stay valid as others are added.
User& World::GetUser(int64_t number) { return users_.try_emplace(number, *this, number).first->second; }

User* World::FindUser(int64_t number) {
    const auto found = users_.find(number);
    return found == users_.end() ? nullptr : &found->second;
}

}  // namespace sandbox
