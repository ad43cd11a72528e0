/*
 * Brings the player to a tournament's table and answers what is open and where there is room. With
 * PcLobby set, the answers come from the PC's windows, otherwise from the phone's
 * TableInfoManager. Where the game server is known a table is opened directly; otherwise
 * OpenTournament sends a request that names only the tournament and the place.
 */
#include "tournament/model/go_to_table.h"

#include "commands/boxes.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/send.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"

namespace tournament {

using table::PcLobby;
namespace Tables = table::TableCommonFuction;

bool GoToTable(const TournamentTable& table) { return lobby::EnterTable(table); }

bool GoToSeat(const TournamentTable& table) {
    constexpr int32 kNoTable = -1;  // only where the player sits
    if (BringTableForward(table.tournament)) return true;
    // True if a table of this tournament is open but none with the player's seat. Only then, and
    // with a known game server, is a second table opened below; all else goes through GoToTable.
    const bool only_watches = IsTableOpen(table.tournament) && !IsSeatOpen(table.tournament, kNoTable);
    if (!only_watches || table.game_server == 0) return GoToTable(table);
    // An entry for this tournament is still waiting for its answer, so a second one isn't started.
    if (lobby::IsUnderWay(session::Wish::Tournament(table.tournament))) return false;
    const std::optional<int32> place = PlaceForTournament(true);
    if (place) OpenTable(*place, table);
    return place.has_value();
}

bool GoToOtherTable(const TournamentTable& table) {
    // Asks by the table's number and leaves the tournament out, since the player comes from
    // another table of the same tournament.
    if (Tables::CheckOpenedTable({}, table.table, 0, true)) return false;
    const int32 place = Tables::GetEmptyTableIndex(true, true);
    if (place < 0) return false;
    OpenTournament(place, table);
    return true;
}

void OpenTournament(int32 place, const TournamentTable& table) {
    // Noted before the request goes out, so that the place already has its table when the answer
    // arrives.
    NoteTable(place, table);
    packets::P_MTT_Tour_Enter_REQ request;
    request._tour_no = table.tournament;
    request.relay_client_key = place;
    session::Send(request);
}

bool IsTableOpen(int32 tournament) {
    return PcLobby ? PcLobby->FindTournamentTable(tournament).has_value()
                   : table::TableInfoManager::Instance()->IsEnterTournamentTable(tournament);
}

packets::int64 KeyOfTable(int32 tournament) {
    if (!PcLobby) return table::TableInfoManager::Instance()->GetGCKeyByTourNumber(tournament);
    // Clamps a negative key to 0, the sign for no table. IsTableOpen can therefore be true while
    // this gives 0, as it only asks whether a window was found.
    return std::max<packets::int64>(0, PcLobby->FindTournamentTable(tournament).value_or(0));
}

bool IsSeatOpen(int32 tournament, int32 table) {
    if (PcLobby) return PcLobby->IsSeatOpen(tournament, table);
    return table::TableInfoManager::Instance()->IsSeatOpen(tournament, table);
}

bool BringTableForward(int32 tournament) {
    // Places count from 1 up to and including the maximum. With PcLobby set the loop doesn't run
    // at all, so the answer is false.
    for (int32 slot = 1; !PcLobby && slot <= Tables::GetMaxTableCount(); ++slot) {
        const table::TablePtr open = table::TableInfoManager::Instance()->GetTableInfo(slot);
        // Skips a table that the player only watches, which lets GoToSeat go on to look for the
        // seat.
        if (!open || open->mTourIndex != tournament || !open->IsMyPlayerInTable()) continue;
        table::ShowTable(slot);
        return true;
    }
    return false;
}

bool HasNoRoomForTable() {
    return PcLobby ? PcLobby->GetOpenedTableCount() >= Tables::GetMaxTableCount()
                   : table::TableInfoManager::Instance()->IsExistTableFull();
}

bool HasRoomForTable() {
    if (!HasNoRoomForTable()) return true;
    // On a PC the lobby window comes to the front before the message is shown.
    if (PcLobby) PcLobby->FocusLobby();
    commands::Tell(app::Say("gamewindow_limit", Tables::GetMaxTableCount()));
    return false;
}

std::optional<int32> PlaceForTournament(bool tell) {
    const int32 chosen = PlaceOfOpenList();
    // The chosen place may have been filled since the list was opened, so it counts only while no
    // table stands there. Otherwise the search for a free place decides.
    if (chosen != 0 && !table::TableInfoManager::Instance()->GetTableInfo(chosen)) return chosen;
    const int32 place = Tables::GetEmptyTableIndex(true, tell);
    return place >= 0 ? std::optional(place) : std::nullopt;
}

}  // namespace tournament
