#include "lobby/model/return_to_tables.h"

#include "app/data_manager.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"

namespace lobby {

void ReturnToTables(const packets::List<packets::P_CONN_LockList>& tables) {
    packets::P_GS_Info_REQ request;
    for (const packets::P_CONN_LockList& held : tables) {
        const int32_t slot = table::TableCommonFuction::GetEmptyTableIndex(held.tourNo != 0, true);
        if (slot < 0) break;
        table::TableInfoManager::Instance()->AddReserveTableIndex(slot);
        session::NetworkManager::Instance()->tables.SetTableDataInfo(slot, {._connectGameType = held.si_no,
                                                                            ._tournamentNumber = held.tourNo,
                                                                            ._tableNumber = held.tableNo,
                                                                            ._clubNumber = held.clubNo});
        request.reqDataList.push_back({held.gs_no, slot});
    }
    // The PC lobby opens no window until this many tables have connected, so it counts only those asked for.
    if (table::PcLobby) table::PcLobby->mTotalLockListCount = int32_t(request.reqDataList.size());
    if (!request.reqDataList.empty()) session::Send(request);
    app::DataManager::Instance()->SetLockList({});
}

}  // namespace lobby
