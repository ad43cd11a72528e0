#pragma once

#include <map>
#include <set>

#include "net/packets/lobby/shared/shop.h"

namespace sandbox {

class User;

// What one player has to do with the special offers.
struct OfferBook {
    struct Bought {
        int count = 0;
        int64_t since = 0;  // Unix seconds of the last time
    };
    std::map<packets::int32, Bought> bought;     // by the offer's number
    std::map<packets::int32, int64_t> personal;  // offers to this player alone, and when they end
    std::set<packets::int32> set_aside;          // while the player is paying
};

// Whether the player may buy it now.
bool IsOnSale(User& user, const packets::_s_shop_special_product_info& offer);
// For a player who has lost everything: the offer's number, and when it ends.
std::pair<packets::int32, packets::string> OfferComeback(User& user);
// Credits what the offer brings. What it pays day by day follows.
void DeliverOffer(User& user, const packets::_s_shop_special_product_info& offer);

}  // namespace sandbox
