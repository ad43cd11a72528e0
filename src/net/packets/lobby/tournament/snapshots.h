#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Whole lists, asked for once. They may arrive in several replies: each carries a part, and the list is
// complete with the one whose "last" flag is set.
namespace packets {

struct P_MTT_KRV_Lists_Start_REQ : Request<101, 3000> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_KRV_Lists_Start_RES : Reply<101, 3001> {
    _e_lcs_err_t errCd{};
    bool last{};
    List<_s_mtt_list_info> datas;
    FIELDS(errCd, last, datas)
};

// mtt_list names the tournaments that the user is registered for.
struct P_MTT_KRV_MY_Lists_Start_REQ : Request<101, 3002> {
    List<int32> mtt_list;
    FIELDS(mtt_list)
};

struct P_MTT_KRV_MY_Lists_Start_RES : Reply<101, 3003> {
    _e_lcs_err_t errCd{};
    bool last{};
    List<_s_mtt_my_list_info> datas;
    FIELDS(errCd, last, datas)
};

struct P_MTT_KRV_Result_Lists_Start_REQ : Request<101, 3004> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_KRV_Result_Lists_Start_RES : Reply<101, 3005> {
    _e_lcs_err_t errCd{};
    bool result_list_last{};
    List<_s_mtt_list_result_info> datas;
    FIELDS(errCd, result_list_last, datas)
};

// The same for tournaments paid in poker chips.
struct P_MTT_KRV_Poker_Chip_Lists_Start_REQ : SameFields<P_MTT_KRV_Lists_Start_REQ, Request<101, 3190>> {};

struct P_MTT_KRV_Poker_Chip_Lists_Start_RES : SameFields<P_MTT_KRV_Lists_Start_RES, Reply<101, 3191>> {};

struct P_MTT_KRV_Poker_Chip_MY_Lists_Start_REQ
    : SameFields<P_MTT_KRV_MY_Lists_Start_REQ, Request<101, 3192>> {};

struct P_MTT_KRV_Poker_Chip_MY_Lists_Start_RES : SameFields<P_MTT_KRV_MY_Lists_Start_RES, Reply<101, 3193>> {
};

struct P_MTT_KRV_Poker_Chip_Result_Lists_Start_REQ
    : SameFields<P_MTT_KRV_Result_Lists_Start_REQ, Request<101, 3194>> {};

struct P_MTT_KRV_Poker_Chip_Result_Lists_Start_RES
    : SameFields<P_MTT_KRV_Result_Lists_Start_RES, Reply<101, 3195>> {};

// The user's sit-and-goes, in one reply.
struct P_MTT_KRV_MY_SNG_Lists_Start_REQ : Request<101, 3021> {
    List<int32> sng_list;
    FIELDS(sng_list)
};

struct P_MTT_KRV_MY_SNG_Lists_Start_RES : Reply<101, 3022> {
    List<_s_list_info> datas;
    FIELDS(datas)
};

// For the PC lobby: tournaments shown at its top, bookmarked ones, and the tables of a buy-in with their
// players.
struct P_MTT_KRV_PC_Ver_Top_Lists_Start_REQ : Request<101, 3006> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_KRV_PC_Ver_Top_Lists_Start_RES : Reply<101, 3007> {
    _e_lcs_err_t errCd{};
    List<_s_pc_ver_lobby_mtt_info> datas;
    FIELDS(errCd, datas)
};

struct P_PC_Ver_MTT_BookMark_REQ : Request<101, 3175> {
    List<int32> tour_list;
    FIELDS(tour_list)
};

struct P_PC_Ver_MTT_BookMark_RES : Reply<101, 3176> {
    _e_lcs_err_t errCd{};
    bool last{};
    List<_s_mtt_list_pc_ver_info> datas;
    FIELDS(errCd, last, datas)
};

struct P_PC_Ver_SNG_Table_Info_REQ : Request<101, 3171> {
    int64 buyin{};
    FIELDS(buyin)
};

struct P_PC_Ver_SNG_Table_Info_RES : Reply<101, 3172> {
    _e_lcs_err_t errCd{};
    List<_s_pc_ver_table_list_info> datas;
    FIELDS(errCd, datas)
};

struct P_PC_Ver_PNG_Table_Info_REQ : SameFields<P_PC_Ver_SNG_Table_Info_REQ, Request<101, 3173>> {};

struct P_PC_Ver_PNG_Table_Info_RES : SameFields<P_PC_Ver_SNG_Table_Info_RES, Reply<101, 3174>> {};

struct P_PC_Ver_SNG_Table_Detail_Info_REQ : Request<101, 3201> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_PC_Ver_SNG_Table_Detail_Info_RES : Reply<101, 3202> {
    int32 tour_no{};
    int32 table_no{};
    List<_s_table_view_user_data> datas;
    FIELDS(tour_no, table_no, datas)
};

struct P_PC_Ver_PNG_Table_Detail_Info_REQ
    : SameFields<P_PC_Ver_SNG_Table_Detail_Info_REQ, Request<101, 3203>> {};

struct P_PC_Ver_PNG_Table_Detail_Info_RES : SameFields<P_PC_Ver_SNG_Table_Detail_Info_RES, Reply<101, 3204>> {
};

}  // namespace packets
