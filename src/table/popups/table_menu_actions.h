// What the entries of a table's menu do. Each does nothing once its table or seat is gone.
#pragma once

#include "table/model/types.h"

namespace table::menu {

// The player is ahead at a table where winners must announce that they will leave.
bool CheckCallTime(const TableInfo& table);

// The term of the question to a seated player who wants to leave; null where none is asked.
const char* ExitQuestion(const TableInfo& table, const SeatInfo& seat);

// These ask first where the player has something to lose.
void SitoutOrComeBack(int64 gcKey);
void StartCallTime(int64 gcKey);
void StandUp(int64 gcKey);
void Exit(int64 gcKey);

}  // namespace table::menu
