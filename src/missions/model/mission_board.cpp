/*
 * Holds one track of missions for each type, loads them one after another and collects their
 * rewards. wanted_ is the queue of types to load; its front is the one being asked for, and a
 * single routine works through it while the board is open. Collections run as routines of their
 * own and are listed in collecting_ until answered, which keeps a reward from being requested
 * twice. Pages follow through Changed.
 */
#include "missions/model/mission_board.h"

#include "app/lives.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/session/ask_in_turn.h"

namespace missions {

using enum _e_mission_type;
using packets::uint8;
using session::Send;

int MissionTrack::Count(_e_mission_clear_type state) const {
    return int(std::ranges::count(missions, state, &packets::_s_mission_info::clear_type));
}

// Rewards to collect come first, then unfinished missions, then the rest; the stable sort keeps
// the server's order within each group.
void MissionTrack::Sort() {
    std::ranges::stable_sort(missions, {}, [](const packets::_s_mission_info& mission) {
        switch (mission.clear_type) {
            case _e_mission_clear_type::enable_reward:
                return 0;
            case _e_mission_clear_type::none:
                return 1;
            default:
                return 2;
        }
    });
}

// --- Lists

void MissionBoard::OnCreated() { app::PlayerGone.Add(this, &MissionBoard::Forget); }

// What is being collected was another player's.
void MissionBoard::Forget() {
    // Closed first, so that nothing is loading into the tracks when they are emptied.
    Close();
    StopAllRoutines();
    collecting_.clear();
    tracks_ = {};
    Changed.Raise();
}

void MissionBoard::Open() {
    open_ = true;
    Load();
}

void MissionBoard::Close() {
    open_ = false;
    // Load(type) takes a non-empty queue as a sign that a routine is working on it, so the queue
    // must be emptied together with stopping the routine.
    wanted_.clear();
    loading_.Stop();
}

void MissionBoard::Load() {
    if (!open_) return;
    wanted_ = {special, weekly, daily};
    loading_.Restart(*this, Ask());
}

void MissionBoard::Load(_e_mission_type type) {
    if (!open_) return;
    if (wanted_.empty()) {
        wanted_ = {type};
        // With no queue there is no routine to pick the type up, so one is started.
        loading_.Restart(*this, Ask());
    } else if (std::find(wanted_.begin() + 1, wanted_.end(), type) == wanted_.end()) {
        wanted_.push_back(type);
    }
}

// The lists don't say of which kind they are.
engine::Routine MissionBoard::Ask() {
    failed_ = false;
    Changed.Raise();
    while (!wanted_.empty()) {
        packets::P_Mission_List_REQ request;
        request.type = wanted_.front();
        co_await session::AskInTurn(request, [this](const packets::P_Mission_List_RES* reply) {
            failed_ = !reply || !Succeeded(reply->errCd);
            // The front names the type of this reply, so it may be popped only afterwards.
            if (!failed_) Take(wanted_.front(), *reply);
        });
        wanted_.pop_front();
        // One failure gives up the remaining types too, which ends the loop.
        if (failed_) wanted_.clear();
        Changed.Raise();
    }
    if (!failed_) Send(packets::P_Get_Lobby_Info_REQ{});
}

// Raises no event itself; Ask does that after each reply. An earlier list of the type is replaced
// as a whole.
void MissionBoard::Take(_e_mission_type type, const packets::P_Mission_List_RES& reply) {
    MissionTrack& track = tracks_[size_t(type)];
    track = {reply.lists, reply.progress_reward_infos, reply.end_date};
    track.Sort();
}

// --- Collecting

bool MissionBoard::IsBeingCollected(_e_mission_type type, int32 number) const {
    return std::ranges::any_of(collecting_, [&](const Collection& one) {
        // Collecting all blocks each mission of its type, whereas the prize is separate and blocks
        // none.
        if (one.type != type || one.what == What::Prize) return false;
        return one.what == What::All || one.number == number;
    });
}

template <class Reply, class Request>
engine::Routine MissionBoard::Collect(Collection collection, Request request) {
    collecting_.push_back(collection);
    // The handler refers to these locals, which live on in the routine while it waits.
    bool done = false, answered = false;
    const auto take = [&](const Reply* reply) {
        answered = reply;
        done = reply && Succeeded(reply->errCd);
    };
    co_await session::AskInTurn(request, take, {.acts = true});
    // Taken out whatever the outcome, so a failed collection can be tried again.
    std::erase(collecting_, collection);
    if (!answered) Send(packets::P_Get_Balance_REQ{});  // it may have been paid
    // Only a single success is certain enough to mark here. For all, for the prize and after a
    // failure the list is loaded anew, if the board is open.
    if (done && collection.what == What::One)
        MarkCollected(collection.type, collection.number);
    else
        Load(collection.type);
    Changed.Raise();
}

bool MissionBoard::Collect(_e_mission_type type, int32 number) {
    const auto& missions = Get(type).missions;
    const auto mission = std::ranges::find(missions, number, &packets::_s_mission_info::number);
    if (mission == missions.end() || mission->clear_type != _e_mission_clear_type::enable_reward ||
        IsBeingCollected(type, number))
        return false;
    packets::P_Mission_Reward_Collect_REQ request;
    request.type = type;
    request.number = number;
    Start(Collect<packets::P_Mission_Reward_Collect_RES>({What::One, type, number}, request));
    return true;
}

bool MissionBoard::CollectAll(_e_mission_type type) {
    // At least one waiting reward must not be on its way yet, or the request would have nothing to
    // add.
    const bool any = std::ranges::any_of(Get(type).missions, [&](const packets::_s_mission_info& mission) {
        return mission.clear_type == _e_mission_clear_type::enable_reward &&
               !IsBeingCollected(type, mission.number);
    });
    if (!any) return false;
    packets::P_Mission_Reward_Collect_All_REQ request;
    request.type = uint8(type);
    Start(Collect<packets::P_Mission_Reward_Collect_All_RES>({What::All, type}, request));
    return true;
}

bool MissionBoard::CollectPrize(_e_mission_type type) {
    const MissionTrack& track = Get(type);
    const bool under_way = std::ranges::count(collecting_, Collection{What::Prize, type}) > 0;
    // The prize needs a complete track and is requested once at a time.
    if (track.prize.empty() || track.IsPrizeCollected() || !track.IsComplete() || under_way) return false;
    packets::P_Mission_Progress_Reward_Collect_REQ request;
    request.type = uint8(type);
    Start(Collect<packets::P_Mission_Progress_Reward_Collect_RES>({What::Prize, type}, request));
    return true;
}

// Sorting again moves the mission behind those still open.
void MissionBoard::MarkCollected(_e_mission_type type, int32 number) {
    MissionTrack& track = tracks_[size_t(type)];
    for (auto& mission : track.missions)
        if (mission.number == number) mission.clear_type = _e_mission_clear_type::complete;
    track.Sort();
}

}  // namespace missions
