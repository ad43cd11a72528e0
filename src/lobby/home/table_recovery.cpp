#include "lobby/home/table_recovery.h"

#include "app/constants.h"
#include "app/data_manager.h"
#include "app/process_role.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

using app::DataManager;
using packets::int32;
using packets::P_GS_Info_REQ;
using table::TableInfoManager;
using Tables = packets::List<packets::P_CONN_LockList>;

void AskWhichTables(int32 limit) {
    commands::Tell(
        app::FillTerm("multi_table_recovery_notice", limit),
        [] {
            const Tables& tables = DataManager::Instance()->GetLockList();
            if (!tables.empty()) ui::ShowLockListPopup(tables);
        },
        "Notice");
}

}  // namespace

void RejoinTables() {
    const Tables tables = DataManager::Instance()->GetLockList();
    if (tables.empty()) return;
    if (table::PcLobby) table::PcLobby->mTotalLockListCount = int32(tables.size());
    const int32 limit = app::ProcessRole::isMultiClient ? app::MAX_TABLECOUNT_PC : app::MAX_TABLECOUNT;
    if (int32(tables.size()) > limit) return AskWhichTables(limit);

    const auto open = TableInfoManager::Instance();
    P_GS_Info_REQ request;
    for (const packets::P_CONN_LockList& table : tables) {
        const int32 place = open->GetEmptyTableIndex();
        if (place < 0) {
            session::Notices->ShowTableLimit();
            break;
        }
        open->AddReserveTableIndex(place);
        session::NetworkManager::Instance()->tables.SetTableDataInfo(place,
                                                                     {._connectGameType = table.si_no,
                                                                      ._tournamentNumber = table.tourNo,
                                                                      ._tableNumber = table.tableNo,
                                                                      ._clubNumber = table.clubNo});
        request.reqDataList.push_back({table.gs_no, place});
    }
    if (!request.reqDataList.empty()) session::Send(request);
    DataManager::Instance()->SetLockList({});
}

}  // namespace lobby
