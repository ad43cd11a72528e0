#include "lobby/model/table_entry.h"

#include "app/game_kind.h"
#include "app/process_role.h"
#include "commands/boxes.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/join_request.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/table_common.h"

namespace lobby {
namespace {

using session::NetworkManager;
using session::TableDataInfo;
using session::Wish;

session::UnderWay& UnderWay() { return NetworkManager::Instance()->under_way; }

// Its number is the key of the table's session, too.
std::optional<int32> FreePlace() {
    const int32 place = table::TableCommonFuction::GetEmptyTableIndex(false, true);
    return place >= 0 ? std::optional(place) : std::nullopt;
}

// The PC program's windows open one after the other, by themselves.
bool OpensInWindow(int32 place, TableDataInfo info) {
    if (!app::ProcessRole::isMultiClient) return false;
    info._gsNo = place;
    NetworkManager::Instance()->openings.Push_ReserveTableDataInfo(std::move(info));
    return true;
}

void OpenSitAndGo(const packets::P_SNG_Info_RES& reply, const Wish& wish) {
    if (commands::IsError(reply.errCd, "RecentGameButton")) return;
    const std::optional<int32> place = FreePlace();
    if (!place) return;
    const TableDataInfo info{._connectGameType = packets::_e_si_no::HO_TOURNEY,
                             ._tournamentNumber = reply.tour_id,
                             ._tableNumber = reply.table_no,
                             ._gsNo = reply.gs_no,
                             ._ip = reply.ip,
                             ._port = reply.port,
                             .wish = wish};
    const auto network = NetworkManager::Instance();
    network->tables.SetTableDataInfo(*place, info);
    if (!OpensInWindow(*place, info)) network->tables.RelayConnect(reply.ip, reply.port, *place);
}

}  // namespace

bool HasFreePlace() { return FreePlace().has_value(); }

bool IsUnderWay(const Wish& wish) { return UnderWay().Has(wish); }

void EnterRingGame(packets::_e_si_no game, int32 option, FreeChannel channel) {
    const Wish wish = Wish::AnySeat(game, option);
    const std::optional<int32> place = IsUnderWay(wish) ? std::nullopt : FreePlace();
    if (!place) return;
    const TableDataInfo info{._connectGameType = game,
                             ._gameOption = packets::uint32(option),
                             ._poker_chip_free_channel_type = channel,
                             .wish = wish};
    if (OpensInWindow(*place, info)) return;
    NetworkManager::Instance()->tables.SetTableDataInfo(*place, info);
    packets::P_RingGame_GS_Info_REQ request;
    request.si_no = game;
    request.gameOptinNo = option;
    request.relay_client_key = *place;
    session::Send(request);
}

void EnterGroup(const packets::_s_p_group_view_data& group) {
    EnterRingGame(group.si_no, group.game_option_No,
                  session::JoinRequestOf(group)._poker_chip_free_channel_type);
}

bool EnterGroup(const packets::_s_p_group_view_data& group, int tables) {
    if (IsUnderWay(Wish::AnySeat(group.si_no, group.game_option_No))) return true;
    const auto network = NetworkManager::Instance();
    for (int i = 0; i < tables; ++i) {
        // A phone looks for the place when the table's turn has come.
        if (!app::ProcessRole::isMultiClient) {
            network->openings.Push_Reserve_RingGame_GS_Info_REQ(group);
            continue;
        }
        const std::optional<int32> place = FreePlace();
        if (!place) return false;
        TableDataInfo info = session::JoinRequestOf(group);
        info._gsNo = *place;
        network->openings.Push_ReserveTableDataInfo_Auto(info);
    }
    return true;
}

void EnterSitAndGo(engine::Component& owner, int32 players, int64 buy_in) {
    const Wish wish = Wish::SitAndGo(players, buy_in);
    if (IsUnderWay(wish) || !FreePlace()) return;
    UnderWay().Begin(wish);
    packets::P_SNG_Info_REQ request;
    request.max_player = players;
    request.buyin = buy_in;
    session::Send(request, &owner, [wish](const packets::P_SNG_Info_RES& reply) {
        UnderWay().End(wish);
        OpenSitAndGo(reply, wish);
    });
}

bool EnterTable(const KnownTable& table) {
    const int32 number = app::IsTounamentGame(table.game) ? table.tournament : table.table;
    if (table.game_server == 0 || number == 0) return false;
    if (IsUnderWay(table.tournament != 0 ? Wish::Tournament(number) : Wish::Table(table.game, number)))
        return false;
    if (table::TableCommonFuction::CheckOpenedTable(table.game, table.table, table.tournament, true))
        return false;
    const std::optional<int32> place = FreePlace();
    if (place) OpenTable(*place, table);
    return place.has_value();
}

void NoteTable(int32 place, const KnownTable& table) {
    NetworkManager::Instance()->tables.SetTableDataInfo(place, {._connectGameType = table.game,
                                                                ._tournamentNumber = table.tournament,
                                                                ._tableNumber = table.table,
                                                                ._clubNumber = table.club,
                                                                ._gsNo = table.game_server,
                                                                .has_seat = table.has_seat});
}

void OpenTable(int32 place, const KnownTable& table) {
    NoteTable(place, table);
    packets::P_GS_Info_REQ request;
    request.reqDataList = {{table.game_server, place}};
    session::Send(request);
}

void EnterFreeChannelTable(packets::_e_si_no game, int32 option, int32 table) {
    const Wish wish = Wish::Table(game, table);
    if (IsUnderWay(wish) || table::TableCommonFuction::CheckOpenedTable(game, table, 0, true)) return;
    const std::optional<int32> place = FreePlace();
    if (!place) return;
    OpensInWindow(*place, {._connectGameType = game,
                           ._tableNumber = table,
                           ._gameOption = packets::uint32(option),
                           ._poker_chip_free_channel_type = FreeChannel::table_join,
                           .wish = wish});
}

}  // namespace lobby
