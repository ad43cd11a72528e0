#include "missions/model/mission_board.h"

#include "lobby/model/after_login.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/session/send.h"

namespace missions {

using enum _e_mission_type;
using packets::uint8;
using session::Send;

constexpr double kPatience = 10;  // seconds, as long as the screen waits for a reply

int MissionTrack::Count(_e_mission_clear_type state) const {
    return int(std::ranges::count(missions, state, &packets::_s_mission_info::clear_type));
}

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

void MissionBoard::OnCreated() {
    lobby::AfterEachLogin(*this, [this] { Forget(); });
}

// What the old link owed never comes, and the player may be another one.
void MissionBoard::Forget() {
    CancelCall(patience_);
    asked_.reset();
    wanted_.clear();
    collecting_.clear();
    tracks_ = {};
    loading_all_ = false;
    Changed.Raise();
}

// A reply may still be on its way to the page before: it is waited for, and then the next one is asked for.
void MissionBoard::Open() {
    open_ = true;
    Load();
}

void MissionBoard::Close() {
    open_ = loading_all_ = false;
    wanted_.clear();
}

void MissionBoard::Load() {
    if (!open_) return;
    wanted_ = {special, weekly, daily};
    loading_all_ = true;
    AskNext();
}

void MissionBoard::Load(_e_mission_type type) {
    if (!open_) return;
    if (!loading_all_) wanted_.clear();
    if (std::ranges::count(wanted_, type) == 0) wanted_.push_back(type);
    AskNext();
}

void MissionBoard::AskNext() {
    failed_ = false;
    if (!asked_ && !wanted_.empty()) {
        asked_ = wanted_.front();
        wanted_.pop_front();
        packets::P_Mission_List_REQ request;
        request.type = *asked_;
        Send(request);
        CancelCall(patience_);
        patience_ = After(
            kPatience, [this] { GiveUp(); }, engine::CallClock::Real);
    }
    Changed.Raise();
}

void MissionBoard::OnList(const packets::P_Mission_List_RES& reply) {
    // One that comes after all patience has taken the place of another, unless the player was told that
    // nothing came: only a new start brings order.
    if (!asked_) return failed_ ? void() : Load();
    MissionTrack& track = tracks_[size_t(*std::exchange(asked_, {}))];
    track = {reply.lists, reply.progress_reward_infos, reply.end_date};
    track.Sort();
    CancelCall(patience_);
    if (!open_) return;
    if (wanted_.empty()) {
        loading_all_ = false;
        Send(packets::P_Get_Lobby_Info_REQ{});
    }
    AskNext();
}

void MissionBoard::OnListRefused() {
    if (asked_) GiveUp();
}

void MissionBoard::GiveUp() {
    CancelCall(patience_);
    asked_.reset();
    wanted_.clear();
    loading_all_ = false;
    failed_ = true;
    Changed.Raise();
}

// --- Collecting

bool MissionBoard::IsBeingCollected(_e_mission_type type, int32 number) const {
    return std::ranges::any_of(collecting_, [&](const Collection& one) {
        if (one.type != type || one.what == Collected::Prize) return false;
        return one.what == Collected::All || one.number == number;
    });
}

void MissionBoard::StartCollecting(Collection collection) {
    collection.request = ++requests_;
    collecting_.push_back(collection);
    // What is never answered can be tried again.
    const auto give_up = [this, request = collection.request] {
        if (std::erase_if(collecting_, [=](const Collection& one) { return one.request == request; }) > 0)
            Changed.Raise();
    };
    After(kPatience, give_up, engine::CallClock::Real);
}

bool MissionBoard::Collect(_e_mission_type type, int32 number) {
    const auto& missions = Get(type).missions;
    const auto mission = std::ranges::find(missions, number, &packets::_s_mission_info::number);
    if (mission == missions.end() || mission->clear_type != _e_mission_clear_type::enable_reward ||
        IsBeingCollected(type, number))
        return false;
    StartCollecting({Collected::One, type, number});
    packets::P_Mission_Reward_Collect_REQ request;
    request.type = type;
    request.number = number;
    Send(request);
    return true;
}

bool MissionBoard::CollectAll(_e_mission_type type) {
    const bool any = std::ranges::any_of(Get(type).missions, [&](const packets::_s_mission_info& mission) {
        return mission.clear_type == _e_mission_clear_type::enable_reward &&
               !IsBeingCollected(type, mission.number);
    });
    if (!any) return false;
    StartCollecting({Collected::All, type, 0});
    packets::P_Mission_Reward_Collect_All_REQ request;
    request.type = uint8(type);
    Send(request);
    return true;
}

bool MissionBoard::CollectPrize(_e_mission_type type) {
    const MissionTrack& track = Get(type);
    const bool under_way = std::ranges::any_of(
        collecting_, [&](const Collection& one) { return one.what == Collected::Prize && one.type == type; });
    if (track.prize.empty() || track.IsPrizeCollected() || !track.IsComplete() || under_way) return false;
    StartCollecting({Collected::Prize, type, 0});
    packets::P_Mission_Progress_Reward_Collect_REQ request;
    request.type = uint8(type);
    Send(request);
    return true;
}

void MissionBoard::OnCollected(Collected what, bool success) {
    const auto oldest = std::ranges::find(collecting_, what, &Collection::what);
    const std::optional<Collection> done =
        oldest == collecting_.end() ? std::nullopt : std::optional(*oldest);
    if (done) collecting_.erase(oldest);
    if (success && done && what == Collected::One) {
        MissionTrack& track = tracks_[size_t(done->type)];
        for (auto& mission : track.missions)
            if (mission.number == done->number) mission.clear_type = _e_mission_clear_type::complete;
        track.Sort();
    } else if (success) {
        done ? Load(done->type) : Load();
    }
    Changed.Raise();
}

}  // namespace missions
