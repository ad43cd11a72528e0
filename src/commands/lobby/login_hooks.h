// What begins with a login and ends with the log-out, in the features above.
#pragma once

#include "studio/hook.h"

namespace packets {
struct P_CONN_Login_RES;
}

namespace commands {

inline studio::Hook<void(const packets::P_CONN_Login_RES&)> SetTournamentFilter{
    "TournamentManager.SetFilterValue"};

inline studio::Hook<void()> InitializeStore{"IAPManager.Initialize"};  // not after a lost link

// The player has confirmed how long he has played, and may go on: the lobby asks for the rest.
inline studio::Hook<void()> AfterUppProcess{"SceneManager.AfterUppProcess"};

inline studio::Hook<void()> InitializeAds{"OVAds.Initialize"};  // on phones

// In the PC program's lobby.
inline studio::Hook<void()> StartPlayTimeCheck{"PCLobbyWindow.StartPlayTimeCheck"};
inline studio::Hook<void()> StopPlayTimeCheck{"PCLobbyWindow.StopPlayTimeCheck"};

}  // namespace commands
