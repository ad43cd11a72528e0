// What the table's commands ask of other features.
#pragma once

#include <vector>

#include "net/packets/game/players.h"
#include "net/packets/game/table_state.h"
#include "studio/hook.h"
#include "table/model/types.h"

namespace table {

// The information popup of a tournament, if it is open. askAgain: it also requests its details anew.
inline studio::Hook<void(bool askAgain)> UpdateTournamentInfoPopup{"MTT_InfoPopup.UpdateInfo"};

// The pages of the profile popup, if it is open.
inline studio::Hook<void(const packets::P_RG_Profile_RES&)> MyGameSetting_NHL{
    "ProfilePopup.MyGameSetting_NHL"};
inline studio::Hook<void(const packets::P_SNG_Profile_RES&)> MyGameSetting_SNG{
    "ProfilePopup.MyGameSetting_SNG"};
inline studio::Hook<void(const packets::P_MTT_Profile_RES&)> MyGameSetting_MTT{
    "ProfilePopup.MyGameSetting_MTT"};
inline studio::Hook<void(const packets::P_PNG_Profile_RES&)> MyGameSetting_PNG{
    "ProfilePopup.MyGameSetting_PNG"};
inline studio::Hook<void(const packets::P_AOF_Profile_RES&)> MyGameSetting_AOF{
    "ProfilePopup.MyGameSetting_AOF"};

// The player's hole cards at each table, for the streaming views of the PC program's lobby.
inline studio::Hook<void(int64 gcKey, const std::vector<uint16>& cards)> AddStreamedCards{
    "StreamingManager.AddCardList"};
inline studio::Hook<void(int64 gcKey)> RemoveStreamedCards{"StreamingManager.RemoveCardList"};

}  // namespace table
