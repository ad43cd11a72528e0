/*
 * Carries the start of a pick-and-go tournament, its all-in-or-fold vote and the money that goes
 * back. The vote runs from P_TGM_PNG_AorF_CMD through request and reply to a push with a player's
 * answer. Packet numbers do not follow that path: the push is 1323 and the command 1326.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/errors.h"

// Pick-and-go tournaments: the prize wheel, the vote on all-in or fold, and refunds.
namespace packets {

// Where the wheel stops.
struct P_TGM_PNG_Spin_INFO : Push<31, 1320> {
    int32 multiple{};
    int32 jackpot_multiple{};
    // The seats are separate fields, not a list, so the packet has room for exactly three.
    int32 seat_no1_multiple{};
    int32 seat_no2_multiple{};
    int32 seat_no3_multiple{};
    int64 reward{};
    bool is_jackpot{};
    int64 start_chip{};
    FIELDS(multiple, jackpot_multiple, seat_no1_multiple, seat_no2_multiple, seat_no3_multiple, reward,
           is_jackpot, start_chip)
};

struct P_TGM_PNG_Spin_REQ : Request<31, 1321> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_TGM_PNG_Spin_RES : Reply<31, 1322> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_TGM_PNG_AorF_CMD : Command<31, 1326> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_TGM_PNG_AorF_REQ : Request<31, 1324> {
    int32 tour_no{};
    int32 table_no{};
    // False is both a refusal and the initial value, so set it explicitly before sending.
    bool yes_or_no{};
    FIELDS(tour_no, table_no, yes_or_no)
};

// Confirms the tournament and table but does not repeat the answer that was given.
struct P_TGM_PNG_AorF_RES : Reply<31, 1325> {
    _e_gcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    FIELDS(errCd, tour_no, table_no)
};

// Another player's answer.
struct P_TGM_PNG_AorF_INFO : Push<31, 1323> {
    int64 user_no{};
    bool yes_or_no{};
    FIELDS(user_no, yes_or_no)
};

struct P_TGM_PNG_Refund_INFO : Push<31, 1327> {
    int32 tour_no{};
    int32 table_no{};
    int64 refund{};
    int32 seq{};
    FIELDS(tour_no, table_no, refund, seq)
};

// Names no tournament; the reply tells which one was cancelled in png_option_no and png_tour_no.
struct P_TGM_PNG_Registration_Cancel_REQ : Request<31, 1330> {
    int32 nothing{};
    FIELDS(nothing)
};

// The gold and tickets that come back.
struct _s_png_cancel_data {
    int64 cur_gold{};
    int64 total_cur_gold{};
    int32 seq{};
    int32 ticket_cur_cnt{};
    int32 ticket_total_cnt{};
    int32 ticket_number{};
    FIELDS(cur_gold, total_cur_gold, seq, ticket_cur_cnt, ticket_total_cnt, ticket_number)
};

struct P_TGM_PNG_Registration_Cancel_RES : Reply<31, 1331> {
    _e_gcs_err_t errCd{};
    int32 png_option_no{};
    int32 png_tour_no{};
    _s_png_cancel_data data;
    FIELDS(errCd, png_option_no, png_tour_no, data)
};

}  // namespace packets
