#pragma once

#include <vector>

#include "engine/data/json.h"
#include "net/packets/lobby/shared/account.h"

namespace handhistory {

// The hands in a reply of the hand-history service, for a ring game or a tournament. What is missing, or of
// another type, stays 0 or empty.
std::vector<packets::_s_game_history_depth_2_data> ReadHandRecords(const engine::Json& reply);

}  // namespace handhistory
