#pragma once

#include "sandbox/server/world.h"

namespace sandbox {

// The players without a client who stand in the rankings. They have accounts like everybody else.
constexpr int kRankedPlayers = 250;
User& RankedPlayer(World& world, int index);  // any index: it wraps round
int LabelOfRanked(int index);                 // _e_client_label

}  // namespace sandbox
