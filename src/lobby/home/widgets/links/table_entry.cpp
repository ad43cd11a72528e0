/*
 * Prepares the way to a table: finds a free place, stores under it what is known of the table, and
 * then asks a server for the rest or connects at once. The place ties these steps together, as it
 * goes into the requests and the connection as the key of the session. In the PC program, ring
 * games and sit and gos are queued as windows instead. Pick and go takes no place here and only
 * opens its popups.
 */
#include "lobby/home/widgets/links/table_entry.h"

#include "app/process_role.h"
#include "commands/boxes.h"
#include "lobby/home/lobby_entry.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

using session::NetworkManager;
using session::TableDataInfo;

// Its number is the key of the table's session, too.
std::optional<int32> FreePlace() {
    // Below 0 means that no place is free; 0 itself is a place. The player is told here, so
    // callers only have to return.
    const int32 place = table::TableInfoManager::Instance()->GetEmptyTableIndex();
    if (place >= 0) return place;
    session::Notices->ShowTableLimit();
    return {};
}

// The PC program's windows open one after the other, by themselves.
bool OpensInWindow(int32 place, TableDataInfo info) {
    // Takes a copy, because `_gsNo` is overwritten with the place on its way into the queue. The
    // caller's record keeps the server's number.
    if (!app::ProcessRole::isMultiClient) return false;
    info._gsNo = place;
    NetworkManager::Instance()->openings.Push_ReserveTableDataInfo(std::move(info));
    return true;
}

// Also tells the player when the answer is yes, so call it only when the table would otherwise be
// opened.
bool IsOpen(const KnownTable& table) {
    if (!table::TableInfoManager::Instance()->IsExistTourNumbur(table.game, table.tournament)) return false;
    commands::TellTerm("multi_already_enter");
    return true;
}

void OpenSitAndGo(const packets::P_SNG_Info_RES& reply) {
    if (commands::IsError(reply.errCd, "RecentGameButton")) return;
    // Looked up again, since the place found before the request wasn't reserved and may have been
    // taken in the meantime.
    const std::optional<int32> place = FreePlace();
    if (!place) return;
    const TableDataInfo info{._connectGameType = packets::_e_si_no::HO_TOURNEY,
                             ._tournamentNumber = reply.tour_id,
                             ._tableNumber = reply.table_no,
                             ._gsNo = reply.gs_no,
                             ._ip = reply.ip,
                             ._port = reply.port};
    const auto network = NetworkManager::Instance();
    // Stored before connecting, so that the session finds its table's data under the place.
    network->tables.SetTableDataInfo(*place, info);
    if (!OpensInWindow(*place, info)) network->tables.RelayConnect(reply.ip, reply.port, *place);
}

}  // namespace

void EnterRingGame(packets::_e_si_no game, int32 option) {
    const std::optional<int32> place = FreePlace();
    if (!place) return;
    const TableDataInfo info{._connectGameType = game, ._gameOption = packets::uint32(option)};
    if (OpensInWindow(*place, info)) return;
    NetworkManager::Instance()->tables.SetTableDataInfo(*place, info);
    packets::P_RingGame_GS_Info_REQ request;
    request.si_no = game;
    request.gameOptinNo = option;
    // Lets the answer be matched to the place whose data was stored above.
    request.relay_client_key = *place;
    session::Send(request);
}

void EnterSitAndGo(engine::Component& owner, int32 players, int64 buy_in) {
    // Only a check, to spare a request that couldn't lead to a table. The place itself is chosen
    // when the answer comes.
    if (!FreePlace()) return;
    packets::P_SNG_Info_REQ request;
    request.max_player = players;
    request.buyin = buy_in;
    session::Send(request, &owner, [](const packets::P_SNG_Info_RES& reply) { OpenSitAndGo(reply); });
}

void EnterPickAndGo(int32 option, int64 buy_in) {
    RecommendPickAndGo(option);
    OpenGameList(LinkType::PNG, false);
    ui::ShowSpinAndGoBuyinPopup(buy_in, option, false);
}

void EnterTable(const KnownTable& table) {
    // A 0 means that the server or the tournament isn't known. IsOpen stands last because it shows
    // a message.
    if (table.game_server == 0 || table.tournament == 0 || IsOpen(table)) return;
    const std::optional<int32> place = FreePlace();
    if (!place) return;
    NetworkManager::Instance()->tables.SetTableDataInfo(*place, {._connectGameType = table.game,
                                                                 ._tournamentNumber = table.tournament,
                                                                 ._tableNumber = table.table,
                                                                 ._gsNo = table.game_server});
    packets::P_GS_Info_REQ request;
    // The request takes a list of pairs, server and place; here it holds one.
    request.reqDataList = {{table.game_server, *place}};
    session::Send(request);
}

}  // namespace lobby
