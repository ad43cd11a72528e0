// The beginners' road: each day opens a step with a normal and a hard mission.
#include "net/packets/lobby/system/balance_and_profile.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/missions/missions.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;
using Rule = _e_mission_rule;
using enum UserMissionProgressState;

// In seconds. A road day is counted from the moment the road was begun, not from midnight.
constexpr int64 kRoadDay = 86'400;
constexpr int kSteps = 21;

// The client has the text of each step; these are its numbers. A hand counts for NLH whatever the game.
constexpr struct {
    Rule where;
    // The goals of the normal and of the hard mission. {Rule::PLO, 20, 6} asks for 20 played, and
    // after those for 6 won.
    int play, win;
} kRoadSteps[kSteps] = {{Rule::NLH, 10, 3}, {Rule::PLO, 10, 3}, {Rule::AOF, 10, 3},  {Rule::sng, 1, 1},
                        {Rule::NLH, 20, 6}, {Rule::PNG, 1, 1},  {Rule::mtt, 1, 1},   {Rule::NLH, 20, 6},
                        {Rule::PLO, 20, 6}, {Rule::AOF, 20, 6}, {Rule::sng, 2, 2},   {Rule::NLH, 40, 12},
                        {Rule::PNG, 2, 2},  {Rule::mtt, 2, 2},  {Rule::NLH, 30, 9},  {Rule::PLO, 30, 9},
                        {Rule::AOF, 30, 9}, {Rule::sng, 3, 3},  {Rule::NLH, 60, 18}, {Rule::PNG, 3, 3},
                        {Rule::mtt, 3, 3}};
// Position i is paid under kMilestoneReward + i, and RewardOf gives tickets for the last position,
// so a longer list moves the tickets to its new end.
constexpr int kMilestones[] = {3, 7, 14, 21};  // hard missions

// One per user. RoadList starts the road, AdvanceRoad raises the counts, and PayRoadReward sets
// the marks that stop a second payment. Rows are the step minus one; the second index is 0 for
// normal and 1 for hard.
struct RoadProgress {
    // 0 means that the road has not begun; code that depends on the day has to test this first.
    int64 begun = 0;
    // The step that the last list showed, so that RoadList can announce a new one once.
    int seen_step = 0;
    int64 done[kSteps][2]{};  // normal and hard
    bool paid[kSteps][2]{};
    bool milestone_paid[std::size(kMilestones)]{};
    int login_paid = 0;  // the last day whose reward was taken
};

RoadProgress& RoadOf(User& user) { return user.parts.Get<RoadProgress>(); }

// The current step, counted from 1. Two days and a minute after the start, days is 2 and the
// answer is 3. It stays at 21 once the road has run its length, which keeps loops up to it inside
// the table. It means nothing while begun is 0.
int Today(User& user) {
    const int64 days = (user.world.clock.Utc() - RoadOf(user).begun) / kRoadDay;
    return int(std::min<int64>(days, kSteps - 1)) + 1;
}

// Takes the step counted from 0. `hard` picks both the column of the counts and the goal, so it
// must be 0 or 1.
bool IsDone(const RoadProgress& road, int step, int hard) {
    return road.done[step][hard] >= (hard ? kRoadSteps[step].win : kRoadSteps[step].play);
}

// Counts finished hard missions whether or not their rewards were taken, so milestones do not
// depend on collecting.
int HardDone(const RoadProgress& road) {
    int count = 0;
    for (int step = 0; step < kSteps; ++step) count += IsDone(road, step, 1);
    return count;
}

// A reward's number says where it belongs.
enum RewardKind : int64 {
    // The remainder by 1,000 is the place within the kind: 2,003 is the hard mission of the fourth
    // step. Steps and milestones count from 0, but login rewards count from day 1, so they run
    // from 4,001 to 4,021.
    kNormalReward = 1'000,
    kHardReward = 2'000,
    kMilestoneReward = 3'000,
    kLoginReward = 4'000
};

