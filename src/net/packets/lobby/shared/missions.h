#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Missions and achievements.
namespace packets {

ENUM(_e_mission_package_type, uint8, none = 0, normal = 1, package = 2)

ENUM(_e_mission_clear_type, uint8, none = 0, enable_reward = 1, complete = 2)

ENUM(_e_mission_condition_clear_type, uint8, none = 0, complete = 1)

struct _s_mission_reward_info {
    _e_currency currency{};
    int64 reward_count{};
    wstring ticket_name;
    FIELDS(currency, reward_count, ticket_name)
};

// One condition of a mission. The properties are parameters of the rule.
struct _s_mission_condition_info {
    int32 number{};
    _e_mission_rule rule{};
    int32 mission_number{};
    int64 property1{};
    int64 property2{};
    int64 property3{};
    int64 current_count{};
    int64 clear_count{};
    _e_mission_condition_clear_type clear{};
    FIELDS(number, rule, mission_number, property1, property2, property3, current_count, clear_count, clear)
};

struct _s_mission_info {
    int32 number{};
    _e_mission_package_type package_type{};
    _e_mission_clear_type clear_type{};
    List<_s_mission_reward_info> reward_Info_list;
    List<_s_mission_condition_info> condition_Info_list;
    FIELDS(number, package_type, clear_type, reward_Info_list, condition_Info_list)
};

// A reward for progress over all missions of a page.
struct _s_mission_progress_reward_info {
    int32 currency_listno{};
    _e_currency currency_type{};
    int64 currency_amount{};
    wstring ticket_name;
    int64 ticket_amount{};
    int32 reward_check{};
    FIELDS(currency_listno, currency_type, currency_amount, ticket_name, ticket_amount, reward_check)
};

// One currency credited by a collection. reward_collect_after is its new balance, with its sequence number.
struct _s_mission_reward_collect_info {
    _e_currency currency{};
    int32 sequence{};
    int64 reward_count{};
    int64 reward_collect_after{};
    FIELDS(currency, sequence, reward_count, reward_collect_after)
};

// A mission condition for the desktop lobby's strip. The last fields have another order than in
// _s_mission_condition_info.
struct _s_user_mission_pc_info {
    _e_mission_type type{};
    int32 number{};
    _e_mission_rule rule{};
    int32 mission_number{};
    int64 property1{};
    int64 property2{};
    int64 property3{};
    uint8 clear{};
    int64 clear_count{};
    int64 current_count{};
    FIELDS(type, number, rule, mission_number, property1, property2, property3, clear, clear_count,
           current_count)
};

struct _s_user_mission_final_reward_pc_info {
    _e_mission_type type{};
    int32 reward_check{};
    FIELDS(type, reward_check)
};

// One achievement of the catalogue.
struct _s_achievement_data {
    int32 achievement_no{};
    int32 gruop_no{};
    int32 tag_no{};
    int32 no{};
    wstring achievement_name;
    wstring achievement_note;
    int32 badge_img_code{};
    int32 frame_img_code{};
    int32 trophy_img_code{};
    FIELDS(achievement_no, gruop_no, tag_no, no, achievement_name, achievement_note, badge_img_code,
           frame_img_code, trophy_img_code)
};

// A condition of an achievement; the catalogue screens order the conditions by check_start.
struct _s_achievement_condition_data {
    int32 achievement_no{};
    int64 value{};
    int64 check_start{};
    int64 check_end{};
    FIELDS(achievement_no, value, check_start, check_end)
};

// The user's state in one achievement group. active_achievement_key is the achievement_no active there.
struct _s_userachievement_data {
    int32 gruop_no{};
    int32 achievement_no{};
    int64 badge_cnt{};
    int32 frame_level{};
    wstring achievement_name;
    int32 badge_img_code{};
    int32 frame_img_code{};
    int32 trophy_img_code{};
    int32 active_achievement_key{};
    FIELDS(gruop_no, achievement_no, badge_cnt, frame_level, achievement_name, badge_img_code, frame_img_code,
           trophy_img_code, active_achievement_key)
};

// The same for the desktop lobby's strip.
struct _s_user_achievement_pc_info {
    int32 achievement_no{};
    int32 frame_level{};
    int64 badge_cnt{};
    wstring achievement_name;
    wstring achievement_note;
    int32 badge_img_code{};
    int32 frame_img_code{};
    int32 trophy_img_code{};
    FIELDS(achievement_no, frame_level, badge_cnt, achievement_name, achievement_note, badge_img_code,
           frame_img_code, trophy_img_code)
};

// One profile frame the user owns. is_mounting: it is in use.
struct _s_userframe_data {
    int32 achievement_no{};
    int64 frame_lelve{};
    bool is_mounting{};
    wstring name;
    int32 frame_code{};
    FIELDS(achievement_no, frame_lelve, is_mounting, name, frame_code)
};

// A badge won in a scheduled ranking.
struct _s_schedule_rank_achievement_data {
    int32 achievement_no{};
    int64 bedge_cnt{};
    int32 frame_idx{};
    int32 frame_lv{};
    FIELDS(achievement_no, bedge_cnt, frame_idx, frame_lv)
};

}  // namespace packets
