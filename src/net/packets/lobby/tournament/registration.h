#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Registering for a tournament and entering its table. relay_... fields are echoed in the reply: the start
// time, from which the client sets its reminder, and the table connection that a re-entry was made from.
namespace packets {

namespace tour {

ENUM(_e_apply, uint8, calcel = 0, reject = 1, approve = 2)

}  // namespace tour

// _cnt buy-ins at once; _ticket is not 0 to pay with a ticket. table_no is 0 on a re-entry.
struct P_MTT_Registration_REQ : Request<101, 1021> {
    int32 tournament_id{};
    int32 table_no{};
    int32 _cnt{};
    int32 _ticket{};
    int32 relay_start_time{};
    int32 my_club_no{};
    int64 relay_gc_key{};
    FIELDS(tournament_id, table_no, _cnt, _ticket, relay_start_time, my_club_no, relay_gc_key)
};

// currency is an _e_currency, changeCurreny what was charged. quick_enter_gs_no names the game server when
// the tournament already runs.
struct P_MTT_Registration_RES : Reply<101, 1022> {
    _e_lcs_err_t errCd{};
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    int32 club_no{};
    int32 currency{};
    int64 changeCurreny{};
    int32 relay_start_time{};
    int64 balance{};
    int32 balance_seq{};
    wstring tour_name;
    int32 quick_enter_gs_no{};
    _e_si_no si_no{};
    int8 entry_no{};
    int8 re_entry_cnt{};
    int64 relay_gc_key{};
    FIELDS(errCd, tour_type, tour_no, table_no, club_no, currency, changeCurreny, relay_start_time, balance,
           balance_seq, tour_name, quick_enter_gs_no, si_no, entry_no, re_entry_cnt, relay_gc_key)
};

struct P_MTT_Registration_Cancel_REQ : Request<101, 1023> {
    int32 _tournament_id{};
    int32 _table_no{};
    FIELDS(_tournament_id, _table_no)
};

struct P_MTT_Registration_Cancel_RES : Reply<101, 1024> {
    _e_lcs_err_t errCd{};
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    int32 club_no{};
    int32 currency{};
    int64 changeCurreny{};
    int64 balance{};
    int32 balance_seq{};
    wstring tour_name;
    FIELDS(errCd, tour_type, tour_no, table_no, club_no, currency, changeCurreny, balance, balance_seq,
           tour_name)
};

// The same for tournaments paid in poker chips, which belong to no club.
struct P_MTT_Registration_Poker_Chip_REQ : Request<101, 3180> {
    int32 tournament_id{};
    int32 table_no{};
    int32 cnt{};
    int32 ticket{};
    int32 relay_start_time{};
    int64 relay_gc_key{};
    FIELDS(tournament_id, table_no, cnt, ticket, relay_start_time, relay_gc_key)
};

struct P_MTT_Registration_Poker_Chip_RES : Reply<101, 3181> {
    _e_lcs_err_t errCd{};
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    int32 currency{};
    int64 changeCurreny{};
    int32 relay_start_time{};
    int64 balance{};
    int32 balance_seq{};
    wstring tour_name;
    int32 quick_enter_gs_no{};
    _e_si_no si_no{};
    int8 entry_no{};
    int8 re_entry_cnt{};
    int64 relay_gc_key{};
    FIELDS(errCd, tour_type, tour_no, table_no, currency, changeCurreny, relay_start_time, balance,
           balance_seq, tour_name, quick_enter_gs_no, si_no, entry_no, re_entry_cnt, relay_gc_key)
};

struct P_MTT_Registration_Cancel_Poker_Chip_REQ : Request<101, 3182> {
    int32 _tournament_id{};
    int32 _table_no{};
    FIELDS(_tournament_id, _table_no)
};

struct P_MTT_Registration_Cancel_Poker_Chip_RES : Reply<101, 3183> {
    _e_lcs_err_t errCd{};
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    int32 currency{};
    int64 changeCurreny{};
    int64 balance{};
    int32 balance_seq{};
    wstring tour_name;
    FIELDS(errCd, tour_type, tour_no, table_no, currency, changeCurreny, balance, balance_seq, tour_name)
};

// For players of the house. The client neither sends these nor expects the replies.
struct P_MTT_BOT_Registration_REQ : SameFields<P_MTT_Registration_REQ, Request<101, 1027>> {};

struct P_MTT_BOT_Registration_RES : SameFields<P_MTT_Registration_RES, Reply<101, 1028>> {};

struct P_MTT_BOT_Registration_Cancel_REQ : SameFields<P_MTT_Registration_Cancel_REQ, Request<101, 1029>> {};

struct P_MTT_BOT_Registration_Cancel_RES : SameFields<P_MTT_Registration_Cancel_RES, Reply<101, 1030>> {};

// Whether the user may still spend this much (buy-in and fee).
struct P_MTT_Registration_Limit_REQ : Request<101, 1025> {
    int64 buyin{};
    _e_currency currency{};
    FIELDS(buyin, currency)
};

struct P_MTT_Registration_Limit_RES : Reply<101, 1026> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_MTT_Registration_Limit_Cancel_REQ : Request<101, 1036> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_Registration_Limit_Cancel_RES : Reply<101, 1037> {
    _e_lcs_err_t errCd{};
    bool is_limite{};
    FIELDS(errCd, is_limite)
};

// Where the table of the user stands. relay_client_key is the slot in which the client will show it.
struct P_MTT_Tour_Enter_REQ : Request<101, 1101> {
    int32 _tour_no{};
    int32 relay_client_key{};
    FIELDS(_tour_no, relay_client_key)
};

struct P_MTT_Tour_Enter_RES : Reply<101, 1102> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    string ip;
    int32 port{};
    int32 relay_client_key{};
    FIELDS(errCd, tour_no, ip, port, relay_client_key)
};

// Take your seat: at once if is_baro_enter is set, else the phone may ask first.
struct P_MTT_Tour_Enter_CMD : Command<101, 1103> {
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    _e_si_no si_no{};
    int32 gs_no{};
    bool is_baro_enter{};
    wstring tour_name;
    FIELDS(tour_type, tour_no, table_no, si_no, gs_no, is_baro_enter, tour_name)
};

// Has no reply, and the client never sends it.
struct P_MTT_Tour_Create_REQ : Request<101, 1201> {
    int32 minute{};
    FIELDS(minute)
};

// The club host's answer to a registration.
struct P_Tour_Apply_INFO : Push<101, 2111> {
    tour::_e_apply type{};
    int32 tour_no{};
    int32 table_no{};
    int32 club_no{};
    int64 balance{};
    int32 balance_seq{};
    FIELDS(type, tour_no, table_no, club_no, balance, balance_seq)
};

// Tournaments that were called off: by the host, for lack of players, for any other reason.
struct P_Tour_Stop_INFO : Push<101, 2112> {
    int32 tour_no{};
    int32 table_no{};
    FIELDS(tour_no, table_no)
};

struct P_MTT_Crash_INFO : Push<101, 2171> {
    int32 tour_no{};
    wstring tour_name;
    int32 crash_by_min_players{};
    FIELDS(tour_no, tour_name, crash_by_min_players)
};

struct P_MTT_Crash_Normal_INFO : Push<101, 2172> {
    int32 tour_no{};
    FIELDS(tour_no)
};

}  // namespace packets
