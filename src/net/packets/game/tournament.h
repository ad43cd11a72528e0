#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// A tournament at one of its tables: state, levels and the player's result.
namespace packets {

namespace tour {

ENUM(_e_buyin_type, uint8, all = 0, gold = 11, ticket = 13, poker_chip = 18)

ENUM(e_notice_type, int8, none = 0, game_start = 1, HFH_start = 2, HFH_end = 3, LR_end = 4, table_move = 5,
     Rebuy_end = 6, game_end = 7, wait_already_started = 8, wait_next_blind = 9, wait_end = 10,
     pause_invoke_start = 11, pause_invoke_end = 12, in_the_money = 13, final_table_shuffle = 14)

}  // namespace tour

struct P_TGM_State_Info : Push<31, 1001> {
    tour::_e_state state{};
    FIELDS(state)
};

// The countdown to the start.
struct P_TGM_GameStart_NOTI : Push<31, 1011> {
    bool isStart{};
    int32 _remain_secs{};
    tour::_e_state tour_state{};
    bool is_wait_Start{};
    FIELDS(isStart, _remain_secs, tour_state, is_wait_Start)
};

struct P_TGM_Notice_NOTI : Push<31, 1012> {
    int32 _tournament_id{};
    tour::e_notice_type _code{};
    int64 param1{};
    FIELDS(_tournament_id, _code, param1)
};

// The blind level now and next.
struct P_TGM_Level_NOTI : Push<31, 1013> {
    struct _s_level {
        int32 _curLevel{};
        int64 _curSB{};
        int64 _curBB{};
        int64 _curAnte{};
        int64 _curInterval{};
        int64 curBlindInterval{};
        int32 _nextLevel{};
        int64 _nextSB{};
        int64 _nextBB{};
        int64 _nextAnte{};
        int64 _nextInterval{};
        bool nextIsBreakTime{};
        FIELDS(_curLevel, _curSB, _curBB, _curAnte, _curInterval, curBlindInterval, _nextLevel, _nextSB,
               _nextBB, _nextAnte, _nextInterval, nextIsBreakTime)
    };

    _s_level _levelInfo;
    int32 _tour_no{};
    FIELDS(_levelInfo, _tour_no)
};

struct P_TGM_BreakTime_NOTI : Push<31, 1014> {
    struct _s_break_time_info {
        int32 breakTime{};
        FIELDS(breakTime)
    };

    _s_break_time_info _info;
    FIELDS(_info)
};

struct P_TGM_Player_Info : Push<31, 1021> {
    int32 reg_players{};
    int32 remain_players{};
    FIELDS(reg_players, remain_players)
};

struct P_TGM_Tour_Data_Info : Push<31, 1031> {
    int64 buyin{};
    int64 prize_guarantee{};
    int64 fee{};
    bool is_holdem_pub{};
    wstring tour_name;
    int32 mtt_sit_out_block_lv{};
    FIELDS(buyin, prize_guarantee, fee, is_holdem_pub, tour_name, mtt_sit_out_block_lv)
};

// The bounties on the seated players.
struct P_TGM_Bounty_Chip_Info : Push<31, 1032> {
    struct P_TGM_Bounty_Chip_info_Data {
        int8 seatIdx{};
        int64 user_no{};
        int64 player_title_bounty_chip{};
        FIELDS(seatIdx, user_no, player_title_bounty_chip)
    };

    int32 table_no{};
    List<P_TGM_Bounty_Chip_info_Data> list_data;
    FIELDS(table_no, list_data)
};

struct P_TGM_Rank_INFO : Push<31, 1092> {
    int32 rank{};
    FIELDS(rank)
};

struct P_TGM_Enter_Final_Table_INFO : Push<31, 1101> {
    NESTED_ENUM(Event_t, uint8, none = 0, table_enter = 1, stage_start = 2)

    Event_t event_ty{};
    bool is_seat_shuffle{};
    FIELDS(event_ty, is_seat_shuffle)
};

// How often the player has sat out, and how often is allowed.
struct P_TGM_Mtt_Sit_Out_Block_CNT_INFO : Push<31, 1102> {
    int32 cur_cnt{};
    int32 max_cnt{};
    FIELDS(cur_cnt, max_cnt)
};

// The player's place and prizes. total_preys_count may differ from the length of preys.
struct P_TGM_Reward_NOTI : Push<31, 1091> {
    // A player whom this one knocked out.
    struct user_info {
        int64 user_no{};
        wstring nickname;
        string img;
        int64 bounty_chip{};
        int32 entry_no{};
        _e_client_label user_label{};
        string flag;
        FIELDS(user_no, nickname, img, bounty_chip, entry_no, user_label, flag)
    };

