#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// One tournament in detail, and the player's registrations. Times are Unix seconds.
namespace packets {

struct P_MTT_Lobby_Detail_Data {
    int32 tour_no{};
    wstring tournament_name;
    int32 time_start{};
    int32 time_start_reg{};
    int32 Late_Reg{};
    int64 starting_chips{};
    int32 game_type{};
    int32 table_type{};
    int64 buyin{};
    int64 buyin_fee{};
    _e_bliend_up_speed Game_Speed{};
    int32 min_player{};
    int32 max_player{};
    int32 re_entry{};
    int32 rebuy_cnt{};
    bool break_time{};
    tour::_e_lr_state lr_type{};
    uint8 lr_time_value{};
    uint8 lr_bi_type{};
    int32 lr_time{};
    bool rebuyin_enable{};
    bool addon_enable{};
    int32 rebuyin_cnt{};
    int32 addon_cnt{};
    int64 rebuy_chips{};
    int64 rebuyin_gold{};
    int64 addon_chips{};
    int64 addon_gold{};
    bool live_event_payout{};
    wstring prize_title;
    int32 break_time_start_minute{};
    int32 break_time_interval_minute{};
    int32 re_entry_cnt{};
    bool is_bubble_protection{};
    bool is_multi_day_tour{};
    int32 step_no{};
    wstring tournament_memo;
    bool is_multi_day_buyin{};
    bool is_multi_day_final{};
    FIELDS(tour_no, tournament_name, time_start, time_start_reg, Late_Reg, starting_chips, game_type,
           table_type, buyin, buyin_fee, Game_Speed, min_player, max_player, re_entry, rebuy_cnt, break_time,
           lr_type, lr_time_value, lr_bi_type, lr_time, rebuyin_enable, addon_enable, rebuyin_cnt, addon_cnt,
           rebuy_chips, rebuyin_gold, addon_chips, addon_gold, live_event_payout, prize_title,
           break_time_start_minute, break_time_interval_minute, re_entry_cnt, is_bubble_protection,
           is_multi_day_tour, step_no, tournament_memo, is_multi_day_buyin, is_multi_day_final)
};

// The part of the detail that changes while the tournament runs.
struct P_MTT_Lobby_Detail_Update_Data {
    int32 remain_user_cnt{};
    int32 join_user_cnt{};
    int32 Current_Level{};
    int32 Blinds_up{};
    bool break_time_yn{};
    int32 breaktime{};
    int32 buyins{};
    int32 rebuys{};
    int32 addons{};
    wstring winner_name;
    string winner_img;
    tour::_e_state state{};
    int32 avgerage{};
    int32 largest{};
    int32 smallest{};
    int64 cur_blind_SB{};
    int64 cur_blind_BB{};
    int64 cur_blind_ANTE{};
    int64 prize_pool{};
    int64 bounty_prize_pool{};
    bool is_p_bounty{};
    int32 end_time{};
    FIELDS(remain_user_cnt, join_user_cnt, Current_Level, Blinds_up, break_time_yn, breaktime, buyins, rebuys,
           addons, winner_name, winner_img, state, avgerage, largest, smallest, cur_blind_SB, cur_blind_BB,
           cur_blind_ANTE, prize_pool, bounty_prize_pool, is_p_bounty, end_time)
};

// The newer form of the same.
struct _s_mtt_krv_lobby_detail_update_data {
    tour::_e_state state{};
    int32 end_time{};
    int64 prize_pool{};
    int64 bounty_prize_pool{};
    bool is_p_bounty{};
    int32 remain_user_cnt{};
    int32 join_user_cnt{};
    int32 Current_Level{};
    int32 Blinds_up{};
    int64 cur_blind_SB{};
    int64 cur_blind_BB{};
    int64 cur_blind_ANTE{};
    bool is_prize_ticket{};
    wstring prize_ticket_name;
    int32 prize_ticket_cnt{};
    int64 prize_ticket_remaining_amount{};
    FIELDS(state, end_time, prize_pool, bounty_prize_pool, is_p_bounty, remain_user_cnt, join_user_cnt,
           Current_Level, Blinds_up, cur_blind_SB, cur_blind_BB, cur_blind_ANTE, is_prize_ticket,
           prize_ticket_name, prize_ticket_cnt, prize_ticket_remaining_amount)
};

struct _s_mtt_krv_lobby_detail_base_data {
    _s_mtt_krv_lobby_detail_update_data update_data;
    wstring tournament_name;
    int32 start_time{};
    int32 time_start_reg{};
    int64 starting_chips{};
    int32 game_type{};
    int64 buyin{};
    int64 buyin_fee{};
    int32 min_player{};
    int32 max_player{};
    int32 break_time_start_minute{};
    int32 break_time_interval_minute{};
    int32 re_entry_cnt{};
    bool is_bubble_protection{};
    int32 rebuyin_cnt{};
    int64 rebuy_chips{};
    int64 rebuyin_gold{};
    int64 rebuyin_gold_fee{};
    int32 addon_cnt{};
    int64 addon_chips{};
    int64 addon_gold{};
    int64 addon_gold_fee{};
    tour::_e_lr_state lr_type{};
    uint8 lr_bi_type{};
    int32 lr_time{};
    int32 last_level{};
    bool live_event_payout{};
    wstring prize_title;
    bool is_multi_day_buyin{};
    bool is_multi_day_tour{};
    int32 step_no{};
    wstring tournament_memo;
    bool is_multi_day_final{};
    bool is_holdem_pub{};
    wstring buyin_ticket_name;
    wstring rebuy_ticket_name;
    wstring addon_ticket_name;
    bool d_buyin_yn{};
    int64 level_1_bb{};
    int32 mtt_sit_out_block_cnt{};
    int32 mtt_sit_out_block_lv{};
    List<int32> vec_tag_icon_list;
    bool is_time_chip{};
    int32 time_chip_normal_table_max_cnt{};
    int32 time_chip_final_table_max_cnt{};
    bool is_tour_wait{};
    FIELDS(update_data, tournament_name, start_time, time_start_reg, starting_chips, game_type, buyin,
           buyin_fee, min_player, max_player, break_time_start_minute, break_time_interval_minute,
           re_entry_cnt, is_bubble_protection, rebuyin_cnt, rebuy_chips, rebuyin_gold, rebuyin_gold_fee,
           addon_cnt, addon_chips, addon_gold, addon_gold_fee, lr_type, lr_bi_type, lr_time, last_level,
           live_event_payout, prize_title, is_multi_day_buyin, is_multi_day_tour, step_no, tournament_memo,
           is_multi_day_final, is_holdem_pub, buyin_ticket_name, rebuy_ticket_name, addon_ticket_name,
           d_buyin_yn, level_1_bb, mtt_sit_out_block_cnt, mtt_sit_out_block_lv, vec_tag_icon_list,
           is_time_chip, time_chip_normal_table_max_cnt, time_chip_final_table_max_cnt, is_tour_wait)
};

struct P_MTT_Lobby_Detail_Info {
    string _tournament_name;
    string _starttime;
    int32 _remain_user_cnt{};
    int32 _join_user_cnt{};
    int32 _Blinds_up{};
    int32 _Late_Reg{};
    int32 _Current_Level{};
    int64 _starting_chips{};
    int32 _game_type{};
    int32 _table_type{};
    int64 _buyin{};
    int64 _buyin_fee{};
    _e_bliend_up_speed _Game_Speed{};
    int32 _min_player{};
    int32 _max_player{};
    int32 _re_entry{};
    int32 _rebuy{};
    int64 _add_on{};
    int32 _breaktime{};
    FIELDS(_tournament_name, _starttime, _remain_user_cnt, _join_user_cnt, _Blinds_up, _Late_Reg,
           _Current_Level, _starting_chips, _game_type, _table_type, _buyin, _buyin_fee, _Game_Speed,
           _min_player, _max_player, _re_entry, _rebuy, _add_on, _breaktime)
};

struct P_MTT_Loby_Detail_Change_Update {
    int32 _tour_no{};
    int32 _remain_user_cnt{};
    int32 _join_user_cnt{};
    int32 _Current_Level{};
    FIELDS(_tour_no, _remain_user_cnt, _join_user_cnt, _Current_Level)
};

// The detail for a player at the table. tag_data: see _s_tag_id_name.
struct P_MTT_InGame_Detail_Data {
    int32 tour_no{};
    int32 time_start{};
    int32 time_start_reg{};
    tour::_e_lr_state lr_type{};
    uint8 lr_time_value{};
    uint8 lr_bi_value{};
    bool rebuyin_enable{};
    bool addon_enable{};
    int32 rebuyin_cnt{};
    int32 addon_cnt{};
    int64 rebuy_chips{};
    int64 rebuyin_gold{};
    int64 rebuyin_gold_fee{};
    int64 addon_chips{};
    int64 addon_gold{};
    int64 addon_gold_fee{};
    wstring name;
    int32 lr_time{};
    bool live_event_payout{};
    wstring prize_title;
    int32 break_time_start_minute{};
    int32 break_time_interval_minute{};
    int32 re_entry_cnt{};
    bool is_bubble_protection{};
    bool is_multi_day_tour{};
    int32 step_no{};
    wstring tournament_memo;
    List<int32> tag_data;
    bool is_time_chip{};
    int32 time_chip_normal_table_max_cnt{};
    int32 time_chip_final_table_max_cnt{};
    bool is_tour_wait{};
    FIELDS(tour_no, time_start, time_start_reg, lr_type, lr_time_value, lr_bi_value, rebuyin_enable,
           addon_enable, rebuyin_cnt, addon_cnt, rebuy_chips, rebuyin_gold, rebuyin_gold_fee, addon_chips,
           addon_gold, addon_gold_fee, name, lr_time, live_event_payout, prize_title, break_time_start_minute,
           break_time_interval_minute, re_entry_cnt, is_bubble_protection, is_multi_day_tour, step_no,
           tournament_memo, tag_data, is_time_chip, time_chip_normal_table_max_cnt,
           time_chip_final_table_max_cnt, is_tour_wait)
};

struct P_MTT_InGame_Detail_Update_Data {
    int32 remain_user_cnt{};
    int32 join_user_cnt{};
    int32 Current_Level{};
    int32 next_levelUP_time{};
    int64 cur_blind_SB{};
    int64 cur_blind_BB{};
    int64 cur_blind_ANTE{};
    int64 next_blind_SB{};
    int64 next_blind_BB{};
    int64 next_blind_ANTE{};
    int32 my_position{};
    int32 avgerage{};
    int32 largest{};
    int32 smallest{};
    int32 total_buyin_cnt{};
    int32 rebuy_cnt{};
    int32 add_on_cnt{};
    tour::_e_state state{};
    int32 time_end{};
    FIELDS(remain_user_cnt, join_user_cnt, Current_Level, next_levelUP_time, cur_blind_SB, cur_blind_BB,
           cur_blind_ANTE, next_blind_SB, next_blind_BB, next_blind_ANTE, my_position, avgerage, largest,
           smallest, total_buyin_cnt, rebuy_cnt, add_on_cnt, state, time_end)
};

// One table of a running tournament. is_my_table: the user sits there.
struct P_MTT_Table_Change {
    int32 table_no{};
    int64 min_stack{};
    int64 max_stack{};
    int32 user_cnt{};
    bool is_my_table{};
    FIELDS(table_no, min_stack, max_stack, user_cnt, is_my_table)
};

struct P_MTT_InGame_Detail_Info_Tables_view {
    List<P_MTT_Table_Change> _detail_table;
    FIELDS(_detail_table)
};

// One player at one table of a tournament.
struct P_Table_user_info {
    int32 seat_idx{};
    int32 ranking{};
    wstring user_name;
    int64 stack{};
    string country_flag;
    int64 user_no{};
    int64 title_bounty_chip{};
    string seat_pos;
    _e_client_label user_label{};
    FIELDS(seat_idx, ranking, user_name, stack, country_flag, user_no, title_bounty_chip, seat_pos,
           user_label)
};

struct P_SNG_Detail_Info {
    tour::_e_state state{};
    int32 remain_players{};
    int32 reg_players{};
    wstring name;
    int64 buyin{};
    int64 fee{};
    int64 start_chips{};
    _e_si_no si_no{};
    _e_bliend_up_speed speed{};
    int32 rebuy_cnt{};
    int64 addon_chips{};
    int32 break_times{};
    int64 avg_chips{};
    int32 time_start{};
    int32 Blinds_up{};
    int64 prize_pool{};
    int32 sng_player_cnt{};
    int32 last_level{};
    int64 level_1_bb{};
    FIELDS(state, remain_players, reg_players, name, buyin, fee, start_chips, si_no, speed, rebuy_cnt,
           addon_chips, break_times, avg_chips, time_start, Blinds_up, prize_pool, sng_player_cnt, last_level,
           level_1_bb)
};

struct P_PNG_Detail_Info : P_SNG_Detail_Info {};

// One tournament the user is registered in or playing. author 1: the authorised buy-in was accepted.
struct _s_tour_and_table_no {
    int32 tour_no{};
    int32 table_no{};
    uint8 author{};
    int8 last_entry_no{};
    int8 re_entry_cnt{};
    bool is_bust_out{};
    FIELDS(tour_no, table_no, author, last_entry_no, re_entry_cnt, is_bust_out)
};

struct _s_ticket_tourney_data {
    uint8 tour_type{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_type, tour_no, table_no)
};

}  // namespace packets
