/*
 * Keeps the latest reply about the road and answers what is open, waiting or finished from it.
 * Requests run as routines, and a reply becomes the current road through Take, which raises
 * Changed. Collecting a reward notes its number first, sends the request, asks for the road again
 * and only then drops the number, so the same reward can't be requested twice meanwhile. Pointers
 * handed out by the lists lead into the current reply and last only until the next Take.
 */
#include "missions/model/beginners_road.h"

#include <map>

#include "app/lives.h"
#include "app/text/server_time.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/ask_in_turn.h"

namespace missions {

using enum UserMissionProgressState;
using Track = packets::List<UserMissionSharkInfo>;

static int CountIn(const Track& missions, std::initializer_list<UserMissionProgressState> states) {
    return int(std::ranges::count_if(missions, [&](const UserMissionSharkInfo& mission) {
        return std::ranges::find(states, mission.state_) != states.end();
    }));
}

// Only the first reward's number counts. 0 stands for no reward, but in Collect(int64) it means
// all steps, so callers must tell the two apart.
static int64 RewardOf(const UserMissionSharkInfo& mission) {
    return mission.rewards_.empty() ? 0 : mission.rewards_.front().target_user_mission_no_;
}

void BeginnersRoad::OnCreated() {
    // The routines are stopped before they can take their numbers out of collecting_, so it has to
    // be cleared here, or the next player couldn't collect rewards with those numbers.
    app::PlayerGone.Add(this, [this] {
        StopAllRoutines();
        collecting_.clear();
        Take(nullptr);
    });
}

// --- Requests

// The rows of the replies take what they say, also when one comes late.
static engine::Routine AskAboutRoad(packets::int32 action) {
    packets::P_Mission_Shark_List_REQ request;
    request.action_ = action;
    // Action 0 only reads the road; the others change something on the server and are marked as
    // acting.
    return session::AskInTurn(request, [](const BeginnersRoad::Reply*) {}, {.acts = action != 0});
}

// The slot replaces an earlier question that still runs. Begin and AcknowledgeEnd are started
// outside it, so that a new Ask doesn't cut them off.
void BeginnersRoad::Ask() { Instance()->asking_.Restart(*Instance(), AskAboutRoad(0)); }
void BeginnersRoad::Begin() { Instance()->Start(AskAboutRoad(1)); }
void BeginnersRoad::AcknowledgeEnd() { Instance()->Start(AskAboutRoad(2)); }

// Until the road has come anew, it still shows as waiting what is on its way.
bool BeginnersRoad::Collect(int64 reward) {
    std::set<int64> paid;
    if (reward != 0) paid.insert(reward);
    // Collecting all covers the steps of both tracks; the login and milestone rewards must be
    // collected by their own numbers.
    for (const UserMissionSharkInfo* step : ListAll())
        if (reward == 0 && step->state_ == kON_COMPLETED) paid.insert(RewardOf(*step));
    // With 4 and 5 waiting and 4 on its way, only 5 is noted for this call. If nothing is left, no
    // request is sent.
    std::erase_if(paid, [this](int64 number) { return collecting_.contains(number); });
    if (paid.empty()) return false;
    collecting_.insert(paid.begin(), paid.end());
    Start(CollectAndAsk(reward, paid));
    return true;
}

// Without an answer only the server knows whether it was paid.
engine::Routine BeginnersRoad::CollectAndAsk(int64 reward, std::set<int64> paid) {
    packets::P_Mission_Shark_Reward_REQ request;
    request.user_mission_progress_no_ = reward;
    bool answered = false;
    co_await session::AskInTurn(
        request, [&answered](const packets::P_Mission_Shark_Reward_RES* reply) { answered = reply; },
        {.acts = true});
    // A refusal is an answer too; only a missing reply leaves the payment open and makes the
    // balance worth asking for.
    if (!answered) session::SendQuietly(packets::P_Get_Balance_REQ{});
    co_await AskAboutRoad(0);
    // Not before the road has been asked for again: the old reply still lists these rewards as
    // completed, and they could be collected a second time.
    for (const int64 number : paid) collecting_.erase(number);
}

bool BeginnersRoad::Collect(const UserMissionSharkInfo& mission) {
    // The test against 0 keeps a mission without a reward from collecting all steps.
    return mission.state_ == kON_COMPLETED && RewardOf(mission) != 0 && Collect(RewardOf(mission));
}

// --- The road

void BeginnersRoad::Take(std::shared_ptr<const Reply> reply) {
    // Null becomes an empty reply, so info_ always points to something and Info can dereference
    // it; known_ alone remembers the difference.
    known_ = reply != nullptr;
    info_ = reply ? std::move(reply) : std::make_shared<const Reply>();
    Changed.Raise();
}

// An end date counts only once the road has begun: with a start of 0 it stays on even after that
// date. An end of 0 means that it doesn't run out.
bool BeginnersRoad::IsOn() const {
    if (!known_ || info_->start_date_ < 0) return false;
    const bool has_steps = !info_->normal_step_missions_.empty() || info_->end_date_ > 0;
    const bool has_ended = info_->start_date_ > 0 && info_->end_date_ > 0 &&
                           engine::FromUnixSeconds(info_->end_date_) <= app::GetCurrentUTCTime();
    return has_steps && !has_ended;
}

SharRoad_Proceed_Type BeginnersRoad::GetProceedType() const {
    return info_->start_date_ > 0 ? SharRoad_Proceed_Type::PROCEED : SharRoad_Proceed_Type::START;
}

int BeginnersRoad::CountHardCleared() const {
    return CountIn(info_->hard_step_missions_, {kON_COMPLETED, kON_REWARDED});
}

int BeginnersRoad::CountStepsWaiting() const {
    return CountIn(info_->normal_step_missions_, {kON_COMPLETED}) +
           CountIn(info_->hard_step_missions_, {kON_COMPLETED});
}

int BeginnersRoad::CountWaiting() const {
    const bool login =
        info_->today_login_mission_.no_ > 0 && info_->today_login_mission_.state_ == kON_COMPLETED;
    // The login mission adds one if it waits, as its bool is summed with the counts.
    return CountStepsWaiting() + CountIn(info_->reach_step_missions_, {kON_COMPLETED}) + login;
}

BeginnersRoad::Missions BeginnersRoad::ListAll() const {
    Missions all;
    // At most kMostSteps of each track are taken, however many the reply lists.
    for (const Track* track : {&info_->normal_step_missions_, &info_->hard_step_missions_})
        for (size_t i = 0; i < std::min(track->size(), size_t(kMostSteps)); ++i) all.push_back(&(*track)[i]);
    return all;
}

BeginnersRoad::Missions BeginnersRoad::List(SharRoad_List_Type filter) const {
    Missions list = ListAll();
    if (filter == SharRoad_List_Type::PROCEED)
        std::erase_if(list, [](const auto* mission) { return mission->state_ != kON_PROGRESS; });
    std::map<int, int> rewarded;
    for (const auto* mission : list) rewarded[mission->step_] += mission->state_ == kON_REWARDED;
    std::ranges::stable_sort(list, {}, [&](const UserMissionSharkInfo* mission) {
        // A step is finished when both its tracks are rewarded. If steps 1 and 2 are and 3 and 4
        // are not, the order is 3, 4, 2, 1, with normal before hard in each. After the PROCEED
        // filter no rewarded mission is left, so the steps simply ascend.
        const bool finished = rewarded[mission->step_] >= 2;
        return std::tuple(finished, finished ? -mission->step_ : mission->step_,
                          int(mission->mission_difficulty_));
    });
    return list;
}

// With today at 3, step 5 gives nothing and step 4 isn't open, where only the normal mission gets
// the look with a time. Steps up to 3 go by their state.
std::optional<SharkRoadMissionState> LookOf(const UserMissionSharkInfo& mission, int today,
                                            const UserMissionSharkInfo* normal) {
    using enum SharkRoadMissionState;
    const bool hard = mission.mission_difficulty_ == SharkRoadDifficulty::kHard;
    if (mission.step_ > today + 1) return {};
    if (mission.step_ > today) return hard ? NOTOPEN : NOTOPEN_TIME;
    // The hard mission opens once the normal one is completed, even if its reward hasn't been
    // collected.
    const bool waits = hard && normal && (normal->state_ == kNOT_START || normal->state_ == kON_PROGRESS);
    if (waits) return NOTOPEN;
    switch (mission.state_) {
        case kON_PROGRESS:
            return OPEN_PROCEED;
        case kON_COMPLETED:
            return OPEN_REWARD;
        case kON_REWARDED:
        case kON_END:
            return COMPLETE;
        default:
            return NOTOPEN;
    }
}

}  // namespace missions
