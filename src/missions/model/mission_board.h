#pragma once

#include <array>
#include <deque>
#include <optional>

#include "engine/core/event.h"
#include "net/packets/lobby/system/missions.h"
#include "studio/singleton.h"

namespace missions {

using packets::_e_mission_clear_type;
using packets::_e_mission_type;
using packets::int32;
using packets::int64;

// The missions of one kind, as the server told them last.
struct MissionTrack {
    packets::List<packets::_s_mission_info> missions;  // first what can be collected, last what was
    packets::List<packets::_s_mission_progress_reward_info> prize;  // for completing all of them
    int64 end = 0;                                                  // of the period, in seconds since 1970

    int Count(_e_mission_clear_type state) const;
    bool IsComplete() const { return Count(_e_mission_clear_type::complete) == int(missions.size()); }
    bool IsPrizeCollected() const { return !prize.empty() && prize.front().reward_check != 0; }
    void Sort();
};

// The daily, weekly and special missions while a page shows them.
//
// The server's lists don't say of which kind they are, so one is asked for at a time. Replies to collections
// don't name the mission; they come in the order of the requests.
class MissionBoard : public studio::QNMonoSingleton<MissionBoard> {
public:
    const MissionTrack& Get(_e_mission_type type) const { return tracks_[size_t(type)]; }

    void OnCreated() override;

    // --- Asking for the lists
    void Open();                      // a page is shown: everything anew, also after a lost link
    void Close();                     // it is gone: no more requests
    void Load();                      // special, weekly, daily
    void Load(_e_mission_type type);  // one of them, after what is being loaded
    bool IsOpen() const { return open_; }
    bool IsLoading() const { return asked_.has_value() || !wanted_.empty(); }
    bool IsLoadingAll() const { return loading_all_; }
    bool HasFailed() const { return failed_; }

    // --- Collecting. Nothing is sent for what can't be collected, or is being collected.
    bool Collect(_e_mission_type type, int32 number);
    bool CollectAll(_e_mission_type type);
    bool CollectPrize(_e_mission_type type);
    bool IsCollecting() const { return !collecting_.empty(); }

    engine::Event<> Changed;  // lists, or whether they load

    // --- What replies say
    void OnList(const packets::P_Mission_List_RES& reply);
    void OnListRefused();
    enum class Collected { One, All, Prize };
    void OnCollected(Collected what, bool success);

private:
    struct Collection {
        Collected what;
        _e_mission_type type;
        int32 number;  // the mission's, with One
        int request = 0;
    };
    bool IsBeingCollected(_e_mission_type type, int32 number) const;
    void StartCollecting(Collection collection);
    void Forget();
    void AskNext();
    void GiveUp();

    std::array<MissionTrack, 4> tracks_;
    std::deque<_e_mission_type> wanted_;
    std::optional<_e_mission_type> asked_;
    std::deque<Collection> collecting_;
    int requests_ = 0;  // to collect something
    engine::CallId patience_ = 0;
    bool open_ = false;
    bool loading_all_ = false;
    bool failed_ = false;
    EXPOSE(MissionBoard)
};

}  // namespace missions
