/*
 * Ties popup kinds to layouts and to the values they need, in the same way as people.h. Callers
 * pass the values in the order of the keys. Simple popups take numbers, flags and text, while
 * those for news and videos take shared packets and references to the list items they were opened
 * from. For some mission popups the last value isn't shown at all but chooses between two layouts.
 */
#pragma once

#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/web/news.h"
#include "net/packets/web/videos.h"
#include "ui/openers/enums.h"
#include "ui/popup/opener.h"

namespace handhistory {
struct final_entrant;
}
namespace tv {
// These serve only as type arguments below, so declarations do, and the header needn't pull in the
// video code. A file that uses the objects includes their definitions.
class ItemFinalContent;
class ItemTVContent;
class KrvTvList;
class VideoClient;
struct Video;
}  // namespace tv

// Rewards and missions, news and videos.
namespace ui {

namespace PopupType {
// The numbers continue a series shared with people.h and shop.h, and none is used twice across the
// three.
inline const PopupKind DailyBonus{46, "DailyBonus"};
inline const PopupKind DailyBonusResult{47, "DailyBonusResult"};
inline const PopupKind FinalTVReplyPopup{111, "FinalTVReplyPopup"};
inline const PopupKind FinalReplayPopup{112, "FinalReplayPopup"};
inline const PopupKind MissionAchievePopup{113, "MissionAchievePopup"};
inline const PopupKind SharkRoadMissionAchievePopup{114, "SharkRoadMissionAchievePopup"};
inline const PopupKind SharkRoadMissionDayStartPopup{115, "SharkRoadMissionDayStartPopup"};
inline const PopupKind SharkRoadMissionStartPopup{116, "SharkRoadMissionStartPopup"};
inline const PopupKind SharkRoadNew_UserPopup{117, "SharkRoadNew_UserPopup", {.keeps_animation = true}};
inline const PopupKind NewsInfoPopup{119, "NewsInfoPopup"};
inline const PopupKind KrvTvInfoPopup{120, "KrvTvInfoPopup"};
// The only kind in these headers that sets asks. Both forms of ShowAllinMoneyPopup use it, so the
// option holds whether the popup gets a packet or separate values.
inline const PopupKind AllinMoney{147, "AllinMoney", {.keeps_animation = true, .asks = true}};
inline const PopupKind NewUserWelcome{148, "NewUserWelcome", {.keeps_animation = true}};
inline const PopupKind AttendanceReward{149, "AttendanceReward", {.keeps_animation = true}};
inline const PopupKind NewsListPopup{200, "NewsListPopup", {.page = 20}};
inline const PopupKind MissionListPopup{202, "MissionListPopup", {.page = 40}};
}  // namespace PopupType

// --- Rewards
inline const Openers ShowAllinMoneyPopup{
    Opener{PopupType::AllinMoney, "Lobby/AllinMoneyPopup",
           key::Boxed<std::shared_ptr<const packets::_s_popuplist_info>>("dataInfo")},
    Opener{PopupType::AllinMoney, "Lobby/AllinMoneyPopup", key::Boxed<packets::popuplist>("type"),
           key::Long("balance"), key::Text("nickname"), key::Int("product_num"),
           key::Text("product_expire_dt"), key::Int("allin_guard"), key::Long("gckey")}};
// All three amounts are text, so the caller formats them first. Their order is all that tells them
// apart.
inline const Opener ShowNewUserPopup{PopupType::NewUserWelcome, "Lobby/NewUserWelcomePopup_global",
                                     key::Text("coin"), key::Text("ticket"), key::Text("allin")};
// The flag separates an opening by the player from one that happens by itself.
inline const Opener ShowAttendenceRewardPopup{PopupType::AttendanceReward, "Lobby/AttendanceRewardPopup",
                                              key::Int("currentDay"), key::Flag("isManualOpen")};
inline const Opener ShowDailyBonusPopup{PopupType::DailyBonus, "popup_instantiate_layer_DailyBonus",
                                        key::Int("daycount")};
// The currency is an enum and the count a plain integer, so the popup can pick what to show by the
// first and how much by the second.
inline const Opener ShowDailyBonusResultPopup{
    PopupType::DailyBonusResult, "popup_instantiate_layer_DailyBonus_result",
    key::Number<packets::_e_currency>("currency"), key::Int("currency_cnt")};

// --- Missions. The last argument says whether the player is at a table.
inline const Opener ShowMissionListPopup{PopupType::MissionListPopup, "Mission/MissionListPopup_new",
                                         key::Number<enums::MissionListPopup::E_MISSION_TAP_TYPE>("type")};
// With false it loads Mission/MissionAchievePopup, with true Mission/MissionAchievePopup_ingame.
// Both layouts serve one kind, so a change to what the popup expects has to be made in both.
inline const Opener ShowMissionAcheivePopup{PopupType::MissionAchievePopup, "Mission/MissionAchievePopup",
                                            key::PathIf("Mission/MissionAchievePopup_ingame")};
// The choice of layout stays last, after the day and the difficulty: 3, a difficulty and true load
// SharkRoadAchievePopup_ingame for day 3.
inline const Opener ShowSharkRoadMissionAchievePopup{
    PopupType::SharkRoadMissionAchievePopup, "Mission/Shark/SharkRoadAchievePopup", key::Int("day"),
    key::Boxed<packets::SharkRoadDifficulty>("difi"),
    key::PathIf("Mission/Shark/SharkRoadAchievePopup_ingame")};
// Works like the popup above but without a difficulty, so true is the second value here and not
// the third.
inline const Opener ShowSharkRoadMissionDayStartPopup{
    PopupType::SharkRoadMissionDayStartPopup, "Mission/Shark/SharkRoadDayStartPopup", key::Int("day"),
    key::PathIf("Mission/Shark/SharkRoadDayStartPopup_ingame")};
inline const Opener ShowSharkRoadMissionStartPopup{PopupType::SharkRoadMissionStartPopup,
                                                   "Mission/Shark/popup_instantiate_layer_SharkStart"};
inline const Opener ShowSharkRoadNew_UserPopup{PopupType::SharkRoadNew_UserPopup,
                                               "Mission/Shark/popup_instantiate_layer_SharkNew_User"};

// --- News and videos
inline const Opener ShowNewsAndTVPopup{PopupType::NewsListPopup, "News&TV/News&TVPopup",
                                       key::Number<enums::NewsAndTVPopup::E_TAB_TYPE>("Type")};
// Has the same kind as ShowNewsAndTVPopup, and so the same page, but a layout of its own and no
// tab to choose.
inline const Opener ShowNewsListPopup{PopupType::NewsListPopup, "News&TV/NewsListPopup"};
inline const Opener ShowNewsInfoPopup{PopupType::NewsInfoPopup, "News&TV/NewsInfoPopup",
                                      key::Boxed<std::shared_ptr<const packets::KRV_NEWS_INFO_RES>>("info")};
// The packet in info isn't const, so the popup can change what the caller also holds, while video
// is read only. The item and the list are passed along too, so that the popup can reach the place
// it was opened from.
inline const Opener ShowKrvTvInfoPopup{PopupType::KrvTvInfoPopup,
                                       "News&TV/TVInfoPopup",
                                       key::Boxed<std::shared_ptr<packets::KRVTV_Info>>("info"),
                                       key::Boxed<std::shared_ptr<tv::VideoClient>>("youtubeClient"),
                                       key::Boxed<std::shared_ptr<const tv::Video>>("video"),
                                       key::Boxed<std::string>("sprite"),  // the thumbnail's name
                                       key::Int("index"),
                                       key::Boxed<engine::Ref<tv::ItemTVContent>>("itemTVContent"),
                                       key::Boxed<engine::Ref<tv::KrvTvList>>("list")};
// The final's packet goes under info here, but under tvInfo in ShowFinalReplayPopup, where info is
// the entrant.
inline const Opener ShowFinalTVReplyPopup{PopupType::FinalTVReplyPopup, "TV/FinalTVReplyPopup",
                                          key::Boxed<std::shared_ptr<packets::KRVTV_FINAL_Info>>("info")};
// The hands are a vector of their numbers, separate from the entrant. The order of the four values
// matters less to the compiler than to the reader, as each has its own type and a swap won't
// compile.
inline const Opener ShowFinalReplayPopup{
    PopupType::FinalReplayPopup,
    "TV/FinalReplayPopup",
    key::Boxed<std::shared_ptr<packets::KRVTV_FINAL_Info>>("tvInfo"),
    key::Boxed<std::vector<int32_t>>("handList"),
    key::Boxed<std::shared_ptr<const handhistory::final_entrant>>("info"),
    key::Boxed<engine::Ref<tv::ItemFinalContent>>("itemFinalContent")};

}  // namespace ui
