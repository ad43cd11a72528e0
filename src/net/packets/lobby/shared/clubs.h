/*
 * Plain records describe a club, its members and agents, the unions it belongs to, and the games
 * and presets it can set up. None has methods of its own: each starts out zeroed or empty, and its
 * FIELDS line names each member in declaration order, so a member added or moved has to change in
 * both places. Larger records nest smaller ones, which means that a change to an inner record
 * reaches each record that holds it. The option records and the preset records cover much the same
 * settings under different names and widths, so values pass between them member by member.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Clubs, unions and agents.
namespace packets {

// A club game row.
struct _s_club_list_info {
    // Only the value 0 has a name. Code that switches on icon needs a default branch for other
    // numbers.
    NESTED_ENUM(_e_icon, uint32, none = 0)

    int32 union_no{};
    _e_si_no si_no{};
    int32 gs_no{};
    // One flat row serves blinds-based tables and tournaments alike: tour_type, tour_no and state
    // stand beside table_no, sb and bb, and FIELDS names them all whatever the kind of game.
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    wstring name;
    _e_icon icon{};
    int64 sb{};
    int64 bb{};
    bool is_start{};
    int32 time{};
    int32 min{};
    int32 max{};
    int64 buyin{};
    int64 fee{};
    int64 startchip{};
    tour::_e_state state{};
    bool d_buyin_yn{};
    bool ret_holing{};
    bool authorized{};
    // Here the IP flag comes before the GPS flag, while the option and preset records put GPS
    // first. Within each record the two have the same type, so the compiler does not notice if
    // they are swapped when copied by position.
    bool restrict_ip{};
    bool restrict_gps{};
    _e_game_option game_option{};
    tour::_e_lr_state lr_type{};
    // This and lr_bi_value hold 0 to 255. lr_time is a separate, wider number, so do not merge
    // them.
    uint8 lr_time_value{};
    uint8 lr_bi_value{};
    int32 lr_time{};
    bool is_sng_play{};
    bool is_call_time{};
    FIELDS(union_no, si_no, gs_no, tour_type, tour_no, table_no, name, icon, sb, bb, is_start, time, min, max,
           buyin, fee, startchip, state, d_buyin_yn, ret_holing, authorized, restrict_ip, restrict_gps,
           game_option, lr_type, lr_time_value, lr_bi_value, lr_time, is_sng_play, is_call_time)
};

struct _s_club_info {
    int32 club_no{};
    string club_id;
    wstring club_name;
    string club_location;
    wstring club_notice;
    string club_image_1;
    string club_image_2;
    uint8 applyjoinOnOff{};
    FIELDS(club_no, club_id, club_name, club_location, club_notice, club_image_1, club_image_2,
           applyjoinOnOff)
};

struct _s_club_user_info {
    string level;
    int64 club_chip{};
    int64 my_chip{};
    // The sequence numbers stand in the opposite order to their balances: club_chip comes before
    // my_chip, but my_chip_seq before club_chip_seq. Pair them by name; pairing by position would
    // give each balance the other's number.
    int32 my_chip_seq{};
    int32 club_chip_seq{};
    int32 post_cnt{};
    int32 union_no{};
    uint8 union_master{};
    int32 union_req{};
    int64 agent_chip{};
    int32 agent_chip_seq{};
    // The whole club record is nested here, after the user's own values, so a member added to
    // _s_club_info also lengthens this record.
    _s_club_info club_data;
    FIELDS(level, club_chip, my_chip, my_chip_seq, club_chip_seq, post_cnt, union_no, union_master, union_req,
           agent_chip, agent_chip_seq, club_data)
};

struct _s_club_counter {
    string level;
    int64 club_chip{};
    int64 member_chip{};
    int32 member_cnt{};
    int32 comm{};
    int32 seq{};
    int64 club_agent_chip{};
    int32 club_agent_chip_seq{};
    FIELDS(level, club_chip, member_chip, member_cnt, comm, seq, club_agent_chip, club_agent_chip_seq)
};

// Overlaps with _s_club_info but is not interchangeable with it: the images are named club_img_
// instead of club_image_, and counts of games and users take the place of the public id, location
// and notice.
struct _s_club_lobby_data {
    int32 club_no{};
    wstring club_name;
    string level;
    int32 club_game_cnt{};
    string club_img_1;
    string club_img_2;
    int32 union_no{};
    int32 club_user_cnt{};
    FIELDS(club_no, club_name, level, club_game_cnt, club_img_1, club_img_2, union_no, club_user_cnt)
};

struct _s_club_member {
    int64 user_no{};
    int64 order_value{};
    int64 order_value_date{};
    wstring user_name;
    string country_code;
    string level;
    string user_image;
    string uid;
    FIELDS(user_no, order_value, order_value_date, user_name, country_code, level, user_image, uid)
};

struct _s_club_member_sel {
    int64 user_no{};
    int64 club_chip{};
    wstring user_name;
    string user_image;
    string uid;
    FIELDS(user_no, club_chip, user_name, user_image, uid)
};

// Carries no level, unlike _s_club_member, but adds the message.
struct _s_club_applicants {
    int64 user_no{};
    wstring name;
    string countrycode;
    string img;
    wstring message;
    string uid;
    FIELDS(user_no, name, countrycode, img, message, uid)
};

struct _s_club_profile {
    string user_level;
    string member_level;
    wstring memberupline_agent;
    wstring member_name;
    string member_country_code;
    string member_img;
    wstring member_memo;
    int32 member_rakeback_per{};
    int32 member_agent_rakeback_per{};
    string last_login;
    // The fee is 64 bits wide, but the winnings and rakeback below are 32, while
    // _s_club_agent_detail keeps its winnings in 64. A figure carried over from there must lie
    // within about 2.1 billion either way.
    int64 member_fee{};
    int32 member_winnings{};
    int32 member_rakeback{};
    int32 member_hands_play{};
    string uid;
    FIELDS(user_level, member_level, memberupline_agent, member_name, member_country_code, member_img,
           member_memo, member_rakeback_per, member_agent_rakeback_per, last_login, member_fee,
           member_winnings, member_rakeback, member_hands_play, uid)
};

struct _s_club_agent_detail {
    string user_level;
    string member_level;
    wstring member_name;
    string countrycode;
    string member_img;
    int32 member_rakeback_per{};
    int32 member_agent_rakeback_per{};
    // Fee and winning come in pairs for three periods: total, last week and this week. The types
    // are signed, so a loss can be held as a negative winning.
    int64 member_total_fee{};
    int64 member_total_winning{};
    int64 member_last_week_fee{};
    int64 member_last_week_winning{};
    int64 member_this_week_fee{};
    int64 member_this_week_winning{};
    int32 member_cnt{};
    FIELDS(user_level, member_level, member_name, countrycode, member_img, member_rakeback_per,
           member_agent_rakeback_per, member_total_fee, member_total_winning, member_last_week_fee,
           member_last_week_winning, member_this_week_fee, member_this_week_winning, member_cnt)
};

struct _s_club_agent_members {
    int64 user_no{};
    int64 orderfield_value{};
    // A number, whereas last_login and the date of _s_club_agent_grantcredit are text, so the same
    // parsing does not fit both.
    int64 last_date{};
    wstring name;
    string countrycode;
    string level;
    string member_img;
    string uid;
    FIELDS(user_no, orderfield_value, last_date, name, countrycode, level, member_img, uid)
};

struct _s_club_agent_downline_members {
    uint8 check{};
    int64 user_no{};
    wstring name;
    string countrycode;
    string member_img;
    string uid;
    FIELDS(check, user_no, name, countrycode, member_img, uid)
};

struct _s_club_agent_grantcredit {
    wstring name;
    int32 type{};
    int64 chip{};
    string date;
    FIELDS(name, type, chip, date)
};

struct _s_club_rackback_member {
    int64 user_no{};
    wstring name;
    string level;
    int32 rake_back{};
    uint8 leave{};
    FIELDS(user_no, name, level, rake_back, leave)
};

// The same as _s_club_rackback_member without leave. They are distinct types, so a list of one
// cannot stand in for a list of the other.
struct _s_club_rackback_agentmember {
    int64 user_no{};
    wstring name;
    string level;
    int32 rake_back{};
    FIELDS(user_no, name, level, rake_back)
};

struct _s_club_blind {
    uint8 game_speed{};
    int32 level{};
    int32 interval_no{};
    FIELDS(game_speed, level, interval_no)
};

struct _s_club_prize {
    // Whole numbers from 0 to 255 only: a share of 12.5 would be cut to 12.
    uint8 percent{};
    int32 interval_no{};
    FIELDS(percent, interval_no)
};

struct _s_union_club_data {
    int32 club_no{};
    string club_id;
    wstring club_name;
    string club_img;
    FIELDS(club_no, club_id, club_name, club_img)
};

struct _s_union_club_detail_data {
    // The short club record comes first, followed by the figures that only the detail view adds.
    _s_union_club_data data;
    int32 member_cnt{};
    int64 operating_chips{};
    int32 hands_cnt{};
    int64 winloss{};
    uint8 create_table{};
    FIELDS(data, member_cnt, operating_chips, hands_cnt, winloss, create_table)
};

// One authorised buy-in request: the player, the chips asked for, the country flag and the name.
struct _s_autho_reg {
    int64 user_no{};
    int64 buyin_chip{};
    string flag;
    wstring name;
    FIELDS(user_no, buyin_chip, flag, name)
};

// The agent code that the user can enter in the account settings. The only one here that travels today.
struct _s_agent_recommend {
    bool is_view{};
    int32 recommend{};
    string datetime;
    FIELDS(is_view, recommend, datetime)
};

struct _s_club_ringgame_option {
    int32 club_no{};
    int32 game_type{};
    uint8 game_option_type{};
    wstring table_name;
    int32 max_player{};
    int32 action_time{};
    int64 sb{};
    int64 bb{};
    // Both buy-in limits are 32-bit although the blinds are 64-bit. A limit worked out as 100
    // times a bb of 50,000,000 is 5,000,000,000, which exceeds the largest value here,
    // 2,147,483,647.
    int32 min_buy_in{};
    int32 max_buy_in{};
    int32 rake{};
    int32 rake_cap{};
    uint8 auto_start{};
    int32 running_time{};
    int32 min_chip{};
    uint8 autoextention{};
    uint8 autocopy{};
    uint8 ratholing{};
    uint8 enable_rimt{};
    uint8 enable_insurance{};
    // This and the two restrictions are uint8, but bool in _s_club_list_info. Copied there, any
    // value other than 0 becomes true.
    uint8 authorized_buyin{};
    uint8 restrict_gps{};
    uint8 restrict_ip{};
    int32 union_no{};
    uint8 union_all{};
    uint8 call_time_minutes{};
    int64 timebank_1{};
    int64 timebank_2{};
    FIELDS(club_no, game_type, game_option_type, table_name, max_player, action_time, sb, bb, min_buy_in,
           max_buy_in, rake, rake_cap, auto_start, running_time, min_chip, autoextention, autocopy, ratholing,
           enable_rimt, enable_insurance, authorized_buyin, restrict_gps, restrict_ip, union_no, union_all,
           call_time_minutes, timebank_1, timebank_2)
};

struct _s_club_sng_option {
    int32 club_no{};
    int32 game_type{};
    wstring table_name;
    int32 player{};
    int32 action_time{};
    int64 buy_in{};
    int64 fee{};
    int64 start_chip{};
    int32 blindup_sec{};
    uint8 blind_speed{};
    uint8 authorized_buyin{};
    uint8 restrict_gps{};
    uint8 restrict_ip{};
    int32 union_no{};
    uint8 union_all{};
    uint8 double_buyin{};
    FIELDS(club_no, game_type, table_name, player, action_time, buy_in, fee, start_chip, blindup_sec,
           blind_speed, authorized_buyin, restrict_gps, restrict_ip, union_no, union_all, double_buyin)
};

struct _s_club_mtt_option {
    // The settings shared with a sit-and-go, including club, name, buy-in, fee and restrictions,
    // are read through data. It also brings its own player count, separate from player_min and
    // player_max below.
    _s_club_sng_option data;
    uint8 percent{};
    int32 num_rebuyin{};
    int32 multiple_addon{};
    int32 lr_value{};
    int32 player_min{};
    int32 player_max{};
    int64 start_dt{};
    int64 guaranteed{};
    uint8 enable_break{};
    // This and addon_Amount are 32-bit, while the preset's members of the same names are 64-bit.
    // Check the range before filling these from a preset.
    int32 rebuyin_Amount{};
    int32 addon_Amount{};
    int64 timabank_1{};
    int64 timabank_2{};
    FIELDS(data, percent, num_rebuyin, multiple_addon, lr_value, player_min, player_max, start_dt, guaranteed,
           enable_break, rebuyin_Amount, addon_Amount, timabank_1, timabank_2)
};

// Chips sent out to, or claimed back from, the members listed as text in user_no_list.
struct _s_club_sendout_claimback_data {
    int32 club_no{};
    string user_no_list;
    // One amount goes with the whole list, so members who are to get different amounts need
    // separate records.
    int64 chip{};
    FIELDS(club_no, user_no_list, chip)
};

struct _s_club_agent_sendout_claimback_data {
    int32 club_no{};
    // A single agent given by number, not a text list as in _s_club_sendout_claimback_data.
    int64 agent_no{};
    int64 chip{};
    FIELDS(club_no, agent_no, chip)
};

struct _s_club_edit {
    int32 club_no{};
    wstring club_name;
    string club_location;
    wstring club_notice;
    uint8 applyjoinOnOff{};
    uint8 auto_image{};
    int32 ver_image{};
    string change_img_name;
    // Named in FIELDS like the rest, so it is part of the record and not just state of the screen.
    bool saveButton{};
    FIELDS(club_no, club_name, club_location, club_notice, applyjoinOnOff, auto_image, ver_image,
           change_img_name, saveButton)
};

// The part common to the sit-and-go and tournament presets. The rebuy-in and add-on amounts sit
// here, so a sit-and-go preset has them too. preset_no is a uint8, which limits the numbers to 0
// to 255.
struct _s_club_preset_public {
    uint8 preset_no{};
    wstring preset_name;
    wstring name;
    int32 players{};
    int32 action_time{};
    int64 buy_in{};
    int64 fee{};
    int64 starting_chip_amount{};
    int32 blinds_up{};
    uint8 gamespeed{};
    uint8 authorized_buyin{};
    int64 rebuyin_Amount{};
    int64 addon_Amount{};
    uint8 double_buyin{};
    FIELDS(preset_no, preset_name, name, players, action_time, buy_in, fee, starting_chip_amount, blinds_up,
           gamespeed, authorized_buyin, rebuyin_Amount, addon_Amount, double_buyin)
};

struct _s_club_sng_preset {
    _s_club_preset_public data;
    uint8 restrict_gps{};
    uint8 restrict_ip{};
    FIELDS(data, restrict_gps, restrict_ip)
};

struct _s_club_mtt_preset {
    _s_club_preset_public data;
    // Separate from data.double_buyin: both exist and both are in the record, so setting one
    // leaves the other as it was.
    uint8 double_buyin{};
    uint8 prize_pool{};
    int32 rebuyin_cnt{};
    int32 addon{};
    int32 later_registration_lv{};
    int32 min_players{};
    int32 max_players{};
    int64 gtd_prize_pool{};
    uint8 break_ON{};
    FIELDS(data, double_buyin, prize_pool, rebuyin_cnt, addon, later_registration_lv, min_players,
           max_players, gtd_prize_pool, break_ON)
};

// The stored counterpart of _s_club_ringgame_option. It has no club, union or time bank members,
// so these must come from elsewhere when options are filled from a preset.
struct _s_club_rg_preset {
    uint8 preset_no{};
    wstring preset_name;
    // One enum value here, where _s_club_ringgame_option has two plain numbers, game_type and
    // game_option_type.
    _e_game_option go_type{};
    wstring tablename;
    int32 Table_Max_Players{};
    int32 action_time{};
    int64 sb_amount{};
    int64 bb{};
    int32 min_buyin{};
    int32 max_buyin{};
    int32 rake{};
    int32 rake_cap{};
    uint8 auto_start{};
    int32 running_time{};
    int32 re_buyin{};
    uint8 auto_extention_ofoff{};
    uint8 auto_table_generation_onoff{};
    uint8 ratholing_onoff{};
    uint8 run_it_multi_time{};
    uint8 insurance{};
    uint8 authorized_to_buyin{};
    uint8 gps_restriction{};
    uint8 ip_restriction{};
    uint8 call_time_minutes{};
    FIELDS(preset_no, preset_name, go_type, tablename, Table_Max_Players, action_time, sb_amount, bb,
           min_buyin, max_buyin, rake, rake_cap, auto_start, running_time, re_buyin, auto_extention_ofoff,
           auto_table_generation_onoff, ratholing_onoff, run_it_multi_time, insurance, authorized_to_buyin,
           gps_restriction, ip_restriction, call_time_minutes)
};

}  // namespace packets
