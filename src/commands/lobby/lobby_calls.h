/*
 * Lists the calls by which commands reach the lobby's screens without including them; the packets
 * are only declared, which is enough for passing references.
 */
#pragma once

#include "commands/screen_call.h"

namespace packets {
struct P_Get_Lobby_Info_RES;
struct P_Lobby_Recommend_Tour_INFO;
}  // namespace packets

// What commands ask of the lobby.
namespace commands {

// Being inline, each call is one object shared by all files that include this header.
inline ScreenCall<const packets::P_Get_Lobby_Info_RES&> SetLobbyReddot{
    "LobbyReddotController.SetLobbyReddot"};
inline ScreenCall<> RefreshLobby{"LobbyBase.refresh"};
inline ScreenCall<> RefreshLobbyPopup{"LobbyPopup.Refresh"};  // it also becomes active
inline ScreenCall<> UpdateRecentGameButton{"LobbyPopup.UpdateRecentGameButton"};
inline ScreenCall<> UpdatePngShortCutInfo{"LobbyBase.UpdatePngShortCutInfo"};
inline ScreenCall<const packets::P_Lobby_Recommend_Tour_INFO&> UpdateRecommendTourInfo{
    "LobbyPopup.UpdateRecommendTourInfo"};

inline ScreenCall<> AfterUppProcess{"SceneManager.AfterUppProcess"};

}  // namespace commands
