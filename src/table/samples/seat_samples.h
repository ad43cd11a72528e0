#pragma once

#include "engine/core/component.h"
#include "net/packets/shared/enums.h"
#include "table/model/types.h"

namespace table {

class HoldemGameTable;

// A table screen with a ring of that many places. The first `taken` of the server's seats have a player, who
// holds cards and has bet; seat 0 is the player's own if `sits`.
HoldemGameTable& ShowSampleRing(engine::Object& canvas, packets::_e_si_no game, int32 places, int32 taken,
                                bool sits);

}  // namespace table
