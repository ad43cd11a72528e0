/*
 * Reports what a table knows about its players beyond the hand in play. Clearing a mission, all-in
 * rewards, statistics and achievements arrive as pushes. Profiles are asked for with a user
 * number, through one request and reply pair for each kind of game, numbered from 3310 to 3319.
 * The three tournament replies embed the same record, so a change to it reaches them together.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// What a table knows about its players: limits, rewards, profiles and achievements.
namespace packets {

// The player has reached a loss limit.
struct P_Loss_Limit_GS_INFO : SameFields<P_Loss_Limit_INFO, Push<12, 3100>> {};

struct P_Mission_Clear_INFO : Push<12, 3200> {
    int32 table_no{};
    FIELDS(table_no)
};

struct P_Allin_Reward_Info : Push<12, 3302> {
    popuplist type{};
    int64 balance{};
    wstring nickname;
    string product_id;
    int32 product_num{};
    // The expiry travels as text, so it has to be parsed before it can be compared with a date.
    string product_expire_dt;
    uint8 allin_guard{};
    FIELDS(type, balance, nickname, product_id, product_num, product_expire_dt, allin_guard)
};

// Play statistics. An opertunity_cnt counts the hands in which the player could have done it.
struct _s_vpip_info {
    int64 user_no{};
    int8 seat_idx{};
    int32 joinPot_cnt{};
    int32 VPIP_cnt{};
    int32 PER_cnt{};
    int32 threeBet_cnt{};
    int32 CBet_cnt{};
    int32 WTSD_cnt{};
    int32 WMSD_cnt{};
    int32 hand_cnt{};
    // From here to WMSD_cnt_new, seven counters repeat the names from joinPot_cnt to WMSD_cnt with
    // _new added; the opportunity counts stand between them. hand_cnt has no such twin. Take care
    // not to mix the two sets when computing a rate.
    int32 joinPot_cnt_new{};
    int32 VPIP_cnt_new{};
    int32 PER_cnt_new{};
    int32 threeBet_cnt_new{};
    int32 threeBet_opertunity_cnt{};
    int32 CBet_cnt_new{};
    int32 CBet_opertunity_cnt{};
    int32 WTSD_cnt_new{};
    int32 WMSD_cnt_new{};
    int32 allin_cnt{};
    int32 allin_call_cnt{};
    // These are counts, not percentages. With 30 opportunities and an ATS_cnt of 6 the rate is 6 /
    // 30, or 20 percent; with 0 opportunities there is no rate, and a division has to be avoided.
    int32 ATS_opertunity_cnt{};
    int32 ATS_cnt{};
    int32 bb_fold_opertunity_cnt{};
    int32 bb_fold_cnt{};
    int32 fold_cnt{};
    FIELDS(user_no, seat_idx, joinPot_cnt, VPIP_cnt, PER_cnt, threeBet_cnt, CBet_cnt, WTSD_cnt, WMSD_cnt,
           hand_cnt, joinPot_cnt_new, VPIP_cnt_new, PER_cnt_new, threeBet_cnt_new, threeBet_opertunity_cnt,
           CBet_cnt_new, CBet_opertunity_cnt, WTSD_cnt_new, WMSD_cnt_new, allin_cnt, allin_call_cnt,
           ATS_opertunity_cnt, ATS_cnt, bb_fold_opertunity_cnt, bb_fold_cnt, fold_cnt)
};

struct P_VPIP_INFO : Push<12, 3301> {
    List<_s_vpip_info> datas;
    FIELDS(datas)
};

// The largest and smallest stack, and the players knocked out.
struct _s_tour_profile_data {
    // Separate from the errCd of the reply around it, so the sit-and-go, multi-table and
    // pick-and-go replies each hold two codes.
    _e_gcs_err_t errCd{};
    int64 max_chip{};
    int64 min_chip{};
    int32 eliminate_cnt{};
    wstring name;
    FIELDS(errCd, max_chip, min_chip, eliminate_cnt, name)
};

// The profile requests carry only 32 bits of the user number.
struct P_RG_Profile_REQ : Request<12, 3310> {
    // Values up to 2147483647 fit. User numbers are int64 in the statistics record, so copying one
    // here narrows it.
    int32 user_no{};
    FIELDS(user_no)
};

struct P_RG_Profile_RES : Reply<12, 3311> {
    _e_gcs_err_t errCd{};
    int64 buyin_chip{};
    int64 cur_chip{};
    wstring table_name;
    FIELDS(errCd, buyin_chip, cur_chip, table_name)
};

struct P_SNG_Profile_REQ : Request<12, 3312> {
    int32 user_no{};
    FIELDS(user_no)
};

struct P_SNG_Profile_RES : Reply<12, 3313> {
    _e_gcs_err_t errCd{};
    _s_tour_profile_data data;
    FIELDS(errCd, data)
};

struct P_MTT_Profile_REQ : Request<12, 3314> {
    int32 user_no{};
    FIELDS(user_no)
};

// Rebuys, re-entries and add-ons each come as a current count and a maximum: 1 of 3 leaves 2.
// buyin_cnt has no maximum beside it.
struct P_MTT_Profile_RES : Reply<12, 3315> {
    _e_gcs_err_t errCd{};
    int64 buyin{};
    int32 buyin_cnt{};
    int64 re_buyin{};
    int32 re_buyin_cur_cnt{};
    int32 re_buyin_max_cnt{};
    int32 re_entry_cur_cnt{};
    int32 re_entry_max_cnt{};
    int64 addon{};
    int32 addon_cur_cnt{};
    int32 addon_max_cnt{};
    // Tells a tournament without bounties from one in which bounty_chip happens to be 0.
    bool is_bounty_tour{};
    int64 bounty_chip{};
    _s_tour_profile_data data;
    FIELDS(errCd, buyin, buyin_cnt, re_buyin, re_buyin_cur_cnt, re_buyin_max_cnt, re_entry_cur_cnt,
           re_entry_max_cnt, addon, addon_cur_cnt, addon_max_cnt, is_bounty_tour, bounty_chip, data)
};

struct P_PNG_Profile_REQ : Request<12, 3316> {
    int32 user_no{};
    FIELDS(user_no)
};

struct P_PNG_Profile_RES : Reply<12, 3317> {
    _e_gcs_err_t errCd{};
    _s_tour_profile_data data;
    FIELDS(errCd, data)
};

struct P_AOF_Profile_REQ : Request<12, 3318> {
    int32 user_no{};
    FIELDS(user_no)
};

// Starts with the same four fields as P_RG_Profile_RES and adds an amount and a count each for
// jackpot and bingo.
struct P_AOF_Profile_RES : Reply<12, 3319> {
    _e_gcs_err_t errCd{};
    int64 buyin_chip{};
    int64 cur_chip{};
    wstring table_name;
    int64 jackpot_chip{};
    int32 jackpot_cnt{};
    int64 bingo_chip{};
    int32 bingo_cnt{};
    FIELDS(errCd, buyin_chip, cur_chip, table_name, jackpot_chip, jackpot_cnt, bingo_chip, bingo_cnt)
};

struct _s_achievement_badge_data {
    int32 achievement_no{};
    // An int64 like the total, although the achievement's number is an int32.
    int64 badge_cnt{};
    int64 badge_total_cnt{};
    FIELDS(achievement_no, badge_cnt, badge_total_cnt)
};

struct P_Achievement_info : Push<12, 3320> {
    List<_s_achievement_badge_data> list_data;
    FIELDS(list_data)
};

// The achievement has reached a new frame level.
struct P_Achievement_frame_info : Push<12, 3321> {
    int32 achievement_no{};
    int64 badge_total_cnt{};
    int32 frame_level{};
    FIELDS(achievement_no, badge_total_cnt, frame_level)
};

}  // namespace packets
