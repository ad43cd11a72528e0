#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/missions.h"
#include "net/packets/lobby/shared/rewards.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Achievements, frames, pictures, VIP state and play history.
namespace packets {

// What the player has achieved, and all that can be. Each push adds to the list.
struct P_User_Achievement_INFO : Push<100, 2030> {
    List<_s_userachievement_data> list_data;
    FIELDS(list_data)
};

struct P_Achievement_Data_INFO : Push<100, 2031> {
    bool last{};
    List<_s_achievement_data> list_data;
    FIELDS(last, list_data)
};

struct P_Achievement_Condition_DataINFO : Push<100, 2032> {
    bool last{};
    List<_s_achievement_condition_data> list_data;
    FIELDS(last, list_data)
};

// The whole list at once.
struct P_Schedule_Rank_Achievement_Data_INFO : Push<100, 2039> {
    List<_s_schedule_rank_achievement_data> list_data;
    FIELDS(list_data)
};

// gc_key is the table from which the profile is looked at, 0 for none; it comes back.
struct P_User_Achievement_REQ : Request<100, 2033> {
    int64 user_no{};
    int64 gc_key{};
    FIELDS(user_no, gc_key)
};

struct P_User_Achievement_RES : Reply<100, 2034> {
    _e_lcs_err_t errCd{};
    int64 user_no{};
    int64 gc_key{};
    List<_s_userachievement_data> list_data;
    FIELDS(errCd, user_no, gc_key, list_data)
};

// Picture frames: those that the player has, and putting one on.
struct P_Frame_Select_Mounting_REQ : Request<100, 2035> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Frame_Select_Mounting_RES : Reply<100, 2036> {
    _e_lcs_err_t errCd{};
    List<_s_userframe_data> data_list;
    FIELDS(errCd, data_list)
};

struct P_Frame_Mounting_REQ : Request<100, 2037> {
    int32 achievement_no{};
    FIELDS(achievement_no)
};

struct P_Frame_Mounting_RES : Reply<100, 2038> {
    _e_lcs_err_t errCd{};
    int32 achievement_no{};
    FIELDS(errCd, achievement_no)
};

// User numbers separated by commas, such as "7,12".
struct P_User_Img_REQ : Request<100, 9102> {
    string user_list;
    int64 gc_key{};
    FIELDS(user_list, gc_key)
};

struct P_User_Img_RES : Reply<100, 9103> {
    List<_s_user_img_data> datas;
    int64 gc_key{};
    FIELDS(datas, gc_key)
};

struct P_VIP_Info_REQ : Request<100, 9104> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_VIP_Info_RES : Reply<100, 9105> {
    _e_lcs_err_t errCd{};
    List<_s_vip_level_info> vip_level_info_list;
    _s_vip_user_info vip_user_info;
    FIELDS(errCd, vip_level_info_list, vip_user_info)
};

struct P_VIP_User_Coupon_List_REQ : Request<100, 9106> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_VIP_User_Coupon_List_RES : Reply<100, 9107> {
    _e_lcs_err_t errCd{};
    List<_s_vip_coupon_info> coupon_info_list;
    FIELDS(errCd, coupon_info_list)
};

struct P_User_Last_PlayTime_REQ : Request<100, 9108> {
    int32 game_type{};
    FIELDS(game_type)
};

// UTC, or empty.
struct P_User_Last_PlayTime_RES : Reply<100, 9109> {
    _e_lcs_err_t errCd{};
    int32 game_type{};
    string last_playtime;
    FIELDS(errCd, game_type, last_playtime)
};

// One page of the hands of a day.
struct P_Game_History_Depth_1_REQ : Request<100, 9100> {
    int32 search_type{};
    string date;
    int32 line_cnt{};
    int32 page_cnt{};
    FIELDS(search_type, date, line_cnt, page_cnt)
};

struct P_Game_History_Depth_1_RES : Reply<100, 9101> {
    _e_lcs_err_t errorCode{};
    bool a_month_ago{};
    List<_s_game_history_data> datas;
    FIELDS(errorCode, a_month_ago, datas)
};

}  // namespace packets
