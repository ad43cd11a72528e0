#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Balances, inbox, pop-ups, histories and what the server places in the lobby.
namespace packets {

// The user's balances, each with its sequence number: a balance counts only if its number is greater than the
// one held for that currency. reward_point has none.
struct _s_balance {
    int64 gold{};
    int32 ticket_cnt{};
    int64 jewel{};
    int32 gold_seq{};
    int32 ticket_cnt_seq{};
    int32 jewel_seq{};
    int64 tq_club_chip{};
    int32 tq_club_chip_seq{};
    int64 club_chip{};
    int32 club_chip_seq{};
    int64 reward_point{};
    int64 agent_chip{};
    int32 agent_chip_seq{};
    int64 poker_chip{};
    int32 poker_chip_seq{};
    int64 time_chip{};
    int32 time_chip_seq{};
    FIELDS(gold, ticket_cnt, jewel, gold_seq, ticket_cnt_seq, jewel_seq, tq_club_chip, tq_club_chip_seq,
           club_chip, club_chip_seq, reward_point, agent_chip, agent_chip_seq, poker_chip, poker_chip_seq,
           time_chip, time_chip_seq)
};

// One currency credited by collecting gifts: its balance afterwards and sequence number.
struct _s_inbox_collect_info {
    _e_currency currency{};
    int64 balance{};
    int32 seq{};
    FIELDS(currency, balance, seq)
};

// One pop-up for the lobby to show. What the texts hold depends on its type.
struct _s_popuplist_info {
    popuplist type{};
    int64 balance{};
    wstring nickname;
    wstring tick_name;
    wstring allin_cnt;
    wstring tmp_1;
    wstring tmp_2;
    FIELDS(type, balance, nickname, tick_name, allin_cnt, tmp_1, tmp_2)
};

// One gift or message of the inbox.
struct _s_inbox_gitf_info {
    int32 num{};
    int32 img_num{};
    _e_currency currency{};
    wstring tick_name;
    int64 cnt{};
    int32 is_read{};
    int32 notification{};
    wstring notification_body;
    wstring automail_1;
    wstring automail_2;
    wstring automail_3;
    string end_date;
    FIELDS(num, img_num, currency, tick_name, cnt, is_read, notification, notification_body, automail_1,
           automail_2, automail_3, end_date)
};

// One entry of the inbox history. is_receive 1: received; anything else: removed without being received.
struct _s_inbox_gitf_old_info {
    int32 no{};
    int32 img_no{};
    _e_currency currency{};
    wstring title;
    int64 pay_count{};
    uint8 is_receive{};
    int32 code{};
    string end_date;
    wstring body;
    FIELDS(no, img_no, currency, title, pay_count, is_receive, code, end_date, body)
};

// One transfer, with the other user.
struct _s_transfer_history {
    wstring nickname;
    int32 frame_idx{};
    int32 frame_lv{};
    string img_name;
    _e_client_label user_label{};
    int64 send_gold{};
    int64 send_gold_fee{};
    string send_date;
    string flag;
    _e_currency currency_type{};
    FIELDS(nickname, frame_idx, frame_lv, img_name, user_label, send_gold, send_gold_fee, send_date, flag,
           currency_type)
};

// One line of the user's game history.
struct _s_game_history_data {
    int32 game_type{};
    string stake_info;
    string start_date;
    int32 hand_cnt{};
    int64 winloss{};
    int32 rank{};
    int32 table_no{};
    wstring str_info;
    int32 num_1{};
    int32 num_2{};
    _e_si_no si_no{};
    wstring table_nm;
    bool mtt_block{};
    bool png_is_allin{};
    int32 png_multiple{};
    bool png_insurance{};
    bool png_insurance_reward{};
    _e_currency currency{};
    int64 bounty_winloss{};
    bool is_bounty_tour{};
    int64 bad_beat_jackpot_prize{};
    FIELDS(game_type, stake_info, start_date, hand_cnt, winloss, rank, table_no, str_info, num_1, num_2,
           si_no, table_nm, mtt_block, png_is_allin, png_multiple, png_insurance, png_insurance_reward,
           currency, bounty_winloss, is_bounty_tour, bad_beat_jackpot_prize)
};

// One action of a hand. The codes are those of _e_game_log_code and _e_game_log_subcode.
struct _s_game_history_depth_3_data {
    int32 stage_row_no{};
    int32 stage_no{};
    int32 view_type{};
    int64 user_no{};
    int32 code_no{};
    int32 sub_code_no_1{};
    int32 sub_code_no_2{};
    string str_1;
    string str_2;
    string str_3;
    string str_4;
    int64 gold{};
    int64 before_gold{};
    int64 after_gold{};
    string date_time;
    FIELDS(stage_row_no, stage_no, view_type, user_no, code_no, sub_code_no_1, sub_code_no_2, str_1, str_2,
           str_3, str_4, gold, before_gold, after_gold, date_time)
};

// One hand.
struct _s_game_history_depth_2_data {
    int32 row{};
    int32 hand_no{};
    string datetime;
    string win_loss;
    List<_s_game_history_depth_3_data> datas;
    int32 rit_cnt{};  // this and the rest are filled from the web reply only
    string channel_name;
    int32 bbc_action{};
    FIELDS(row, hand_no, datetime, win_loss, datas)
};

// The profile image name of one user.
struct _s_user_img_data {
    int32 idx{};
    int64 user_no{};
    string img_name;
    FIELDS(idx, user_no, img_name)
};

// A button that the server places in the lobby. It leads to slot_no when button_type is 5. When that is 3, it
// leads to tour_no (sub 1) or tag_no (sub 2).
struct _s_lobby_button {
    int32 no{};
    string img_name;
    wstring button_title;
    int32 size_width{};
    int32 size_height{};
    int32 button_type{};
    int32 sub{};
    int32 tag{};
    int32 tour_no{};
    int32 tag_no{};
    int32 slot_no{};
    FIELDS(no, img_name, button_title, size_width, size_height, button_type, sub, tag, tour_no, tag_no,
           slot_no)
};

// A notice line of the lobby.
struct _s_lobby_notice {
    int32 no{};
    int32 notice_type{};
    int32 notice_detaail{};
    int32 site{};
    wstring notice_text;
    int32 notice_text_link{};
    int32 notice_text_link_type{};
    FIELDS(no, notice_type, notice_detaail, site, notice_text, notice_text_link, notice_text_link_type)
};

// One video of the desktop lobby's video strip.
struct _s_videotv_pc_data {
    int32 no{};
    wstring title;
    string link;
    wstring tag_string;
    FIELDS(no, title, link, tag_string)
};

// The device, as the login describes it.
struct _s_analysis_data {
    string account_ty;
    _e_os_t os_ty{};
    string device_model;
    string orvane_sdk_ver;
    string device_os_ver;
    string platform_ad_id;
    string appVer;
    FIELDS(account_ty, os_ty, device_model, orvane_sdk_ver, device_os_ver, platform_ad_id, appVer)
};

}  // namespace packets
