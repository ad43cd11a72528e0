#pragma once

#include "devtools/hands/hand_analysis_manager.h"
#include "table/seats/labels/player_outs.h"

namespace devtools {

// The cards that would save that player, or that there are none. A leading player has no label.
void ShowOuts(table::PlayerOuts& label, const HandOutlook& outlook, int64_t player);

}  // namespace devtools
