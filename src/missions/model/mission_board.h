#pragma once

#include <array>
#include <deque>
#include <vector>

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
    int64 End() const { return missions.empty() ? 0 : end; }  // 0: there is nothing to hurry for
    void Sort();
};

// The daily, weekly and special missions while a page shows them. A lost link or a closed page leaves them as
// they are.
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
    bool IsLoading() const { return !wanted_.empty(); }
    bool HasFailed() const { return failed_; }

    // --- Collecting. Nothing is sent for what can't be collected, or is being collected.
    bool Collect(_e_mission_type type, int32 number);
    bool CollectAll(_e_mission_type type);
    bool CollectPrize(_e_mission_type type);
    bool IsCollecting() const { return !collecting_.empty(); }

    engine::Event<> Changed;  // lists, or whether they load

    void Take(_e_mission_type type, const packets::P_Mission_List_RES& reply);  // also a sample's

private:
    enum class What { One, All, Prize };
    struct Collection {
        What what;
        _e_mission_type type;
        int32 number = 0;  // the mission's, with One
        bool operator==(const Collection&) const = default;
    };
    engine::Routine Ask();
    template <class Reply, class Request>
    engine::Routine Collect(Collection collection, Request request);
    bool IsBeingCollected(_e_mission_type type, int32 number) const;
    void MarkCollected(_e_mission_type type, int32 number);
    void Forget();

    std::array<MissionTrack, 4> tracks_;
    std::deque<_e_mission_type> wanted_;  // the first one is being asked for
    std::vector<Collection> collecting_;
    engine::RoutineSlot loading_;
    bool open_ = false;
    bool failed_ = false;
    EXPOSE(MissionBoard)
};

}  // namespace missions
