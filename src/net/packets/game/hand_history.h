/*
 * Carries the log of played hands as coded lines instead of finished sentences. Hands travel in
 * two ways: asked for by number, with an error code in the reply and the hands in separate pushes,
 * or pushed when a hand ends. Both ways share one hand record, so a change to it alters both
 * packets.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/errors.h"

// The history of the hands at a table. The client builds each line from its codes and texts.
namespace packets {

// These numbers travel, so a name must keep its number. From 101 to 114 each plain action is odd
// and its `rev` twin comes next: bet_call_info 103, bet_rev_call_info 104. The dealer, sb and bb
// forms follow 131, 135, 139 and 143 at +1, +2 and +3, but showdown_win_info breaks the pattern
// with bb_1 at 205 and dealer_1 at 216, so select by name and not by arithmetic.
ENUM(_e_game_log_code, int32, none = 0, stage_start = 1, stage_start_ante = 2, stage_dealer_info = 3,
     stage_start_gamer_info = 4, small_blind_info = 5, big_blind_info = 6, ante_info = 7, post_blind_info = 8,
     dead_blind_info = 9, subcode_1 = 10, deal_pocket_info = 11, subcode1_str1 = 12, stage_dealer_info_2 = 13,
     stage_start_gamer_info_2 = 14, confirm_card_info = 15, bet_bet_info = 101, bet_rev_bet_info = 102,
     bet_call_info = 103, bet_rev_call_info = 104, bet_raise_info = 105, bet_rev_raise_info = 106,
     bet_allin_raise_info = 107, bet_rev_allin_raise_info = 108, bet_allin_info = 109,
     bet_rev_allin_info = 110, bet_check_info = 111, bet_rev_check_info = 112, bet_fold_info = 113,
     bet_rev_fold_info = 114, showdown_muck_info_1 = 115, showdown_muck_info_2 = 116,
     showdown_muck_info_3 = 117, showdown_muck_info_4 = 118, sb_fold_result_info = 119,
     bb_fold_result_info = 120, button_move_info = 121, table_enter_info = 122, table_leave_info = 123,
     sitdown_off_info = 124, sitout_off_info = 125, sitdown_on_info = 126, sitout_on_info = 127,
     buyin_info = 128, dead_sb_info = 129, sitout_wait_for_bb_info = 130, result_fold_info = 131,
     result_fold_info_dealer = 132, result_fold_info_sb = 133, result_fold_info_bb = 134,
     showdown_lose_show_info = 135, showdown_lose_show_info_dealer = 136, showdown_lose_show_info_sb = 137,
     showdown_lose_show_info_bb = 138, showdown_lose_muck_info = 139, showdown_lose_muck_info_dealer = 140,
     showdown_lose_muck_info_sb = 141, showdown_lose_muck_info_bb = 142, showdown_lose_muck_info2 = 143,
     showdown_lose_muck_info2_dealer = 144, showdown_lose_muck_info2_sb = 145,
     showdown_lose_muck_info2_bb = 146, str_N = 200, show_card_info = 201, return_info = 202,
     result_total_pot_rake_info = 203, board_card_info = 204, showdown_win_info_bb_1 = 205,
     showdown_win_info_sb_1 = 206, showdown_show_info_4 = 207, showdown_show_info_5 = 208,
     return_info_1 = 209, return_info_2 = 210, stage_cancel_table_pot_info = 211,
     stage_cancel_return_info = 212, return_ante_info = 213, showdown_win_info_sb_2 = 214,
     showdown_win_info_bb_2 = 215, showdown_win_info_dealer_1 = 216, showdown_win_info_1 = 217,
     showdown_win_info_dealer_2 = 218, showdown_win_info_2 = 219, rit_showdown_show_info = 220,
     rit_confirm_request_info = 221, rit_confirm_res_accept_info = 222, rit_result_pot_rake_info = 223,
     rit_hand_count_info = 224, rit_confirm_res_decline_info = 225, connect_info = 226, rit_request = 227,
     rit_skip = 228, rit_accept = 229, rit_Decline = 230, sitout_info_v1 = 231, user_img_Info = 232,
     bbc_accept = 233, bbc_decline = 234, showdown_bbc_show_info = 235, straddle = 240,
     straddle_no_look_all_in_1 = 241, straddle_no_look_all_in_2 = 242, bad_beat_jackpot_winner = 250,
     bad_beat_jackpot_opponent = 251, bad_beat_jackpot_rest_of_player = 252, jackpot_hand = 300,
     jackpot_total = 301, jackpot_winner = 302, bingo_user = 303, bingo_board_line = 304, bingo_total = 305,
     bingo_winner = 306, bounty_winner = 307, title_bounty_collects = 308, hnd_hst_card_title = 1001,
     hnd_hst_card_table_state = 1011, hnd_hst_card_detail = 1021, hnd_hst_card_detail_aii = 1022,
     hnd_hst_card_detail_bcc = 1023, hnd_hst_card_detail_straddle = 1024, hnd_hst_card_summary = 1031,
     hnd_hst_card_summary_aii = 1032, hnd_hst_card_summary_rit_1 = 1035, hnd_hst_card_summary_rit_2 = 1036,
     hnd_hst_card_summary_rit_3 = 1037, hnd_hst_card_user_img_Info = 1038, hnd_hst_ofc_title = 1101,
     hnd_hst_ofc_summary = 1111, unknown = 2147483647)

ENUM(_e_game_log_subcode, int32, none = 0, seat_pos_btn = 1001, seat_pos_sb = 1002, seat_pos_bb = 1003,
     seat_pos_utg = 1004, seat_pos_utg_1 = 1005, seat_pos_utg_2 = 1006, seat_pos_mp = 1007,
     seat_pos_mp_1 = 1008, seat_pos_co = 1009, action_blind_sb = 1011, action_blind_bb = 1012,
     action_blind_post = 1013, action_fold = 1014, action_check = 1015, action_call = 1016, action_bet = 1017,
     action_raise = 1018, action_allin = 1019, action_ante = 1020, ofc_hand_foul = 1021,
     ofc_hand_not_foul = 1022, game_limit_ho_no_limit = 10001, game_limit_om_pot_limit = 10002,
     allin_or_fold = 10003, game_limit_ofc_normal = 10004, game_limit_ofc_progressive = 10005,
     table_state_bet_straddle = 10020, table_state_bet_first = 10021, table_state_bet_second = 10022,
     pocket_cards = 10023, table_state_bet_last = 10024, table_state_show = 10025, table_state_end = 10026,
     table_state_bet_third = 10027, table_state_bad_beat_jackpot = 10028, max_9 = 10041, max_6 = 10042,
     seat_1 = 10061, seat_2 = 10062, seat_3 = 10063, seat_4 = 10064, seat_5 = 10065, seat_6 = 10066,
     seat_7 = 10067, seat_8 = 10068, seat_9 = 10069, reserve_btn = 10070, timeout = 10071,
     timeout_disconnect = 10072, dead_sb_sitout = 10073, dead_sb_leave = 10074, buyin_chip = 10075,
     rebuy_chip = 10076, addon_chip = 10077, state_bet_first = 10078, state_bet_second = 10079,
     state_bet_third = 10080, state_bet_last = 10081, max_3 = 10082, max_2 = 10083,
     tour_table_move_chip = 10084, connect_disconnect = 10090, connect_reconnect = 10091,
     auto_rebuy_chip = 10092, add_chip = 10093, add_chip_cancel = 10094, rebuy_chip_cancel = 10095,
     auto_rebuy_chip_cancel = 10096, skip_insurance = 10097, twice = 10098, three_times = 10099,
     jackpot = 10900, bingo = 10901, hand_royal_flush = 11001, hand_straight_flush = 11002,
     hand_four_card = 11003, hand_full_house = 11004, hand_flush = 11005, hand_straight = 11006,
     hand_three_card = 11007, hand_two_pair = 11008, hand_one_pair = 11009, hand_high_card = 11010,
     hand_fold = 11021)

// One hand. Its number is 0 when there is none.
struct P_Hnd_Hst_Data {
    // One line of the log. It has the same fields whatever the code, so texts that a code does not
    // need still travel, empty.
    struct _s_data {
        _e_game_log_code logCode{};
        // The two enums overlap: 1001 is seat_pos_btn here but hnd_hst_card_title as a log code.
        // Subcodes do not follow the order of play either: table_state_bet_third is 10027, after
        // table_state_bet_last at 10024. Hand ranks run from hand_royal_flush 11001 down to
        // hand_high_card 11010, so the smaller number is the stronger hand.
        _e_game_log_subcode subCode_1{};
        _e_game_log_subcode subCode_2{};
        wstring str_1;
        wstring str_2;
        wstring str_3;
        wstring str_4;
        wstring str_5;
        wstring str_6;
        wstring str_7;
        wstring str_8;
        int64 user_no{};
        // The order on the wire, which both ends must share. user_no follows eight texts of
        // varying length, so it is reached only by reading them first.
        FIELDS(logCode, subCode_1, subCode_2, str_1, str_2, str_3, str_4, str_5, str_6, str_7, str_8, user_no)
    };

    // Starts at 0, so a record that nobody filled already says that there is no hand.
    int64 stage_no{};
    List<_s_data> data_list;
    // Without lines this takes 10 bytes: 8 for the number and 2 for a count of 0.
    FIELDS(stage_no, data_list)
};

struct P_Hnd_Hst_List_REQ : Request<12, 2301> {
    // Three hands make 26 bytes: the two-byte count, then 8 for each number.
    List<int64> stage_no_list;
    FIELDS(stage_no_list)
};

// Only the outcome of the request; the hands themselves come in P_Hnd_Hst_List_INFO.
struct P_Hnd_Hst_List_RES : Reply<12, 2302> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

// One of the hands that were asked for.
struct P_Hnd_Hst_List_INFO : Push<12, 2303> {
    // Each push holds one hand, so several hands take several pushes, and this flag tells the
    // receiver where they stop.
    bool isListEnd{};
    // Its stage_no is what matches the push to a number in the request.
    P_Hnd_Hst_Data data;
    FIELDS(isListEnd, data)
};

// The hand that has just ended.
struct P_Hnd_Hst_Stage_End_Info : Push<12, 2311> {
    // No end flag is needed here, as the push stands alone.
    P_Hnd_Hst_Data data;
    FIELDS(data)
};

}  // namespace packets
