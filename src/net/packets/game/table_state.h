#pragma once

#include "net/packets/game/records.h"

// The table's options and its whole state.
namespace packets {

// COG_ names groups of states.
FLAGS(_e_table_state_t, uint32, CO_STATE_NONE = 0, CO_STATE_START_TIME = 1, CO_STATE_ANTE = 2,
      CO_STATE_BLIND = 4, CO_STATE_BET_FIRST = 8, CO_STATE_BET_SECOND = 16, CO_STATE_BET_THIRD = 32,
      CO_STATE_BET_LAST = 64, CO_STATE_BBC = 128, CO_STATE_RIT_PROPOSE_BBC = 256,
      CO_STATE_RIT_CONFIRM_BBC = 512, CO_STATE_RIT_PROPOSE = 4096, CO_STATE_RIT_CONFIRM = 8192,
      CO_STATE_AII_PROPOSE = 16384, CO_STATE_SHOW = 32768, CO_STATE_END = 65536, CO_STATE_STRADDLE = 131072,
      COG_STATE_SELECT = 120, COG_STATE_RIT = 12288, COG_STATE_RIT_BBC = 768)

// SDG_ names groups of states.
FLAGS(_e_seat_state_t, uint32, SD_VIEWER = 1, SD_SITDOWN = 16, SD_SITReserve = 32, SD_SITOUT = 64,
      SD_SITPLAY = 128, SDG_PLAYER = 128, SDG_SEAT = 240, SDG_ALLUSER = 241)

// What stays fixed while the table lives. view_only_bits is 1 where the client may only watch.
struct P_Option_INFO : Push<21, 1101> {
    tour::_e_tour_type tour_type{};
    _e_si_no si_no{};
    int32 game_option_no{};
    _e_game_limit _enum_gameLimitTy{};
    _e_game_option _enum_gameOptionTy{};
    int64 _long_SBlindChip{};
    int64 _long_BBlindChip{};
    int64 _long_AnteChip{};
    int64 _long_buyinMinChip{};
    int64 _long_buyinMaxChip{};
    bool exit_penalty{};
    int64 chip_down_min{};
    int64 chip_down_max{};
    int64 bingo_max_prize{};
    bool is_p_bounty{};
    int32 view_only_bits{};
    FIELDS(tour_type, si_no, game_option_no, _enum_gameLimitTy, _enum_gameOptionTy, _long_SBlindChip,
           _long_BBlindChip, _long_AnteChip, _long_buyinMinChip, _long_buyinMaxChip, exit_penalty,
           chip_down_min, chip_down_max, bingo_max_prize, is_p_bounty, view_only_bits)
};

// The whole table, sent when the client enters or returns. png_ belongs to pick-and-go tournaments; f_t_img
// is the picture of a final table.
struct P_Table_Data_INFO : Push<21, 1111> {
    // straddle_type: 1 a straddle, 2 all-in without looking.
    struct SEAT_DATA {
        uint8 byte_seatIdx{};
        bool isParticipate{};
        _e_seat_state_t uint_seatState{};
        P_User_Data userData;
        P_PCard rPCard;
        _e_select_flag lastBtnFlags{};
        int64 sumBuyin_of_tableSession{};
        int64 winLoss_of_tableSession{};
        _e_pkhand handResultHi{};
        bool is_png_insurance{};
        int64 player_title_bounty_chip{};
        int64 player_bbc_chip{};
        bool is_straddle_reserv{};
        int32 straddle_type{};
        int64 straddle_account{};
        FIELDS(byte_seatIdx, isParticipate, uint_seatState, userData, rPCard, lastBtnFlags,
               sumBuyin_of_tableSession, winLoss_of_tableSession, handResultHi, is_png_insurance,
               player_title_bounty_chip, player_bbc_chip, is_straddle_reserv, straddle_type, straddle_account)
    };

    _e_table_state_t tableState{};
    uint8 dealerSeatIdx{};
    uint8 sblindSeatIdx{};
    uint8 bblindSeatIdx{};
    P_Time_Data rTD;
    P_BCard rBCard;
    P_TablePot rPot;
    List<SEAT_DATA> seatDataList;
    bool club_isStarted{};
    int32 club_remainTime{};
    int32 png_multiple{};
    int64 png_total_prize{};
    bool png_is_start{};
    int32 png_option_no{};
    int32 png_jackpot_multiple{};
    int32 png_jackpot_spin_level{};
    int32 png_spin_cnt{};
    int64 png_buyin{};
    List<_s_bingo_board_config> bingo_board_config_list;
    int32 remain_try_limit_count{};
    int32 remain_reset_enable_count{};
    bool reset_reserve{};
    List<int64> chip_down_info_list;
    bool is_p_bounty{};
    bool is_rit_result_app_front{};
    int32 f_t_img{};
    FIELDS(tableState, dealerSeatIdx, sblindSeatIdx, bblindSeatIdx, rTD, rBCard, rPot, seatDataList,
           club_isStarted, club_remainTime, png_multiple, png_total_prize, png_is_start, png_option_no,
           png_jackpot_multiple, png_jackpot_spin_level, png_spin_cnt, png_buyin, bingo_board_config_list,
           remain_try_limit_count, remain_reset_enable_count, reset_reserve, chip_down_info_list, is_p_bounty,
           is_rit_result_app_front, f_t_img)
};

struct P_Table_State_INFO : Push<21, 2001> {
    _e_table_state_t _uint_tableState{};
    FIELDS(_uint_tableState)
};

struct P_Dealer_Seat_INFO : Push<21, 2011> {
    uint8 _byte_dealerSeatIdx{};
    FIELDS(_byte_dealerSeatIdx)
};

ENUM(_e_blind_type, uint8, NONE = 0, SMALL = 1, BIG = 2, POST = 3)

// The seat is the small or big blind, or must post.
struct P_Blind_Seat_INFO : Push<21, 2031> {
    _e_blind_type _byte_blindType{};
    uint8 _byte_seatIdx{};
    FIELDS(_byte_blindType, _byte_seatIdx)
};

// The seat owes a dead blind.
struct P_DeadBlind_Seat_INFO : Push<21, 2041> {
    uint8 _byte_deadBlindSeatTy{};
    uint8 _byte_seatIdx{};
    FIELDS(_byte_deadBlindSeatTy, _byte_seatIdx)
};

// The number of spectators.
struct P_Watching_User_Cnt_INFO : Push<21, 2122> {
    int64 watching_user_cnt{};
    FIELDS(watching_user_cnt)
};

// The notice of a table that penalises leaving early.
struct P_Exit_Penalty_INFO : Push<21, 2123> {
    int32 nothing{};
    FIELDS(nothing)
};

}  // namespace packets
