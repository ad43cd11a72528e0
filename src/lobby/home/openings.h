#pragma once

#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/lobby/system/limits.h"
#include "ui/popup/opener.h"

// The popups that the lobby opens. Those with a class of their own here stand in its header.
namespace lobby {

namespace PopupType {
inline const ui::PopupKind ProfilePopup{37, "ProfilePopup", {.own_window = true}};
inline const ui::PopupKind LockList{44, "LockList"};
inline const ui::PopupKind TransferNotice{45, "TransferNotice"};
inline const ui::PopupKind DailyBonus{46, "DailyBonus"};
inline const ui::PopupKind IngameShop{52, "IngameShop"};
inline const ui::PopupKind LobbyHandHistory{85, "LobbyHandHistory"};
inline const ui::PopupKind RankingInfoPopup{122, "RankingInfoPopup"};
inline const ui::PopupKind RankingRewardPopup{123, "RankingRewardPopup"};
inline const ui::PopupKind VIPCurGrade{130, "VIPCurGrade", {.keeps_animation = true}};
inline const ui::PopupKind VIPChangeGrade{131, "VIPChangeGrade", {.keeps_animation = true}};
inline const ui::PopupKind AllinMoney{147, "AllinMoney", {.keeps_animation = true}};
inline const ui::PopupKind NewUserWelcome{148, "NewUserWelcome", {.keeps_animation = true}};
inline const ui::PopupKind CoinTransferPopup{189, "CoinTransferPopup"};
inline const ui::PopupKind NewsListPopup{200, "NewsListPopup"};
inline const ui::PopupKind PubPopup{201, "PubPopup"};
inline const ui::PopupKind MissionListPopup{202, "MissionListPopup"};
inline const ui::PopupKind LobbyShop{203, "LobbyShop"};
inline const ui::PopupKind HeroProfilePopup{204, "HeroProfilePopup"};
inline const ui::PopupKind Friend{206, "Friend", {.from_right = true}};
inline const ui::PopupKind InBox{207, "InBox", {.from_right = true}};
inline const ui::PopupKind GameSetting{208, "GameSetting", {.from_right = true, .from_below_at_table = true}};
}  // namespace PopupType

// --- The pages of the bottom menu, with the tab to show
inline const ui::Opener ShowNewsAndTVPopup{PopupType::NewsListPopup, "News&TV/News&TVPopup",
                                           ui::key::Int("Type")};
inline const ui::Opener ShowRankingListPopup{PopupType::PubPopup, "Pub/PubPopup_renew",
                                             ui::key::Inverted("israke"), ui::key::Inverted("isevent"),
                                             ui::key::Int("type")};
inline const ui::Opener ShowMissionListPopup{PopupType::MissionListPopup, "Mission/MissionListPopup_new",
                                             ui::key::Int("type")};
inline const ui::Opener ShowLobbyShopPopup{
    PopupType::LobbyShop, "Shop/popup_instantiate_fullscreen_LobbyShop_vip", ui::key::Int("Type")};
inline const ui::Opener ShowHeroProfilePopup{PopupType::HeroProfilePopup, "Profile/HeroProfilePopup",
                                             ui::key::Int("type")};

// --- From the profile's header
inline const ui::Opener ShowProfilePopup{PopupType::ProfilePopup, "Profile/ProfilePopup",
                                         ui::key::Int("type"), ui::key::Int("tapNo")};
inline const ui::Opener ShowRankingInfoPopup{PopupType::RankingInfoPopup, "Pub/TrRankPopup_renew",
                                             ui::key::Long("id"), ui::key::Int("rank")};

// --- The pages of the menu
inline const ui::Opener ShowLobbyHandHistoryPopup{PopupType::LobbyHandHistory, "Lobby/LobbyHandHistoryPopup"};
inline const ui::Opener ShowFriendPopup{PopupType::Friend, "Friend/KRV_Friend"};
inline const ui::Opener ShowInboxPopup{PopupType::InBox, "popup_instantiate_fullscreen_InBox"};
inline const ui::Opener ShowGameSettingPopup{PopupType::GameSetting,
                                             "popup_instantiate_layer_GameSetting_new"};
inline const ui::Opener ShowCoinTransferPopup{
    PopupType::CoinTransferPopup, "CoinTransfer/popup_instantiate_layer_CoinTransfer",
    ui::key::Boxed<std::shared_ptr<const packets::P_Gold_Transfer_Before_RES>>("goldTransferInfo"),
    ui::key::Long("userno"), ui::key::Text("nickname")};

// --- What greets the player
using Greeting = std::shared_ptr<const packets::_s_popuplist_info>;
inline const ui::Opener ShowTransferNoticePopup{PopupType::TransferNotice, "popup_instantiate_layer_Transfer",
                                                ui::key::Boxed<Greeting>("dataInfo")};
inline const ui::Opener ShowDailyBonusPopup{PopupType::DailyBonus, "popup_instantiate_layer_DailyBonus",
                                            ui::key::Int("daycount")};
inline const ui::Opener ShowRankingRewardPopup{PopupType::RankingRewardPopup, "Pub/RankingRewardPopup",
                                               ui::key::Boxed<Greeting>("info")};
inline const ui::Opener ShowNewUserPopup{PopupType::NewUserWelcome, "Lobby/NewUserWelcomePopup_global",
                                         ui::key::Text("coin"), ui::key::Text("ticket"),
                                         ui::key::Text("allin")};
inline const ui::Opener ShowVIPCurGradePopup{PopupType::VIPCurGrade, "shop/VIPCurGradePopup",
                                             ui::key::Int("level")};
inline const ui::Opener ShowVIPChangeGradePopup{PopupType::VIPChangeGrade, "shop/VIPChangeGradePopup",
                                                ui::key::Int("level"), ui::key::Int("nextlevel")};
inline const ui::Opener ShowAllinMoneyPopup{PopupType::AllinMoney, "Lobby/AllinMoneyPopup",
                                            ui::key::Boxed<Greeting>("dataInfo")};

// --- Tables to rejoin
inline const ui::Opener ShowLockListPopup{
    PopupType::LockList, "popup_instantiate_layer_MultiTable_RecoveryList",
    ui::key::Boxed<packets::List<packets::P_CONN_LockList>>("locklist")};

}  // namespace lobby
