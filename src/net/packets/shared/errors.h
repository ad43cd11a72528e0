/*
 * Defines two separate sets of result codes and one test, Succeeded, that works on both. A reply's
 * errCd has one of the two enum types, and overload resolution picks the matching Succeeded from
 * that type, so calling code reads the same for either server. Both sets keep 0 to 2 for success,
 * which lets the two overloads use the same range check. Outside that range the sets overlap only
 * in part, so a bare number or a bare name does not identify an error without its type.
 */
#pragma once

#include "net/packets/core/enumeration.h"
#include "net/packets/core/types.h"

// Result codes, as nearly every reply carries one: game servers answer with _e_gcs_err_t, the lobby server
// with _e_lcs_err_t.
namespace packets {

// Here 0, 1 and 2 are the successes and all other values are negative, with gaps between the
// groups. The numbers are shared with the server, so an entry must keep its value even if its name
// changes. The same name can have another number in _e_lcs_err_t: login_token_expire is -1400 here
// and -2101 there. The same number can also have another meaning: -6001 is
// db_insufficient_currency here and end_user_state there. Convert a raw code to the enum of the
// server that sent it before comparing or showing it. As both enums define names such as no_error,
// qualify each with its type.
ENUM(_e_gcs_err_t, int32,
     // Success
     no_error = 0, no_error_value_1 = 1, no_error_value_2 = 2,
     // General
     unknown_error = -1000, common_invalid_parameter = -1001, common_server = -1002, common_db = -1003,
     common_db_no_data = -1004, common_redis = -1005, common_invalid_request = -1006, common_parse = -1007,
     // Tables, seats, cards and buy-in
     not_exist_table = -1100, table_duplicate_user = -1101, server_reserve_destroy = -1102,
     table_reserve_destroy = -1103, overflow_table_max_user = -1104, mismatch_table_pwd = -1105,
     table_enter = -1106, buyin_cant_add = -1107, buyin_overflow_chip = -1108,
     buyin_insufficient_chip = -1109, cant_find_card_in_pcard = -1110, cant_find_card_in_deal_card = -1111,
     invalid_pcard_pos_num = -1112, cant_sitout = -1113, invalid_seat_idx = -1114,
     invalid_current_seat_idx = -1115, not_your_turn = -1116, invalid_seat_state = -1117,
     already_sitdown = -1118, not_login = -1119, not_sitdown = -1120, same_ip_existence = -1121,
     table_blocked = -1122, full_seat = -1123, seat_state_check_fail = -1124, invalid_currency = -1125,
     invalid_table_state = -1126, not_match_table_state = -1127, invalid_btn_flag = -1128,
     already_show_card = -1129, invalid_confirm_cards = -1130, invalid_pcard_pos_number = -1131,
     invalid_dealCard_idx = -1132, already_confirm = -1133, invalid_change_req = -1134,
     not_empty_seat = -1135, mismatch_stage_no = -1136, expire_sitout_time = -1137, invalid_time = -1138,
     invalid_table_option = -1139, unreg_no_user = -1140, same_gps_existence = -1141,
     invalid_client_version = -1142, mismatch_si_no = -1143, emoji_overflow_send_count = -1144,
     reserve_maintenance = -1145, buyin_insufficient_add_chip = -1146, invalid_bcard = -1147,
     invalid_player_count = -1148, already_sitout = -1149, card_duplicate = -1150, not_exist_card = -1151,
     overflow_max_chip = -1152, overflow_max_chip_2 = -1153, overflow_max_chip_3 = -1154,
     invalid_outs_count = -1155, loss_limite = -1156, orvane_loss_limite_err = -1157,
     buyin_balance_lack = -1158, loss_limite_error = -1159, poker_chip_free_channel_table = -1160,
     poker_chip_free_channel_no_table = -1161, only_view_site = -1162,
     // Prizes and automatic tables
     prize_award_type = -1280, prize_award_normal = -1281, prize_award_auto = -1282, atg_reuse_table = -1290,
     atg_create_table = -1291, atg_ring_get_table_no = -1292, atg_prepare_tour = -1293,
     atg_club_check_full = -1294, atg_club_redis_sp = -1295, atg_club_available_table = -1296,
     // Rebuy, add-on, tournament tables and sit-and-go
     rebuy_type = -1300, rebuy_no_user = -1301, rebuy_no_send = -1302, rebuy_no_time = -1303,
     rebuy_end = -1304, rebuy_overflow_chip = -1305, rebuy_already_reserve = -1306, rebuy_no_ticket = -1307,
     rebuy_no_ticket_no = -1308, addon_type = -1310, addon_no_user = -1311, addon_no_send = -1312,
     addon_no_time = -1313, addon_no_ticket = -1314, addon_no_ticket_no = -1315, mtt_create_tables = -1320,
     mtt_prepare_tables = -1321, mtt_create_handler = -1322, mtt_add_handler = -1323,
     mtt_prepare_no_table = -1324, mtt_prepare_no_player = -1325, mtt_prepare_stand_up_fail = -1326,
     mtt_prepare_cant_find_reg = -1327, mtt_crash_by_pause = -1328, mtt_not_playing = -1329,
     mtt_table_create_player = -1350, mtt_table_player_enter = -1351, mtt_table_no_l_table = -1352,
     mtt_table_no_r_table = -1353, mtt_table_no_player = -1354, mtt_table_stand_up = -1355,
     sng_no_sng_option = -1370, sng_create_tour_handler = -1371, sng_reuse_tour_handler = -1372,
     sng_reg_cancel_fail_start = -1373, sng_reg_fail_start = -1374,
     // Login token, content system, game options and time chips
     login_token_expire = -1400, login_token_dif = -1401, cms_crash = -1500, aof_not_error = -1800,
     bingo_reset_error = -1801, bingo_reset_play_count_error = -1802, not_playing = -1803,
     chip_down_min_max_error = -1804, jackpot_accumulate_prize_no_data = -1805, time_chip_use_disable = -1820,
     time_chip_use_state = -1821, time_chip_lack = -1822, time_chip_ingame_lack = -1823,
     common_unknown = -1999,
     // Database
     db_error = -5000, db_insufficient_currency = -6001, db_rebuy_no_table_in = -6002,
     db_withdraw_no_inplaymoney = -6003, db_club_cant_game_start = -6004, db_already_buyin = -6007,
     db_not_request_buyin = -6008, db_not_buyin = -6009, db_user_block_not_buyin = -6010,
     db_club_block_not_buyin = -6011, db_time_bank_lack_of_money = -6012, db_not_time_ = -6013,
     db_losslimite_buyin = -6014, db_losslimite_no_ci = -6015,
     // Tournaments and buy-in
     tour_start_no_buyin = -7007, mtt_min_players = -7015, tour_buyin_ony_ticket = -7017,
     db_tour_rebuyin_insufficient_gold_currency = -7033, db_tour_rebuyin_insufficient_club_currency = -7034,
     cant_addon_by_insufficient_gold = -7038, cant_addon_by_insufficient_chip = -7039,
     tour_mtt_1min_remain = -7041, sng_processed_the_prize_money = -7052, buyin_hando_chogwa = -7207,
     buyin_hando_chogwa_dbuyin = -7208, buyin_duplicate_cid = -7209,
     // Conversion
     util_string_to_num = -8900, util_string_to_bool = -8901)

ENUM(_e_lcs_err_t, int32,
     // Success and block kinds
     no_error = 0, no_error_value_1 = 1, no_error_value_2 = 2, user_block_type1 = 2, user_block_type2 = 12,
     // Shared with the game servers
     common_db_no_data = -1004, loss_limite = -1156, orvane_loss_limite_err = -1157,
     // General and views
     common_invalid_parameter = -2000, common_server = -2001, common_db = -2002, common_parse = -2003,
     common_packet_parse = -2004, tour_view_ranking_data_add = -2011, tour_view_ranking_find = -2012,
     tour_view_prize_data_add = -2013, tour_view_prize_find = -2014, tour_view_detail_data_add = -2015,
     tour_view_detail_find = -2016, tour_view_list_data_add = -2017, tour_view_list_find = -2018,
     union_new_homegame = -2021, union_join_homegame = -2022, union_join_approve_homegame = -2023,
     union_join_remove_homegame = -2024, union_join_leave_homegame = -2025,
     union_join_disband_homegame = -2026, sng_detail_view_error = -2030, mtt_detail_view_error = -2031,
     ring_game_detail_view_error = -2032, tour_blinds_view_error = -2033, tour_prize_view_error = -2034,
     tour_award_view_error = -2035, tour_recommended_view_list_find = -2036, view_no_key = -2037,
     tour_blinds_view_error_1 = -2038,
     // Login, account and limits
     login_re_login = -2100, login_token_expire = -2101, login_token_dif = -2102, login_multi_login = -2103,
     login_already_login = -2104, already_async_requeting = -2105, login_fail_orvane = -2106,
     register_fail_orvane = -2107, jewel_fail_orvane = -2108, not_login = -2109,
     jewel_fail_consume_orvane_aos = -2110, orvane_email_Recovery = -2111, receipt_already_used = -2112,
     orvane_email_pw_reset_noaccount = -2113, orvane_email_pw_reset_noemail = -2114,
     orvane_need_certification = -2115, setting_day_loss_limit_none = -2116,
     setting_day_loss_limit_false = -2117, orvane_limit_buy_pay = -2118, orvane_no_ci = -2119,
     orvane_loss_limite_ls_err = -2120, orvane_one_year_certification = -2121,
     login_fail_orvane_halvarine_tran = -2122, orvane_lift_limit_buy_pay = -2123, orvane_age_limit = -2124,
     orvane_age_err = -2125, global_ver_keep_out = -2130,
     // Tournaments and game-server lookup
     mtt_not_list_table = -2200, invalid_tour_no = -2201, tour_no_not_gs_info = -2202,
     invalid_autopayout_no = -2203, no_tour_struct_no = -2204, sng_no_table = -2205,
     poker_chip_mtt_gold = -2206, gold_mtt_poker_chip = -2207, view_user_list = -2210,
     no_such_game_server = -2211, view_list_find = -2212, group_view_list_fine = -2213,
     group_view_no_gs = -2214, group_view_gs_info_parse = -2215, group_invalid_option = -2216,
     time_attack_unique_no_zero = -2217, poker_chip_free_channel_table_no = -2218,
     poker_chip_free_channel_player_cnt = -2219, poker_chip_free_channel_table_in = -2220,
     poker_chip_channel_table_no = -2221, redis_error = -2250, redis_no_key = -2251,
     // Levels, versions, language and nicknames
     level_view_ = -2300, level_view_no_level_set = -2301, invalid_client_version = -2400,
     client_version_not_check = -2401, less_then_min_version = -2402, bigger_then_max_version = -2403,
     invalid_language = -2410, nickname_banned_word = -2420, common_unknown = -2999,
     // Database and account
     db_error = -5000, account_not_in_db = -5001, blacklist = -5501, register_nickname_overlap = -5502,
     register_join_id = -5503, device_creation_account_over = -5504, same_IP_account_over = -5505,
     inspection_login = -5507, limit_region_ip_login = -5508, same_IP_account_time = -5509,
     // Gold, transfers, coupons and nickname edits
     gold_cnt_over = -5601, transfer_no_gold = -5604, exceeding_validity = -5605, maximum_reserves = -5606,
     no_agent_code = -5607, coupon_no_number = -5608, coupon_date_over = -5609, coupon_date_over_hour = -5610,
     coupon_count_hour_over = -5611, coupon_count_over = -5612, coupon_use = -5613,
     edit_nickname_jewel_fail = -5614, edit_nickname_game_fail = -5615, gold_transfer_level = -5617,
     gold_transfer_no_nickname = -5619, product_id_none = -5620, gold_transfer_myself = -5621,
     loss_limit_no_cnt = -5622, edit_nickname_tour_fail = -5624, transfer_maintenance = -5626,
     transfer_view_off = -5627, transfer_kr = -5628, transfer_mincoin_error = -5629,
     // Rewards, agents, social, achievements and time attack
     allin_reward_no_cnt = -5701, allin_reward_no_popup = -5702, allin_reward_no_condition = -5703,
     no_agent_coed = -5721, agent_coed_old = -5722, agent_recommend_date_over = -5723, block_user_max = -5801,
     follower_user_max = -5802, achievement_no_fream = -5851, time_attack_reward = -5901,
     time_attack_using = -5902, time_attack_no_data = -5903,
     // End of play
     end_user_inplay = -6000, end_user_state = -6001, end_user_fail_orvane = -6002,
     // Tournament registration and clubs
     stop_End_tournaments = -7001, lack_gold_tournaments = -7002, lack_clubchip_tournaments = -7003,
     already_buyin = -7004, maximum_member_tournaments = -7005, low_rating_tournaments = -7006,
     end_rate_registation = -7008, can_not_buyin_ticket = -7009, not_time_buyin = -7010,
     not_club_member = -7012, off_doublebuyin_option = -7013, not_have_satellite_ticket = -7016,
     user_block_no_buyin = -7020, tour_start_1minute = -7021, no_buyin_cancel = -7022,
     club_block_no_buyin = -7023, tour_no_moe_re_entry = -7024, tour_no_buyin = -7025,
     befor_buyin_error = -7065, club_not_buyin_accept = -7068, club_not_join_user = -7069,
     club_game_started = -7070, club_end_registation = -7071, club_max_user_cnt = -7072,
     club_join_user = -7073, club_not_accept = -7074, club_manager_not_reject = -7075,
     club_not_manager_auth_off = -7076, club_tour_time_set_1 = -7077, club_tour_time_set_2 = -7078,
     club_tour_time_no_manager = -7079, buyin_hando_chogwa = -7207, buyin_hando_chogwa_dbuyin = -7208,
     buyin_duplicate_cid = -7209, manager_code_mismatch = -7803, already_used_tourney_ticket = -7804,
     // Clubs and unions
     club_max_cnt = -8001, club_join_cnt = -8002, club_create_not_money = -8003,
     club_name_change_not_money = -8004, club_Already_used = -8005, club_none = -8006,
     club_Already_join = -8007, club_Already_apply = -8008, club_not_member = -8009, club_gold_input = -8010,
     club_gold_fail = -8011, club_gold_no_power = -8012, club_counter_no_power = -8013,
     club_different_user = -8014, club_chip_lack = -8015, club_agentchip_lack = -8016,
     club_sendout_chip = -8017, club_not_master = -8018, club_nomal_member = -8019, club_master_agent = -8020,
     club_agent_lowlevel = -8021, club_agent_lowlevel_rakeback = -8022, club_agend_chip = -8024,
     club_not_del = -8025, club_basicrakeback_no_power = -8026, club_agent_chip = -8027,
     club_chip_rakeback = -8028, club_agent_chip_rakeback = -8029, club_game_start_time = -8030,
     club_master_not_leave = -8031, club_max_game_cnt = -8032, club_chip_fail = -8033, club_game_open = -8034,
     club_club_id = -8035, union_not_club_master = -8041, union_over_count = -8042,
     union_club_member_min_cnt = -8043, union_not_activity = -8044, union_overlap_name = -8045,
     union_have_none = -8046, union_be_joined_1 = -8047, unoin_be_Application = -8048,
     unoin_no_authority = -8049, unoin_join_cnt_over = -8050, union_be_joined_2 = -8051,
     union_creating_home_games = -8052, union_club_option = -8053, union_no_master_removeclub = -8054,
     union_not_member = -8055, union_join_club_break = -8056, union_join_club_leave = -8057,
     union_join_no_game = -8059, union_calcel_join = -8060, union_diff_unionjoin = -8061, club_block = -8062,
     club_mamber_leave = -8063, club_mambers_leave = -8064, club_game_no_start_hour = -8065,
     club_data_export_not_club_member = -8066, club_data_export_no_jewel = -8067,
     // Conversion
     util_string_to_num = -8900, util_string_to_bool = -8901,
     // Shop and wallet
     end_of_sale = -9001, out_of_jewel = -9002, out_of_rp = -9003, enter_email = -9004,
     get_lumbra_balance_fail_orvane = -9005, out_of_lumbra_balance = -9006, buy_lumbra_fail_orvane = -9007,
     lumbra_fail_limitexceeded = -9008, order_card_vip_coupon_expire = -9009, lumbra_token_expir = -9010,
     out_of_gold = -9013, poker_chip_vip_level = -9015, mission_reward_already_collect = -9100,
     // Paging and schedules
     paging_process_wrong = -10000, caching_processing_error = -10001, schedule_id_does_not_exist = -10002,
     schedule_type_error = -10003, schedule_not_started = -10004, does_not_exist_place = -10005,
     does_not_exist_user = -10006, size_less_than_two = -10007,
     // Rankings
     ranking_schedule_id_not_exist = -11000, ranking_get_user_rank_list_error = -11001,
     ranking_get_reward_list_error = -11002, ranking_get_user_info_error = -11003,
     // Slots
     slot_api_error = -12000, slot_server_error = -12001, slot_req_error = -12002,
     slot_not_exsits_error = -12003, slot_inplay_missmatch_error = -12004,
     slot_loss_other_games_error = -12005, slot_cant_play_id_error = -12006,
     slot_under_maintenance_error = -12007,
     // Shark road
     shark_road_config_failed = -50100, shark_road_not_activated = -50101,
     shark_road_already_activated_on_other_01 = -50104, shark_road_already_activated_on_other_02 = -50105)

// 1 and 2 are successes too; every failure is negative.
constexpr bool Succeeded(_e_gcs_err_t code) { return int32(code) >= 0 && int32(code) <= 2; }
// Works on the number, not the name, with both ends included: 0, 1 and 2 give true, 3 and -1004
// give false. In this enum user_block_type1 is also 2, the same value as no_error_value_2, so it
// gives true and cannot be told apart from that code; a switch with a case for both would not
// compile. user_block_type2 is 12, above the range, so it gives false although it is positive. A
// test for a negative code is therefore not the exact opposite of this one.
constexpr bool Succeeded(_e_lcs_err_t code) { return int32(code) >= 0 && int32(code) <= 2; }

}  // namespace packets
