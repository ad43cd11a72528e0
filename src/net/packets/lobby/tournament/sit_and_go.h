/*
 * Declares the packets for four live views of sit-and-goes (list, detail, ranking and prizes) and
 * one plain query for blinds. A live view opens with a Start request, whose reply carries the
 * result code but no rows; the content comes in Change_INFO pushes until an End request closes the
 * view. Within a view the five packet numbers run in that order, as 2091 to 2095 for the list.
 * Blinds have only a request and a reply, 2061 and 2062.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Sit-and-go tournaments, which play at one table: their live list, and the live views of one of them.
namespace packets {

// Bit sets: buyin up to 100, up to 500, up to 5,000, above; tour_game_type hold'em, Omaha. tournament_list
// names those that the user is registered for.
struct P_SNG_List_Start_REQ : Request<101, 2091> {
    int32 s_idx{};
    int32 e_idx{};
    // 15 is 1 + 2 + 4 + 8, so all four buy-in bands are selected unless the caller clears some
    // bits.
    uint8 buyin = 15;
    // 3 is 1 + 2, so both hold'em and Omaha are selected by default.
    uint8 tour_game_type = 3;
    List<int32> tournament_list;
    FIELDS(s_idx, e_idx, buyin, tour_game_type, tournament_list)
};

struct P_SNG_List_Start_RES : Reply<101, 2092> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// A push answers no particular request, so it carries its own result code and the range that its
// rows belong to.
struct P_SNG_List_Change_INFO : Push<101, 2093> {
    _e_lcs_err_t errCd{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    bool is_view_none{};
    List<_s_list_info> datas;
    FIELDS(errCd, s_idx, e_idx, total_cnt, is_view_none, datas)
};

// Has no fields, so it cannot pick one list among several; the End requests of the other views
// name a tournament and a table.
struct P_SNG_List_End_REQ : Request<101, 2094> {
    FIELDS()
};

struct P_SNG_List_End_RES : Reply<101, 2095> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_SNG_Detail_Start_REQ : Request<101, 2081> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_SNG_Detail_Start_RES : Reply<101, 2082> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

// Unlike the other pushes it has no index range, as it holds one record and one rank instead of
// rows.
struct P_SNG_Detail_Change_INFO : Push<101, 2083> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int32 rank{};
    P_SNG_Detail_Info data;
    FIELDS(errCd, tour_no, table_no, rank, data)
};

struct P_SNG_Detail_End_REQ : Request<101, 2084> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_SNG_Detail_End_RES : Reply<101, 2085> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

struct P_SNG_Ranking_Start_REQ : Request<101, 2051> {
    int32 tour_no{};
    int32 table_no{};
    int32 s_idx{};
    int32 e_idx{};
    bool is_club{};
    FIELDS(tour_no, table_no, s_idx, e_idx, is_club)
};

struct P_SNG_Ranking_Start_RES : Reply<101, 2052> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

struct P_SNG_Ranking_Change_INFO : Push<101, 2053> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    List<P_SNG_Rank_Change> datas;
    FIELDS(errCd, tour_no, table_no, s_idx, e_idx, total_cnt, datas)
};

// Names only the tournament and table, so a view is ended without repeating the range or the
// is_club value it was started with.
struct P_SNG_Ranking_End_REQ : Request<101, 2054> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_SNG_Ranking_End_RES : Reply<101, 2055> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

struct P_SNG_Prize_Start_REQ : Request<101, 2071> {
    int32 tour_no{};
    int32 table_no{};
    int32 s_idx{};
    int32 e_idx{};
    FIELDS(tour_no, table_no, s_idx, e_idx)
};

struct P_SNG_Prize_Start_RES : Reply<101, 2072> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

struct P_SNG_Prize_Change_INFO : Push<101, 2073> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    // 64 bits wide, so a pool may exceed 2,147,483,647, the limit of the int32 fields around it.
    int64 prize_pool{};
    List<_s_prize_info> datas;
    FIELDS(errCd, tour_no, table_no, s_idx, e_idx, total_cnt, prize_pool, datas)
};

struct P_SNG_Prize_End_REQ : Request<101, 2074> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_SNG_Prize_End_RES : Reply<101, 2075> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

struct P_SNG_Blinds_REQ : Request<101, 2061> {
    int32 tour_no{};
    int32 table_no{};
    int32 game_option_no{};
    FIELDS(tour_no, table_no, game_option_no)
};

// The rows come in the reply itself, with no push to wait for and nothing to end. game_option_no
// is not echoed, so a caller that needs it must keep it from the request.
struct P_SNG_Blinds_RES : Reply<101, 2062> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    List<_s_blind> datas;
    FIELDS(errCd, tour_no, table_no, datas)
};

}  // namespace packets
