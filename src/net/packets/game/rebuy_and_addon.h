/*
 * Handles the offers and purchases that give a tournament player more chips. A command opens or
 * withdraws the offer, the player answers with a request, the reply settles it for that player,
 * and a push gives the seat's chips. Add-ons have one more pair, a check that returns the price
 * before P_TGM_Addon_REQ is sent.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Buying more chips in a tournament.
namespace packets {

// The end_ kinds exist as single and double, the play_ kind as single only.
ENUM(_e_mtt_rebuy_type, uint8, none = 0, end_rebuy_single = 1, end_rebuy_double = 2, play_rebuy_single = 3)

// Offers a rebuy or withdraws the offer.
struct P_TGM_Rebuy_CMD : Command<31, 1301> {
    bool isOn{};
    _e_mtt_rebuy_type rebuy_ty{};
    int64 rebuy_currency{};
    int64 fee{};
    int64 add_chips{};
    int64 play_rebuy_allow_chips{};
    // The reply has the same flag, so the client can correct its display from either packet.
    bool is_play_rebuy_reserve{};
    int32 end_rebuy_remain_times{};
    bool is_single_buyin{};
    bool is_double_buyin{};
    bool is_holdem_pub{};
    int32 holdem_pub_rebuy_ticket_cnt{};
    int32 rebuy_cnt{};
    // rebuy_cnt is counted against this maximum, while end_rebuy_remain_times is sent as a
    // remainder and needs no subtraction.
    int32 rebuy_max_cnt{};
    wstring holdem_pub_rebuy_ticket_name;
    FIELDS(isOn, rebuy_ty, rebuy_currency, fee, add_chips, play_rebuy_allow_chips, is_play_rebuy_reserve,
           end_rebuy_remain_times, is_single_buyin, is_double_buyin, is_holdem_pub,
           holdem_pub_rebuy_ticket_cnt, rebuy_cnt, rebuy_max_cnt, holdem_pub_rebuy_ticket_name)
};

// Sends back the kind of rebuy but no price or chip amount, so the terms of the command cannot be
// altered here.
struct P_TGM_Rebuy_REQ : Request<31, 1304> {
    _e_mtt_rebuy_type rebuy_ty{};
    FIELDS(rebuy_ty)
};

struct P_TGM_Rebuy_RES : Reply<31, 1305> {
    _e_gcs_err_t errCd{};
    _e_mtt_rebuy_type rebuy_ty{};
    bool is_play_rebuy_reserve{};
    FIELDS(errCd, rebuy_ty, is_play_rebuy_reserve)
};

struct P_TGM_Rebuy_INFO : Push<31, 1306> {
    // The push has its own error code; check it before using the chip amounts.
    _e_gcs_err_t errCd{};
    int8 seatIdx{};
    _e_mtt_rebuy_type rebuy_ty{};
    int64 add_chip{};
    int64 user_chip{};
    int64 used_currency{};
    FIELDS(errCd, seatIdx, rebuy_ty, add_chip, user_chip, used_currency)
};

ENUM(_e_mtt_addon_type, uint8, no = 0, s_addon = 1, d_addon = 2)

struct P_TGM_Addon_CMD : Command<31, 1311> {
    bool _use{};
    _e_mtt_addon_type _type{};
    bool addon_limit{};
    bool is_holdem_pub{};
    int32 holdem_pub_addon_ticket_cnt{};
    wstring holdem_pub_addon_ticket_name;
    FIELDS(_use, _type, addon_limit, is_holdem_pub, holdem_pub_addon_ticket_cnt, holdem_pub_addon_ticket_name)
};

// What would this add-on cost?
struct P_TGM_AddonCheck_REQ : BothWays<Request<31, 1312>> {
    _e_mtt_addon_type type{};
    FIELDS(type)
};

// Has no error code, unlike the rebuy and add-on replies. The type is repeated so that the prices
// can be matched to the s_addon or d_addon that was asked about.
struct P_TGM_AddonCheck_RES : Reply<31, 1313> {
    _e_mtt_addon_type type{};
    int64 current_chips{};
    int64 require_gold{};
    int64 fee{};
    int64 add_chips{};
    int32 buyins{};
    int32 addons{};
    int64 avg_stacks{};
    int32 remain_times{};
    FIELDS(type, current_chips, require_gold, fee, add_chips, buyins, addons, avg_stacks, remain_times)
};

struct P_TGM_Addon_REQ : Request<31, 1314> {
    _e_mtt_addon_type _type{};
    int32 my_club_no{};
    FIELDS(_type, my_club_no)
};

struct P_TGM_Addon_RES : Reply<31, 1315> {
    _e_gcs_err_t _errCd{};
    _e_currency currency{};
    // An amount without meaning until currency is read.
    int64 used_currency{};
    int32 club_no{};
    FIELDS(_errCd, currency, used_currency, club_no)
};

// Unlike P_TGM_Rebuy_INFO, it carries no error code and no add-on type, just the seat and its
// chips.
struct P_TGM_Addon_INFO : Push<31, 1316> {
    int8 seatIdx{};
    int64 change_chip{};
    int64 user_chip{};
    FIELDS(seatIdx, change_chip, user_chip)
};

}  // namespace packets
