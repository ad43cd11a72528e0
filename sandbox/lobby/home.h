/*
 * Declares the functions that build the lobby's button and rakeback packets.
 */
#pragma once

#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/orders_and_rewards.h"

namespace sandbox {

packets::P_Lobby_Button_INFO LobbyButtons();
packets::P_Rake_Reward_TP_Config_INFO RakebackGrades();

}  // namespace sandbox
