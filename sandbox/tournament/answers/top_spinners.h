#pragma once

#include "net/packets/lobby/tournament/pick_and_go.h"

namespace sandbox {

class World;

// The best games of this week and month, and the periods that can be asked for.
void AddTopSpinners(World& world, packets::P_PNG_Lists_Start_RES& lobby);

}  // namespace sandbox
