#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Rows of the tournament lists, tags, live events and tickets.
namespace packets {

// The general row. icon here and below holds bits: 1 add-on, 2 rebuy, 4 bounty, 8 turbo, 16 hyper-turbo.
// buyin_type is an _e_currency.
struct _s_list_info {
    _e_si_no si_no{};
    int32 gs_no{};
    int32 game_option_No{};
    int32 tournament_id{};
    int32 table_no{};
    int32 icon_type{};
    string icon_name;
    wstring name;
    int32 icon{};
    int64 buyin{};
    int64 fee{};
    int32 reg_players{};
    int32 remain_players{};
    int32 time_start{};
    int32 time_start_reg{};
    int32 time_end{};
    tour::_e_state state{};
    bool late_reg_yn{};
    uint8 high_light{};
    bool d_buyin_yn{};
    string win_nick;
    string win_img;
    _e_client_label win_user_label{};
    string win_user_flag;
    int64 startchip{};
    tour::_e_lr_state lr_type{};
    uint8 lr_time_value{};
    uint8 lr_bi_value{};
    int32 lr_time{};
    int64 prize_pool{};
    int32 max_players{};
    uint8 buyin_type{};
    bool is_sng_play{};
    bool is_mtt_play{};
    uint8 tour_color{};
    bool is_start{};
    bool is_bubble_protection{};
    bool is_abnormally{};
    bool is_multi_day_tour{};
    bool is_multi_day_buyin{};
    int32 sng_player_cnt{};
    int32 sng_table_cnt{};
    FIELDS(si_no, gs_no, game_option_No, tournament_id, table_no, icon_type, icon_name, name, icon, buyin,
           fee, reg_players, remain_players, time_start, time_start_reg, time_end, state, late_reg_yn,
           high_light, d_buyin_yn, win_nick, win_img, win_user_label, win_user_flag, startchip, lr_type,
           lr_time_value, lr_bi_value, lr_time, prize_pool, max_players, buyin_type, is_sng_play, is_mtt_play,
           tour_color, is_start, is_bubble_protection, is_abnormally, is_multi_day_tour, is_multi_day_buyin,
           sng_player_cnt, sng_table_cnt)
};

// What the rows of the open, the finished and the user's own list share. tag_list: see _s_tag_id_name.
struct _s_mtt_list_public_info {
    wstring name;
    int32 gs_no{};
    int32 icon_type{};
    string icon_name;
    tour::_e_state state{};
    int32 reg_players{};
    int32 tournament_id{};
    uint8 buyin_type{};
    int64 buyin{};
    int64 fee{};
    int32 icon{};
    bool is_bubble_protection{};
    bool is_multi_day_tour{};
    int64 total_prize{};
    string bg_filename;
    List<int32> tag_list;
    FIELDS(name, gs_no, icon_type, icon_name, state, reg_players, tournament_id, buyin_type, buyin, fee, icon,
           is_bubble_protection, is_multi_day_tour, total_prize, bg_filename, tag_list)
};

struct _s_mtt_list_info {
    _s_mtt_list_public_info data;
    int32 start_time{};
    int32 time_start_reg{};
    int32 remain_players{};
    int32 max_player{};
    uint8 tour_color{};
    tour::_e_lr_state lr_type{};
    uint8 lr_bi_type{};
    int32 lr_time{};
    bool is_multi_day_buyin{};
    int32 min_ticke_cnt{};
    bool is_holdem_pub{};
    wstring buyin_ticket_name;
    bool d_buyin_yn{};
    bool top_option{};
    bool is_top_pc{};
    bool is_prize_ticket{};
    bool is_p_bounty{};
    wstring prize_ticket_name;
    int32 prize_ticket_cnt{};
    int64 prize_ticket_remaining_amount{};
    bool is_time_chip{};
    bool is_tour_wait{};
    List<int32> vec_tag_icon;
    FIELDS(data, start_time, time_start_reg, remain_players, max_player, tour_color, lr_type, lr_bi_type,
           lr_time, is_multi_day_buyin, min_ticke_cnt, is_holdem_pub, buyin_ticket_name, d_buyin_yn,
           top_option, is_top_pc, is_prize_ticket, is_p_bounty, prize_ticket_name, prize_ticket_cnt,
           prize_ticket_remaining_amount, is_time_chip, is_tour_wait, vec_tag_icon)
};

struct _s_mtt_list_result_info {
    _s_mtt_list_public_info data;
    wstring win_nick;
    string win_img;
    _e_client_label win_user_label{};
    string win_user_flag;
    int32 end_time{};
    bool is_abnormally{};
    bool is_prize_ticket{};
    wstring prize_ticket_name;
    int32 prize_ticket_cnt{};
    int64 prize_ticket_remaining_amount{};
    bool is_time_chip{};
    bool is_tour_wait{};
    FIELDS(data, win_nick, win_img, win_user_label, win_user_flag, end_time, is_abnormally, is_prize_ticket,
           prize_ticket_name, prize_ticket_cnt, prize_ticket_remaining_amount, is_time_chip, is_tour_wait)
};

struct _s_mtt_my_list_info {
    _s_mtt_list_public_info data;
    int32 start_time{};
    int32 time_start_reg{};
    int32 remain_players{};
    int32 max_player{};
    uint8 tour_color{};
    tour::_e_lr_state lr_type{};
    uint8 lr_bi_type{};
    int32 lr_time{};
    wstring win_nick;
    string win_img;
    _e_client_label win_user_label{};
    string win_user_flag;
    int32 end_time{};
    bool is_multi_day_buyin{};
    int32 min_ticke_cnt{};
    bool is_holdem_pub{};
    bool d_buyin_yn{};
    bool is_abnormally{};
    bool is_prize_ticket{};
    bool is_p_bounty{};
    wstring prize_ticket_name;
    int32 prize_ticket_cnt{};
    int64 prize_ticket_remaining_amount{};
    bool is_time_chip{};
    bool is_tour_wait{};
    List<int32> vec_tag_icon;
    FIELDS(data, start_time, time_start_reg, remain_players, max_player, tour_color, lr_type, lr_bi_type,
           lr_time, win_nick, win_img, win_user_label, win_user_flag, end_time, is_multi_day_buyin,
           min_ticke_cnt, is_holdem_pub, d_buyin_yn, is_abnormally, is_prize_ticket, is_p_bounty,
           prize_ticket_name, prize_ticket_cnt, prize_ticket_remaining_amount, is_time_chip, is_tour_wait,
           vec_tag_icon)
};

struct _s_pc_ver_lobby_mtt_info {
    _s_mtt_list_info data;
    wstring pc_top_memo;
    _e_si_no si_no{};
    tour::_e_tour_type tour_type{};
    FIELDS(data, pc_top_memo, si_no, tour_type)
};

struct _s_mtt_list_pc_ver_info {
    _s_mtt_list_info data;
    tour::_e_tour_type tour_type{};
    FIELDS(data, tour_type)
};

struct _s_lobby_tour_list {
    int32 tour_no{};
    int32 start_time{};
    wstring tour_name;
    tour::_e_tour_type tour_type{};
    FIELDS(tour_no, start_time, tour_name, tour_type)
};

// The name of one tag. The lists and details of tournaments carry tag numbers.
struct _s_tag_id_name {
    int32 id{};
    wstring name;
    _e_currency currency{};
    FIELDS(id, name, currency)
};

// A tag icon of the lobby. title has one text per language. tag_id lists tag numbers: "3,7".
struct _s_tour_tagicon {
    int32 no{};
    int32 db_id{};
    List<wstring> title;
    string img_file_name;
    string tag_id;
    int32 room_type{};
    FIELDS(no, db_id, title, img_file_name, tag_id, room_type)
};

struct _s_live_event {
    int32 type{};
    int32 type_value{};
    int64 start_time{};
    int64 end_time{};
    FIELDS(type, type_value, start_time, end_time)
};

// One live-event group. Its lists have one entry per language.
struct _s_live_event_info {
    int32 group_no{};
    List<wstring> event_name;
    List<string> img_file_name;
    int64 start_time{};
    int64 end_time{};
    List<wstring> event_info;
    FIELDS(group_no, event_name, img_file_name, start_time, end_time, event_info)
};

struct P_Ticket_List {
    int32 _ticket_no{};
    wstring _ticket_name;
    int32 _ticket_cnt{};
    string _end_date;
    int32 _ticket_buyin{};
    string _ticket_serial;
    FIELDS(_ticket_no, _ticket_name, _ticket_cnt, _end_date, _ticket_buyin, _ticket_serial)
};

struct P_Ticket_List_V2 {
    int32 _ticket_no{};
    wstring _ticket_name;
    int32 _ticket_cnt{};
    string _end_date;
    uint8 _ticket_buyin{};
    string _ticket_serial;
    uint8 _ticket_color{};
    int64 _ticket_buyin_value{};
    uint8 _ticket_use{};
    _e_currency _currency{};
    FIELDS(_ticket_no, _ticket_name, _ticket_cnt, _end_date, _ticket_buyin, _ticket_serial, _ticket_color,
           _ticket_buyin_value, _ticket_use, _currency)
};

}  // namespace packets
