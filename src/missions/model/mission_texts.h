#pragma once

#include <string>

#include "engine/data/dates.h"
#include "net/packets/lobby/shared/missions.h"

namespace missions {

std::string RuleName(packets::_e_mission_rule rule);  // "NLH"; empty where a mission belongs to no game
std::string TextOf(const packets::_s_mission_condition_info& condition);
std::string ProgressOf(packets::int32 mission_number, packets::int64 current,
                       packets::int64 clear);  // "18/50"
std::string ProgressOf(const packets::_s_mission_condition_info& condition);

// "2d 5h", "05:07:09", or that it has expired.
std::string LeftText(int seconds);
// For ui::Countdown, from the seconds since 1970 that missions are told by.
std::string MomentText(packets::int64 unix_seconds);

}  // namespace missions
