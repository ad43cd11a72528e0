/*
 * Takes the player away from a table where his tournament is over. KeepWatching lets him stay
 * instead, and hands LeaveTable to a message as its callback once there is nothing left to watch.
 */
#include "tournament/parts/leave_table.h"

#include "commands/boxes.h"
#include "net/session/network_manager.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "tournament/model/pc_hooks.h"

namespace tournament {

void LeaveTable(int64_t gcKey, bool isImmediateClose) {
    if (gcKey == 0) return;  // the PC lobby shows results whose tables are gone
    using table::Window;
    const auto view = table::TableCommonFuction::GetHoldemGameTable(gcKey);
    const bool open = view && table::TableCommonFuction::GetTableInfo(gcKey);
    if (open) view->CloseTable(isImmediateClose);
    // Without a Window the relay is disconnected even if the view has just closed the table. With
    // one, the close request below is sent only where no view with a record could close it.
    if (!Window) return session::NetworkManager::Instance()->tables.req_relay_disconnect(gcKey);

    Window->Send_P_Table_Sort_REQ_PC(0);
    if (open) return;
    Window->Send_P_Close_REQ_PC(gcKey, true);
    Window->Send_P_TableToLobby_Connect_Check_REQ_PC();
}

void KeepWatching(int64_t gcKey) {
    if (table::Window) Send_P_Result_Read_INFO_PC(gcKey);
    const table::TablePtr table = table::TableCommonFuction::GetTableInfo(gcKey);
    const bool has_ended = session::NetworkManager::Instance()->tables.HasEnded(gcKey);
    // A table without a record gets no message.
    if (!table || !(has_ended || table->GetPlayerCount() == 0)) return;
    commands::TellTerm("not_exist_table", [gcKey] { LeaveTable(gcKey); });
}

}  // namespace tournament
