/*
 * Declares the packets that tell a table about prizes, the bingo board, chip-down and extra turn
 * time. Prizes arrive as pushes with lists of user records, without a request from the client.
 * Bingo resets, chip-down settings and time chips go through a request and a reply, while separate
 * pushes carry the state that the table shows. A reply's number is one above its request's, such
 * as 3413 and 3414.
 */
#pragma once

#include "net/packets/game/records.h"
#include "net/packets/shared/errors.h"

// Jackpots, bingo, chip-down and time chips.
namespace packets {

// Shared by the jackpot pushes 3400 and 3431, so a change to its fields alters both packets.
struct _s_jackpot_user_prize_data {
    int64 user_no{};
    int8 seat_index{};
    int64 prize{};
    FIELDS(user_no, seat_index, prize)
};

struct P_Jackpot_Prize_INFO : Push<12, 3400> {
    List<_s_jackpot_user_prize_data> list_data;
    FIELDS(list_data)
};

struct P_AoF_Omaha_Jackpot_Prize_INFO : Push<12, 3431> {
    List<_s_jackpot_user_prize_data> list_data;
    FIELDS(list_data)
};

struct BAD_BEAT_JACKPOT_RESULT_DATA {
    // Unsigned, while the other seat fields here are int8: a seat of -1 would read as 255 in this
    // record.
    uint8 seatIdx{};
    int32 table_no{};
    int64 user_no{};
    _e_si_no si_no{};
    wstring nickname;
    string img_name;
    _e_client_label user_label{};
    _e_currency prize_currency{};
    // Read it together with prize_currency. The jackpot, piggy and bingo prize records have no
    // currency field.
    int64 prize{};
    int32 bbj_reward_type{};
    // A high card is 0, which is also the initial value, so 0 does not show that the hand was left
    // unset. A full house is 256.
    _e_pkhand handResultHi{};
    List<int32> card_num;
    FIELDS(seatIdx, table_no, user_no, si_no, nickname, img_name, user_label, prize_currency, prize,
           bbj_reward_type, handResultHi, card_num)
};

struct P_Bad_Beat_Jackpot_INFO : Push<12, 3430> {
    List<BAD_BEAT_JACKPOT_RESULT_DATA> datas;
    FIELDS(datas)
};

struct _s_piggy_user_prize_data {
    int64 user_no{};
    int8 seat_index{};
    int32 rank{};
    int64 prize{};
    FIELDS(user_no, seat_index, rank, prize)
};

struct P_Piggy_Prize_INFO : Push<12, 3432> {
    List<_s_piggy_user_prize_data> list_data;
    FIELDS(list_data)
};

// Bingo board of all-in-or-fold tables

struct P_Bingo_Board_Init_INFO : Push<12, 3410> {
    List<_s_bingo_board_config> list_data;
    int32 try_limit_count{};
    int32 reset_enable_count{};
    FIELDS(list_data, try_limit_count, reset_enable_count)
};

// The list holds the board's cells.
struct P_Bingo_Board_Change_INFO : Push<12, 3411> {
    // An int8 ends at 127 while bingo_number is a uint16, so the numbers on the board come with
    // P_Bingo_Board_Init_INFO and must be kept from there.
    List<int8> list_data;
    int32 try_limit_count{};
    int32 reset_enable_count{};
    // The initial board push has no such field, so a reserved reset becomes known through this
    // packet.
    bool reset_reserve{};
    FIELDS(list_data, try_limit_count, reset_enable_count, reset_reserve)
};

struct _s_bingo_user_prize_data {
    int64 user_no{};
    int8 seat_index{};
    int64 prize{};
    FIELDS(user_no, seat_index, prize)
};

struct P_Bingo_Board_Prize_INFO : Push<12, 3412> {
    List<_s_bingo_user_prize_data> list_data;
    FIELDS(list_data)
};

struct P_Bingo_Board_Reset_REQ : Request<12, 3413> {
    int32 nothing{};
    FIELDS(nothing)
};

// Holds the outcome but no board; cells and counts travel in the pushes 3410 and 3411.
struct P_Bingo_Board_Reset_RES : Reply<12, 3414> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

// Chip-down: takes chips off a stack that has grown above the largest buy-in.

struct P_Chip_Down_Setting_REQ : Request<12, 3415> {
    int64 setting_chip{};
    bool is_auto{};
    FIELDS(setting_chip, is_auto)
};

struct P_Chip_Down_Setting_RES : Reply<12, 3416> {
    _e_gcs_err_t errCd{};
    // The reply returns the amount but not is_auto, so the client has to remember that choice from
    // its own request.
    int64 setting_chip{};
    FIELDS(errCd, setting_chip)
};

// Tells which seat has chip-down enabled without giving the amount that was set.
struct P_Chip_Down_Setting_INFO : Push<12, 3417> {
    int8 seat_index{};
    int64 user_no{};
    bool enable{};
    FIELDS(seat_index, user_no, enable)
};

// Time chips: each adds seconds to a turn.

ENUM(_e_time_chip_type, uint8, none = 0, ring = 1, tour = 2)

struct P_Time_Chip_INFO : Push<12, 3420> {
    _e_time_chip_type time_chip_type{};
    int32 cur_count{};
    int32 max_count{};
    int32 remain_time_count{};
    FIELDS(time_chip_type, cur_count, max_count, remain_time_count)
};

struct P_Time_Chip_Charge_INFO : Push<12, 3421> {
    int32 ingame_time_chip_count{};
    int32 remain_time_count{};
    FIELDS(ingame_time_chip_count, remain_time_count)
};

// Names neither a chip type nor a count, so the client cannot choose them here.
struct P_Time_Chip_Use_REQ : Request<12, 3422> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Time_Chip_Use_RES : Reply<12, 3423> {
    _e_gcs_err_t errCd{};
    int64 after_time_chip{};
    int64 time_chip_seq{};
    int32 ingame_time_chip_count{};
    int32 charge_remain_time_count{};
    FIELDS(errCd, after_time_chip, time_chip_seq, ingame_time_chip_count, charge_remain_time_count)
};

struct P_Time_Chip_Use_INFO : Push<12, 3424> {
    int8 seatIdx{};
    int64 user_no{};
    int32 accumulate_time_chip_count{};
    int32 total_use_remain_time_count{};
    FIELDS(seatIdx, user_no, accumulate_time_chip_count, total_use_remain_time_count)
};

}  // namespace packets
