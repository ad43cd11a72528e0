/*
 * Sets up a resident's account the first time it is asked for. The nickname marks it as done, so
 * later calls don't add the money again.
 */
#include "sandbox/server/residents.h"

#include <fmt/format.h>

#include "sandbox/server/world.h"

namespace sandbox {

User& AccountOf(World& world, const Resident& player) {
    User& user = world.GetUser(player.user_number);
    if (user.nickname == player.name) return user;
    user.nickname = player.name;
    user.country = player.country;
    // User number 3 gets avata_003.png.
    user.picture = fmt::format("avata_{:03}.png", player.user_number);
    for (const auto currency : {packets::_e_currency::gold, packets::_e_currency::poker_chip})
        user.Add(currency, 1'000'000'000'000'000);
    return user;
}

}  // namespace sandbox
