#pragma once

#include <map>

#include "pc/link/messages/popup_windows.h"
#include "pc/lobby/server/window_records.h"

namespace pc {

class PCLobbyNetworkManager;

// What table windows ask for their popups. Popups in windows of their own would get their data from here,
// but nothing starts such a window.
class PopupWindows {
public:
    explicit PopupWindows(PCLobbyNetworkManager& lobby) : lobby_(lobby) {}

    // The latest of each, until it has been sent.
    P_Popup_Tournament_Info_REQ_PC mP_Popup_Tournament_Info_REQ_PC_Info;
    P_Popup_SNG_Info_REQ_PC mP_Popup_SNG_Info_REQ_PC_Info;
    P_Popup_Chatting_InGame_REQ_PC mP_Popup_Chatting_InGame_REQ_PC_Info;
    int64 mProfileUserNumber = 0;

    void OnConnectedCompletePopup(const ProcessInfo& window);
    void Send_P_Popup_Chatting_InGame_INFO_PC(int64 tableGCKey);

    // A window has one question open at most: a second one is dropped. One is answered in each frame.
    void AddPopupPacketCommandProcess(ConnectionId connection,
                                      const P_Show_SitAndGo_Info_Popup_RES_PC& answer) {
        mPopupCmdDic.emplace(connection, answer);
    }
    void UpdatePopupPacketCommandProcess();

private:
    void Send_P_HandHistory_INFO_PC(const ProcessInfo& window);
    void SendStreamingTables(int64 gcKey);

    PCLobbyNetworkManager& lobby_;
    std::map<ConnectionId, P_Show_SitAndGo_Info_Popup_RES_PC> mPopupCmdDic;
};

}  // namespace pc
