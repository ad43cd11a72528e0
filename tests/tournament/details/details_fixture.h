/*
 * Helpers for the details popups' tests: a sorted copy of stream names, so that lists compare
 * regardless of order, and a search for a game in play that throws when none qualifies.
 */
#pragma once

#include "sandbox/tournament/schedule/entrants.h"
#include "tests/tournament/info/info_fixture.h"

namespace tournament {

inline std::vector<std::string> Sorted(std::vector<std::string> streams) {
    std::ranges::sort(streams);
    return streams;
}

// The first of its kind that is being played.
inline sandbox::Tournament& RunningGame(sandbox::World& world, sandbox::Schedule::Kind kind) {
    // A game down to its last two players is passed over, though it still runs.
    for (sandbox::Tournament* game : sandbox::Schedule::Of(world).All(kind))
        if (game->IsRunning() && game->Remaining() > 2) return *game;
    throw std::runtime_error("no such game is running");
}

}  // namespace tournament
