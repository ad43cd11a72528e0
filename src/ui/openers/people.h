/*
 * Describes popups as constants: a kind is a number, a name and some options, and an opener ties
 * one kind to a layout path and to the named values that the popup is given. Callers pass the
 * values in the order of the keys. Several openers may share a kind while they load different
 * layouts or carry different values. The kinds stand above the openers because the openers are
 * built from them: inline variables defined in the same order everywhere are also initialised in
 * that order. Only the popups that collect achievements are functions, as they have to look for
 * something to collect first.
 */
#pragma once

#include "net/packets/lobby/ranking/venues.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/missions.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/web/rankings.h"
#include "ui/openers/enums.h"
#include "ui/popup/opener.h"

namespace table {
// A declaration is enough here, because a shared_ptr may name an incomplete type. Code that reads
// the player's fields includes the full definition itself.
struct UserInfo;
}
namespace social {
// Both are told apart by type in ShowFriendChatPopup, so they have to stay two distinct types.
struct UserListInfo;
struct UserMessageInfo;
}  // namespace social

// The player and others: profiles, achievements, rankings, messages, friends and gifts of gold.
namespace ui {

namespace PopupType {
// Five openers below share this kind, with three different layouts. Its options therefore apply to
// the player's own profile, to another player's and to the mini profile alike. Designated
// initialisers must follow the order in which the options are declared, so a new one can't be put
// just anywhere in the list.
inline const PopupKind ProfilePopup{
    37, "ProfilePopup", {.keeps_animation = true, .window_width = 420, .own_window = true}};
inline const PopupKind InGameProfile_Tag{38, "InGameProfile_Tag", {.keeps_animation = true}};
inline const PopupKind InGameProfile_Report{39, "InGameProfile_Report"};
inline const PopupKind Profile_ChangeFlag{40, "Profile_ChangeFlag"};
inline const PopupKind Profile_ChangeNick{41, "Profile_ChangeNick", {.keeps_animation = true}};
inline const PopupKind TransferNotice{45, "TransferNotice"};
inline const PopupKind InboxShowMessage{48, "InboxShowMessage"};
inline const PopupKind UserList{88, "UserList"};
inline const PopupKind UserMessage{89, "UserMessage"};
inline const PopupKind UserMessageDetail{90, "UserMessageDetail"};
inline const PopupKind Transfer{91, "Transfer"};
inline const PopupKind Transfer_Menu{92, "Transfer_Menu"};
inline const PopupKind TransferRecord{93, "TransferRecord"};
inline const PopupKind LobbyProfile{94, "LobbyProfile"};
inline const PopupKind Profile_ChangeAvatar{95, "Profile_ChangeAvatar", {.keeps_animation = true}};
// The opener of this kind is called ShowProfileChangeImagePopup and its layout
// Profile_ChangeImage, so a search for one name misses the others.
inline const PopupKind Achievements{96, "Achievements", {.keeps_animation = true}};
inline const PopupKind AchievementCollect{97, "AchievementCollect", {.keeps_animation = true}};
inline const PopupKind FrameCollect{98, "FrameCollect", {.keeps_animation = true}};
inline const PopupKind RankingInfoPopup{122, "RankingInfoPopup"};
inline const PopupKind RankingRewardPopup{123, "RankingRewardPopup", {.keeps_animation = true}};
inline const PopupKind RankHistoryPopup{124, "RankHistoryPopup"};
inline const PopupKind RankHistoryInfoPopup{125, "RankHistoryInfoPopup"};
inline const PopupKind PlaceHistoryPopup{126, "PlaceHistoryPopup"};
inline const PopupKind PubInfoPopup{140, "PubInfoPopup"};
inline const PopupKind PubRankPopup{141, "PubRankPopup"};
inline const PopupKind PlaceRewardPopup{142, "PlaceRewardPopup"};
inline const PopupKind Friend_blacklist{144, "Friend_blacklist"};
inline const PopupKind Friend_search{145, "Friend_search"};
inline const PopupKind Friend_privatechat{146, "Friend_privatechat"};
inline const PopupKind CoinTransferPopup{189, "CoinTransferPopup"};
// In the kinds that have a page, here and in rewards.h and shop.h, the page rises by ten with each
// number: 201 has 30, 204 has 60, 209 has 110. That is ten times the number less 198. A new kind
// with a page should take neither a number nor a page already in use.
inline const PopupKind PubPopup{201, "PubPopup", {.page = 30}};
inline const PopupKind HeroProfilePopup{204, "HeroProfilePopup", {.page = 60}};
// This kind and InBox are the two that set from_right.
inline const PopupKind Friend{206, "Friend", {.page = 80, .from_right = true}};
inline const PopupKind InBox{207, "InBox", {.page = 90, .from_right = true}};
// No other kind here sets anywhere, and its opener is also the one that names two layouts.
inline const PopupKind RankingNotice{209, "RankingNotice", {.page = 110, .anywhere = true}};
}  // namespace PopupType

// --- Profiles
using SeatedPlayer = std::shared_ptr<const table::UserInfo>;
inline const Opener ShowHeroProfilePopup{
    PopupType::HeroProfilePopup, "Profile/HeroProfilePopup",
    key::Number<enums::HeroProfilePopup::HEROPROFILE_TOGGLE_TYPE>("type")};
inline const Opener ShowLobbyProfilePopup{PopupType::LobbyProfile,
                                          "popup_instantiate_fullscreen_LobbyProfile"};
// Two forms for one kind and layout, told apart by the number of values: a scene type and a tab,
// or the same with a user's number between them. With three values the user's number comes second,
// not last.
inline const Openers ShowProfilePopup{
    Opener{PopupType::ProfilePopup, "Profile/ProfilePopup",
           key::Number<enums::ProfilePopup::E_SCENE_TYPE>("type"), key::Int("tapNo")},
    Opener{PopupType::ProfilePopup, "Profile/ProfilePopup",
           key::Number<enums::ProfilePopup::E_SCENE_TYPE>("type"), key::Long("userNo"), key::Int("tapNo")}};
// Another player's profile at a table. Besides the user's number it needs the table's key, the
// club's number and the seated player, which goes in as a shared_ptr to const, so the popup can
// read the player but not change it through that pointer.
inline const Opener ShowInGameProfilePopup{PopupType::ProfilePopup,
                                           "Profile/ProfilePopup",
                                           key::Long("userNo"),
                                           key::Long("gckey"),
                                           key::Int("clubnum"),
                                           key::Number<enums::ProfilePopup::E_SCENE_TYPE>("type"),
                                           key::Boxed<SeatedPlayer>("userinfo")};
// Unlike ShowInGameProfilePopup it takes the buy-in and the result instead of a club's number, and
// ends with a tab. The first four values are all 64-bit numbers, so the compiler won't notice if
// two of them change places: keep to userNo, gckey, totalBuyIn, winLoss.
inline const Opener ShowInGameMyProfilePopup{PopupType::ProfilePopup,
                                             "Profile/ProfilePopup",
                                             key::Long("userNo"),
                                             key::Long("gckey"),
                                             key::Long("totalBuyIn"),
                                             key::Long("winLoss"),
                                             key::Number<enums::ProfilePopup::E_SCENE_TYPE>("type"),
                                             key::Boxed<SeatedPlayer>("userinfo"),
                                             key::Int("tapNo")};
// Has the kind of the full profile but a layout of its own, and takes the picture as text along
// with the number, so the caller must have both at hand.
inline const Opener ShowMiniProfilePopup{PopupType::ProfilePopup, "popup_instantiate_layer_UserMiniProfile",
                                         key::Int("userNo"), key::Text("userImage"), key::Int("st")};
// Takes no values, so whatever this layout shows has to reach it in another way than through the
// opener.
inline const Opener ShowProfileSeperatePopup{PopupType::ProfilePopup, "Profile/ProfilePopup_H"};

inline const Opener ShowProfileChangeImagePopup{PopupType::Profile_ChangeAvatar,
                                                "popup_instantiate_fullscreen_Profile_ChangeImage"};
inline const Opener ShowProfileChangeNickPopup{
    PopupType::Profile_ChangeNick, "popup_instantiate_layer_Profile_ChangeNick", key::Text("UserNickname")};
using OnSelectNationalFlag = std::function<void(std::string)>;  // with the country's code
// The chosen code comes back through the callback, a std::function. What it captures must still be
// alive when the player chooses, which may be long after the caller has returned.
inline const Opener ShowProfileChangeFlagPopup{
    PopupType::Profile_ChangeFlag, "popup_instantiate_layer_Profile_ChangeFlag",
    key::Boxed<enums::ProfileChangeFlagPopup::Type>("Type"), key::Text("NationalCode"),
    key::Boxed<OnSelectNationalFlag>("callback")};
inline const Opener ShowTagPopup{PopupType::InGameProfile_Tag, "popup_instantiate_layer_InGameProfile_Tag",
                                 key::Long("userNo")};
// Takes the nickname as well as the number, where ShowTagPopup makes do with the number.
inline const Opener ShowReportPopup{PopupType::InGameProfile_Report,
                                    "popup_instantiate_layer_InGameProfile_Report", key::Long("userNo"),
                                    key::Text("userNick")};

// --- Achievements. What a ranking has brought is given; what games have brought, DataManager knows by the
// table's key, or 0 in the lobby. Nothing opens when there is nothing to collect.
using RankAchievements = packets::List<packets::_s_schedule_rank_achievement_data>;
inline const Opener ShowAchievementsInfoPopup{PopupType::Achievements, "Ranking/AchievementsInfoPopup",
                                              key::Long("targetAchievementNo")};
// A plain 0, as for the lobby, picks this form, since a conversion between integers is preferred
// to one that builds a list.
void ShowAchievementCollectPopup(int64_t gc_key);
void ShowAchievementCollectPopup(RankAchievements achievements);
void ShowFrameCollectPopup(int64_t gc_key);
// A list may hold achievements and still open nothing here, if none of them has a frame.
void ShowFrameCollectPopup(RankAchievements achievements);  // those with a frame

// --- Rankings and venues
inline const Opener ShowRankingNoticePopup{
    PopupType::RankingNotice,
    InHorizontalMode("popup_instantiate_layer_RankingNotice_H", "popup_instantiate_layer_RankingNotice"),
    key::Boxed<enums::RankingNoticePopup::Type>("type"),
    key::Text("title"),
    key::Int("prevRank"),
    key::Int("newRank"),
    key::Long("point")};
// The first two values go through key::Inverted, not key::Flag as isDeletable does below, so check
// which way round a caller means them before changing either side.
inline const Opener ShowRankingListPopup{PopupType::PubPopup, "Pub/PubPopup_renew", key::Inverted("israke"),
                                         key::Inverted("isevent"),
                                         key::Number<enums::PubPopup::RANK_TOGGLE_TYPE>("type")};
// The layout is named TrRankPopup, not after the kind. PubRankPopup belongs to the next opener.
inline const Opener ShowRankingInfoPopup{PopupType::RankingInfoPopup, "Pub/TrRankPopup_renew",
                                         key::Long("id"), key::Int("rank")};
// The two toggles are different enum types, so swapping them doesn't compile. PubPopup has a
// RANK_TOGGLE_TYPE too, but it is another type and can't be passed here.
inline const Opener ShowPubRankingInfoPopup{PopupType::PubRankPopup,
                                            "Pub/PubRankPopup_renew",
                                            key::Number<enums::PubRankPopup::TIME_TOGGLE_TYPE>("ttype"),
                                            key::Number<enums::PubRankPopup::RANK_TOGGLE_TYPE>("utype"),
                                            key::Long("id"),
                                            key::Int("history")};
inline const Opener ShowPlaceRewardPopup{
    PopupType::PlaceRewardPopup, "Pub/PlaceRewardPopup",
    key::Boxed<std::shared_ptr<const packets::_s_place_rank_detail_info>>("info")};
// Needs both packets: the entry from the history list and the answer with its details. The caller
// therefore opens it once the details have arrived.
inline const Opener ShowRankHistoryInfoPopup{
    PopupType::RankHistoryInfoPopup, "Pub/History/RankHistoryInfoPopup",
    key::Boxed<std::shared_ptr<const packets::HISTORYLIST_Info>>("info"),
    key::Boxed<std::shared_ptr<const packets::KRV_RANKING_DETAIL_HISTORYLIST_RES>>("detail_info")};
// Three plain integers in a row: the compiler accepts them in any order, so a call such as 1, 2, 3
// means type 1, dtype 2 and ctype 3 only by position.
inline const Opener ShowRankHistoryPopup{PopupType::RankHistoryPopup,
                                         "Pub/History/RankHistoryPopup",
                                         key::Int("type"),
                                         key::Int("dtype"),
                                         key::Int("ctype"),
                                         key::Text("title")};
inline const Opener ShowPlaceHistoryPopup{PopupType::PlaceHistoryPopup, "Pub/History/PlaceHistoryPopup",
                                          key::Int("type")};
inline const Opener ShowPubInfoPopup{
    PopupType::PubInfoPopup, "Pub/PubInfoPopup",
    key::Boxed<std::shared_ptr<const packets::P_PUB_Place_Detail_Info_RES>>("info")};
inline const Opener ShowRankingRewardPopup{
    PopupType::RankingRewardPopup, "Pub/RankingRewardPopup",
    key::Boxed<std::shared_ptr<const packets::_s_popuplist_info>>("info")};

// --- Messages and friends
inline const Opener ShowUserListPopup{PopupType::UserList, "popup_instantiate_fullscreen_userlist"};
// Shares its kind with ShowUserListPopup, so code that looks at the kind alone can't tell the two
// apart.
inline const Opener ShowMiniGamePopup{PopupType::UserList, "popup_instantiate_fullscreen_minigame"};
inline const Opener ShowInboxPopup{PopupType::InBox, "popup_instantiate_fullscreen_InBox"};
// Sender, title and text are all strings and are told apart only by their order. The message's
// number comes last, after the flag for deleting.
inline const Opener ShowInboxShowMessagePopup{PopupType::InboxShowMessage,
                                              "popup_instantiate_layer_Inbox_ShowMessage",
                                              key::Text("from"),
                                              key::Text("title"),
                                              key::Text("main"),
                                              key::Flag("isDeletable"),
                                              key::Int("NotificationNumber")};
inline const Opener ShowUserMessagePopup{PopupType::UserMessage, "popup_instantiate_fullscreen_userMessage"};
// The user's number says whose messages to show, so it goes with the list opened by
// ShowUserMessagePopup, which needs no values.
inline const Opener ShowUserMessageDetailPopup{PopupType::UserMessageDetail,
                                               "popup_instantiate_fullscreen_userMessageDetail",
                                               key::Long("userNo"), key::Int("label")};
inline const Opener ShowFriendPopup{PopupType::Friend, "Friend/KRV_Friend"};
inline const Opener ShowBlacklistPopup{PopupType::Friend_blacklist, "Friend/KRV_Friend_Blacklist"};
inline const Opener ShowFriendSearchPopup{PopupType::Friend_search, "Friend/KRV_Friend_Search"};
// The type of the pointer chooses between the first two forms, and each stores it under its own
// key, so the popup can tell whether it was opened from a user or from a message. The third form
// takes nothing and loads another layout.
inline const Openers ShowFriendChatPopup{
    Opener{PopupType::Friend_privatechat, "Friend/KRV_Friend_Chat",
           key::Boxed<std::shared_ptr<const social::UserListInfo>>("userInfo")},
    Opener{PopupType::Friend_privatechat, "Friend/KRV_Friend_Chat",
           key::Boxed<std::shared_ptr<const social::UserMessageInfo>>("messageUserInfo")},
    Opener{PopupType::Friend_privatechat, "Profile/KRV_Friend_Chat_H"}};  // in a window of its own

// --- Gifts of gold
inline const Opener ShowTransferPopup{PopupType::Transfer, "popup_instantiate_fullscreen_Transfer",
                                      key::Long("userNo"), key::Text("userNick"), key::Text("userImage")};
inline const Opener ShowMenuTransferPopup{PopupType::Transfer_Menu, "popup_instantiate_layer_Transfer_menu"};
inline const Opener ShowTransferRecordPopup{
    PopupType::TransferRecord, "popup_instantiate_fullscreen_TransferRecord", key::Long("userNo")};
// Takes the same packet type as ShowRankingRewardPopup but under dataInfo, not info. The key
// belongs to the popup, not to the type.
inline const Opener ShowTransferNoticePopup{
    PopupType::TransferNotice, "popup_instantiate_layer_Transfer",
    key::Boxed<std::shared_ptr<const packets::_s_popuplist_info>>("dataInfo")};
// The keys are userno and nickname here, but userNo and userNick in ShowTransferPopup. Keep each
// spelling as it is, since a popup finds its values by these names.
inline const Opener ShowCoinTransferPopup{
    PopupType::CoinTransferPopup, "CoinTransfer/popup_instantiate_layer_CoinTransfer",
    key::Boxed<std::shared_ptr<const packets::P_Gold_Transfer_Before_RES>>("goldTransferInfo"),
    key::Long("userno"), key::Text("nickname")};

}  // namespace ui
