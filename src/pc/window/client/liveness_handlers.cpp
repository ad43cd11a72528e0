// Whether lobby and window are both still there, and how a window ends.
#include "app/text/program.h"
#include "net/session/network_manager.h"
#include "pc/link/messages/lifetime.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "table/model/table_common.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"

namespace pc::client {
namespace {

using Manager = PCTableNetworkManager;

// Stops the count that Send_P_TableToLobby_Connect_Check_REQ_PC started. Without this call OnFrame
// ends the process once the 3 s are over.
void Recv_P_TableToLobby_Connect_Check_RES_PC(const P_TableToLobby_Connect_Check_RES_PC&) {
    Manager::Instance()->OnConnectCheckAnswered();
}

// The check in the other direction: the lobby asks and the window answers at once, with its key
// and process id, the same pair that it announced when it connected.
void Recv_P_LobbyToTable_Connected_Check_REQ_PC(const P_LobbyToTable_Connected_Check_REQ_PC&) {
    Manager::Send(P_LobbyToTable_Connected_Check_RES_PC{Manager::GCKey, Manager::ProcessID()});
}

void Recv_Table_Disconnect(const Table_Disconnect&) { Manager::Instance()->OnClientDisconnect(); }

// The answer lets the lobby end this window. A player who reads a tournament's result closes it from there.
void Recv_P_RelayDisconnected_REQ_PC(const P_RelayDisconnected_REQ_PC& message) {
    using namespace table::TableCommonFuction;
    // Without a popup controller the miss is reported and no answer goes out, so the lobby isn't
    // told that it may go on.
    if (!GetTablePopupController(message._gcKey))
        return ReportMissing("P_RelayDisconnected_REQ_PC", "TablePopupController");
    // A result on show holds the answer back: the leaving notice comes down, the table is noted as
    // ended, and the window stays for the player to read.
    if (session::TableViews->ShowsResult(message._gcKey)) {
        if (const auto window = PCTableWindow::Instance()) window->ShowLeaving(false);
        return session::NetworkManager::Instance()->tables.NoteEnded(message._gcKey);
    }
    // _isSocketClose goes back just as it came; the window doesn't act on it.
    Manager::Send(P_RelayDisconnected_RES_PC{message._gcKey, message._isSocketClose});
}

void Recv_P_Table_Leaving_INFO_PC(const P_Table_Leaving_INFO_PC& message) {
    if (const auto window = PCTableWindow::Instance()) window->ShowLeaving(message._isLeaving);
}

// The reply to Send_P_Force_Table_Close_REQ_PC. The process quits here and not when it asks, so
// the request has reached the lobby by then.
void Recv_P_Force_Table_Close_RES_PC(const P_Force_Table_Close_RES_PC&) { app::ApplicationQuit(); }

void Recv_P_Table_Open_Delay_INFO_PC(const P_Table_Open_Delay_INFO_PC& message) {
    Manager::TableOpenDelay = message._time;
}

// The functions above are local to this file, so this table is the only way to them: a handler
// that has no row here is never called.
const Handlers liveness_rows{
    On(Recv_P_TableToLobby_Connect_Check_RES_PC),
    On(Recv_P_LobbyToTable_Connected_Check_REQ_PC),
    On(Recv_Table_Disconnect),
    On(Recv_P_RelayDisconnected_REQ_PC),
    On(Recv_P_Table_Leaving_INFO_PC),
    On(Recv_P_Force_Table_Close_RES_PC),
    On(Recv_P_Table_Open_Delay_INFO_PC),
    Ignored<P_SAVE_TABLE_REQ_PC>(),
};

}  // namespace
}  // namespace pc::client
