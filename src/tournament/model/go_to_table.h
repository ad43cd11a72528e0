#pragma once

#include <optional>

#include "lobby/model/table_entry.h"
#include "studio/hook.h"

// The ways to a tournament's table. Each answers false, and tells the player why, when the table is open
// already or there is no room for one more.
namespace tournament {

using packets::int32;

// Its table is 0 for the player's own, or for any to watch.
using TournamentTable = lobby::KnownTable;

// From the lobby, to play or to watch.
bool GoToTable(const TournamentTable& table);
// To the player's own seat, also where another table of that tournament is open to watch. On a phone, a seat
// that is open comes forward.
bool GoToSeat(const TournamentTable& table);
// From one table of a tournament to another: the lobby server knows the game server. Not in a PC window.
bool GoToOtherTable(const TournamentTable& table);

bool IsTableOpen(int32 tournament);           // on a PC: a window belongs to it
packets::int64 KeyOfTable(int32 tournament);  // of that table; 0 if none is open
// The table with the player's seat, and not only another one that the player watches.
bool IsSeatOpen(int32 tournament, int32 table);
// On a phone, where it may play on behind the lobby. False: it isn't open.
bool BringTableForward(int32 tournament);
// As many tables are open as may be.
bool HasNoRoomForTable();
bool HasRoomForTable();  // if not, the player is told

// --- For who knows that the table isn't open
// The place that the list was opened for, else the lowest free one. `tell`: the player hears if there is
// none.
std::optional<int32> PlaceForTournament(bool tell);
using lobby::NoteTable;
using lobby::OpenTable;
// The same where the game server isn't known. Not in a PC window.
void OpenTournament(int32 place, const TournamentTable& table);

// The empty place at the tables that the phone's list of games was opened for; 0 if none.
inline studio::Hook<int32()> PlaceOfOpenList{"MultiTablePopup.GetTableIndex"};

}  // namespace tournament
