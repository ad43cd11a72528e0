#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Standings, prizes, blind levels and payout tables of a tournament.
namespace packets {

// What the places ranking to ranking_end win: up to three parts, each only if its amount isn't 0. moneyAdd
// holds an _e_currency.
struct _s_prize_info {
    int32 ranking{};
    int32 ranking_end{};
    _e_currency curreny_1{};
    int64 curreny_1_Cnt{};
    wstring curreny_1_name;
    int32 moneyAdd{};
    int64 moneyAdd_Cnt{};
    _e_currency curreny_2{};
    int64 curreny_2_Cnt{};
    wstring curreny_2_name;
    FIELDS(ranking, ranking_end, curreny_1, curreny_1_Cnt, curreny_1_name, moneyAdd, moneyAdd_Cnt, curreny_2,
           curreny_2_Cnt, curreny_2_name)
};

// An item won by the places rank_start to rank_end. item_category picks its icon, counting from 1.
struct _s_mtt_itme_data {
    int32 rank_start{};
    int32 rank_end{};
    int32 item_category{};
    wstring item_name;
    FIELDS(rank_start, rank_end, item_category, item_name)
};

// One player's line in the standings of a multi-table tournament.
struct P_MTT_InGame_Rank_Change {
    struct PrizeData : _s_prize_info {
        bool is_bubble{};
        FIELDS(ranking, ranking_end, curreny_1, curreny_1_Cnt, curreny_1_name, moneyAdd, moneyAdd_Cnt,
               curreny_2, curreny_2_Cnt, curreny_2_name, is_bubble)
    };

    wstring user_name;
    string flag;
    int32 ranking{};
    int64 stack{};
    PrizeData prize_data;
    uint8 entry_no{};
    bool sit_out_block{};
    int64 bounty_cnt{};
    _e_client_label user_label{};
    FIELDS(user_name, flag, ranking, stack, prize_data, entry_no, sit_out_block, bounty_cnt, user_label)
};

struct P_MTT_InGame_Ranking_Change {
    int32 tour_no{};
    List<P_MTT_InGame_Rank_Change> _detail_ranking;
    FIELDS(tour_no, _detail_ranking)
};

struct P_SNG_Rank_Change {
    wstring user_name;
    string flag;
    int32 ranking{};
    int64 stack{};
    _e_client_label user_label{};
    _e_currency curreny_1{};
    int64 curreny_1_Cnt{};
    wstring curreny_1_name;
    int32 moneyAdd{};
    int64 moneyAdd_Cnt{};
    _e_currency curreny_2{};
    int64 curreny_2_Cnt{};
    wstring curreny_2_name;
    FIELDS(user_name, flag, ranking, stack, user_label, curreny_1, curreny_1_Cnt, curreny_1_name, moneyAdd,
           moneyAdd_Cnt, curreny_2, curreny_2_Cnt, curreny_2_name)
};

struct P_PNG_Rank_Change {
    wstring user_name;
    string flag;
    int32 ranking{};
    int64 stack{};
    _e_client_label user_label{};
    FIELDS(user_name, flag, ranking, stack, user_label)
};

// One level of a blind schedule, lasting interval seconds, or a break.
struct _s_blind {
    int32 dp_index{};
    int32 level{};
    int64 sb{};
    int64 bb{};
    int64 ante{};
    int32 interval{};
    bool break_time{};
    FIELDS(dp_index, level, sb, bb, ante, interval, break_time)
};

struct _s_level {
    int32 level{};
    int64 sb{};
    int64 bb{};
    int64 ante{};
    int32 interval{};
    int32 break_secs{};
    FIELDS(level, sb, bb, ante, interval, break_secs)
};

// One step of a multi-day tournament.
struct _s_tour_struct {
    int32 tour_no{};
    int64 start_time{};
    int64 prize_pool{};
    int64 buyin{};
    int64 fee{};
    wstring tour_name;
    bool is_final{};
    int32 step_depth{};
    FIELDS(tour_no, start_time, prize_pool, buyin, fee, tour_name, is_final, step_depth)
};

// One row of an automatic payout table: a place and its payout value.
struct _s_autopayout_step_2 {
    uint16 rank{};
    uint16 per_value{};
    FIELDS(rank, per_value)
};

struct _s_autopayout_step_1 {
    uint16 tam_no{};
    uint16 tam_enroll_start{};
    uint16 tam_enroll_end{};
    uint16 tam_order{};
    List<_s_autopayout_step_2> list;
    FIELDS(tam_no, tam_enroll_start, tam_enroll_end, tam_order, list)
};

struct _s_autopayout_main_step {
    int32 autopayout_no{};
    List<_s_autopayout_step_1> list;
    FIELDS(autopayout_no, list)
};

}  // namespace packets
