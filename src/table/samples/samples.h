#pragma once

#include "net/packets/shared/enums.h"
#include "table/model/types.h"

namespace table {

class HoldemGameTable;

// A full table without a server, for samples and tests. The player has real seat 0 and holds two kings; the
// flop is Kd 7c 2h, and every other seat has bet 600.
HoldemGameTable& ShowSampleTable(packets::_e_si_no game, int32 seats);

}  // namespace table
