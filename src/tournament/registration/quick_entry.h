// Who registers for a tournament that already runs is taken to the table when the confirmation closes.
#pragma once

#include <memory>

#include "tournament/model/go_to_table.h"

namespace packets {
struct P_MTT_Registration_Poker_Chip_RES;
struct P_MTT_Registration_RES;
}  // namespace packets

namespace tournament {

TournamentTable TableOf(const packets::P_MTT_Registration_RES& reply);
TournamentTable TableOf(const packets::P_MTT_Registration_Poker_Chip_RES& reply);

void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_RES> reply);
void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_Poker_Chip_RES> reply);
// False when there is no place for the table: the player is told, and the entry stays kept.
bool UseQuickEntry();
void ForgetQuickEntry();
bool HasQuickEntry();

}  // namespace tournament
