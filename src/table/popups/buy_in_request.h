#pragma once

#include "table/model/types.h"

namespace table {

// Buys the chips, or the tournament entry, that the record holds as the player's choice.
void RequestBuyIn(const TableInfo& table);
// The entry. A sit-and-go for gold is bought from its game server, all others from the lobby server.
void RequestRegistration(const TableInfo& table);

}  // namespace table
