#pragma once

#include <array>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/ban_words.h"
#include "app/sound_infos.h"
#include "net/packets/core/types.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/shared/rewards.h"
#include "net/packets/shared/enums.h"
#include "studio/singleton.h"

namespace packets {
struct P_Check_EndUser_RES;
struct P_Upp_INFO;
struct P_Lobby_Recommend_Tour_INFO;
struct P_Betting_Limit_INFO;
struct P_Exchange_Status_INFO;
struct P_Adreward_Status_INFO;
struct P_CONN_LockList;
struct P_Ring_Game_Option;
struct _s_lobby_button;
struct _s_lobby_notice;
struct _s_slot_info;
struct _s_popuplist_info;
struct _s_achievement_data;
struct _s_achievement_condition_data;
struct _s_userachievement_data;
struct _s_schedule_rank_achievement_data;
struct _s_achievement_badge_data;
struct _s_attendance_info;
struct _s_agent_recommend;
struct _s_tag_id_name;
}  // namespace packets

namespace shop {
struct ListItemInfo;
}

namespace app {

using packets::int32;
using packets::int64;

// What the player has lost, against the limit.
struct _s_limit_info {
    packets::_e_loss_limit_type loss_limit_type{};
    int64 nlh_user_loss = 0;
    int64 ofc_user_loss = 0;
    int64 mtt_user_loss = 0;
    int64 png_user_loss = 0;
    int64 aof_user_loss = 0;
    int64 plo_user_loss = 0;
    int64 private_user_loss = 0;
    int64 loss_std = 0;
    int32 loss_limite_block_state = 0;
    std::string loss_limite_block_end_date;
};

struct _s_achievement_collect_frame_data {
    int32 achievement_no = 0;
    int64 badge_total_cnt = 0;
    int32 frame_level = 0;
};

// What DataManager knows of the player. It ends with PlayerGone.
struct PlayerNews {
    template <class Record>
    using Latest = std::shared_ptr<const Record>;  // null until it has come
    template <class T>
    using List = packets::List<T>;

    // --- Account and limits
    bool Check_Pub_out = false;
    bool Check_JoinReject = false;
    Latest<packets::P_Check_EndUser_RES> CheckEnduser;
    Latest<packets::P_Upp_INFO> UppInfo;
    Latest<packets::P_Betting_Limit_INFO> BetLimitInfo;
    std::optional<_s_limit_info> LimitInfo;
    int32 _limitChangeCount = 0;
    int64 _limitChangeMoney = 0;
    bool IsShowFirstLimit = false;
    Latest<packets::_s_agent_recommend> AgentRecommendInfo;
    Latest<packets::P_Exchange_Status_INFO> exchangeState;
    Latest<packets::P_Adreward_Status_INFO> adrewardState;
    int32 _GoldTransferLevel = 0;  // needed to send gold

    // --- Lobby
    List<packets::_s_popuplist_info> _lobbyPopupInfoList;  // to show on entering
    Latest<packets::P_Lobby_Recommend_Tour_INFO> RecommendTourInfo;
    int32 _friendMessageAlramCount = 0;

    // --- Rewards
    List<packets::_s_vip_level_info> Vip_level_info_list;
    List<packets::_s_vip_coupon_info> Coupon_info_list;
    int32 DailyBonusCount = 0;
    std::string str_attendanceTitle;
    List<packets::_s_attendance_info> list_attendanceInfo_data;
    packets::_s_rakereward_info MyRake_Info;

    // --- Achievements
    List<packets::_s_userachievement_data> list_userAchievementsData;
    List<packets::_s_schedule_rank_achievement_data> list_schedule_Rank_achievementData;
    std::map<int64, List<packets::_s_achievement_badge_data>> list_AchievementBadgeData;
    std::map<int64, std::vector<_s_achievement_collect_frame_data>> list_AchievementFrameData;