    wstring tournament_name;
    int32 rank{};
    int32 club_no{};
    _e_currency first_type{};
    int64 first_amount{};
    wstring first_name;
    _e_currency second_type{};
    int64 second_amount{};
    wstring second_name;
    _e_currency added_type{};
    int64 added_amount{};
    wstring winning_hand;
    bool is_live_event_prize{};
    wstring live_event_prize_title;
    int8 re_entry_cnt{};
    int8 entry_no{};
    int64 buyin{};
    int64 fee{};
    int64 start_game_chip{};
    tour::_e_buyin_type buyin_type{};
    bool isEnableDoubleBuyin{};
    bool is_abnormally{};
    bool is_bubble_protection{};
    bool is_bubble_protection_tour{};
    int16 total_preys_count{};
    List<user_info> preys;
    int64 rank_board_before_point{};
    int64 rank_board_current_point{};
    bool is_holdem_pub{};
    wstring holdem_pub_ticket_name;
    int32 holdem_pub_ticket_cnt{};
    int32 item_category_1{};
    wstring item_name_1;
    int32 item_img_code_1{};
    int32 item_lv_1{};
    int32 item_category_2{};
    wstring item_name_2;
    int32 item_img_code_2{};
    int32 item_lv_2{};
    bool is_png_insurance{};
    bool is_png_png_ticket{};
    int32 png_ta_point{};
    int32 png_ta_point_cur{};
    int32 png_ta_point_max{};
    _e_currency bounty_type{};
    int64 win_bounty_prize{};
    int64 bounty_prize{};
    bool is_mtt_end{};
    _e_client_label user_label{};
    FIELDS(tournament_name, rank, club_no, first_type, first_amount, first_name, second_type, second_amount,
           second_name, added_type, added_amount, winning_hand, is_live_event_prize, live_event_prize_title,
           re_entry_cnt, entry_no, buyin, fee, start_game_chip, buyin_type, isEnableDoubleBuyin,
           is_abnormally, is_bubble_protection, is_bubble_protection_tour, total_preys_count, preys,
           rank_board_before_point, rank_board_current_point, is_holdem_pub, holdem_pub_ticket_name,
           holdem_pub_ticket_cnt, item_category_1, item_name_1, item_img_code_1, item_lv_1, item_category_2,
           item_name_2, item_img_code_2, item_lv_2, is_png_insurance, is_png_png_ticket, png_ta_point,
           png_ta_point_cur, png_ta_point_max, bounty_type, win_bounty_prize, bounty_prize, is_mtt_end,
           user_label)
};

// One line of the standings.
struct MTT_InGame_Rank_Change {
    // The prize of the place, in up to two currencies.
    struct PrizeData {
        int32 ranking{};
        _e_currency curreny_1{};
        int64 curreny_1_Cnt{};
        wstring curreny_1_name;
        int32 moneyAdd{};
        int64 moneyAdd_Cnt{};
        _e_currency curreny_2{};
        int64 curreny_2_Cnt{};
        wstring curreny_2_name;
        FIELDS(ranking, curreny_1, curreny_1_Cnt, curreny_1_name, moneyAdd, moneyAdd_Cnt, curreny_2,
               curreny_2_Cnt, curreny_2_name)
    };

    wstring user_name;
    int64 user_no{};
    uint8 seatIdx{};
    string flag;
    int32 ranking{};
    int64 stack{};
    PrizeData prize_data;
    uint8 entry_no{};
    int64 bounty_cnt{};
    _e_client_label user_label{};
    FIELDS(user_name, user_no, seatIdx, flag, ranking, stack, prize_data, entry_no, bounty_cnt, user_label)
};

struct P_TGM_Break_Time_Info_REQ : Request<31, 1340> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_TGM_Break_Time_Info_RES : Reply<31, 1341> {
    _e_gcs_err_t errCd{};
    int32 table_no{};
    List<MTT_InGame_Rank_Change> rank_list_data;
    List<MTT_InGame_Rank_Change> table_list_data;
    FIELDS(errCd, table_no, rank_list_data, table_list_data)
};

}  // namespace packets
