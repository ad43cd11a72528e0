// The way to tables, and what the lobby shows.
#include "app/signal_manager.h"
#include "app/text/game_labels.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/join_request.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/openers/games.h"
#include "ui/openers/shop.h"

namespace commands {
namespace {

using namespace packets;
using app::DataManager;
using app::SignalManager;
using session::TableDataInfo;
using Server = P_GS_Info_RES::GsInfo;

session::RelaySessions& Tables() { return session::NetworkManager::Instance()->tables; }

void Connect(const Server& server, int64 gc_key) {
    // Its session stands already, or a late answer names a place that nobody waits for any more.
    if (!Tables().GetTableDataInfo(gc_key)) return;
    ui::ClosePopupIntoGameRoom();
    session::ConnectOnce(Tables(), server.ip, server.port, gc_key);
}

void Open(const P_GS_Info_RES& reply) {
    for (const Server& server : reply.gsInfoList) Connect(server, server.relay_client_key);
}

void Refuse(const P_GS_Info_RES& reply) {
    for (const Server& server : reply.gsInfoList) Tables().OnRefused(server.relay_client_key);
}

// After a lost connection, when some of the tables are gone. The others move up into the first slots.
void Restore(const P_GS_Info_RES& reply) {
    // Holds copies, not pointers, because the entries that they come from are removed below.
    std::vector<std::pair<Server, TableDataInfo>> left;
    for (const Server& server : reply.gsInfoList) {
        // An empty address marks a table that is gone. It gets no new key, but its old one is
        // still released below.
        if (server.ip.empty()) continue;
        const TableDataInfo* old = Tables().GetTableDataInfo(server.relay_client_key);
        left.emplace_back(server, old ? *old : TableDataInfo());
    }
    // A new key may be another table's old one.
    for (const Server& server : reply.gsInfoList) {
        Tables().RemoveTableDataInfo(server.relay_client_key);
        session::TableSlots->Release(server.relay_client_key);
    }
    if (left.empty()) return TellTerm("multi_table_recovery_restore_end");

    // Keys are given out anew from 1. If tables 1, 2 and 3 were open and 1 is gone, 2 becomes 1
    // and 3 becomes 2. Removing the old keys within this loop would delete entries that it has
    // just set.
    int64 gc_key = 0;
    for (const auto& [server, old] : left) {
        // Only these fields move along; the others, held among them, start from their defaults.
        Tables().SetTableDataInfo(++gc_key, {._connectGameType = old._connectGameType,
                                             ._tournamentNumber = old._tournamentNumber,
                                             ._tableNumber = old._tableNumber,
                                             ._clubNumber = old._clubNumber,
                                             ._gsNo = old._gsNo,
                                             .has_seat = old.has_seat});
        // Has to come after SetTableDataInfo, since Connect gives up on a key without an entry.
        Connect(server, gc_key);
    }
}

// Of a single table, for which he may just have paid, it is a refusal like any other.
void OnNoServer(const P_GS_Info_RES& reply) {
    // A table is new if its entry exists and isn't held. A key without an entry doesn't count as
    // new.
    const auto is_new = [](const Server& server) {
        const TableDataInfo* way = Tables().GetTableDataInfo(server.relay_client_key);
        return way && !way->held;
    };
    // One new table in the list is enough to make the whole reply a refusal. An empty list has
    // none, so it goes to Restore, which finds nothing left and says so.
    if (std::ranges::none_of(reply.gsInfoList, is_new)) return Restore(reply);
    // An On that matches ends the row, so neither the usual error text nor OnError runs. Both are
    // made up for here.
    app::ShowError(reply.errorCode, "Cmd_P_GS_Info_RES");
    Refuse(reply);
}

void ShowChangedGrade(const P_PupUpList_Select_RES& reply) {
    if (!reply.data_list.empty())
        ui::ShowRakeBackChangeGradePopup(app::Make_Rakeback_Change_Info(reply.data_list));
}

// A reply about game servers takes one of three ways: Open on success, OnNoServer for its one
// code, and Refuse after any other error.
const Rows lobby_info_rows{
    For<P_GS_Info_RES>().On(_e_lcs_err_t::no_such_game_server, OnNoServer).OnError(Refuse).Does(Open),

    For<P_Lobby_Button_INFO>()
        .Stores(&P_Lobby_Button_INFO::list_data, &DataManager::LobbyButtonListInfo)
        .Does([](const P_Lobby_Button_INFO& info) {
            // The list is stored and the flag set before the signal goes out, so that whoever
            // hears it finds both in place. The notices below keep the same order.
            DataManager::Instance()->IsLobbyButtonUpdate = true;
            SignalManager::Instance()->EmitUpdateLobbyButtonInfo(info);
        }),
    For<P_Lobby_Notice_INFO>()
        .Stores(&P_Lobby_Notice_INFO::list_data, &DataManager::LobbyNoticeListInfo)
        .Does([](const P_Lobby_Notice_INFO& info) {
            DataManager::Instance()->IsLobbyNoticeUpdate = true;
            SignalManager::Instance()->EmitUpdateLobbyNoticeInfo(info);
        }),
    For<P_PupUpList_RES>().Does(ui::LobbyEntryPopups::Add),
    For<P_PupUpList_Select_RES>().Does(ShowChangedGrade),
};

}  // namespace
}  // namespace commands
