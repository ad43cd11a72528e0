// Windows that open and close tables, and the questions whether the other side is alive.
#include "lobby/model/table_entry.h"
#include "net/packets/game/connection.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/network_manager.h"
#include "pc/link/messages/desktop.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/tournaments.h"
#include "pc/lobby/server/lobby_ports.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/open_ends.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"
#include "table/model/table_common.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/result/unread_results.h"

namespace pc {
namespace {

using table::TableCommonFuction::CheckOpenedTable;
using table::TableCommonFuction::GetEmptyTableIndex;

session::RelaySessions& Sessions() { return session::NetworkManager::Instance()->tables; }

void OpenTable(const P_Table_Open_REQ_PC& table) {
    // The search is by tournament, not by table number, so a player who has been moved to another
    // table of it still gets the window he has. One that hasn't completed its handshake can't be
    // shown yet, and the request takes the ordinary way through EnterTable.
    const auto open = LobbyServer().records.GetProcessInfoFromTournamentID(table._tour_no);
    if (open && open->_connectComplete) return LobbyServer().attention.Show(open);
    lobby::EnterTable({.game = table._siNumber,
                       .game_server = table._gs_no,
                       .tournament = table._tour_no,
                       .table = table._table_no});
}

void OpenTournamentTable(const P_MTT_Open_Table_REQ_PC& table) {
    // An entry already under way ends the request silently, before a key is chosen. A second click
    // therefore can't take a second key for the same table.
    if (lobby::IsUnderWay(session::Wish::Table(table._sino, table._tableNumber))) return;
    if (CheckOpenedTable({}, table._tableNumber, 0, true)) return FocusLobby();  // the check has said why
    const int32 gcKey = GetEmptyTableIndex(true, true);
    if (gcKey == -1) return;
    // Stored under the new key before the request leaves with that key as relay_client_key. With
    // key 3, the data for 3 are in place however soon the reply comes.
    Sessions().SetTableDataInfo(gcKey, {._connectGameType = table._sino,
                                        ._tournamentNumber = table._tournamentIndex,
                                        ._tableNumber = table._tableNumber,
                                        ._clubNumber = table._clubNumber});
    packets::P_MTT_Tour_Enter_REQ request;
    request._tour_no = table._tournamentIndex;
    request.relay_client_key = gcKey;
    session::Send(request);
}

// A table that isn't closed directly stays until the game server has let the player go.
void Close(const P_Close_REQ_PC& request, ProcessInfo& from) {
    // A slot window isn't closed by this message. One that is neither slot nor table skips the
    // session part below and is removed at once.
    if (from._clientType == app::MultiClientType::Slot) return;
    if (from._clientType == app::MultiClientType::Table) {
        // With the session gone, no game server is left to answer.
        if (!request._isDirectClose && !from._relayDropped && Sessions().IsConnectedGSKey(from._tableGCKey))
            return session::SendTo(from._tableGCKey, packets::P_Close_REQ{});
        // A place that he has bought again still comes, in a window of its own.
        const session::TableDataInfo* next = Sessions().GetTableDataInfo(from._tableGCKey);
        // Without stored data, or with data that hold no seat, the session ends along with the
        // window. With a seat both are left alone for the window that is to come. `next` must not
        // be read after the removal.
        if (!next || !next->has_seat) {
            Sessions().RemoveTableDataInfo(from._tableGCKey);
            Sessions().req_relay_disconnect(from._tableGCKey);
        }
    }
    LobbyServer().RemoveProcess(from._processID);
}

// The answer finds the window only when its end has to wait. It then quits by itself.
void ForceClose(const P_Force_Table_Close_REQ_PC&, ProcessInfo& from) {
    // Unlike Close, this asks no game server, does nothing to the relay session itself, and takes
    // slot windows too.
    LobbyServer().RemoveProcess(from._processID);
    LobbyServer().SendClient(from._tableGCKey, P_Force_Table_Close_RES_PC{from._tableGCKey});
}

// Each message overwrites all three flags, so a window has to send its full state every time. One
// that reports only a new wish with the others unset would withdraw those.
void NoteWishes(const P_Table_Wishes_INFO_PC& wishes, ProcessInfo& from) {
    from._isLeaving = wishes._isLeaving;
    from._takesOffExcess = wishes._takesOffExcess;
    from._isLeavingEverywhere = wishes._isLeavingEverywhere;
}

// Nothing in this file reads the object: constructing it at program start is what makes the
// handlers known. All else here is local too, so a linker that takes this file from a static
// library could leave it out, handlers included.
const WindowHandlers table_handlers{
    Recv<P_Table_Wishes_INFO_PC>(NoteWishes),
    Recv<P_Table_Open_REQ_PC>(OpenTable),
    Recv<P_MTT_Open_Table_REQ_PC>(OpenTournamentTable),
    Recv<P_ReEntry_REQ_PC>([](const P_ReEntry_REQ_PC& request, ProcessInfo& from) {
        // Reserved under the key of the asking window's record, not one from the message. The
        // ticket flag comes as a number, and any value but 0 means yes.
        tournament::TournamentManager::Instance()->ReserveReEntryInfo(
            int32(from._tableGCKey), request._si_number, request._tournamentID, request._tableNumber,
            request._useTicket != 0, request._dounbleBuyinCnt);
    }),
    Recv<P_Result_Read_INFO_PC>([](const P_Result_Read_INFO_PC&, ProcessInfo& from) {
        // The message's content isn't used; its arrival is enough to drop the unread result kept
        // for this window.
        tournament::UnreadResults::Instance()->Forget(from._tableGCKey);
    }),

    Recv<P_Close_REQ_PC>(Close),
    Recv<P_Force_Table_Close_REQ_PC>(ForceClose),
    Recv<P_RelayDisconnected_RES_PC>(
        [](const P_RelayDisconnected_RES_PC&, ProcessInfo& from) { CompleteRelayDrop(from); }),

    Recv<P_TableToLobby_Connect_Check_REQ_PC>(
        [](const P_TableToLobby_Connect_Check_REQ_PC&, ProcessInfo& from) {
            // Answers the window's own check and leaves _connectCheckTime alone. That is set back
            // to 0 by the handler below, when the window answers the lobby's check.
            LobbyServer().SendClient(from._tableGCKey, P_TableToLobby_Connect_Check_RES_PC{from._tableGCKey});
        }),
    Recv<P_LobbyToTable_Connected_Check_RES_PC>(
        [](const P_LobbyToTable_Connected_Check_RES_PC&, ProcessInfo& from) { from._connectCheckTime = 0; }),
};

}  // namespace
}  // namespace pc
