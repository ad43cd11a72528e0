#pragma once

#include "net/packets/shared/enums.h"

namespace missions {

// Whether there is a place where such missions are done.
bool LeadsSomewhere(packets::_e_mission_rule rule);
// Takes the player there, on phone and PC. While tables are open, a phone can't show everything: then it says
// so.
void GoToGame(packets::_e_mission_rule rule);

}  // namespace missions
