/*
 * Takes a player from arriving at a table to having chips on it. Entering is framed by a start and
 * a complete push, a seat is taken by adding a state to it, and a buy-in follows from a command
 * with the permitted range. Requests are answered to the sender with an error code, and pushes
 * show the new seat or stack. Tournament tables use registration and cancellation instead of the
 * buy-in, and a limit check can precede several of these steps.
 */
#pragma once

#include "net/packets/game/records.h"
#include "net/packets/game/table_state.h"
#include "net/packets/shared/errors.h"

// Coming to a table, taking a seat and buying in.
namespace packets {

// Why the client is put at the table.
ENUM(_e_table_enter_type, int32, none = 0, client_req = 1, move_table = 2, app_front = 3)

struct P_Table_Enter_Start_INFO : Push<12, 1101> {
    uint8 byte_max_seat{};
    uint8 byte_max_player{};
    bool bool_isReconnect{};
    int32 tournament_id{};
    uint32 table_no{};
    bool isTourStart{};
    wstring table_name;
    // Tells a table the player asked for from a move or a return to the front, which
    // bool_isReconnect alone could not express.
    _e_table_enter_type type{};
    _e_si_no si_no{};
    FIELDS(byte_max_seat, byte_max_player, bool_isReconnect, tournament_id, table_no, isTourStart, table_name,
           type, si_no)
};

struct P_Table_Enter_Complete_INFO : Push<12, 1102> {
    // The start push has no error code, so whether entering worked is known only when this one
    // arrives.
    _e_gcs_err_t _enum_errCd{};
    FIELDS(_enum_errCd)
};

struct P_Table_Leave_Complete_INFO : Push<12, 1112> {
    uint8 _byte_nothing{};
    FIELDS(_byte_nothing)
};

// How many hands the history at the table may hold.
struct P_Play_Option_INFO : Push<12, 1121> {
    uint8 handHistoryMaxStageCnt{};
    FIELDS(handHistoryMaxStageCnt)
};

// Adds the state to the seat (_byte_isAdd 1) or removes it (0).
struct P_Seat_REQ : Request<12, 1201> {
    uint8 _byte_isAdd{};
    // Signed here, but the seat field of P_TablePot is uint8; convert with care if a negative seat
    // can occur.
    int8 _byte_seatIdx{};
    _e_seat_state_t _byte_actSeatState{};
    // The position is part of the seat and registration requests, so it must be filled in before
    // either is sent.
    P_Gps_info gps;
    FIELDS(_byte_isAdd, _byte_seatIdx, _byte_actSeatState, gps)
};

struct P_Seat_RES : Reply<12, 1202> {
    _e_gcs_err_t _enum_errCd{};
    int8 _seatIdx{};
    uint8 _byte_isAddAction{};
    _e_seat_state_t _uint_actSeatState{};
    // The act field is the state that was added or removed, this one the seat's current state.
    // Update the seat from here instead of applying the change a second time.
    _e_seat_state_t _uint_curSeatState{};
    FIELDS(_enum_errCd, _seatIdx, _byte_isAddAction, _uint_actSeatState, _uint_curSeatState)
};

struct P_Seat_INFO : Push<12, 1203> {
    uint8 _byte_isAddAction{};
    int8 _byte_seatIdx{};
    _e_seat_state_t _uint_actSeatState{};
    _e_seat_state_t _uint_curSeatState{};
    // Sent with the seat change, so the other players can draw the newcomer without asking for the
    // profile.
    P_User_Data _userData;
    FIELDS(_byte_isAddAction, _byte_seatIdx, _uint_actSeatState, _uint_curSeatState, _userData)
};

struct P_Sit_Play_INFO : Push<12, 1601> {
    bool _isPlay{};
    int8 _seatIdx{};
    FIELDS(_isPlay, _seatIdx)
};

// withdraw is 11 and cancel 91, so the values have gaps and cannot serve as array indexes or loop
// bounds.
ENUM(_e_buyin_t, uint8, none = 0, buyin = 1, rebuyin = 2, auto_rebuyin = 3, withdraw = 11, cancel = 91)

// For ratholingRemainTime more seconds the player must bring back the ratholingChip that they left with.
// day_loss and bet_limit: a limit of the player's own has cut max.
struct P_Buyin_CMD : Command<12, 1301> {
    bool isFirstBuyin{};
    int64 min{};
    // min and max bound the amount for P_Buyin_REQ: with 1000 and 5000, a request for 6000 lies
    // outside the range.
    int64 max{};
    int64 ratholingChip{};
    uint16 ratholingRemainTime{};
    uint16 timeCount{};
    bool day_loss{};
    bool bet_limit{};
    FIELDS(isFirstBuyin, min, max, ratholingChip, ratholingRemainTime, timeCount, day_loss, bet_limit)
};

// Both amounts are 0 for cancel.
struct P_Buyin_REQ : Request<12, 1302> {
    // Chooses what the amounts stand for, since buying in, withdrawing and cancelling share one
    // request.
    _e_buyin_t _byte_buyinTy{};
    int64 _long_buyinCurrency{};
    int64 _long_curCurrency{};
    FIELDS(_byte_buyinTy, _long_buyinCurrency, _long_curCurrency)
};

struct P_Buyin_RES : Reply<12, 1303> {
    _e_gcs_err_t _enum_errCd{};
    _e_buyin_t _enum_buyinTy{};
    int64 _long_usedCurrency{};
    int64 _long_userChip{};
    bool isClubAuthorizedBuyin{};
    FIELDS(_enum_errCd, _enum_buyinTy, _long_usedCurrency, _long_userChip, isClubAuthorizedBuyin)
};

// Shows a seat's buy-in by seat number, where the reply 1303 speaks to the buyer and names no
// seat. changeChip is signed, so a withdrawal can be carried as well as a purchase.
struct P_Buyin_INFO : Push<12, 1304> {
    _e_gcs_err_t errCd{};
    _e_buyin_t buyinTy{};
    int8 seat{};
    int64 userChip{};
    int64 changeChip{};
    FIELDS(errCd, buyinTy, seat, userChip, changeChip)
};

// The table's tournament takes registrations. d_buyin_yn: a double buy-in is allowed.
struct P_Registration_CMD : Command<12, 1305> {
    // The command can hide the button as well as show it, so its arrival alone does not mean that
    // registration is open.
    bool show_btn{};
    int64 buyin{};
    int64 fee{};
    bool d_buyin_yn{};
    int64 start_chip{};
    FIELDS(show_btn, buyin, fee, d_buyin_yn, start_chip)
};

struct P_Registration_REQ : Request<12, 1306> {
    int32 tournament_id{};
    int32 table_no{};
    int32 _cnt{};
    int32 _ticket{};
    int32 my_club_no{};
    P_Gps_info gps;
    FIELDS(tournament_id, table_no, _cnt, _ticket, my_club_no, gps)
};

struct P_Registration_RES : Reply<12, 1307> {
    _e_gcs_err_t errCd{};
    // Sent back although the request does not contain it, so the client need not know the kind of
    // tournament beforehand.
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    int32 club_no{};
    _e_currency currency{};
    // Read it with currency; the number alone does not tell what was changed.
    int64 changeCurreny{};
    bool isClubAuthBuyin{};
    FIELDS(errCd, tour_type, tour_no, table_no, club_no, currency, changeCurreny, isClubAuthBuyin)
};

// Names both tournament and table, unlike the pick-and-go cancellation, which sends neither.
struct P_Registration_Cancel_REQ : Request<12, 1308> {
    int32 _tournament_id{};
    int32 _table_no{};
    FIELDS(_tournament_id, _table_no)
};

struct P_Registration_Cancel_RES : Reply<12, 1309> {
    _e_gcs_err_t errCd{};
    tour::_e_tour_type tour_type{};
    int32 tour_no{};
    int32 table_no{};
    int32 club_no{};
    _e_currency currency{};
    int64 changeCurreny{};
    int64 balance{};
    int32 balance_seq{};
    wstring tour_name;
    // The currency goes through As<int32> here, while P_Registration_RES lists the same enum
    // directly. Keep the difference when copying fields between the two replies.
    FIELDS(errCd, tour_type, tour_no, table_no, club_no, As<int32>(currency), changeCurreny, balance,
           balance_seq, tour_name)
};

ENUM(_e_auto_settle_type, uint8, none = 0, bet_limit = 1, chip_down = 2)

// Chips were taken off the table automatically.
struct P_Auto_Settle_INFO : Push<12, 1310> {
    int8 seatIdx{};
    uint32 table_no{};
    int64 settle_chip{};
    int64 table_chip{};
    // Gives the rule that took the chips: bet_limit for a limit, chip_down for the setting made
    // with P_Chip_Down_Setting_REQ.
    _e_auto_settle_type auto_settle_type{};
    FIELDS(seatIdx, table_no, settle_chip, table_chip, auto_settle_type)
};

// What the player wants to do.
ENUM(_e_other_limite_type, uint8, none = 0, buyin_req = 1, rebuy_req = 2, addon_req = 3, seat_req = 4)

// Do the player's limits allow it?
struct P_Buyin_Other_Limite_Check_REQ : Request<12, 1311> {
    _e_other_limite_type other_limite_type{};
    _e_currency currency{};
    FIELDS(other_limite_type, currency)
};

// There is no yes-or-no field; the answer is in errCd. The checked action is repeated so that the
// client can go on with the right step, such as rebuy_req.
struct P_Buyin_Other_Limite_Check_RES : Reply<12, 1312> {
    _e_gcs_err_t errCd{};
    _e_other_limite_type other_limite_type{};
    FIELDS(errCd, other_limite_type)
};

}  // namespace packets
