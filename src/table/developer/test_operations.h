// What a developer can do to a running client from a debugger or a test scene. No player reaches these. Those
// about a table act on the one with key 1, and do nothing without it.
#pragma once

#include "engine/core/routine.h"

namespace table::developer {

// --- Made-up packets, queued as if a server had sent them
void TableDataInfo();  // the player alone at the table
void CardDealing();
void MoveTableTest();  // to the final table of a tournament
void SpinAndGoBroadcast();
void TopSpiner();
void Achievement();
void RankAchievement();

// --- Parts of the table, filled with made-up values
void CardOpenTest();
void Betting();
void SpinAndGoUI();
void SpinWheel();
void TournamentResult();  // each call shows the next of the three layouts
engine::Routine DoAutoSwitchTableTest();

// --- The session
void EnterTest();  // opens a hold'em table
void Logout();     // as if the link had been lost

}  // namespace table::developer