    // --- Shop
    std::string PurchaseItemName;  // the picture of what is being bought
    Latest<shop::ListItemInfo> PurchaseItemInfo;
    Latest<shop::ListItemInfo> SpecialPurchaseItemInfo;
    struct Offer {
        int32 number = 0;
        std::string expire_date;
    };
    std::optional<Offer> SharkroadOffer;  // until its popup closes
};

// The latest of what servers said and many screens show. Commands write it, screens read it. Nobody is told
// of a change by this: see signal_manager.h. Include a record's header where you look inside.
class DataManager : public studio::QNMonoSingleton<DataManager>, public PlayerNews {
public:
    DataManager();
    ~DataManager() override;
    void OnCreated() override;

    // --- Tables that come with the client. Read once, at the first use.
    const SoundInfos& Sounds();
    bool CheckBanString(std::string_view text) { return BanWords().IsIn(text); }
    std::string ReplaceBanString(std::string text) { return BanWords().Cover(std::move(text)); }
    const BanWordInfos& BanWords();

    // --- Signing in
    bool IsReleaseDormancy = false;
    packets::string LOGIN_TK;  // the login ticket

    // --- Lobby
    List<packets::_s_lobby_button> LobbyButtonListInfo;
    List<packets::_s_lobby_notice> LobbyNoticeListInfo;
    bool IsLobbyButtonUpdate = false;
    bool IsLobbyNoticeUpdate = false;
    List<packets::_s_slot_info> SlotListInfo;
    int32 lobbySlotRotateCount = 0;
    std::deque<std::string> queue_sysMsg;        // texts to show in the lobby
    std::deque<std::string> queue_ingameSysMsg;  // and at tables
    bool IsChangeLayOut = false;
    bool IsShowTooltip = false;

    // --- Rewards
    List<packets::_s_rakereward_config> RakeBack_Info_List;  // the grades
    // Of the player's own grade; empty, 0 or "0%" when that isn't known.
    std::string GetRakebackGrade() const;
    float GetRakebackGradePerRate() const;    // 1 is all the points that it takes
    std::string GetRakebackGradePer() const;  // "33.33%"
    int32 GetRakebackGradePerNum() const;     // 33
    int64 GetRakebackPrize() const;

    // --- Achievements
    List<packets::_s_achievement_data> list_achievementsData;
    List<packets::_s_achievement_condition_data> list_achievements_condition_data;
    // In the order in which they are reached.
    List<packets::_s_achievement_condition_data> GetConditionData_ByAchievementNo(int32 achievement_no) const;
    const packets::_s_userachievement_data* GetUserData_ByAchievementNo(int32 achievement_no) const;
    List<packets::_s_tag_id_name> GetAchevementTagData() const;  // to filter the list by

    // --- Games
    List<packets::P_Ring_Game_Option> GameOptions;
    List<packets::P_RingGame_Recommend_Config_INFO::Reco_Data> RecommendOptions;
    using Section = packets::P_RingGame_Recommend_Config_INFO::Reco_Data::Section_Data;
    // The first section that takes more gold than the player has; null when nothing is recommended.
    const Section* GetRecommendOption(packets::_e_si_no game, int64 my_gold, bool spin_and_go) const;

    // The games that the player is still in, as the login said.
    void SetLockList(List<packets::P_CONN_LockList> list);
    const List<packets::P_CONN_LockList>& GetLockList() const { return _lock_lists; }

    packets::_e_si_no aof_focused_si_no = packets::_e_si_no::HO_AOF;  // whose jackpot the lobby shows
    int64 aof_accumulate_prize = 0;
    int64 aof_se_accumulate_prize = 0;
    std::vector<std::pair<int32, std::vector<std::string>>> chatBubbleStrings;

    // --- Voices: 0 is none, -1 what isn't there
    static int32 GetVoiceIndex(int32 avatar);
    static int32 GetVoiceCustomIndex(int32 seat);  // for players with a picture of their own

private:
    const packets::_s_rakereward_config* MyRakeGrade() const;

    std::optional<SoundInfos> sounds_;
    std::optional<BanWordInfos> ban_words_;
    List<packets::P_CONN_LockList> _lock_lists;
};

}  // namespace app
