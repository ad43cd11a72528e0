#pragma once

#include "engine/core/event.h"

namespace packets {
struct P_GENERAL_Event_Ranking_Exists_RES;
}  // namespace packets

namespace lobby {

// What the lobby tells the tiles of its home page, whichever of them are there.
inline engine::Event<const packets::P_GENERAL_Event_Ranking_Exists_RES&> RakeRaceCame;

}  // namespace lobby
