#pragma once

#include <random>
#include <set>

#include "sandbox/scenario/script.h"
#include "sandbox/server/clock.h"
#include "sandbox/server/game_server.h"
#include "sandbox/server/user.h"

namespace sandbox {

class LinkServer;
class Visitor;

// Everything that the sandbox pretends: its time, its players, its tables. Links and web requests only look
// at it and change it, all on one thread.
class World {
public:
    World(uint64_t seed, int64_t start_utc);

    const uint64_t
        seed;  // of everything random. A table derives its own from it, so that others don't disturb
    Clock clock;
    std::mt19937_64 random{seed};
    Parts parts;
    Script script;
    std::vector<Tables::Option> options;  // of the ring games
    Tables tables{*this};

    std::set<Visitor*> visitors;  // the clients that are here now
    LinkServer* links = nullptr;  // none in a test without a network

    // Made when it is first asked for.
    User& GetUser(int64_t number);
    User* FindUser(int64_t number);
    const std::map<int64_t, User>& users() const { return users_; }

private:
    std::map<int64_t, User> users_;
};

}  // namespace sandbox
