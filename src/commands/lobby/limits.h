#pragma once

#include "net/packets/lobby/system/limits.h"

namespace commands {

// Stores what the player has lost, and warns of the limit or says that it is reached. The lobby server and
// the game servers send the same record.
void ShowLossLimit(const packets::P_Loss_Limit_INFO& info);

}  // namespace commands
