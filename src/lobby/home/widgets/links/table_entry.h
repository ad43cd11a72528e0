#pragma once

#include "engine/core/component.h"
#include "net/packets/shared/enums.h"

// The ways to a table, for every tile and row that leads to one. Each takes a free place for one more table,
// or tells the player that there is none. Put a ClickGuard before it: a second tap would take a second place.
namespace lobby {

using packets::int32;
using packets::int64;

// Any table with a free seat.
void EnterRingGame(packets::_e_si_no game, int32 option);

// The next one for so many players. The owner waits for the answer.
void EnterSitAndGo(engine::Component& owner, int32 players, int64 buy_in);

// The list of pick and go, with the question whether to buy in.
void EnterPickAndGo(int32 option, int64 buy_in);

// A table that is known, of a tournament or a sit and go. One that is open already isn't opened again.
struct KnownTable {
    packets::_e_si_no game = packets::_e_si_no::HO_TOURNEY;
    int32 game_server = 0;
    int32 tournament = 0;
    int32 table = 0;
};
void EnterTable(const KnownTable& table);

}  // namespace lobby
