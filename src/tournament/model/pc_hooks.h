// What tournaments ask of the PC program's processes.
#pragma once

#include <cstdint>

#include "studio/hook.h"

namespace pc {
struct P_MTT_Open_Table_REQ_PC;
struct P_Popup_SNG_Info_INFO_PC;
struct P_Popup_Tournament_Info_INFO_PC;
struct P_ReEntry_LobbyToTable_REQ_PC;
struct P_ReEntry_REQ_PC;
}  // namespace pc

namespace tournament {

// --- In a table window
// Has the lobby process buy the re-entry.
inline studio::Hook<void(const pc::P_ReEntry_REQ_PC&)> Send_P_ReEntry_REQ_PC{
    "PCTableNetworkManager.Send_P_ReEntry_REQ_PC"};
// Tells it that the result on the screen needn't be shown again after a lost link.
inline studio::Hook<void(int64_t gcKey)> Send_P_Result_Read_INFO_PC{
    "PCTableNetworkManager.Send_P_Result_Read_INFO_PC"};
// And has it open another table of the tournament.
inline studio::Hook<void(const pc::P_MTT_Open_Table_REQ_PC&)> Send_P_MTT_Open_Table_REQ_PC{
    "PCTableNetworkManager.Send_P_MTT_Open_Table_REQ_PC"};

// --- In a popup window: what the lobby process hands to the popup that fills it
inline studio::Hook<void(const pc::P_Popup_Tournament_Info_INFO_PC&)> SetTournamentInfoPopup{
    "TournamentInfoSeperatePopup.Set"};
inline studio::Hook<void(const pc::P_Popup_SNG_Info_INFO_PC&)> SetSitAndGoInfoPopup{
    "SitAndGoInfoSeperatePopup.Set"};

// --- In the lobby process
// Has the tournament's open window buy it.
inline studio::Hook<void(const pc::P_ReEntry_LobbyToTable_REQ_PC&)> Send_P_ReEntry_LobbyToTable_REQ_PC{
    "PCLobbyNetworkManager.Send_P_ReEntry_LobbyToTable_REQ_PC"};
// The time attack's state, to every window.
inline studio::Hook<void()> BroadCast_P_SpinAndGo_INFO_PC{
    "PCLobbyNetworkManager.BroadCast_P_SpinAndGo_INFO_PC"};
inline studio::Hook<void(int32_t tournament)> RemoveTournamentWindow{"PCLobbyNetworkManager.RemoveProcess"};

}  // namespace tournament
