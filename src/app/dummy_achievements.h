// Placeholders, for trying the achievement screens without a server.
#pragma once

#include "net/packets/lobby/shared/missions.h"
#include "net/packets/web/achievements.h"

namespace app {

// Random counts of trophies, medals and badges; the same ones for the whole run.
const packets::List<packets::ACHIEVEMENT_VIEW_ALL_Info>& Dummy_ACHIEVEMENT_VIEW_ALL_Info();
inline packets::List<packets::_s_userachievement_data> Dummy_ACHIEVEMENT_Info() { return {}; }

}  // namespace app
