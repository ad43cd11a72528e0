// What the PC lobby asks of pages and panels that other features bring.
#pragma once

#include "pc/lobby/shell/pc_lobby_main.h"

namespace pc {

inline studio::Hook<void(PCLobbyMain::PCSETTING_TOGGLE_TYPE)> GoToSettingTab{"PCPage_Setting.GoToTap"};
inline studio::Hook<void(PCLobbyMain::ShopTab)> GoToShopTab{"PCPage_Shop.SetToggle"};
// Opens the achievements of the shown profile page at that entry.
inline studio::Hook<void(int64_t entry)> ShowAchievementInfo{"PCPage_Profile.ChangeTab"};

// Layouts of these names are built above the bookmarks, where they exist.
inline constexpr const char* kSidePanels[] = {"PCLobbyRankBox", "PCLobbyVIP"};
// Asks for the player's tournaments and ranks, for the rank box.
inline studio::Hook<void()> MakeGamelist{"PCLobbyMain.MakeGamelist"};
inline studio::Hook<void()> UpdateVipPanel{"PCLobbyVIP.UpdateVipInfo"};
inline studio::Hook<void()> MakeCouponList{"PCLobbyVIP.Make_CouponList"};

}  // namespace pc
