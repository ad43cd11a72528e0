// The rake-back: points lead from cube to cube. A player's first cube is bronze, with some points already.
#include "engine/data/dates.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "sandbox/lobby/home.h"
#include "sandbox/missions/missions.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;

// In order of rank; a cube's number is its place here plus one.
constexpr const char* kCubes[] = {"bronze", "silver", "gold", "platinum", "diamond"};
constexpr int kPastCubes = 23;

// Points count from the start of the present cube, not over a lifetime: 450 of the 1'000 that lead
// out of bronze.
struct RakeBack {
    int32 cube = 1;
    int64 points = 450;
    bool changed = false;  // since the player was told last
    // The cube that the player was last told of; it has a meaning only while `changed` is set.
    int32 from = 1;
};

// Negative seconds give a moment in the past.
std::string MomentFromNow(const User& user, int64 seconds) {
    return engine::DateText(engine::FromUnixSeconds(user.world.clock.Utc() + seconds), "yyyy-MM-dd HH:mm:ss");
}

std::string WeekEnd(const User& user) {
    constexpr int64 kRakeDay = 86'400;
    // Six days and what is left of today, which is always a midnight in UTC: at 18:00 that makes 6
    // days and 6 hours.
    return MomentFromNow(user, 6 * kRakeDay + kRakeDay - user.world.clock.Utc() % kRakeDay);
}

// Shows the change without clearing it; only CubeResults does that, so this can be asked
// repeatedly.
P_Rake_Reward_TP_Info_RES OwnCubeInfo(User& user, const P_Rake_Reward_TP_Info_REQ&) {
    const RakeBack& has = user.parts.Get<RakeBack>();
    P_Rake_Reward_TP_Info_RES reply;
    reply.data = {.no = has.cube,
                  .rake_point = has.points,
                  .start_dt = MomentFromNow(user, -86'400),
                  .end_dt = WeekEnd(user),
                  .popup_pick = has.changed};
    return reply;
}

P_PupUpList_Select_RES CubeResults(User& user, const P_PupUpList_Select_REQ&) {
    RakeBack& has = user.parts.Get<RakeBack>();
    P_PupUpList_Select_RES reply;
    // One entry covers all the steps since the last time, from the first cube to the present one.
    if (std::exchange(has.changed, false)) reply.data_list.push_back(CubeNews(has.from, has.cube));
    return reply;
}

// The history is computed from the row's number and not stored, so its dates move along with the
// clock.
P_Rake_Reward_TP_History_RES PastCubes(User& user, const P_Rake_Reward_TP_History_REQ& request) {
    P_Rake_Reward_TP_History_RES reply;
    reply.count = kPastCubes;
    const auto grades = RakebackGrades().list_data;
    // Pages count from 1, and lower ones are taken as the first. Page 3 with 10 rows starts at 20
    // and has the last 3 of the 23.
    const int first = (std::max(request.page, 1) - 1) * std::max(request.row, 1);
    for (int i = first; i < std::min(first + request.row, kPastCubes); ++i) {
        constexpr int64 kWeek = 7 * 86'400;
        // From the newest back: gold, silver, bronze, then gold again.
        const size_t kind = size_t(kPastCubes - i) % 3;
        // The newest row, i = 0, has neither gold nor a reward date.
        reply.list_data.push_back({.box_name = std::string("rakeback_grade_") + kCubes[kind],
                                   .reward_get_dt = MomentFromNow(user, -(i + 1) * kWeek),
                                   .reward_gold = i == 0 ? 0 : grades[kind].reward_gold,
                                   .reward_dt = i == 0 ? "" : MomentFromNow(user, -i * kWeek)});
    }
    return reply;
}

const Answers<User> rake_back_answers{Answer<P_Rake_Reward_TP_Info_REQ>(OwnCubeInfo),
                                      Answer<P_PupUpList_Select_REQ>(CubeResults),
                                      Answer<P_Rake_Reward_TP_History_REQ>(PastCubes)};

}  // namespace

// A grade's points are what it takes to leave that cube, five times more each time: 1'000, 5'000,
// 25'000 and so on. The reward grows faster, as the number multiplies it too: 500'000 for bronze,
// 5'000'000 for silver, 37'500'000 for gold.
P_Rake_Reward_TP_Config_INFO RakebackGrades() {
    P_Rake_Reward_TP_Config_INFO push;
    int64 points = 1'000;
    for (const char* cube : kCubes) {
        const auto number = int32(push.list_data.size() + 1);
        push.list_data.push_back({.no = number,
                                  .box_no = _e_rekereward_box_no(number + 2),
                                  .box_grade = _e_rekereward_grade::box_lv_1,
                                  .rake_point = points,
                                  .rake_expday = 7,
                                  .reake_rate = 5 * number,
                                  .box_name = std::string("rakeback_grade_") + cube,
                                  .order = number,
                                  .reward_gold = points * 500 * number});
        points *= 5;
    }
    return push;
}

// `to` must be the number of an existing cube, or at() throws. The result is 100 for no change, 1
// for one step up and 2 for one down, with 10 more for longer ways: from 1 to 3 gives 11, from 3
// to 1 gives 12.
_s_popuplist_info CubeNews(int32 from, int32 to) {
    const int32 steps = std::abs(to - from);
    const int32 result = steps == 0 ? 100 : (to > from ? 1 : 2) + (steps > 1 ? 10 : 0);
    return {.type = popuplist::attendance_reward,
            .balance = RakebackGrades().list_data.at(size_t(to - 1)).reward_gold,
            .nickname = std::to_string(result),
            .tick_name = std::to_string(from),
            .allin_cnt = std::to_string(to)};
}

void EarnRakePoints(User& user, int64_t points) {
    RakeBack& has = user.parts.Get<RakeBack>();
    has.points += points;
    const auto grades = RakebackGrades().list_data;
    // One gain can lead through several cubes: 450 + 6'000 points leave bronze for 1'000 and
    // silver for 5'000, and 450 remain in gold. In the last cube points just pile up.
    while (has.cube < int32(grades.size()) && has.points >= grades[size_t(has.cube - 1)].rake_point) {
        // Only the first step since the player was told sets `from`, and it must do so before the
        // cube rises below.
        if (!std::exchange(has.changed, true)) has.from = has.cube;
        has.points -= grades[size_t(has.cube++ - 1)].rake_point;
    }
}

}  // namespace sandbox
