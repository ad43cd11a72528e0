#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Scheduled rankings, pick-and-go levels and top spinners.
namespace packets {

ENUM(_e_ranking_game_type, uint8, _none_ = 0, _sng_ = 1, _mtt_ = 2, _png_ = 11, _ring_nlh_ = 101,
     _ring_plo_ = 102)

ENUM(_e_ranking_date_type, uint8, _event_ = 0, _week_ = 1, _month_ = 2, _daily_ = 3)

ENUM(_e_ranking_channel_type, uint8, _none_ = 0, _rakerace_fish_ = 1, _rakerace_rookie_ = 2,
     _rakerace_novice_ = 3, _rakerace_expert_ = 4, _rakerace_pro_ = 5, _rakerace_master_ = 6,
     _rakerace_unknown_1_ = 7, _rakerace_unknown_2_ = 8, _rakerace_unknown_3_ = 9, _rakerace_unknown_4_ = 10)

ENUM(_e_ranking_status_type, uint8, _none_ = 0, _wait_ = 1, _start_ = 2, _end_ = 3)

// One scheduled ranking with its leader (first_) and the user's own place.
struct _s_general_ranking_info {
    uint64 schedule_id{};
    wstring title;
    wstring group_title;
    _e_ranking_game_type game_type{};
    _e_ranking_date_type date_type{};
    _e_ranking_channel_type channel_type{};
    string start_time;
    string end_time;
    bool special{};
    uint32 view_max_size{};
    string img_rb;
    string img_rb2;
    string img_rb3;
    wstring first_nick_name;
    uint64 first_score{};
    string first_img;
    uint32 first_frame_id{};
    uint32 first_frame_lv{};
    _e_client_label first_user_label{};
    string first_flag;
    uint32 my_rank{};
    _e_ranking_status_type status_type{};
    wstring channel_name_list;
    wstring tag_name_list;
    FIELDS(schedule_id, title, group_title, game_type, date_type, channel_type, start_time, end_time, special,
           view_max_size, img_rb, img_rb2, img_rb3, first_nick_name, first_score, first_img, first_frame_id,
           first_frame_lv, first_user_label, first_flag, my_rank, status_type, channel_name_list,
           tag_name_list)
};

// One line of a ranking board.
struct _s_general_rank_info {
    uint64 user_no{};
    wstring nick_name;
    uint32 rank{};
    uint64 score{};
    string img;
    uint32 frame_id{};
    uint32 frame_lv{};
    uint64 reward_value{};
    _e_client_label user_label{};
    string flag;
    FIELDS(user_no, nick_name, rank, score, img, frame_id, frame_lv, reward_value, user_label, flag)
};

// The prize of the places rank_start to rank_end.
struct _s_general_reward_info {
    uint32 rank_start{};
    uint32 rank_end{};
    _e_ranking_reward_item_type item_type{};
    wstring showcase_name;
    wstring fame_name;
    wstring ticket_name;
    uint64 item_value{};
    FIELDS(rank_start, rank_end, item_type, showcase_name, fame_name, ticket_name, item_value)
};

// The user's place in one ranking.
struct _s_general_my_rank_info {
    uint64 schedule_id{};
    wstring title;
    uint32 rank{};
    uint64 score{};
    _e_ranking_game_type game_type{};
    _e_ranking_date_type date_type{};
    _e_ranking_channel_type channel_type{};
    FIELDS(schedule_id, title, rank, score, game_type, date_type, channel_type)
};

// A short ranking entry for the ring-game lists and the rake-race banner.
struct _s_general_ranking_simple_info {
    uint64 schedule_id{};
    wstring title;
    wstring group_title;
    _e_ranking_game_type game_type{};
    _e_ranking_rank_type rank_type{};
    _e_ranking_channel_type channel_type{};
    string channel_id_list;
    string start_time;
    string end_time;
    uint32 my_rank{};
    uint64 my_score{};
    uint64 total_prize{};
    uint64 news_no{};
    FIELDS(schedule_id, title, group_title, game_type, rank_type, channel_type, channel_id_list, start_time,
           end_time, my_rank, my_score, total_prize, news_no)
};

// One pick-and-go buy-in level with its highest prize and the players and tables in play.
struct _s_png_data {
    int64 buyin{};
    int64 png_maximum_prize{};
    int32 png_option_no{};
    wstring name;
    int32 user_cnt{};
    int32 table_cnt{};
    FIELDS(buyin, png_maximum_prize, png_option_no, name, user_cnt, table_cnt)
};

// The running time-attack event and the user's points in it.
struct _s_png_time_attack_info {
    int32 time_attack_unique_no{};
    int32 cur_point{};
    int32 rank_point{};
    int32 state{};
    string end_time;
    FIELDS(time_attack_unique_no, cur_point, rank_point, state, end_time)
};

// One line of a time-attack event's table.
struct _s_png_time_attack_data {
    int32 time_attack_unique_no{};
    int32 time{};
    int32 sort_no{};
    int32 rank_point{};
    int64 reward{};
    FIELDS(time_attack_unique_no, time, sort_no, rank_point, reward)
};

// The rank points of first, second and third place at one buy-in level.
struct _s_png_time_attack_rankpoint_info {
    int64 buyin{};
    int32 rank_1no{};
    int32 rank_2no{};
    int32 rank_3no{};
    FIELDS(buyin, rank_1no, rank_2no, rank_3no)
};

// One player of a pick-and-go table, as listed with the table's prize multiplier.
struct _s_multiple_info_data {
    int64 user_no{};
    string img_name;
    int32 frame_idx{};
    int32 frame_lv{};
    _e_client_label user_label{};
    string flag;
    FIELDS(user_no, img_name, frame_idx, frame_lv, user_label, flag)
};

// One winner of a top-spinner game.
struct _s_png_top_spiner_rank_data {
    int64 user_no{};
    wstring user_name;
    string img_name;
    int32 frame_idx{};
    int32 frame_lv{};
    int64 reward{};
    _e_client_label user_label{};
    string flag;
    FIELDS(user_no, user_name, img_name, frame_idx, frame_lv, reward, user_label, flag)
};

// A finished top-spinner game and its winners. With is_rank2_rank3_same 1, all but the first are second.
struct _s_png_top_spiner_end_data {
    string end_time;
    int32 tour_no{};
    int64 buyin{};
    int32 mutiple{};
    int64 total_reward{};
    int32 is_rank2_rank3_same{};
    List<_s_png_top_spiner_rank_data> datas;
    FIELDS(end_time, tour_no, buyin, mutiple, total_reward, is_rank2_rank3_same, datas)
};

// A top-spinner game being played, with its three players.
struct _s_png_top_spiner_live_data {
    int32 tour_no{};
    int32 table_no{};
    int32 gs_no{};
    int64 buyin{};
    int32 mutiple{};
    int64 total_reward{};
    int64 user_1_no{};
    string user_1_img_name;
    int32 user_1_frame_idx{};
    int32 user_1_frame_lv{};
    _e_client_label user_1_label{};
    string user_1_flag;
    int64 user_2_no{};
    string user_2_img_name;
    int32 user_2_frame_idx{};
    int32 user_2_frame_lv{};
    _e_client_label user_2_label{};
    string user_2_flag;
    int64 user_3_no{};
    string user_3_img_name;
    int32 user_3_frame_idx{};
    int32 user_3_frame_lv{};
    _e_client_label user_3_label{};
    string user_3_flag;
    FIELDS(tour_no, table_no, gs_no, buyin, mutiple, total_reward, user_1_no, user_1_img_name,
           user_1_frame_idx, user_1_frame_lv, user_1_label, user_1_flag, user_2_no, user_2_img_name,
           user_2_frame_idx, user_2_frame_lv, user_2_label, user_2_flag, user_3_no, user_3_img_name,
           user_3_frame_idx, user_3_frame_lv, user_3_label, user_3_flag)
};

// One entry of a top-spinner board.
struct _s_png_top_spiner_top_data {
    string end_time;
    int32 type{};
    int64 buyin{};
    int32 mutiple{};
    List<_s_png_top_spiner_rank_data> datas;
    FIELDS(end_time, type, buyin, mutiple, datas)
};

// One scheduled top-spinner period.
struct _s_png_top_spiner_scheduler_data {
    int32 schedul_no{};
    wstring schedul_title;
    string end_time;
    int32 progress{};
    FIELDS(schedul_no, schedul_title, end_time, progress)
};

}  // namespace packets
