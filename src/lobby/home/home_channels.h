#pragma once

#include "engine/core/event.h"
#include "net/packets/core/types.h"

namespace packets {
struct _s_slot_info;
struct P_GENERAL_Event_Ranking_Exists_RES;
}  // namespace packets

namespace lobby {

// What the lobby tells the tiles of its home page, whichever of them are there.
inline engine::Event<const packets::List<packets::_s_slot_info>&> SlotListCame;
inline engine::Event<> SlotListFailed;
inline engine::Event<const packets::P_GENERAL_Event_Ranking_Exists_RES&> RakeRaceCame;

}  // namespace lobby
