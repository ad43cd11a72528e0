/*
 * Counts what players do towards daily, weekly and special missions, and pays each reward once in
 * a period. A mission is known by its place in one fixed table. Progress is kept with the player
 * and periods with the world; ProgressOf joins the two, and drops progress from an earlier period
 * when it is next asked for, so no timer is needed. Advance raises the counts, StateOfMission
 * derives a mission's state from them, and the answers check that state before they pay. A
 * scenario can move the end of the periods or advance the players in the lobby.
 */
#include "sandbox/missions/missions.h"

#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/lobby.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;
using enum _e_mission_type;
using Rule = _e_mission_rule;
using Clear = _e_mission_clear_type;

// Both in seconds. Korea is nine hours ahead of UTC all year, so a fixed offset will do.
constexpr int64 kMissionDay = 86'400, kKoreaAhead = 9 * 3'600;

// Done once the count of `task` in the game `where` reaches `goal`.
struct MissionTask {
    Rule where;
    int32 task;
    int64 goal;
};
// Complete only when all of its tasks are. `more` is a second reward, paid together with the
// first.
struct MissionRow {
    _e_mission_type type;
    std::vector<MissionTask> tasks;
    _s_mission_reward_info reward;
    std::optional<_s_mission_reward_info> more = {};
};

constexpr auto kGold = _e_currency::gold;

