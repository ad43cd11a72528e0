#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "sandbox/server/user.h"

// Who follows and blocks whom, and what they write to each other. Packets and web requests share it.
namespace sandbox {

enum class Bond { none, followed, blocked };

// What a user is to others. A newcomer follows some players of the house already.
struct Bonds {
    std::map<int64_t, Bond> to;
    Bond With(int64_t other) const {
        const auto found = to.find(other);
        return found == to.end() ? Bond::none : found->second;
    }
    int Count(Bond bond) const;
};
constexpr int kMostBonds = 100;  // of each kind

Bonds& BondsOf(User& user);

// Those whom everybody can meet: the players at the tables and some more.
std::vector<User*> KnownPlayers(World& world);
// Without a client they come and go by a plan of their own.
bool IsOnline(const User& user);
int LabelOf(const User& user);  // _e_client_label
int GamesOf(const User& user);
int64_t LastLoginOf(const User& user);

}  // namespace sandbox
