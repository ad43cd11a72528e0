/*
 * Defines the messages that keep an open tournament view up to date, all in group 101. Each view
 * is a block of five consecutive numbers: a request opens it, a reply answers, pushes bring
 * changes, and a second request with its own reply ends it; the older page, for example, runs from
 * 1031 to 1035. The pages and the player's own view get their first data in the reply, while the
 * ranking, the table list and the single table get only a confirmation there and their rows by
 * push.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// The live views of one tournament: its page in the lobby in an older and a newer (KRV) form, what a player
// in it sees, the ranking, the running tables and the players at one of them.
namespace packets {

struct P_MTT_Detail_Info_REQ : Request<101, 1031> {
    int32 tour_no{};
    FIELDS(tour_no)
};

// Carries both halves of the page: detailData comes only here, while detail_updateData has the
// same type as the later pushes, so one routine can apply both.
struct P_MTT_Detail_Info_RES : Reply<101, 1032> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    P_MTT_Lobby_Detail_Data detailData;
    P_MTT_Lobby_Detail_Update_Data detail_updateData;
    FIELDS(errCd, tour_no, detailData, detail_updateData)
};

struct P_MTT_Detail_Change_INFO : Push<101, 1033> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    P_MTT_Lobby_Detail_Update_Data detailChange;
    FIELDS(errCd, tour_no, detailChange)
};

// Ends the block at 1035. The next numbers in group 101, 1036 and 1037, belong to the registration
// limit messages.
struct P_MTT_Detail_Info_End_REQ : Request<101, 1034> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_Detail_Info_End_RES : Reply<101, 1035> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

// The newer form names no tournament in what it sends: it belongs to the page that is open.
struct P_MTT_KRV_Detail_Info_REQ : Request<101, 3011> {
    int32 tour_no{};
    FIELDS(tour_no)
};

// Unlike the older reply, this one holds base data only; the changing part has a type of its own
// and comes with push 3013.
struct P_MTT_KRV_Detail_Info_RES : Reply<101, 3012> {
    _e_lcs_err_t errCd{};
    _s_mtt_krv_lobby_detail_base_data data;
    FIELDS(errCd, data)
};

// With neither tour_no nor errCd, a late push for a page just left looks the same as one for the
// page now open.
struct P_MTT_KRV_Detail_Change_INFO : Push<101, 3013> {
    _s_mtt_krv_lobby_detail_update_data data;
    FIELDS(data)
};

struct P_MTT_KRV_Detail_Info_End_REQ : Request<101, 3014> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_KRV_Detail_Info_End_RES : Reply<101, 3015> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

// entry_no counts the re-entries of the user, from 1.
struct P_MTT_InGame_Info_REQ : Request<101, 1041> {
    int32 tour_no{};
    bool is_club{};
    int8 entry_no{};
    FIELDS(tour_no, is_club, entry_no)
};

// Neither is_club nor entry_no comes back, so the reply alone does not tell which entry was asked
// for.
struct P_MTT_InGame_Info_RES : Reply<101, 1042> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    P_MTT_InGame_Detail_Data InGame_Detail_Info;
    P_MTT_InGame_Detail_Update_Data InGame_Detail_update_Info;
    FIELDS(errCd, tour_no, InGame_Detail_Info, InGame_Detail_update_Info)
};

struct P_MTT_InGame_Change_INFO : Push<101, 1043> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    P_MTT_InGame_Detail_Update_Data InGame_Detail_update_Info;
    FIELDS(errCd, tour_no, InGame_Detail_update_Info)
};

struct P_MTT_InGame_Info_End_REQ : Request<101, 1044> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_InGame_Info_End_RES : Reply<101, 1045> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

struct P_MTT_InGame_Ranking_REQ : Request<101, 1051> {
    int32 tour_no{};
    int32 s_idx{};
    int32 e_idx{};
    bool is_club{};
    FIELDS(tour_no, s_idx, e_idx, is_club)
};

struct P_MTT_InGame_Ranking_RES : Reply<101, 1052> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

// Brings the rows that reply 1052 leaves out. It repeats s_idx and e_idx, so the rows can be
// matched to the range that was requested.
struct P_MTT_InGame_Ranking_Change_INFO : Push<101, 1053> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    P_MTT_InGame_Ranking_Change _Ranking_Detail_Info;
    bool is_abnormally{};
    bool is_multi_day_tour{};
    int32 avgerage{};
    int32 largest{};
    int32 smallest{};
    int64 cur_bb{};
    FIELDS(errCd, tour_no, s_idx, e_idx, total_cnt, _Ranking_Detail_Info, is_abnormally, is_multi_day_tour,
           avgerage, largest, smallest, cur_bb)
};

// Names no range, only the tournament.
struct P_MTT_InGame_Ranking_End_REQ : Request<101, 1054> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_InGame_Ranking_End_RES : Reply<101, 1055> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

struct P_MTT_InGame_Tables_REQ : Request<101, 1061> {
    int32 tour_no{};
    int32 s_idx{};
    int32 e_idx{};
    FIELDS(tour_no, s_idx, e_idx)
};

struct P_MTT_InGame_Tables_RES : Reply<101, 1062> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

// datas goes through SignedCount, as in the lobby lists, while the players in push 1113 are a
// plain list. The wrapper is part of the message format and must stay.
struct P_MTT_InGame_Tables_Change_INFO : Push<101, 1063> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    int64 cur_bb{};
    List<P_MTT_Table_Change> datas;
    FIELDS(errCd, tour_no, s_idx, e_idx, total_cnt, cur_bb, SignedCount(datas))
};

struct P_MTT_InGame_Tables_End_REQ : Request<101, 1064> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_InGame_Tables_End_RES : Reply<101, 1065> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    FIELDS(errCd, tour_no)
};

struct P_MTT_InGame_Tables_Detail_REQ : Request<101, 1111> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_MTT_InGame_Tables_Detail_RES : Reply<101, 1112> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

struct P_MTT_InGame_Tables_Detail_Change_INFO : Push<101, 1113> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int64 cur_bb{};
    List<P_Table_user_info> datas;
    FIELDS(errCd, tour_no, table_no, cur_bb, datas)
};

// Needs table_no as well, because this view is opened for one table and not for the whole
// tournament.
struct P_MTT_InGame_Tables_Detail_End_REQ : Request<101, 1114> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_MTT_InGame_Tables_Detail_End_RES : Reply<101, 1115> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

}  // namespace packets
