#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/rankings.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Pick-and-go tournaments: the player buys entries of an option and is matched into a game whose prize
// multiplier is drawn. The views of one game are those of a sit-and-go.
namespace packets {

struct P_PNG_Lists_Start_REQ : Request<101, 3100> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_PNG_Lists_Start_RES : Reply<101, 3101> {
    _e_lcs_err_t errCd{};
    int64 reward{};
    _s_png_time_attack_info time_attack_info;
    List<_s_png_data> list_data;
    List<_s_png_top_spiner_top_data> list_top_data;
    List<_s_png_top_spiner_scheduler_data> weekly;
    List<_s_png_top_spiner_scheduler_data> monthly;
    FIELDS(errCd, reward, time_attack_info, list_data, list_top_data, weekly, monthly)
};

// cnt entries at once, with the insurance of the option, paid with a ticket.
struct P_PNG_Buyin_REQ : Request<101, 3102> {
    int32 png_option_no{};
    int32 cnt{};
    bool is_insurance{};
    bool is_ticket{};
    FIELDS(png_option_no, cnt, is_insurance, is_ticket)
};

struct P_PNG_Buyin_RES : Reply<101, 3103> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_PNG_Buyin_Limit_REQ : Request<101, 3106> {
    int64 buyin{};
    FIELDS(buyin)
};

struct P_PNG_Buyin_Limit_RES : Reply<101, 3107> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_PNG_Buyin_Ticket_Check_REQ : Request<101, 3124> {
    int32 option_no{};
    FIELDS(option_no)
};

// result is not 0 when the user holds a ticket for the option.
struct P_PNG_Buyin_Ticket_Check_RES : Reply<101, 3125> {
    _e_lcs_err_t errCd{};
    int32 option_no{};
    int32 result{};
    FIELDS(errCd, option_no, result)
};

struct P_PNG_MY_List_REQ : Request<101, 3126> {
    List<int32> png_list;
    FIELDS(png_list)
};

struct P_PNG_MY_List_RES : Reply<101, 3127> {
    List<_s_list_info> datas;
    FIELDS(datas)
};

// The multiplier that was drawn for a game, announced to everybody. list_data names its players.
struct P_PNG_Multiple_INFO : Push<101, 3116> {
    int32 multiple{};
    int32 gs_no{};
    int32 tour_no{};
    int32 table_no{};
    List<_s_multiple_info_data> list_data;
    FIELDS(multiple, gs_no, tour_no, table_no, list_data)
};

struct P_PNG_Detail_Start_REQ : SameFields<P_SNG_Detail_Start_REQ, Request<101, 3131>> {};

struct P_PNG_Detail_Start_RES : SameFields<P_SNG_Detail_Start_RES, Reply<101, 3132>> {};

struct P_PNG_Detail_Change_INFO : Push<101, 3133> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int32 rank{};
    P_PNG_Detail_Info data;
    FIELDS(errCd, tour_no, table_no, rank, data)
};

struct P_PNG_Detail_End_REQ : SameFields<P_SNG_Detail_End_REQ, Request<101, 3134>> {};

struct P_PNG_Detail_End_RES : SameFields<P_SNG_Detail_End_RES, Reply<101, 3135>> {};

struct P_PNG_Ranking_Start_REQ : SameFields<P_SNG_Ranking_Start_REQ, Request<101, 3151>> {};

struct P_PNG_Ranking_Start_RES : SameFields<P_SNG_Ranking_Start_RES, Reply<101, 3152>> {};

struct P_PNG_Ranking_Change_INFO : Push<101, 3153> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    List<P_PNG_Rank_Change> datas;
    FIELDS(errCd, tour_no, table_no, s_idx, e_idx, total_cnt, datas)
};

struct P_PNG_Ranking_End_REQ : SameFields<P_SNG_Ranking_End_REQ, Request<101, 3154>> {};

struct P_PNG_Ranking_End_RES : SameFields<P_SNG_Ranking_End_RES, Reply<101, 3155>> {};

struct P_PNG_Prize_Start_REQ : SameFields<P_SNG_Prize_Start_REQ, Request<101, 3141>> {};

struct P_PNG_Prize_Start_RES : SameFields<P_SNG_Prize_Start_RES, Reply<101, 3142>> {};

struct P_PNG_Prize_Change_INFO : SameFields<P_SNG_Prize_Change_INFO, Push<101, 3143>> {};

struct P_PNG_Prize_End_REQ : SameFields<P_SNG_Prize_End_REQ, Request<101, 3144>> {};

struct P_PNG_Prize_End_RES : SameFields<P_SNG_Prize_End_RES, Reply<101, 3145>> {};

struct P_PNG_Blinds_REQ : Request<101, 3161> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_PNG_Blinds_RES : SameFields<P_SNG_Blinds_RES, Reply<101, 3162>> {};

// Time attack: an event against the clock, with its reward.
struct P_PNG_Time_Attack_Info_REQ : Request<101, 3110> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_PNG_Time_Attack_Info_RES : Reply<101, 3111> {
    _e_lcs_err_t errCd{};
    _s_png_time_attack_info time_attack_info;
    List<_s_png_time_attack_data> time_attack_datas;
    List<_s_png_time_attack_rankpoint_info> time_attack_rankpoint_datas;
    FIELDS(errCd, time_attack_info, time_attack_datas, time_attack_rankpoint_datas)
};

struct P_PNG_Time_Attack_Start_REQ : Request<101, 3112> {
    int32 time_attack_unique_no{};
    FIELDS(time_attack_unique_no)
};

struct P_PNG_Time_Attack_Start_RES : Reply<101, 3113> {
    _e_lcs_err_t errCd{};
    _s_png_time_attack_info time_attack_info;
    FIELDS(errCd, time_attack_info)
};

struct P_PNG_Time_Attack_Reward_REQ : Request<101, 3114> {
    int32 time_attack_unique_no{};
    FIELDS(time_attack_unique_no)
};

struct P_PNG_Time_Attack_Reward_RES : Reply<101, 3115> {
    _e_lcs_err_t errCd{};
    int64 before_gold{};
    int64 cur_gold{};
    FIELDS(errCd, before_gold, cur_gold)
};

// The ranking of players over a schedule. The reply only confirms; the rows come in one of the two pushes,
// while the schedule runs and after its end.
struct P_PNG_Top_Spiner_REQ : Request<101, 3120> {
    int32 type{};
    int32 schedul_no{};
    int32 progress{};
    int32 page{};
    FIELDS(type, schedul_no, progress, page)
};

struct P_PNG_Top_Spiner_RES : Reply<101, 3121> {
    _e_lcs_err_t errCd{};
    int32 type{};
    int32 schedul_no{};
    int32 page{};
    FIELDS(errCd, type, schedul_no, page)
};

struct P_PNG_Top_Spiner_Live_INFO : Push<101, 3122> {
    List<_s_png_top_spiner_live_data> datas;
    FIELDS(datas)
};

struct P_PNG_Top_Spiner_END_INFO : Push<101, 3123> {
    List<_s_png_top_spiner_end_data> datas;
    FIELDS(datas)
};

}  // namespace packets
