#pragma once

#include "net/packets/web/rankings.h"
#include "sandbox/server/user.h"

// Places that play poker offline. Players may belong to one; both are ranked by the week and the month.
namespace sandbox {

constexpr int kVenueRankings = 99;  // as the ranking service names them
packets::KRV_RANKING_HISTORYLIST_RES PastVenuePeriods(User& user,
                                                      const packets::KRV_RANKING_HISTORYLIST_REQ& request);

// To which the user belongs; its number is that of an account.
struct Membership {
    int64_t venue = 0;
};

}  // namespace sandbox
