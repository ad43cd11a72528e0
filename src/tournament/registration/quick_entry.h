// Who registers for a tournament that already runs is taken to the table when the confirmation closes. On the
// PC that closes by itself.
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

// One for another tournament, which he hasn't read about yet, is used at once.
void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_RES> reply);
void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_Poker_Chip_RES> reply);
// Opens the table. Where that can't be, the seat waits for the player like any other. `he_knows`: he isn't
// asked about it any more.
void UseQuickEntry(bool he_knows = false);
bool HasQuickEntry();

}  // namespace tournament