// Built at the first call and unchanged after that, so references to rows stay valid. A row's
// place is its identity: progress is stored by index, and the client's number is the index plus
// one. A row put in the middle therefore renumbers all those behind it.
const std::vector<MissionRow>& MissionRows() {
    static const std::vector<MissionRow> rows{
        {daily, {{Rule::NLH, kPlayHands, 3}}, {kGold, 500'000}},
        {daily, {{Rule::NLH, kPlayHands, 50}}, {kGold, 2'000'000}, {{_e_currency::jewel, 5}}},
        {daily, {{Rule::PLO, kPlayHands, 20}}, {kGold, 1'500'000}},
        {daily, {{Rule::AOF, kWinHands, 5}}, {_e_currency::poker_chip, 20'000}},
        {daily, {{Rule::NLH, kWinGold, 50'000'00}}, {kGold, 3'000'000}},
        {weekly,
         {{Rule::NLH, kPlayHands, 200}, {Rule::PLO, kPlayHands, 50}, {Rule::mtt, kWinTournaments, 2}},
         {_e_currency::ticket, 2, "Sunday Special"}},
        {weekly, {{Rule::NLH, kWinHands, 60}}, {kGold, 10'000'000}},
        {weekly, {{Rule::tv, kLikeVideos, 3}}, {_e_currency::jewel, 20}},
        {special, {{Rule::tv, kWatchVideos, 2}}, {_e_currency::ticket, 1, "Video Freeroll"}},
        {special, {{Rule::live, kWinTournaments, 2}}, {_e_currency::merchandise, 1, "Card room cap"}}};
    return rows;
}
// Indexed by the number of the kind. MissionList doesn't mention a prize of 0.
constexpr int64 kPrizes[] = {0, 5'000'000, 20'000'000, 0};  // for all missions of a kind, in gold

// Each kind's periods, one behind the other.
class MissionPeriods {
public:
    // As it stands here, a period that has not begun: its end of 0 has passed, so the first Of
    // makes it round 1.
    struct Period {
        int round = 0;
        int64 end = 0;
    };
    // Starts the next period only when somebody asks after the end of the last. If several have
    // gone by unasked, the round still rises by one; that is enough, as rounds are only compared
    // for being different.
    const Period& Of(const World& world, _e_mission_type type) {
        Period& period = periods_[type];
        const int64 now = world.clock.Utc();
        if (now >= period.end) ++period.round, period.end = UsualEnd(now, type);
        return period;
    }
    void EndAll(const World& world, int64 seconds) {
        for (const auto type : {daily, weekly, special}) {
            // Brings the round up to date before the end is overwritten. Without it, a period that
            // is already over would get a new end under its old round, and its old progress would
            // count again.
            Of(world, type);
            periods_[type].end = world.clock.Utc() + seconds;
        }
    }

private:
    // At midnight in Korea; a week ends on Sunday.
    static int64 UsualEnd(int64 now, _e_mission_type type) {
        // Days since 1970 by the Korean calendar: 15:00 UTC is already the next day there.
        const int64 today = (now + kKoreaAhead) / kMissionDay;
        // Day 0 was a Thursday, so (today + 3) % 7 is 0 on Monday and 6 on Sunday. A week begun on
        // Monday thus has 7 days left, and one begun on Sunday has 1. A special period has 14
        // days, today included.
        const int64 days = type == daily ? 1 : type == weekly ? 7 - (today + 3) % 7 : 14;
        // Midnight in Korea, turned back into UTC.
        return (today + days) * kMissionDay - kKoreaAhead;
    }
    std::map<_e_mission_type, Period> periods_;
};

// What a player has done in the running periods.
struct MissionProgress {
    struct Of {
        // The period that all the rest belongs to. Started periods count from 1, so 0 never
        // matches one.
        int round = 0;
        std::map<size_t, std::vector<int64>> done;  // by mission, and by task
        // By mission, as in `done`.
        std::map<size_t, bool> collected;
        bool prize_collected = false;
    };
    std::map<_e_mission_type, Of> kinds;
};

// The way to reach progress, as it makes sure that it is of the running period. A new round clears
// counts, collected marks and the prize mark together, so a reward that wasn't collected in time
// is lost. Don't hold references into `done` across a change of round.
MissionProgress::Of& ProgressOf(User& user, _e_mission_type type) {
    MissionProgress::Of& progress = user.parts.Get<MissionProgress>().kinds[type];
    const int round = user.world.parts.Get<MissionPeriods>().Of(user.world, type).round;
    if (progress.round != round) progress = {.round = round};
    return progress;
}

// Capped at the goal, for display and comparison: 57 hands of 50 are answered as 50. The stored
// count itself goes on rising.
int64 DoneOf(User& user, size_t mission, size_t task) {
    const MissionRow& row = MissionRows()[mission];
    auto& done = ProgressOf(user, row.type).done[mission];
    // The entry may be new and empty. This gives every task of the mission a count, with 0 for the
    // new ones, and Advance relies on it too.
    done.resize(row.tasks.size());
    return std::min(done[task], row.tasks[task].goal);
}

// Worked out afresh each time rather than stored: none while a task is short of its goal,
// enable_reward when all are done, and complete once the reward is collected.
Clear StateOfMission(User& user, size_t mission) {
    const MissionRow& row = MissionRows()[mission];
    for (size_t task = 0; task < row.tasks.size(); ++task)
        if (DoneOf(user, mission, task) < row.tasks[task].goal) return Clear::none;
    return ProgressOf(user, row.type).collected[mission] ? Clear::complete : Clear::enable_reward;
}

// In the order of the table; empty for a kind that has no rows, such as an unknown number sent by
// a client.
std::vector<size_t> MissionsOf(_e_mission_type type) {
    std::vector<size_t> missions;
    for (size_t i = 0; i < MissionRows().size(); ++i)
        if (MissionRows()[i].type == type) missions.push_back(i);
    return missions;
}

// --- Answers

_s_mission_info Describe(User& user, size_t mission) {
    const MissionRow& row = MissionRows()[mission];
    _s_mission_info info;
    info.number = int32(mission + 1);
    info.package_type =
        row.tasks.size() > 1 ? _e_mission_package_type::package : _e_mission_package_type::normal;
    info.clear_type = StateOfMission(user, mission);
    info.reward_Info_list = {row.reward};
    if (row.more) info.reward_Info_list.push_back(*row.more);
    // Translates the reply's copies; the table keeps the English names for players with other
    // languages.
    for (auto& reward : info.reward_Info_list) reward.ticket_name = Say(user, reward.ticket_name);
    for (size_t i = 0; i < row.tasks.size(); ++i) {
        const MissionTask& task = row.tasks[i];
        // DoneOf caps this at the goal, so the count shown never exceeds the one required.
        const int64 done = DoneOf(user, mission, i);
        info.condition_Info_list.push_back({.number = int32(i + 1),
                                            .rule = task.where,
                                            .mission_number = task.task,
                                            .property1 = task.goal,
                                            .current_count = done,
                                            .clear_count = task.goal,
                                            .clear = done >= task.goal
                                                         ? _e_mission_condition_clear_type::complete
                                                         : _e_mission_condition_clear_type::none});
    }
    return info;
}

P_Mission_List_RES MissionList(User& user, const P_Mission_List_REQ& request) {
    P_Mission_List_RES reply;
    reply.end_date = user.world.parts.Get<MissionPeriods>().Of(user.world, request.type).end;
    for (const size_t mission : MissionsOf(request.type)) reply.lists.push_back(Describe(user, mission));
    // The remainder keeps the kind's number, which comes from the client, inside the table.
    if (const int64 prize = kPrizes[size_t(request.type) % std::size(kPrizes)])
        reply.progress_reward_infos.push_back(
            {.currency_listno = 1,
             .currency_type = kGold,
             .currency_amount = prize,
             .reward_check = ProgressOf(user, request.type).prize_collected});
    return reply;
}

// Doesn't check anything: callers must have seen enable_reward first, or the reward is paid again.
// Adds one entry for each reward, so the mission for 50 hands gives two, gold and jewels.
void CollectMission(User& user, size_t mission, List<_s_mission_reward_collect_info>& paid) {
    const MissionRow& row = MissionRows()[mission];
    ProgressOf(user, row.type).collected[mission] = true;
    for (const auto& reward : {std::optional(row.reward), row.more})
        if (reward) paid.push_back(Pay(user, reward->currency, reward->reward_count));
}

// One answer for all refusals: not finished yet, already collected, or no such mission.
constexpr _e_lcs_err_t kNothingToCollect = _e_lcs_err_t::mission_reward_already_collect;

P_Mission_Reward_Collect_RES CollectOne(User& user, const P_Mission_Reward_Collect_REQ& request) {
    P_Mission_Reward_Collect_RES reply;
    // Clients count from 1. A number of 0 becomes a huge index here, so the one comparison below
    // refuses it along with those past the end. That comparison has to come first, since
    // StateOfMission indexes the table.
    const size_t mission = size_t(request.number - 1);
    if (mission >= MissionRows().size() || StateOfMission(user, mission) != Clear::enable_reward)
        reply.errCd = kNothingToCollect;
    else
        CollectMission(user, mission, reply.lists);
    return reply;
}

P_Mission_Reward_Collect_All_RES CollectAll(User& user, const P_Mission_Reward_Collect_All_REQ& request) {
    P_Mission_Reward_Collect_All_RES reply;
    reply.req_type = request.type;
    for (const size_t mission : MissionsOf(_e_mission_type(request.type)))
        if (StateOfMission(user, mission) == Clear::enable_reward) CollectMission(user, mission, reply.lists);
    if (reply.lists.empty()) reply.errCd = kNothingToCollect;
    return reply;
}

P_Mission_Progress_Reward_Collect_RES CollectPrize(User& user,
                                                   const P_Mission_Progress_Reward_Collect_REQ& request) {
    P_Mission_Progress_Reward_Collect_RES reply;
    const auto type = _e_mission_type(request.type);
    const auto missions = MissionsOf(type);
    // Every mission must have been collected, not just finished. The test for an empty list is
    // needed because all_of is true of nothing, and a kind without missions would pass.
    const bool complete = !missions.empty() && std::ranges::all_of(missions, [&](size_t mission) {
        return StateOfMission(user, mission) == Clear::complete;
    });
    // The mark is set only if the left side lets it: a request that comes too early doesn't use up
    // the prize.
    if (!complete || std::exchange(ProgressOf(user, type).prize_collected, true))
        reply.errCd = kNothingToCollect;
    else
        reply.lists.push_back(Pay(user, kGold, kPrizes[request.type]));
    return reply;
}

// The PC lobby's home view has one of each kind: the nearest to its end that isn't complete.
P_Get_User_Mission_PC_List_RES HomeMissions(User& user, const P_Get_User_Mission_PC_List_REQ&) {
    P_Get_User_Mission_PC_List_RES reply;
    for (const auto type : {daily, weekly, special})
        for (const size_t mission : MissionsOf(type)) {
            // Passes over finished missions even while their reward waits, and takes the first
            // other one in the table's order. A kind with none left has no entry.
            if (StateOfMission(user, mission) != Clear::none) continue;
            // Of several tasks only the first is shown, so it can stand at its goal while another
            // is still open.
            const MissionTask& task = MissionRows()[mission].tasks.front();
            reply.list_data.push_back({.type = type,
                                       .number = int32(mission + 1),
                                       .rule = task.where,
                                       .mission_number = task.task,
                                       .property1 = task.goal,
                                       .clear_count = task.goal,
                                       .current_count = DoneOf(user, mission, 0)});
            break;
        }
    return reply;
}

P_Get_Lobby_Info_RES LobbyInfo(User& user, const P_Get_Lobby_Info_REQ&) {
    P_Get_Lobby_Info_RES reply;
    reply.mission_btn =
        HasMissionReward(user) || HasRoadReward(user) ? _e_mission_btn::normal_clear : _e_mission_btn::normal;
    return reply;
}

const Answers<User> mission_answers{
    Answer<P_Mission_List_REQ>(MissionList),
    Answer<P_Mission_Reward_Collect_REQ>(CollectOne),
    Answer<P_Mission_Reward_Collect_All_REQ>(CollectAll),
    Answer<P_Mission_Progress_Reward_Collect_REQ>(CollectPrize),
    Answer<P_Get_User_Mission_PC_List_REQ>(HomeMissions),
    Answer<P_Get_Lobby_Info_REQ>(LobbyInfo),
};

// Reads and checks all words now, so a mistake is reported when the scenario is read rather than
// when the action runs. The actions keep copies of the values.
Action ReadMissions(Arguments& arguments) {
    if (arguments.Take("end")) {
        const int64 seconds = arguments.Number();
        return [=](World& world) { world.parts.Get<MissionPeriods>().EndAll(world, seconds); };
    }
    if (!arguments.Take("advance")) throw ScenarioError("end or advance?");
    const auto where = FromText<Rule>(arguments.Word());
    if (!where) throw ScenarioError("there is no such game");
    const int32 task = int32(arguments.Number());
    const int64 amount = arguments.Number();
    return [=](World& world) {
        for (const auto& [number, user] : world.users()) {
            User& player = world.GetUser(number);
            if (!player.lobby) continue;
            Advance(player, *where, task, amount);
            // No table is involved, hence the 0.
            AdvanceRoad(player, *where, task, amount, 0);
        }
    };
}

const Words mission_words{{"missions", "end SECONDS | advance GAME TASK AMOUNT", ReadMissions}};

}  // namespace

// One deed can count for several missions: a hand of NLH raises the daily goals of 3 and 50 and
// the weekly one of 200. Rule::etc matches the task in any game. True only if this very call
// finished a mission; later deeds for it answer false.
bool Advance(User& user, Rule where, int32_t task, int64_t amount) {
    bool completed = false;
    for (size_t mission = 0; mission < MissionRows().size(); ++mission) {
        const MissionRow& row = MissionRows()[mission];
        // Needed for more than the comparison: it goes through DoneOf, which gives `done` its size
        // before the loop indexes it.
        const Clear before = StateOfMission(user, mission);
        for (size_t i = 0; i < row.tasks.size(); ++i)
            if (row.tasks[i].task == task && (row.tasks[i].where == where || where == Rule::etc))
                ProgressOf(user, row.type).done[mission][i] += amount;
        completed |= before == Clear::none && StateOfMission(user, mission) != Clear::none;
    }
    return completed;
}

bool HasMissionReward(User& user) {
    for (size_t mission = 0; mission < MissionRows().size(); ++mission)
        if (StateOfMission(user, mission) == Clear::enable_reward) return true;
    return false;
}

// Adds first and reads the balance afterwards, so the reply has the new amount and sequence.
// Merchandise has no balance: nothing is added, and both are 0.
_s_mission_reward_collect_info Pay(User& user, _e_currency currency, int64_t amount) {
    const bool money = currency != _e_currency::merchandise;  // things come by mail
    if (money) user.Add(currency, amount);
    return {currency, money ? user.Has(currency).sequence : 0, amount, money ? user.Has(currency).amount : 0};
}

}  // namespace sandbox
