/*
 * Turns an index into one of 250 made-up players, creating the account in the world on first use
 * and returning that same account afterwards. Number, name, country, picture and level all follow
 * from the wrapped index, so the same index always leads to the same player.
 */
#include "sandbox/profile/rankings/people.h"

#include <fmt/format.h>

namespace sandbox {
namespace {

constexpr int64_t kFirstRanked = 301;  // behind the players of the house
constexpr const char* kFirstHalves[] = {
    "Silver", "Golden", "Misty",  "Stormy", "Velvet", "Copper",   "Winter", "Scarlet", "Emerald",
    "Hidden", "Lonely", "Rapid",  "Sunny",  "Wild",   "Midnight", "Paper",  "Marble",  "Honest",
    "Clever", "Brave",  "Gentle", "Rusty",  "Humble", "Nimble",   "Royal"};
constexpr const char* kSecondHalves[] = {"Falcon", "Kettle",  "Lantern", "Maple",  "Comet",
                                         "Anchor", "Sparrow", "Violin",  "Harbor", "Pilot"};
constexpr struct {
    const char *name, *country;
} kLocals[] = {{"구름위의산책", "KR"}, {"海風", "JP"},       {"月下獨酌", "TW"}, {"북두칠성", "KR"},
               {"三日月", "JP"},       {"바람돌이77", "KR"}, {"青山不老", "CN"}, {"리버의신", "KR"},
               {"ほたる火", "JP"},     {"느린거북이", "KR"}};
constexpr const char* kHomelands[] = {"US", "KR", "GB", "CA", "JP", "DE", "FR", "BR", "SE", "AU", "KR"};
// Each index needs its own pair of halves: index 108 takes 108 % 25 = 8 and 108 / 25 = 4,
// "EmeraldComet".
static_assert(std::size(kFirstHalves) * std::size(kSecondHalves) == kRankedPlayers);

}  // namespace

User& RankedPlayer(World& world, int index) {
    const auto i = size_t(index) % kRankedPlayers;
    const int64_t number = kFirstRanked + int64_t(i);
    // An existing account is returned untouched, so later changes to it last.
    if (User* known = world.FindUser(number)) return *known;

    User& user = world.GetUser(number);
    user.nickname =
        std::string(kFirstHalves[i % std::size(kFirstHalves)]) + kSecondHalves[i / std::size(kFirstHalves)];
    user.country = kHomelands[i % std::size(kHomelands)];
    // Indices 7, 32 and so on to 232 match, one for each of the ten local names.
    if (i % 25 == 7) {
        user.nickname = kLocals[i / 25].name;
        user.country = kLocals[i / 25].country;
    }
    user.picture = fmt::format("avata_{:03}.png", i % 8 + 1);
    user.level = int(1 + i * 13 % 60);
    return user;
}

int LabelOfRanked(int index) { return index % 41 == 3 ? 2 + index % 5 : 1; }

}  // namespace sandbox
