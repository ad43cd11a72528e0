// The pick-and-goes with the highest multiples, by week and month. The world has no such past, so the games
// of a period are made up from its seed; the running ones are real.
#include "sandbox/tournament/answers/top_spinners.h"

#include "engine/data/dates.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/inhabitants.h"
#include "sandbox/tournament/schedule/programme.h"
#include "sandbox/tournament/schedule/time_attack.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int32 kWeekly = 1, kMonthly = 2;
constexpr int32 kPeriodRuns = 1, kPeriodIsOver = 2;
// Thirty games fill page 1 with 20 and page 2 with 10. A period must have no more than 100 games,
// as tour_no is the period times 100 plus the index.
constexpr int kPeriodsKept = 4, kGamesOfPeriod = 30, kGamesOfPage = 20;

// Periods are numbered from 1970.
int64 StartOfPeriod(int32 type, int32 number) {
    using namespace std::chrono;
    // Week 0 begins on 5 January 1970, and month 0 is January 1970, so month 14 is March 1971.
    const sys_days first_monday(1970y / January / 5);
    const sys_days day =
        type == kWeekly ? first_monday + weeks(number) : sys_days(1970y / January / 1 + months(number));
    return sys_seconds(day).time_since_epoch().count();
}

int32 PeriodAt(int32 type, int64 utc) {
    // Months are longer than 30 days on average, so the estimate overshoots and the loop steps
    // back. On day 20,000, 4 October 2024, it starts at 666 and ends at 657.
    auto number = int32(utc / 86'400 / (type == kWeekly ? 7 : 30));  // never too low
    while (StartOfPeriod(type, number) > utc) --number;
    return number;
}

List<_s_png_top_spiner_scheduler_data> Periods(int32 type, int64 utc) {
    const auto date = [](int64 at, const char* form) {
        return engine::DateText(engine::FromUnixSeconds(at), form);
    };
    const int32 present = PeriodAt(type, utc);
    List<_s_png_top_spiner_scheduler_data> periods;
    // The oldest period comes first; AddTopSpinners relies on finding the present one at the end.
    for (int32 number = present - kPeriodsKept + 1; number <= present; ++number) {
        const int64 first = StartOfPeriod(type, number), last = StartOfPeriod(type, number + 1) - 1;
        periods.push_back(
            {number,
             type == kWeekly ? date(first, "MM.dd") + " - " + date(last, "MM.dd") : date(first, "yyyy.MM"),
             UtcText(last), number == present ? kPeriodRuns : kPeriodIsOver});
    }
    return periods;
}

List<_s_png_top_spiner_end_data> BestGames(World& world, int32 type, int32 period) {
    const int64 now = world.clock.Utc();
    // Only the periods that Periods lists have games: if 657 is the present one, those are 654 to
    // 657. Others give an empty list.
    if (period > PeriodAt(type, now) || period <= PeriodAt(type, now) - kPeriodsKept) return {};
    // Capping the end at now + 1 keeps made-up games out of the future, as the draw below reaches
    // at most 999 thousandths of the span. In the running period these times shift as the clock
    // moves.
    const int64 first = StartOfPeriod(type, period), end = std::min(now + 1, StartOfPeriod(type, period + 1));
    const std::vector<Series>& channels = Programme(Schedule::Kind::PickAndGo);
    // A fixed seed repeats the same draws whenever a period is asked for. The type is added so
    // that a week and a month beginning on the same day differ. One more call of random would
    // change the draws after it.
    std::mt19937_64 random(world.seed + uint64_t(first + type));
    List<_s_png_top_spiner_end_data> games;
    for (int i = 0; i < kGamesOfPeriod; ++i) {
        TournamentTerms terms = channels[random() % channels.size()].stages.front().terms;
        // Two jackpot games come first, then eight at 25 and twenty at 10. AddTopSpinners takes
        // the first game as the best.
        terms.multiple = i < 2 ? JackpotMultiple(terms.buy_in) : i < 10 ? 25 : 10;
        auto& game = games.emplace_back();
        game.end_time = UtcText(first + (end - first) * int64(random() % 1000) / 1000);
        game.tour_no = period * 100 + i;
        game.buyin = terms.buy_in;
        game.mutiple = terms.multiple;
        game.total_reward = terms.multiple * terms.buy_in;
        int player = int(random() % kInhabitants);
        for (const Prize& prize : SharePool(terms, game.total_reward, terms.seats)) {
            const User& user = Inhabitant(world, player += 41);
            game.datas.push_back({.user_no = user.number,
                                  .user_name = user.nickname,
                                  .img_name = user.picture,
                                  .reward = prize.money,
                                  .flag = user.country});
        }
    }
    return games;
}

_s_png_top_spiner_live_data LiveRow(const Tournament& game) {
    _s_png_top_spiner_live_data row{game.number,       TableNumberOf(game), game.number,
                                    game.terms.buy_in, game.terms.multiple, game.Pool()};
    // The calls of take share this iterator, so their order decides who is user 1, 2 and 3. The
    // end is not tested: the game must have at least three entries.
    auto entry = game.entries().begin();
    const auto take = [&](int64& number, string& picture, string& flag) {
        const User& user = *entry++->user;
        number = user.number, picture = user.picture, flag = user.country;
    };
    take(row.user_1_no, row.user_1_img_name, row.user_1_flag);
    take(row.user_2_no, row.user_2_img_name, row.user_2_flag);
    take(row.user_3_no, row.user_3_img_name, row.user_3_flag);
    return row;
}

void TopSpinnerPage(User& user, const P_PNG_Top_Spiner_REQ& request) {
    user.Send(Echo<P_PNG_Top_Spiner_RES>(request));
    if (request.progress == kPeriodRuns && request.page == 1) {
        P_PNG_Top_Spiner_Live_INFO live;
        for (const Tournament* game : Schedule::Of(user.world).All(Schedule::Kind::PickAndGo))
            if (game->IsRunning() && game->terms.multiple >= 10) live.datas.push_back(LiveRow(*game));
        if (!live.datas.empty()) user.Send(live);
    }
    P_PNG_Top_Spiner_END_INFO page;
    int64 index = 0;
    // Games 0 to 19 fall on page 1 and 20 to 29 on page 2. For a later page or a period no longer
    // kept, the push still goes out, with no games.
    for (const auto& game : BestGames(user.world, request.type, request.schedul_no))
        if (index++ / kGamesOfPage + 1 == request.page) page.datas.push_back(game);
    user.Send(page);
}

const Answers<User> top_spinners_rows{Answer<P_PNG_Top_Spiner_REQ>(TopSpinnerPage)};

}  // namespace

void AddTopSpinners(World& world, P_PNG_Lists_Start_RES& lobby) {
    const int64 now = world.clock.Utc();
    lobby.weekly = Periods(kWeekly, now);
    lobby.monthly = Periods(kMonthly, now);
    for (const int32 type : {kWeekly, kMonthly}) {
        // The game is copied because the list it comes from is gone after this statement. Calling
        // front needs a filled list, which the present period provides.
        const auto best = BestGames(world, type, PeriodAt(type, now)).front();
        const auto& period = (type == kWeekly ? lobby.weekly : lobby.monthly).back();
        lobby.list_top_data.push_back({period.end_time, type, best.buyin, best.mutiple, best.datas});
    }
}

}  // namespace sandbox
