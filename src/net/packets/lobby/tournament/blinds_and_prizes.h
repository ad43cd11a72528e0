#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Blind levels, prize table and final ranking of a tournament.
namespace packets {

struct P_MTT_Blinds_Start_REQ : Request<101, 1071> {
    int32 tour_no{};
    FIELDS(tour_no)
};

// pause_blind_level is where a tournament of several days stops for the day.
struct P_MTT_Blinds_Start_RES : Reply<101, 1072> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 pause_blind_level{};
    int32 step_depth{};
    List<_s_blind> lists;
    FIELDS(errCd, tour_no, pause_blind_level, step_depth, lists)
};

// The standard levels of a speed and game kind. The client never asks.
struct P_MTT_Blind_Structure_REQ : Request<101, 2161> {
    int32 game_speed{};
    uint16 si_no{};
    FIELDS(game_speed, si_no)
};

struct P_MTT_Blind_Structure_RES : Reply<101, 2162> {
    _e_lcs_err_t errCd{};
    _e_bliend_up_speed game_speed{};
    _e_si_no si_no{};
    List<_s_blind> listdata;
    FIELDS(errCd, game_speed, si_no, listdata)
};

struct P_MTT_Prize_Start_REQ : Request<101, 1091> {
    int32 tour_no{};
    int32 s_idx{};
    int32 e_idx{};
    FIELDS(tour_no, s_idx, e_idx)
};

// prize_question_mark is a payout in percent, shown behind a hint mark unless it is 0.
struct P_MTT_Prize_Start_RES : Reply<101, 1092> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 prize_question_mark{};
    FIELDS(errCd, tour_no, prize_question_mark)
};

// title and desc stand on the page of a live event and of a stage that is not the last; the latter goes on in
// target_tour_no. item_datas are prizes other than money.
struct P_MTT_Prize_Change_INFO : Push<101, 1093> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    int64 prize_pool{};
    int64 bounty_prize_pool{};
    bool is_p_bounty{};
    bool live_event_payout{};
    wstring title;
    wstring desc;
    int32 target_tour_no{};
    wstring target_tour_name;
    bool is_multi_tour{};
    bool is_final_tour{};
    bool is_item{};
    List<_s_prize_info> datas;
    List<_s_mtt_itme_data> item_datas;
    FIELDS(errCd, tour_no, table_no, s_idx, e_idx, total_cnt, prize_pool, bounty_prize_pool, is_p_bounty,
           live_event_payout, title, desc, target_tour_no, target_tour_name, is_multi_tour, is_final_tour,
           is_item, datas, item_datas)
};

struct P_MTT_Prize_End_REQ : Request<101, 1094> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_Prize_End_RES : Reply<101, 1095> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

// The client never asks for the next two.
struct P_Result_Rank_REQ : Request<101, 2121> {
    int32 tour_no{};
    int32 table_no{};
    int32 s_idx{};
    int32 e_idx{};
    FIELDS(tour_no, table_no, s_idx, e_idx)
};

struct P_Result_Rank_RES : Reply<101, 2122> {
    int32 s_idx{};
    int32 e_idx{};
    int32 my_rank{};
    int64 my_stack{};
    List<P_MTT_InGame_Rank_Change> rankChangeList;
    FIELDS(s_idx, e_idx, my_rank, my_stack, rankChangeList)
};

struct P_Prize_AutoPayOut_REQ : Request<101, 2101> {
    int32 autopayout_no{};
    FIELDS(autopayout_no)
};

struct P_Prize_AutoPayOut_RES : Reply<101, 2102> {
    _e_lcs_err_t errCd{};
    int32 autopayout_no{};
    List<_s_autopayout_step_1> list;
    FIELDS(errCd, autopayout_no, list)
};

}  // namespace packets
