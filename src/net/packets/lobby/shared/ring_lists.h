#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Rows of the ring-game lists, and the tables where the player still holds a seat.
namespace packets {

// One ring-game option: its stake and limits.
struct P_Ring_Game_Option {
    uint32 _gameOptionNo{};
    _e_si_no _si_no{};
    _e_game_limit _gameLimitTy{};
    _e_game_option _gameOptionTy{};
    int64 _sb{};
    int64 _bb{};
    int64 _minBuyinChip{};
    int64 _maxBuyinChip{};
    uint8 _minPlayerCnt{};
    uint8 _maxPlayerCnt{};
    FIELDS(_gameOptionNo, _si_no, _gameLimitTy, _gameOptionTy, _sb, _bb, _minBuyinChip, _maxBuyinChip,
           _minPlayerCnt, _maxPlayerCnt)
};

// All tables of one option, as a row of the ring-game list. The lists order the rows by sort_datetime.
// Jackpot rates here and below are ten-thousandths of the accumulated prize.
struct _s_p_group_view_data {
    int32 game_option_No{};
    _e_si_no si_no{};
    _e_game_option game_option{};
    int64 min_buyin{};
    int64 sb{};
    int64 bb{};
    int32 icon{};
    int32 group_user_cnt{};
    int32 group_table_cnt{};
    int32 max_seat{};
    wstring group_name;
    string sort_datetime;
    int32 jackpot_prize_rate{};
    bool is_rit{};
    bool is_chip_down{};
    int32 view_only_bits{};
    bool is_time_chip{};
    bool is_bedbeat_care{};
    FIELDS(game_option_No, si_no, game_option, min_buyin, sb, bb, icon, group_user_cnt, group_table_cnt,
           max_seat, group_name, sort_datetime, jackpot_prize_rate, is_rit, is_chip_down, view_only_bits,
           is_time_chip, is_bedbeat_care)
};

// One table row of the ring-game list.
struct _s_table_view_data {
    int32 table_no{};
    int32 gs_no{};
    _e_game_option game_option{};
    _e_si_no si_no{};
    wstring table_name;
    uint8 cur_user_cnt{};
    uint8 max_user_cnt{};
    int32 icon{};
    int64 min_buyin{};
    int64 sb{};
    int64 bb{};
    int32 jackpot_prize_rate{};
    bool is_time_chip{};
    FIELDS(table_no, gs_no, game_option, si_no, table_name, cur_user_cnt, max_user_cnt, icon, min_buyin, sb,
           bb, jackpot_prize_rate, is_time_chip)
};

// One seated player of a table preview. seat_pos is "btn", "sb", "bb" or anything else for no mark.
struct _s_table_view_user_data {
    int32 seat_idx{};
    wstring userName;
    string country_flag;
    int64 chip{};
    int64 user_no{};
    string seat_pos;
    _e_client_label user_label{};
    FIELDS(seat_idx, userName, country_flag, chip, user_no, seat_pos, user_label)
};

// One row of the desktop lobby's table lists.
struct _s_pc_ver_table_list_info {
    _e_si_no si_no{};
    int32 tour_no{};
    int32 table_no{};
    int32 reg_players{};
    int32 remain_players{};
    int32 watching_players{};
    int32 start_time{};
    tour::_e_state state{};
    int64 running_time{};
    wstring table_name;
    int32 jackpot_prize_rate{};
    int32 gs_no{};
    FIELDS(si_no, tour_no, table_no, reg_players, remain_players, watching_players, start_time, state,
           running_time, table_name, jackpot_prize_rate, gs_no)
};

// The same for the poker-chip tables.
struct _s_poker_chip_table_list_info {
    _e_si_no si_no{};
    int32 table_no{};
    int32 reg_players{};
    int32 remain_players{};
    int32 watching_players{};
    int32 start_time{};
    tour::_e_state state{};
    int32 max_players{};
    int64 running_time{};
    wstring table_name;
    int32 jackpot_prize_rate{};
    FIELDS(si_no, table_no, reg_players, remain_players, watching_players, start_time, state, max_players,
           running_time, table_name, jackpot_prize_rate)
};

// The jackpot share of one ring-game group.
struct _s_group_jackpot_prize_info {
    _e_si_no si_no{};
    int32 game_option_no{};
    wstring group_name;
    int64 sb{};
    int64 bb{};
    int32 prize_rate{};
    FIELDS(si_no, game_option_no, group_name, sb, bb, prize_rate)
};

// The accumulated jackpot of one si_no.
struct _s_jackpot_accumulate_prize_info {
    _e_si_no si_no{};
    int64 prize{};
    FIELDS(si_no, prize)
};

// One table where the user still holds a seat.
struct P_CONN_LockList {
    _e_si_no si_no{};
    int32 gs_no{};
    int32 tourNo{};
    int32 tableNo{};
    int32 clubNo{};
    wstring clubName;
    string stake;
    int64 time_start{};
    tour::_e_tour_type tour_type{};
    int32 png_option_no{};
    FIELDS(si_no, gs_no, tourNo, tableNo, clubNo, clubName, stake, time_start, tour_type, png_option_no)
};

struct _s_group_view_table_ip_port {
    int32 table_no{};
    string ip;
    int32 port{};
    FIELDS(table_no, ip, port)
};

struct _s_group_view_user_data {
    string userName;
    int32 country_flag{};
    int32 table_no{};
    int32 gs_no{};
    uint64 chip{};
    FIELDS(userName, country_flag, table_no, gs_no, chip)
};

}  // namespace packets
