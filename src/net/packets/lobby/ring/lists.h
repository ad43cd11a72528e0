#pragma once

#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/shared/errors.h"

// The lobby's lists of ring games. Most are subscriptions: Start opens one or moves its window of rows,
// Change brings the rows, End closes it.
namespace packets {

struct P_Game_Option_List_INFO : Push<102, 1001> {
    List<P_Ring_Game_Option> _gameOptionList;
    FIELDS(_gameOptionList)
};

// Tables

// filter_hide is one of 1 nothing, 2 full tables, 4 empty tables, 8 both. The others are sets of bits:
// filter_player 1 nine seats, 2 six seats; filter_ofc, of open-face games, 1 pineapple, 2 progressive.
struct P_RingGame_Table_Info_Start_REQ : Request<102, 1101> {
    int32 s_idx{};
    int32 e_idx{};
    _e_si_no si_no{};
    uint8 filter_hide = 1;
    uint8 filter_player = 3;
    uint8 filter_ofc{};
    FIELDS(s_idx, e_idx, si_no, filter_hide, filter_player, filter_ofc)
};

struct P_RingGame_Table_Info_Start_RES : Reply<102, 1102> {
    _e_lcs_err_t errorCode{};
    int32 s_idx{};
    int32 e_idx{};
    _e_si_no si_no{};
    FIELDS(errorCode, s_idx, e_idx, si_no)
};

// total_cnt counts the rows of the whole list.
struct P_RingGame_Table_Change_INFO : Push<102, 1103> {
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    int32 recommend_table_no{};
    bool is_view_none{};
    int64 jackpot_prize{};
    List<_s_table_view_data> add_list;
    FIELDS(s_idx, e_idx, total_cnt, recommend_table_no, is_view_none, jackpot_prize, add_list)
};

struct P_RingGame_Table_Info_End_REQ : Request<102, 1104> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_RingGame_Table_Info_End_RES : Reply<102, 1105> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// The players at one table

struct P_RingGame_Table_detail_Info_Start_REQ : Request<102, 1111> {
    int32 table_no{};
    FIELDS(table_no)
};

struct P_RingGame_Table_detail_Info_Start_RES : Reply<102, 1112> {
    _e_lcs_err_t errorCode{};
    int32 table_no{};
    FIELDS(errorCode, table_no)
};

struct P_RingGame_Table_detail_Change_INFO : Push<102, 1113> {
    int32 table_no{};
    List<_s_table_view_user_data> list;
    FIELDS(table_no, list)
};

struct P_RingGame_Table_detail_Info_End_REQ : Request<102, 1114> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_RingGame_Table_detail_Info_End_RES : Reply<102, 1115> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// Groups of tables

struct P_RingGame_Group_Info_Start_REQ : Request<102, 1201> {
    int32 s_idx{};
    int32 e_idx{};
    _e_si_no si_no{};
    FIELDS(s_idx, e_idx, si_no)
};

struct P_RingGame_Group_Info_Start_RES : Reply<102, 1202> {
    _e_lcs_err_t errCd{};
    int32 s_idx{};
    int32 e_idx{};
    _e_si_no si_no{};
    FIELDS(errCd, s_idx, e_idx, si_no)
};

struct P_RingGame_Group_Change_INFO : Push<102, 1203> {
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    List<_s_p_group_view_data> add_list;
    FIELDS(s_idx, e_idx, total_cnt, add_list)
};

struct P_RingGame_Group_Info_End_REQ : Request<102, 1204> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_RingGame_Group_Info_End_RES : Reply<102, 1205> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// Without a subscription: the PC program and poker-chip tables

struct P_PC_Ver_RingGame_Table_Info_REQ : Request<102, 1221> {
    int32 gameOptinNo{};
    FIELDS(gameOptinNo)
};

struct P_PC_Ver_RingGame_Table_Info_RES : Reply<102, 1222> {
    _e_lcs_err_t errCd{};
    List<_s_pc_ver_table_list_info> datas;
    FIELDS(errCd, datas)
};

struct P_PC_Ver_RingGame_Table_Detail_Info_REQ : Request<102, 1223> {
    int32 table_no{};
    FIELDS(table_no)
};

struct P_PC_Ver_RingGame_Table_Detail_Info_RES : Reply<102, 1224> {
    int32 table_no{};
    List<_s_table_view_user_data> datas;
    FIELDS(table_no, datas)
};

struct P_Poker_Chip_RingGame_Table_Info_REQ : Request<102, 1231> {
    int32 gameOptinNo{};
    FIELDS(gameOptinNo)
};

// The list comes in several replies.
struct P_Poker_Chip_RingGame_Table_Info_RES : Reply<102, 1232> {
    _e_lcs_err_t errCd{};
    bool last{};
    List<_s_poker_chip_table_list_info> datas;
    FIELDS(errCd, last, datas)
};

struct P_Poker_Chip_RingGame_Table_Detail_Info_REQ : Request<102, 1233> {
    int32 table_no{};
    FIELDS(table_no)
};

struct P_Poker_Chip_RingGame_Table_Detail_Info_RES
    : SameFields<P_PC_Ver_RingGame_Table_Detail_Info_RES, Reply<102, 1234>> {};

// The games to recommend, by family, to players whose gold is below range_max_chip.
struct P_RingGame_Recommend_Config_INFO : Push<104, 1001> {
    struct Reco_Data {
        struct Section_Data {
            int64 range_max_chip{};
            int32 game_option_No{};
            int64 min_buyin{};
            int64 fee{};
            int64 sb{};
            int64 bb{};
            int32 max_seat{};
            wstring group_name;
            int32 gs_no{};
            int32 sng_tour_no{};
            int32 sng_table_no{};
            bool is_png{};
            int32 png_option_no{};
            int64 png_max_prize{};
            int32 sng_prize_rank{};
            int32 jackpot_prize_rate{};
            FIELDS(range_max_chip, game_option_No, min_buyin, fee, sb, bb, max_seat, group_name, gs_no,
                   sng_tour_no, sng_table_no, is_png, png_option_no, png_max_prize, sng_prize_rank,
                   jackpot_prize_rate)
        };

        _e_si_no si_no{};
        List<Section_Data> sectionDataList;
        FIELDS(si_no, sectionDataList)
    };

    List<Reco_Data> recoDataList;
    FIELDS(recoDataList)
};

}  // namespace packets
