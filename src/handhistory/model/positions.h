#pragma once

#include "net/packets/game/hand_history.h"

namespace handhistory {

// The position of the player who is `index` places behind the small blind, of `count` who were dealt in.
// With a dead small blind the big one has index 0; with a dead dealer nobody sits on the button.
packets::_e_game_log_subcode PositionAt(size_t index, size_t count, bool dead_small_blind, bool dead_dealer);

}  // namespace handhistory