struct RoadReward {
    _e_currency currency;
    int64 amount;
};
// Both the list and the payment ask here, so what is shown is what is paid. The kinds are tested
// from the highest base down, since a login number also passes the lower tests. Day 3 (4,003)
// gives 350,000 gold; the hard mission 2,012 gives 1,000,000 * (1 + 12 / 5) = 3,000,000, as the
// sum grows every five steps.
RoadReward RewardOf(int64 number) {
    const int64 index = number % 1'000;
    if (number >= kLoginReward) return {_e_currency::gold, 200'000 + index * 50'000};
    if (number >= kMilestoneReward)
        return index + 1 == int64(std::size(kMilestones))
                   ? RoadReward{_e_currency::ticket, 3}
                   : RoadReward{_e_currency::gold, (index + 1) * 5'000'000};
    return {_e_currency::gold, (number >= kHardReward ? 1'000'000 : 300'000) * (1 + index / 5)};
}

// Turns one mission into a row for the client. The count can run past the goal when a large amount
// arrives at once, so the progress shown is capped.
UserMissionSharkInfo DescribeStep(User& user, int64 number, int step, SharkRoadDifficulty difficulty,
                                  int64 done, int64 goal, Rule where, UserMissionProgressState state) {
    const RoadReward reward = RewardOf(number);
    const bool ticket = reward.currency == _e_currency::ticket;
    UserMissionSharkInfo info{.no_ = number,
                              .step_ = step,
                              .mission_difficulty_ = difficulty,
                              .progress_ = std::min(done, goal),
                              .criteria_ = goal,
                              .shortcut_no_ = where,
                              .state_ = state};
    // Tickets travel as a number of items and gold as a sum of money; the field that does not
    // apply is 0.
    info.rewards_.push_back({.target_user_mission_no_ = number,
                             .currency_ = reward.currency,
                             .money_amount_ = ticket ? 0 : reward.amount,
                             .reward_item_count_ = ticket ? int32(reward.amount) : 0,
                             .display_str_arg_01_ = ticket ? Say(user, "Sunday Special") : ""});
    return info;
}

P_Mission_Shark_List_RES RoadList(User& user, const P_Mission_Shark_List_REQ& request) {
    RoadProgress& road = RoadOf(user);
    const int64 now = user.world.clock.Utc();
    // Only the first request with action 1 starts the road. A later one leaves the start, and with
    // it the current day, as it was.
    if (request.action_ == 1 && road.begun == 0) road.begun = now;
    P_Mission_Shark_List_RES reply;
    reply.start_date_ = road.begun;
    // Before the start this is a midnight in UTC: at noon of day 10 since the epoch it gives the
    // beginning of day 13.
    reply.end_date_ = road.begun ? road.begun + kSteps * kRoadDay : (now / kRoadDay + 3) * kRoadDay;
    const int today = road.begun ? Today(user) : 1;
    reply.current_step_ = today;
    // Today counts from 1, so on the first day this is begun plus one day. On the last step it
    // equals the end date.
    reply.next_daily_update_date_ = road.begun ? road.begun + today * kRoadDay : 0;
    // True for the first list on a new day and false for the next one, since the exchange stores
    // today's step at once. Before the start the exchange is not reached and seen_step stays 0.
    reply.is_new_step_ = road.begun && std::exchange(road.seen_step, today) < today;
    for (int hard : {0, 1})
        for (int step = 0; step < kSteps; ++step) {
            // A step opens with its day, and its hard mission only after the normal one is done.
            const bool open = road.begun && step < today && (!hard || IsDone(road, step, 0));
            // The order matters: a paid mission is also a done one, and a done one is usually open
            // too.
            const auto state = road.paid[step][hard]      ? kON_REWARDED
                               : IsDone(road, step, hard) ? kON_COMPLETED
                               : open                     ? kON_PROGRESS
                                                          : kNOT_START;
            (hard ? reply.hard_step_missions_ : reply.normal_step_missions_)
                .push_back(DescribeStep(
                    user, (hard ? kHardReward : kNormalReward) + step, step + 1,
                    hard ? SharkRoadDifficulty::kHard : SharkRoadDifficulty::kNormal, road.done[step][hard],
                    hard ? kRoadSteps[step].win : kRoadSteps[step].play, kRoadSteps[step].where, state));
        }
    // For these rows the step and the goal are both the number of hard missions needed. They show
    // as in progress even before the road has begun.
    for (size_t i = 0; i < std::size(kMilestones); ++i)
        reply.reach_step_missions_.push_back(DescribeStep(user, kMilestoneReward + int64(i), kMilestones[i],
                                                          SharkRoadDifficulty::kHard, HardDone(road),
                                                          kMilestones[i], Rule::none,
                                                          road.milestone_paid[i]             ? kON_REWARDED
                                                          : HardDone(road) >= kMilestones[i] ? kON_COMPLETED
                                                                                             : kON_PROGRESS));
    // Coming on the day is the whole task, so the goal is 1 of 1 and the row is either completed
    // or already rewarded.
    if (road.begun)
        reply.today_login_mission_ =
            DescribeStep(user, kLoginReward + today, today, SharkRoadDifficulty::kNormal, 1, 1, Rule::none,
                         road.login_paid >= today ? kON_REWARDED : kON_COMPLETED);
    return reply;
}

// Answers whether there was one to pay.
bool PayRoadReward(User& user, int64 number) {
    RoadProgress& road = RoadOf(user);
    const size_t index = size_t(number % 1'000);
    // Marks a reward as paid only if it was earned. A second request finds the mark set and gets
    // false.
    const auto take = [&](bool earned, bool& paid) { return earned && !std::exchange(paid, true); };
    bool pays = false;
    // A login reward can be taken only on its own day, so a missed day cannot be claimed later. In
    // the other branches the index is checked before it reaches an array, because the number comes
    // from the client.
    if (number >= kLoginReward)
        pays = road.begun && int(index) == Today(user) &&
               std::exchange(road.login_paid, int(index)) < int(index);
    else if (number >= kMilestoneReward)
        pays = index < std::size(kMilestones) &&
               take(HardDone(road) >= kMilestones[index], road.milestone_paid[index]);
    else if (number >= kNormalReward && index < kSteps)
        pays = take(IsDone(road, int(index), number >= kHardReward), road.paid[index][number >= kHardReward]);
    // The mark is set by now, so the same number cannot pay twice.
    if (pays) Pay(user, RewardOf(number).currency, RewardOf(number).amount);
    return pays;
}

// Number 0 collects every finished step, normal ones first. Milestones and the login reward are
// not in that sweep and are claimed by their own numbers.
P_Mission_Shark_Reward_RES CollectRoad(User& user, const P_Mission_Shark_Reward_REQ& request) {
    P_Mission_Shark_Reward_RES reply;
    std::vector<int64> numbers{request.user_mission_progress_no_};
    if (request.user_mission_progress_no_ == 0) {
        numbers.clear();
        for (const int64 kind : {kNormalReward, kHardReward})
            for (int step = 0; step < kSteps; ++step) numbers.push_back(kind + step);
    }
    int paid = 0;
    for (const int64 number : numbers) paid += PayRoadReward(user, number);
    // An error only if nothing at all was paid; in a sweep, missions that are unfinished or
    // already paid are passed over.
    if (paid == 0) reply.error_code_ = _e_lcs_err_t::mission_reward_already_collect;
    // The reply names no balance.
    if (paid != 0) {
        P_Balance_Update_Event_INFO changed;
        changed.updateCurrencyList = {uint8(_e_currency::gold), uint8(_e_currency::ticket)};
        user.Send(changed);
    }
    return reply;
}

const Answers<User> road_answers{Answer<P_Mission_Shark_List_REQ>(RoadList),
                                 Answer<P_Mission_Shark_Reward_REQ>(CollectRoad)};

// Puts every begun road on the given day by moving its start back; roads not begun are left alone,
// and counts and marks stay. The extra minute sets the clock just inside the day: for day 3 the
// start lies two days and 60 seconds back, and Today gives 3.
const Words road_words{{"road", "day NUMBER", [](Arguments& arguments) -> Action {
                            if (!arguments.Take("day")) throw ScenarioError("day?");
                            const int64 day = arguments.Number();
                            return [day](World& world) {
                                for (const auto& [number, user] : world.users())
                                    if (int64& begun = RoadOf(world.GetUser(number)).begun)
                                        begun = world.clock.Utc() - (day - 1) * kRoadDay - 60;
                            };
                        }}};

}  // namespace

// Adds a result to each open step that it fits, so one hand can advance several steps, including
// those of earlier days. Tasks other than playing and winning are ignored.
void AdvanceRoad(User& user, Rule where, int32_t task, int64_t amount, int64_t table) {
    RoadProgress& road = RoadOf(user);
    if (road.begun == 0) return;
    const bool wins = task == kWinHands || task == kWinTournaments;
    if (!wins && task != kPlayHands && task != kPlayTournaments) return;
    const bool hand = task == kPlayHands || task == kWinHands;
    for (int step = 0; step < Today(user); ++step) {
        if (kRoadSteps[step].where != where && !(hand && kRoadSteps[step].where == Rule::NLH)) continue;
        // Finished missions are skipped, so their notice goes out once. Wins count only after the
        // normal mission is done: on the first step, a win reported before the tenth hand adds
        // nothing.
        if (IsDone(road, step, wins) || (wins && !IsDone(road, step, 0))) continue;
        road.done[step][wins] += amount;
        if (!IsDone(road, step, wins)) continue;
        P_Mission_Shark_Complete_NTF notice;
        notice.gc_key_ = table;
        notice.step_ = step + 1;
        notice.mission_difficulty_ = wins ? SharkRoadDifficulty::kHard : SharkRoadDifficulty::kNormal;
        user.Send(notice);
    }
}

// True if a finished step is unpaid or today's login reward is still there. Both parts test begun
// first, as Today needs a start.
bool HasRoadReward(User& user) {
    const RoadProgress& road = RoadOf(user);
    for (int step = 0; road.begun && step < kSteps; ++step)
        for (const int hard : {0, 1})
            if (IsDone(road, step, hard) && !road.paid[step][hard]) return true;
    return road.begun && road.login_paid < Today(user);
}

}  // namespace sandbox
