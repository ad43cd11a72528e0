/*
 * Divides a pool into prizes, the winner's first. A satellite gives tickets and one rest in money;
 * otherwise the kind and the number of entries choose weights, and the pool is shared in
 * proportion.
 */
#include "sandbox/tournament/rules/prizes.h"

#include <algorithm>
#include <numeric>

#include "sandbox/tournament/rules/ticket_box.h"

namespace sandbox {
namespace {

std::vector<int64_t> WeightsOfPlaces(const TournamentTerms& terms, int entries) {
    using Weights = std::vector<int64_t>;
    if (terms.kind == TournamentTerms::Kind::PickAndGo)
        return terms.multiple >= 10 ? Weights{80, 10, 10} : Weights{100};
    if (terms.IsSingleTable()) entries = terms.seats;
    if (entries < 4) return {100};
    if (entries < 7) return {65, 35};
    if (entries < 27) return {50, 30, 20};
    // Behind the final table, three places at a time get the same.
    Weights weights;
    // With 100 entries 15 places are paid: the first weighs 5'000, the second 3'333, and places 10
    // to 12 each weigh 10'000 / 13 = 769.
    for (int place = 1; place <= entries * kPercentPaid / 100; ++place)
        weights.push_back(10'000 / ((place <= 9 ? place : (place + 2) / 3 * 3) + 1));
    return weights;
}

// As many tickets as the pool pays for. The next place gets what is left.
std::vector<Prize> SatellitePrizes(int32_t ticket, int64_t pool, int entries) {
    const int64_t value = TicketKindOf(ticket)->value;
    // A pool of 50'000'000 buys two tickets of 22'000'000 and leaves 6'000'000 for third place.
    // The value must be above zero.
    const int64_t tickets = std::min<int64_t>(pool / value, std::max(entries - 1, 0));
    std::vector<Prize> prizes(size_t(tickets), Prize{.ticket = ticket});
    if (pool > tickets * value) prizes.push_back({.money = pool - tickets * value});
    return prizes;
}

}  // namespace

std::vector<Prize> SharePool(const TournamentTerms& terms, int64_t pool, int entries) {
    if (pool == 0) return {};
    if (terms.prize_ticket) return SatellitePrizes(terms.prize_ticket, pool, entries);

    const std::vector<int64_t> weights = WeightsOfPlaces(terms, entries);
    const int64_t total = std::reduce(weights.begin(), weights.end());
    const int64_t unit = terms.ForPokerChips() ? 1 : 100;  // whole coins
    std::vector<Prize> prizes;
    int64_t left = pool;
    for (const int64_t weight : weights) {
        prizes.push_back({.money = pool * weight / total / unit * unit});
        left -= prizes.back().money;
    }
    // Rounding down leaves a rest, which goes to the winner: 100'050 at 65 to 35 gives 65'000 and
    // 35'000, then 50 more.
    prizes.front().money += left;
    return prizes;
}

}  // namespace sandbox
