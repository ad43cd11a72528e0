/*
 * Keeps what table windows ask on behalf of popups until it can be handed over. The handlers
 * either overwrite one stored request of each kind or queue an answer under the asking connection.
 * UpdatePopupPacketCommandProcess sends one queued answer per call. A stored request is taken out
 * as it is sent, in OnConnectedCompletePopup or the chat method, so it is used once. The receiver
 * must have completed its handshake by then, because what is sent to a window earlier is lost.
 */
#include "pc/lobby/server/popup_windows.h"

#include "pc/link/messages/streaming.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"
#include "pc/lobby/streaming/streaming_manager.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/games.h"
#include "ui/openers/people.h"
#include "ui/openers/tables.h"

namespace pc {
namespace {

template <class Request>
WindowHandler Keeps(Request PopupWindows::*place) {
    // The request replaces the whole field, so of two that come before a send only the second is
    // left. The message type follows from the field's type, so the two can't disagree.
    return Recv<Request>([place](const Request& request) { LobbyServer().Popups().*place = request; });
}

const WindowHandlers popup_handlers{
    Keeps(&PopupWindows::mP_Popup_Tournament_Info_REQ_PC_Info),
    Keeps(&PopupWindows::mP_Popup_SNG_Info_REQ_PC_Info),
    Keeps(&PopupWindows::mP_Popup_Chatting_InGame_REQ_PC_Info),
    Recv<P_Show_SitAndGo_Info_Popup_REQ_PC>(
        [](const P_Show_SitAndGo_Info_Popup_REQ_PC& request, ProcessInfo& from) {
            // The answer is the request itself with the key of the sender's record put in front:
            // table 2 of tournament 51, asked by the window with key 3, gives {3, 51, 2, type}.
            LobbyServer().Popups().AddPopupPacketCommandProcess(
                from._connnectID,
                {from._tableGCKey, request._tournamentIndex, request._tableNo, request._tourType});
        }),
    // Both are about a popup's own window, and there is none to open or to close.
    Recv<P_Show_Tournament_Info_Popup_REQ_PC>([] {}),
    Recv<P_Popup_Close_REQ_PC>([] {}),
};

}  // namespace

void PopupWindows::UpdatePopupPacketCommandProcess() {
    if (mPopupCmdDic.empty()) return;
    // Taken out before the window is looked up, so the answer for a window that has gone is
    // dropped and can't block the queue. The map is sorted by connection: the lowest one is served
    // first, not the oldest question.
    const auto question = mPopupCmdDic.extract(mPopupCmdDic.begin());
    if (const auto window = lobby_.records.GetProcessInfoFromConnectionID(question.key()))
        lobby_.SendClient(window->_tableGCKey, question.mapped());
}

// Popup types are compared by address, so _popupType must point at the ui::PopupType object
// itself; an equal copy would match no branch. A window of another type gets the config and
// nothing more.
void PopupWindows::OnConnectedCompletePopup(const ProcessInfo& window) {
    using namespace ui::PopupType;
    const int64 gcKey = window._tableGCKey;
    lobby_.Send_P_Config_INFO_PC(gcKey);
    if (window._popupType == &ProfilePopup) {
        lobby_.Send_P_Account_Data_INFO_PC(gcKey);
        lobby_.Send_P_Agent_Recommend_INFO_PC(gcKey);
        // The number goes back to 0 before the send, and stays 0 if the send fails. The next
        // profile popup thus can't show the player of the former one.
        lobby_.SendClient(gcKey, P_Popup_Profile_Lobby_REQ_PC{std::exchange(mProfileUserNumber, 0)});
    } else if (window._popupType == &TournamentInfoSeperate) {
        lobby_.Send_P_Tournament_Data_INFO_PC(gcKey);
        lobby_.SendClient(
            gcKey, P_Popup_Tournament_Info_INFO_PC{std::exchange(mP_Popup_Tournament_Info_REQ_PC_Info, {})});
    } else if (window._popupType == &SitAndGoInfoSeperate) {
        lobby_.SendClient(gcKey, P_Popup_SNG_Info_INFO_PC{std::exchange(mP_Popup_SNG_Info_REQ_PC_Info, {})});
    } else if (window._popupType == &HandHistorySeperate) {
        Send_P_HandHistory_INFO_PC(window);
    } else if (window._popupType == &StreamingHand) {
        SendStreamingTables(gcKey);
    }
}

void PopupWindows::Send_P_Popup_Chatting_InGame_INFO_PC(int64 tableGCKey) {
    const auto request = std::exchange(mP_Popup_Chatting_InGame_REQ_PC_Info, {});
    lobby_.Send_P_Account_Data_INFO_PC(tableGCKey);
    lobby_.SendClient(tableGCKey, P_Popup_Chatting_InGame_INFO_PC{tableGCKey, request._userInfo});
}

void PopupWindows::Send_P_HandHistory_INFO_PC(const ProcessInfo& window) {
    const int64 gcKey = window._tableGCKey;
    // Without a hand history for this key the pointer is null, and the popup is sent nothing, not
    // even an empty list.
    if (const auto* hands = table::TableInfoManager::Instance()->GetHandHistoryList(gcKey))
        lobby_.SendClient(gcKey,
                          P_HandHistory_INFO_PC{*hands, window._siNumber, window._tournamentID, gcKey});
}

// The keys and the names go to the popup. Each table's cards go to that table's own window.
void PopupWindows::SendStreamingTables(int64 gcKey) {
    // One list serves both loops, so the names that follow belong to keys the popup has just been
    // given.
    const auto tables = lobby_.records.GetTableProcessList();
    P_Streaming_Table_INFO_PC keys;
    for (const auto& table : tables) keys._tableGCKeyList.push_back(table->_tableGCKey);
    lobby_.SendClient(gcKey, keys);
    for (const auto& table : tables)
        if (!table->_tableName.empty())
            lobby_.SendClient(gcKey, P_Table_Name_RES_PC{table->_tableGCKey, table->_tableName});
    for (const auto& [key, table] : StreamingManager::Instance()->GetStreamingTableList())
        lobby_.SendClient(key, P_Streaming_Card_INFO_PC{key, 0, table.tableCardList});
}

}  // namespace pc
