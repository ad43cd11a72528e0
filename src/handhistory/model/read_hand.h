// The two dialects of the servers' logs. Neither reader fails: what makes no sense gives a broken Hand.
#pragma once

#include "handhistory/model/hand.h"

namespace packets {
struct P_Hnd_Hst_Data;
struct _s_game_history_depth_2_data;
}  // namespace packets

namespace handhistory {

// From the hand-history web service. `game_type` is that of the game's record.
Hand ReadLobbyHand(const packets::_s_game_history_depth_2_data& record, int32 game_type, int64 viewer);
// From the game server. `game_type` is the table's _e_si_no.
Hand ReadTableHand(const packets::P_Hnd_Hst_Data& record, int32 game_type, int64 viewer);

}  // namespace handhistory
