#pragma once

#include "net/packets/lobby/system/lobby.h"

namespace sandbox {

packets::P_Lobby_Button_INFO LobbyButtons();

}  // namespace sandbox
