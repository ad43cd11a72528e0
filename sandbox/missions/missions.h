#pragma once

#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/system/missions.h"
#include "sandbox/server/user.h"

namespace sandbox {

// Kinds of task, as missions name them.
enum Task : int32_t {
    kPlayHands = 1001,
    kWinHands = 1002,
    kWinGold = 1005,
    kPlayTournaments = 1021,
    kWinTournaments = 1022,
    kWatchVideos = 1051,
    kWriteComments = 1052,
    kLikeVideos = 1053,
};

// A player has done something. Answers whether that has completed a mission.
bool Advance(User& user, packets::_e_mission_rule where, int32_t task, int64_t amount = 1);

// The same on the beginners' road. `table` is the client's key of the table where it happened, or 0.
void AdvanceRoad(User& user, packets::_e_mission_rule where, int32_t task, int64_t amount, int64_t table);

// Whether a reward waits there.
bool HasMissionReward(User& user);
bool HasRoadReward(User& user);

// A hand for gold earns points of the rake-back.
void EarnRakePoints(User& user, int64_t points);

// What greets a player whose cube has changed.
packets::_s_popuplist_info CubeNews(packets::int32 from, packets::int32 to);

// Pays it out, and says so as replies do.
packets::_s_mission_reward_collect_info Pay(User& user, packets::_e_currency currency, int64_t amount);

}  // namespace sandbox
