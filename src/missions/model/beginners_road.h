#pragma once

#include <memory>
#include <set>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "net/packets/lobby/system/missions.h"
#include "studio/singleton.h"

namespace missions {

using packets::int64;
using packets::SharkRoadDifficulty;
using packets::UserMissionProgressState;
using packets::UserMissionSharkInfo;

enum class SharRoad_Proceed_Type { START, PROCEED, END };
enum class SharRoad_List_Type { ALL, PROCEED };
// What a row of the road looks like.
enum class SharkRoadMissionState { NOTOPEN, NOTOPEN_TIME, OPEN_PROCEED, OPEN_REWARD, COMPLETE };

// Missions for new players, on a normal and a hard track: one step opens each day.
class BeginnersRoad : public studio::QNMonoSingleton<BeginnersRoad> {
public:
    using Reply = packets::P_Mission_Shark_List_RES;
    using Missions = std::vector<const UserMissionSharkInfo*>;

    static constexpr int kMostSteps = 21;

    void OnCreated() override;

    // --- Requests
    static void Ask();
    static void Begin();
    static void AcknowledgeEnd();
    // The number that a reward bears; 0 collects all steps. False if it is on its way already.
    bool Collect(int64 reward);
    bool Collect(const UserMissionSharkInfo& mission);  // if it is completed and has a reward

    // --- The road, until the next reply
    bool IsOn() const;  // a player has one, and it hasn't ended
    const Reply& Info() const { return *info_; }
    SharRoad_Proceed_Type GetProceedType() const;
    int CountHardCleared() const;
    int CountWaiting() const;       // rewards, of the login and the milestones too
    int CountStepsWaiting() const;  // without those two
    // Unfinished steps come first, then the others, the newest first.
    Missions List(SharRoad_List_Type filter) const;

    void Take(std::shared_ptr<const Reply> reply);  // null: there is no road for this player
    engine::Event<> Changed;

private:
    engine::Routine CollectAndAsk(int64 reward, std::set<int64> paid);
    Missions ListAll() const;

    std::shared_ptr<const Reply> info_ = std::make_shared<const Reply>();
    bool known_ = false;
    engine::RoutineSlot asking_;
    std::set<int64> collecting_;  // the rewards on their way
    EXPOSE(BeginnersRoad)
};

// Nothing for a mission that isn't shown yet. A hard mission waits for the normal one of its step, if that is
// listed.
std::optional<SharkRoadMissionState> LookOf(const UserMissionSharkInfo& mission, int today,
                                            const UserMissionSharkInfo* normal);

}  // namespace missions
