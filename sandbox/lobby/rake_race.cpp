// Hold'em and Omaha each have a rake race that lasts from Monday to Sunday, with a channel for each level of
// stakes. A player's points follow from the account's number; in the highest channels there are none.
#include "engine/data/dates.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/web/news.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int64 kDay = 86'400, kWeek = 7 * kDay;
constexpr uint64 kArticle = 9001;
constexpr const char* kChannels[] = {"Fish", "Rookie", "Novice", "Expert", "Pro", "Master"};

int64 WeekStart(const World& world) {
    constexpr int64 kFirstMonday = 4 * kDay;  // of 1970
    return world.clock.Utc() - (world.clock.Utc() - kFirstMonday) % kWeek;
}

std::string DateOf(int64 utc) {
    return engine::DateText(engine::FromUnixSeconds(utc), "yyyy-MM-dd HH:mm:ss");
}

_s_general_ranking_simple_info Standing(const User& user, _e_ranking_game_type game, uint32 channel) {
    _s_general_ranking_simple_info race;
    race.schedule_id = uint64(game) * 10 + channel;
    race.title = "Weekly rake race";
    race.group_title = kChannels[channel - 1];
    race.game_type = game;
    race.rank_type = _e_ranking_rank_type::_rake_race_;
    race.channel_type = _e_ranking_channel_type(channel);
    for (const Tables::Option& option : user.world.options)
        if (int(option._si_no) == int(game) && option._gameOptionNo % std::size(kChannels) == channel - 1)
            race.channel_id_list +=
                (race.channel_id_list.empty() ? "" : ",") + std::to_string(option._gameOptionNo);
    // An empty list would claim every table.
    if (race.channel_id_list.empty()) race.channel_id_list = "0";
    race.start_time = DateOf(WeekStart(user.world));
    race.end_time = DateOf(WeekStart(user.world) + kWeek - 1);
    if (channel <= 3) {
        race.my_rank = uint32((uint64(user.number) + race.schedule_id * 37) % 180 + 4);
        race.my_score = 96'000 / race.my_rank;
    }
    race.total_prize = 100'000'000ull * channel * channel;
    race.news_no = kArticle;
    return race;
}

P_GENERAL_Ranking_Simple_List_RES Standings(User& user, const P_GENERAL_Ranking_Simple_List_REQ& request) {
    auto reply = Echo<P_GENERAL_Ranking_Simple_List_RES>(request);
    if (request.rank_type != _e_ranking_rank_type::_rake_race_) return reply;
    for (const auto game : {_e_ranking_game_type::_ring_nlh_, _e_ranking_game_type::_ring_plo_})
        for (uint32 channel = 1; channel <= std::size(kChannels); ++channel)
            reply.ranking_simple_list.push_back(Standing(user, game, channel));
    return reply;
}

KRV_NEWS_INFO_RES Article(User& user, const KRV_NEWS_INFO_REQ&) {
    KRV_NEWS_INFO_RES article;
    article.title = "The weekly rake race";
    article.content =
        "Every hand of hold'em and Omaha for gold earns points. The best of each channel are paid on Monday.";
    article.p_date = article.reg_date = DateOf(WeekStart(user.world));
    return article;
}

P_GENERAL_My_Rank_List_RES OwnRanks(User& user, const P_GENERAL_My_Rank_List_REQ& request) {
    auto reply = Echo<P_GENERAL_My_Rank_List_RES>(request);
    for (uint32 channel = 1; channel <= std::size(kChannels); ++channel) {
        const auto race = Standing(user, _e_ranking_game_type::_ring_nlh_, channel);
        if (race.my_rank == 0) continue;
        reply.my_rank_list.push_back({race.schedule_id, race.title, race.my_rank, race.my_score,
                                      race.game_type, _e_ranking_date_type::_week_, race.channel_type});
    }
    return reply;
}

const Answers<User> rake_race_answers{Answer<P_GENERAL_Ranking_Simple_List_REQ>(Standings),
                                      Answer<P_GENERAL_My_Rank_List_REQ>(OwnRanks)};
const Routes rake_race_routes{UserService<KRV_NEWS_INFO_REQ>("/news", Article)};

}  // namespace
}  // namespace sandbox
