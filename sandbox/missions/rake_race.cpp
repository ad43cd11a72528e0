// The leader board of the rake race, for the stakes of a table.
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using packets::int64;

constexpr int kRacers = 30, kPaidRacers = 10;

Json Racers(User& user, const WebCall& call) {
    const auto standing = [](int rank, const std::string& name, const std::string& country,
                             int64 points) -> Json {
        const bool paid = rank <= kPaidRacers;
        return {{"r", rank},
                {"n", name},
                {"cc", country},
                {"p", std::to_string(points)},
                {"c", paid ? int(packets::_e_currency::gold) : -1},
                {"v", paid ? std::to_string((kPaidRacers + 1 - rank) * 5'000'000) : ""}};
    };
    const int64 small_blind = call.Number("sb");
    const int level = small_blind <= 10'000      ? 1
                      : small_blind <= 100'000   ? 2
                      : small_blind <= 1'000'000 ? 3
                                                 : 4;
    constexpr const char* kCountries[] = {"KR", "JP", "US", "TW", "DE", "BR"};
    Json list = Json::array();
    for (int rank = 1; rank <= kRacers; ++rank)
        list.push_back(rank == 12 ? standing(rank, user.nickname, user.country, 96'000 / rank)
                                  : standing(rank, "Racer" + std::to_string(rank * 37 % 100),
                                             kCountries[rank % std::size(kCountries)], 96'000 / rank));
    Json reply = list[11];
    const PeriodTexts week = PeriodOf(user.world, packets::_e_ranking_date_type::_week_);
    reply.update({{"start", week.start}, {"end", week.end}, {"lv", level}, {"list", list}});
    return reply;
}

const Routes racers{UserService("/event", 2, Racers)};

}  // namespace
}  // namespace sandbox
