#pragma once

#include "net/packets/lobby/system/login.h"

// What a client is told about its own entries in the lobby.
namespace sandbox {

class Tournament;
class User;
struct Entry;

packets::P_CONN_TourList_INFO RegistrationsOf(const User& user);
// For a player who isn't at the table to see it.
void TellOfResult(const Tournament& tournament, const Entry& entry);
void TellOfCancellation(Tournament& tournament);

// The number that clients know a table by. It is no ring game's, and no other tournament's. Table 0 is the
// one table of a sit-and-go or pick-and-go; for a scheduled tournament it stays 0, which leaves the choice
// open.
int32_t TableNumberOf(const Tournament& tournament, int table = 0);
constexpr int32_t kTablesOfTournament = 100;
constexpr int32_t TournamentOfTable(int32_t number) { return number / kTablesOfTournament; }
constexpr int TableInTournament(int32_t number) { return number % kTablesOfTournament; }

}  // namespace sandbox
