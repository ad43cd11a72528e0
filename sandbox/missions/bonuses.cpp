// What players get for coming back, and what greets them in the lobby.
#include <set>

#include "net/packets/lobby/system/inbox.h"
#include "sandbox/lobby/greetings.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/missions/missions.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

// Seconds. These days turn at midnight UTC, while the missions' days turn at midnight in Korea.
constexpr int64 kBonusDay = 86'400;

// Row by row, the bonus of day 1, day 2 and so on. BonusDay takes its cycle from the length of
// this table, so a row added here lengthens the cycle and the web calendar alike.
constexpr struct {
    _e_currency currency;
    int32 amount;
    const char* ticket = "";  // by languages: the calendar is the same for all players
} kBonuses[] = {{_e_currency::gold, 1'000'000},
                {_e_currency::gold, 1'500'000},
                {_e_currency::jewel, 5},
                {_e_currency::gold, 2'000'000},
                {_e_currency::gold, 3'000'000},
                {_e_currency::jewel, 10},
                {_e_currency::ticket, 1,
                 "1^Weekend Freeroll|2^週末免費賽|3^周末免费赛|4^주말 프리롤|5^週末フリーロール"}};

// The first bonus comes on the day after the first visit.
struct Visits {
    // Counted from 1970; 0 means that the player has never been here.
    int64 last_day = 0;
    int count = 0;  // days with a bonus
    // Offered but not collected yet.
    bool waits = false;
};

// From 1 to 7, then from the start again: a count of 7 gives day 7, and 8 gives day 1. A count of
// 0 is treated as 1, so the result always fits the table.
int BonusDay(const Visits& visits) { return (std::max(visits.count, 1) - 1) % int(std::size(kBonuses)) + 1; }

// The count rises by one on each new day with a visit, however many days were missed between. A
// bonus left uncollected is offered again, but it doesn't add up: the next day's takes its place.
void OfferBonus(User& user, Greeting::List& list) {
    Visits& visits = user.parts.Get<Visits>();
    const int64 today = user.world.clock.Utc() / kBonusDay;
    const int64 before = std::exchange(visits.last_day, today);
    if (before != 0 && before != today) ++visits.count, visits.waits = true;
    if (visits.waits) list.push_back({.type = popuplist::daily_bonus, .balance = BonusDay(visits)});
}

P_Dailybonus_Collect_RES CollectBonus(User& user, const P_Dailybonus_Collect_REQ&) {
    Visits& visits = user.parts.Get<Visits>();
    P_Dailybonus_Collect_RES reply;
    // Clearing the flag while testing it makes a second request fail instead of paying twice.
    if (!std::exchange(visits.waits, false)) {
        reply.errCd = _e_lcs_err_t::mission_reward_already_collect;
        return reply;
    }
    const auto& bonus = kBonuses[size_t(BonusDay(visits) - 1)];
    const auto paid = Pay(user, bonus.currency, bonus.amount);
    // Pay has already added the amount, so the balance and sequence are those after the bonus.
    reply.data = {bonus.currency, bonus.amount, paid.reward_collect_after, paid.sequence};
    return reply;
}

Json BonusCalendar(const WebCall&) {
    Json list = Json::array();
    for (const auto& bonus : kBonuses)
        list.push_back({{"day", list.size() + 1},
                        {"i_idx", 0},
                        {"currency", int(bonus.currency)},
                        {"cnt", bonus.amount},
                        {"ticket", bonus.ticket}});
    return {{"list", list}};
}

// Only describes the calendar and pays nothing. Gold grows by 500'000 a day, from 500'000 on day 1
// to 6'500'000 on day 13; days 7 and 14 have a ticket instead.
P_Attendance_Data_List_RES Calendar(User& user, const P_Attendance_Data_List_REQ&) {
    P_Attendance_Data_List_RES reply;
    reply.title_name = Say(user, "14 days of gold");
    for (int32 day = 1; day <= 14; ++day)
        if (day % 7 == 0)
            reply.list_data.push_back({day, _e_currency::ticket, Say(user, "Sunday Special"), 1, 5'000'000});
        else
            reply.list_data.push_back({day, _e_currency::gold, "", 500'000 * day});
    return reply;
}

P_Attendance_Receuved_Day_RES DaysReceived(User& user, const P_Attendance_Receuved_Day_REQ&) {
    P_Attendance_Receuved_Day_RES reply;
    // The count leaves out the first visit, so that one is added here: a new player has 1.
    reply.receuved_day = user.parts.Get<Visits>().count + 1;
    return reply;
}

// --- Scenarios

struct Wished {
    std::set<std::string> greetings;
};

// The wishes belong to the world, not to a player. Taking them empties the set, so they all go to
// the first player who is greeted afterwards.
void AddWished(User& user, Greeting::List& list) {
    const auto wished = std::exchange(user.world.parts.Get<Wished>().greetings, {});
    if (wished.contains("bonus")) {
        Visits& visits = user.parts.Get<Visits>();
        visits.waits = true, ++visits.count;
        // OfferBonus may have listed a bonus already, with the day from before the count moved. It
        // goes, so that one window is left, with the new day.
        std::erase_if(list, [](const auto& one) { return one.type == popuplist::daily_bonus; });
        list.push_back({.type = popuplist::daily_bonus, .balance = BonusDay(visits)});
    }
    if (wished.contains("cube")) list.push_back(CubeNews(1, 2));
    if (wished.contains("road")) list.push_back({.type = popuplist::shark_road_mission});
    if (wished.contains("allin"))
        list.push_back({.type = popuplist::allin_reward_info, .balance = 1'000'000, .nickname = "1/3"});
    if (wished.contains("allin-end")) list.push_back({.type = popuplist::allin_reward_end});
}

// Constructed before wished_greetings, as it is defined first; AddWished looks for an entry that
// OfferBonus has already made.
const Greeting bonus_greeting(OfferBonus);
const Greeting wished_greetings(AddWished);
const Answers<User> bonus_answers{Answer<P_Dailybonus_Collect_REQ>(CollectBonus),
                                  Answer<P_Attendance_Data_List_REQ>(Calendar),
                                  Answer<P_Attendance_Receuved_Day_REQ>(DaysReceived)};
const Routes bonus_routes{Service("/conf", 6, BonusCalendar)};
const Words bonus_words{
    {"greet", "bonus | cube | road | allin | allin-end", [](Arguments& arguments) -> Action {
         // Copied into the action, which needs the word after the arguments are gone. It is a set,
         // so the same wish made twice is granted once.
         const std::string what = arguments.Word();
         return [what](World& world) { world.parts.Get<Wished>().greetings.insert(what); };
     }}};

}  // namespace
}  // namespace sandbox
