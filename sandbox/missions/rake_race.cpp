// The leader board of the rake race, for the stakes of a table.
#include "engine/data/text_pattern.h"
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

constexpr uint32_t kRacers = 30;

// A row without a reward has -1 for its currency and an empty amount.
Json Standing(const packets::_s_general_rank_info& row) {
    const bool paid = row.reward_value > 0;
    return {{"r", row.rank},
            {"n", row.nick_name},
            {"cc", row.flag},
            {"p", engine::NumberText(row.score, "#,0")},
            {"c", paid ? int(packets::_e_currency::gold) : -1},
            {"v", paid ? std::to_string(row.reward_value) : ""}};
}

Json Racers(User& user, const WebCall& call) {
    const int64_t small_blind = call.Number("sb");
    // The limits belong to the lower level: 10'000 is still level 1, and 10'001 is level 2.
    const size_t level = small_blind <= 10'000      ? 1
                         : small_blind <= 100'000   ? 2
                         : small_blind <= 1'000'000 ? 3
                                                    : 4;
    // Relies on the race's boards being in the order of the levels; at() throws if there are too
    // few.
    const Board race = BoardsOf(packets::_e_ranking_rank_type::_rake_race_).at(level - 1);
    // 0 is taken as having no place on the board; the player's row then carries just the name and
    // flag.
    const uint32_t own = RankOn(race, user);
    Json reply =
        own ? Standing(RowAt(race, user, own)) : Standing({.nick_name = user.nickname, .flag = user.country});
    Json list = Json::array();
    for (uint32_t rank = 1; rank <= kRacers; ++rank) list.push_back(Standing(RowAt(race, user, rank)));
    const PeriodTexts week = PeriodOf(user.world, race.period);
    // Joins the player's own row, so the reply's top level describes the player and `list` the
    // first 30.
    reply.update({{"start", week.start}, {"end", week.end}, {"lv", level}, {"list", list}});
    return reply;
}

const Routes racers{UserService("/event", 2, Racers)};

}  // namespace
}  // namespace sandbox
