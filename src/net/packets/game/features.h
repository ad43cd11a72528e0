#pragma once

#include "net/packets/game/records.h"
#include "net/packets/shared/errors.h"

// What else a hand may offer: call time, bad-beat care and the straddle. Times are in seconds.
namespace packets {

// Call time: a player asks the others to act within a time limit.

struct P_Call_Time_Start_REQ : Request<21, 2401> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_Call_Time_Start_RES : Reply<21, 2402> {
    _e_gcs_err_t errCd{};
    uint16 remainTime{};
    FIELDS(errCd, remainTime)
};

struct P_Call_Time_Start_INFO : Push<21, 2403> {
    int8 seatIdx{};
    uint16 remainTime{};
    FIELDS(seatIdx, remainTime)
};

struct P_Call_Time_Data_INFO : Push<21, 2411> {
    struct SeatData {
        int8 seatIdx{};
        uint16 remainTime{};
        FIELDS(seatIdx, remainTime)
    };

    bool is_call_time_end{};
    bool isEnd{};
    List<SeatData> seatDataList;
    FIELDS(is_call_time_end, isEnd, seatDataList)
};

// Bad-beat care

struct P_Bad_Beat_Care_CMD : Command<21, 2511> {
    int8 SeatIdx{};
    uint16 Prob10k{};
    int64 bbc_pot_cnt{};
    uint16 TimeCount{};
    uint16 max_timeCount{};
    FIELDS(SeatIdx, Prob10k, bbc_pot_cnt, TimeCount, max_timeCount)
};

struct P_Bad_Beat_Care_REQ : Request<21, 2512> {
    bool isAccept{};
    FIELDS(isAccept)
};

struct P_Bad_Beat_Care_RES : Reply<21, 2513> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_Bad_Beat_Care_INFO : Push<21, 2514> {
    bool is_Accep{};
    int8 SeatIdx{};
    int64 bbc_pot_cnt{};
    FIELDS(is_Accep, SeatIdx, bbc_pot_cnt)
};

// Straddle: reserved for the next hand, or chosen when the server asks.

struct P_Straddle_Reserv_REQ : Request<21, 2520> {
    bool isAccept{};
    FIELDS(isAccept)
};

struct P_Straddle_Reserv_RES : Reply<21, 2521> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_Straddle_Reserv_INFO : Push<21, 2522> {
    bool is_Accep{};
    int8 SeatIdx{};
    FIELDS(is_Accep, SeatIdx)
};

struct P_Straddle_CMD : Command<21, 2523> {
    uint16 TimeCount{};
    uint16 max_timeCount{};
    int64 straddle_account{};
    int64 no_look_allin_account{};
    bool is_straddle_butt_activ{};
    int8 SeatIdx{};
    FIELDS(TimeCount, max_timeCount, straddle_account, no_look_allin_account, is_straddle_butt_activ, SeatIdx)
};

// Action 1 is a straddle, 2 all-in without looking.
struct P_Straddle_REQ : Request<21, 2524> {
    int32 action{};
    int64 account{};
    FIELDS(action, account)
};

struct P_Straddle_RES : Reply<21, 2525> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_Straddle_INFO : Push<21, 2526> {
    int32 action{};
    int8 SeatIdx{};
    int64 account{};
    int64 userchip{};
    FIELDS(action, SeatIdx, account, userchip)
};

// Ids without a packet.
struct Time_Bank_Use_REQ : IdOnly<21, 1601> {};
struct Time_Bank_Use_RES : IdOnly<21, 1602> {};
struct Time_Bank_Use_INFO : IdOnly<21, 1603> {};

}  // namespace packets
