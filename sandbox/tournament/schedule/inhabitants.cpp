/*
 * Gives a fixed range of account numbers to the players without a client. Inhabitant sets an
 * account up when it is first asked for and finds it by its number afterwards; everything about
 * its looks follows from the index, so nothing has to be stored here. IsInhabitant goes by the
 * number alone.
 */
#include "sandbox/tournament/schedule/inhabitants.h"

#include <fmt/format.h>

#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"

namespace sandbox {
namespace {

constexpr int64_t kFirstInhabitant = 101;  // between the house players and the accounts of clients
constexpr const char* kFirstHalves[] = {"Amber", "Brisk", "Cedar", "Dusty", "Ember", "Frost", "Gold", "Hazel",
                                        "Iron",  "Jade",  "Lucky", "Misty", "Night", "Quiet", "River"};
constexpr const char* kSecondHalves[] = {"Ace",   "Badger", "Crane", "Dove",  "Fox",   "Heron",
                                         "Joker", "Lynx",   "Otter", "Raven", "Shark", "Wolf"};
constexpr const char* kHomelands[] = {"KR", "JP", "US", "KR", "GB", "CA", "BR", "KR", "SE", "IN", "JP"};
// Each pair of halves is used exactly once. Another name in either list changes the product, and
// kInhabitants must change with it.
static_assert(std::size(kFirstHalves) * std::size(kSecondHalves) == kInhabitants);

}  // namespace

User& Inhabitant(World& world, int index) {
    const auto i = size_t(index % kInhabitants);
    const int64_t number = kFirstInhabitant + int64_t(i);
    // Returning here also keeps the bank from lending to the same account twice.
    if (User* known = world.FindUser(number)) return *known;

    User& user = world.GetUser(number);
    // Adding the row shifts the second half, so neighbours differ in both: 0 is AmberAce, 15
    // AmberBadger, 16 BriskCrane.
    user.nickname =
        std::string(kFirstHalves[i % std::size(kFirstHalves)]) +
        kSecondHalves[(i % std::size(kFirstHalves) + i / std::size(kFirstHalves)) % std::size(kSecondHalves)];
    user.country = kHomelands[i % std::size(kHomelands)];
    user.picture = fmt::format("avata_{:03}.png", i % 8 + 1);
    // The bank lends what they have, so that a new account is no new money.
    for (const auto currency : {packets::_e_currency::gold, packets::_e_currency::poker_chip}) {
        user.Add(currency, 1'000'000'000'000'000);
        world.parts.Get<Bank>().holds[currency] -= user.Has(currency).amount;
    }
    return user;
}

bool IsInhabitant(const User& user) {
    // The numbers 101 to 280.
    return user.number >= kFirstInhabitant && user.number < kFirstInhabitant + kInhabitants;
}

}  // namespace sandbox
