#pragma once

#include "tournament/at_table/tournament_blinds_info_panel.h"

namespace table {
struct TableInfo;
}

namespace tournament {

// Fills the panel with the level that the model knows. Without one the panel is hidden.
void ShowRunningLevel(TournamentBlindsInfoPanel& panel, int32 tournament, const Breaks& breaks);
// The same with the level of a table, where no breaks are announced.
void ShowRunningLevel(TournamentBlindsInfoPanel& panel, const table::TableInfo& table);

}  // namespace tournament
