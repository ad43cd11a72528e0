#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/missions.h"
#include "net/packets/lobby/shared/shop.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Missions, card decks and the beginner road.
namespace packets {

// The tracks and mission states of the beginner road.
ENUM(SharkRoadDifficulty, int32, kNormal = 100, kHard = 500)
ENUM(UserMissionProgressState, int32, kON_OBSOLETED = -1, kNOT_START = 0, kON_PROGRESS = 1, kON_COMPLETED = 2,
     kON_REWARDED = 3, kON_END = 4)

struct P_Mission_List_REQ : Request<100, 1150> {
    _e_mission_type type{};
    FIELDS(type)
};

// progress_reward_infos are rewards for the number of missions cleared until end_date.
struct P_Mission_List_RES : Reply<100, 1151> {
    _e_lcs_err_t errCd{};
    int64 end_date{};
    List<_s_mission_info> lists;
    List<_s_mission_progress_reward_info> progress_reward_infos;
    FIELDS(errCd, end_date, lists, progress_reward_infos)
};

// Rewards: of one mission, of all, and for the progress made. type is an _e_mission_type everywhere.
struct P_Mission_Reward_Collect_REQ : Request<100, 1152> {
    _e_mission_type type{};
    int32 number{};
    FIELDS(type, number)
};

struct P_Mission_Reward_Collect_RES : Reply<100, 1153> {
    _e_lcs_err_t errCd{};
    List<_s_mission_reward_collect_info> lists;
    FIELDS(errCd, lists)
};

struct P_Mission_Reward_Collect_All_REQ : Request<100, 1154> {
    uint8 type{};
    FIELDS(type)
};

struct P_Mission_Reward_Collect_All_RES : Reply<100, 1155> {
    _e_lcs_err_t errCd{};
    uint8 req_type{};
    List<_s_mission_reward_collect_info> lists;
    FIELDS(errCd, req_type, lists)
};

struct P_Mission_Progress_Reward_Collect_REQ : Request<100, 1156> {
    uint8 type{};
    FIELDS(type)
};

struct P_Mission_Progress_Reward_Collect_RES : Reply<100, 1157> {
    _e_lcs_err_t errCd{};
    List<_s_mission_reward_collect_info> lists;
    FIELDS(errCd, lists)
};

// The card decks that the player owns, and the choice of one.
struct P_Get_Card_List_REQ : Request<100, 1212> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Get_Card_List_RES : Reply<100, 1213> {
    _e_lcs_err_t errCd{};
    List<_s_card_info> cards;
    FIELDS(errCd, cards)
};

struct P_Card_Set_REQ : Request<100, 1210> {
    int32 card_no{};
    FIELDS(card_no)
};

struct P_Card_Set_RES : Reply<100, 1211> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// An amount, an item, and a text by its code with up to three arguments.
struct MissionSharkRewardInfo {
    int64 target_user_mission_no_{};
    _e_currency currency_{};
    int64 money_amount_{};
    int32 reward_item_id_{};
    int32 reward_item_count_{};
    int32 display_str_code_{};
    wstring display_str_arg_01_;
    wstring display_str_arg_02_;
    wstring display_str_arg_03_;
    FIELDS(target_user_mission_no_, currency_, money_amount_, reward_item_id_, reward_item_count_,
           display_str_code_, display_str_arg_01_, display_str_arg_02_, display_str_arg_03_)
};

// One mission of the beginner road: progress_ of criteria_ on its normal or hard track.
struct UserMissionSharkInfo {
    int64 no_{};
    int32 step_{};
    SharkRoadDifficulty mission_difficulty_{};
    int64 progress_{};
    int64 criteria_{};
    _e_mission_rule shortcut_no_{};
    UserMissionProgressState state_{};
    List<MissionSharkRewardInfo> rewards_;
    FIELDS(no_, step_, mission_difficulty_, progress_, criteria_, shortcut_no_, state_, rewards_)
};

// action_: 0 fetches the road, 1 starts it, 2 acknowledges its end.
struct P_Mission_Shark_List_REQ : Request<100, 1160> {
    int32 action_{};
    FIELDS(action_)
};

// Seconds since 1970. The road has not begun while start_date_ is 0.
struct P_Mission_Shark_List_RES : Reply<100, 1161> {
    _e_lcs_err_t error_code_{};
    int64 start_date_{};
    int64 end_date_{};
    int64 next_daily_update_date_{};
    int32 current_step_{};
    bool is_new_step_{};
    UserMissionSharkInfo today_login_mission_;
    List<UserMissionSharkInfo> reach_step_missions_;
    List<UserMissionSharkInfo> normal_step_missions_;
    List<UserMissionSharkInfo> hard_step_missions_;
    FIELDS(error_code_, start_date_, end_date_, next_daily_update_date_, current_step_, is_new_step_,
           today_login_mission_, reach_step_missions_, normal_step_missions_, hard_step_missions_)
};

// The target_user_mission_no_ of a reward, or 0 for all of them.
struct P_Mission_Shark_Reward_REQ : Request<100, 1162> {
    int64 user_mission_progress_no_{};
    FIELDS(user_mission_progress_no_)
};

struct P_Mission_Shark_Reward_RES : Reply<100, 1163> {
    _e_lcs_err_t error_code_{};
    List<MissionSharkRewardInfo> rewards_;
    FIELDS(error_code_, rewards_)
};

// gc_key_ is the table where it happened, below 1 for none.
struct P_Mission_Shark_Complete_NTF : Push<100, 1165> {
    int64 gc_key_{};
    SharkRoadDifficulty mission_difficulty_{};
    int32 step_{};
    FIELDS(gc_key_, mission_difficulty_, step_)
};

}  // namespace packets
