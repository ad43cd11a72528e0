/*
 * Supplies the players of the house whom everybody can meet, and the bonds of each user.
 * KnownPlayers opens their accounts, and BondsOf calls it before it gives a newcomer some to
 * follow. Presence, games and last login are worked out from a player's number, so they need no
 * storage and agree from one request to the next.
 */
#include "sandbox/social/people/people.h"

#include <fmt/format.h>

#include <algorithm>

#include "sandbox/server/residents.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

struct Inhabitant {
    const char* name;
    const char* country;
    int level;
    int label;
};
// Their numbers follow each other from here on. Accounts of clients begin at 1001.
constexpr int64_t kFirstNumber = 31;
// The place in the table makes the number: 31 for the first, 54 for the last. A row put in between
// would shift the ones after it, while BondsOf and Letters name players by number.
constexpr Inhabitant kInhabitants[] = {
    {"Riverstone", "KR", 42, 2},  {"달빛사냥꾼", "KR", 17, 1},  {"Juno Park", "KR", 8, 1},
    {"夜の椿", "JP", 23, 1},      {"Aoi_77", "JP", 5, 1},       {"竹林七賢", "TW", 61, 3},
    {"南山南", "CN", 12, 1},      {"Big Slick", "US", 88, 6},   {"Old Tom", "GB", 34, 1},
    {"Marguerite", "FR", 19, 1},  {"Nordwind", "DE", 27, 1},    {"La Paloma", "ES", 9, 4},
    {"Kestrel", "AU", 14, 1},     {"Tumbleweed", "US", 3, 1},   {"하늘다람쥐", "KR", 31, 5},
    {"Bluff Daddy", "CA", 55, 1}, {"Sandpiper", "NZ", 7, 1},    {"雪だるま", "JP", 16, 1},
    {"Ivory Tower", "SG", 73, 1}, {"Quiet Storm", "PH", 22, 1}, {"Zephyr", "BR", 11, 1},
    {"Lucky Clover", "IE", 6, 1}, {"무한리버", "KR", 48, 1},    {"Moonraker", "MY", 29, 1},
};

const Inhabitant* InhabitantOf(int64_t number) {
    const int64_t place = number - kFirstNumber;
    return place >= 0 && place < std::ssize(kInhabitants) ? &kInhabitants[place] : nullptr;
}

// Only for numbers from the table above, as the lookup is used without a check. The fields are
// written again at each call, which undoes other changes to them.
User& AccountOf(World& world, int64_t number) {
    User& user = world.GetUser(number);
    const Inhabitant& who = *InhabitantOf(number);
    user.nickname = who.name;
    user.country = who.country;
    user.level = who.level;
    user.picture = fmt::format("avata_{:03}.png", 1 + number % 8);
    return user;
}

bool IsOfTheHouse(const User& user) { return user.number < 1000; }

}  // namespace

int Bonds::Count(Bond bond) const {
    return int(std::ranges::count_if(to, [bond](const auto& one) { return one.second == bond; }));
}

Bonds& BondsOf(User& user) {
    Bonds& bonds = user.parts.Get<Bonds>();
    // Players of the house start without bonds.
    if (bonds.to.empty() && !IsOfTheHouse(user)) {
        KnownPlayers(user.world);
        for (const int64_t friend_number : {2, 5, 31, 36, 45}) bonds.to[friend_number] = Bond::followed;
        bonds.to[0] = Bond::none;  // so that a user who gives them all up has none
    }
    return bonds;
}

// Accounts are opened first and the users listed afterwards, so the result has the house and also
// each client's account known to the world.
std::vector<User*> KnownPlayers(World& world) {
    for (const Resident& player : kResidents) AccountOf(world, player);
    for (int64_t i = 0; i < std::ssize(kInhabitants); ++i) AccountOf(world, kFirstNumber + i);
    std::vector<User*> known;
    for (const auto& [number, user] : world.users()) known.push_back(world.FindUser(number));
    return known;
}

bool IsOnline(const User& user) { return user.lobby || (IsOfTheHouse(user) && user.number % 3 != 0); }

int LabelOf(const User& user) {
    const Inhabitant* who = InhabitantOf(user.number);
    return who ? who->label : 1;
}

int GamesOf(const User& user) { return int(user.number * 7919 % 5000); }

int64_t LastLoginOf(const User& user) {
    constexpr int64_t kHour = 3600;
    // Matches IsOnline: players of the house whose number divides by 3 are away. For 33 it is 1 +
    // 1089 % 200, so 90 hours ago; for others it is now.
    const int64_t hours =
        user.number % 3 == 0 && IsOfTheHouse(user) ? 1 + user.number * user.number % 200 : 0;
    return user.world.clock.Utc() - hours * kHour;
}

}  // namespace sandbox
