#pragma once

#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/shared/errors.h"

// The ring games' jackpots: what they hold, and who has won one.
namespace packets {

struct P_RingGame_Jackpot_Prize_Info_REQ : Request<102, 1251> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_RingGame_Jackpot_Prize_Info_RES : Reply<102, 1252> {
    _e_lcs_err_t errCd{};
    List<_s_group_jackpot_prize_info> group_info_list;
    List<_s_jackpot_accumulate_prize_info> accumulate_info_list;
    FIELDS(errCd, group_info_list, accumulate_info_list)
};

struct P_RingGame_Jackpot_Winner_Prize_INFO : Push<102, 1250> {
    wstring channel_name;
    int32 table_no{};
    int64 user_no{};
    wstring nickname;
    string img_name;
    _e_client_label user_label{};
    _e_currency prize_currency{};
    int64 prize{};
    string flag;
    FIELDS(channel_name, table_no, user_no, nickname, img_name, user_label, prize_currency, prize, flag)
};

struct P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO
    : SameFields<P_RingGame_Jackpot_Winner_Prize_INFO, Push<102, 1255>> {};
struct P_RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO
    : SameFields<P_RingGame_Jackpot_Winner_Prize_INFO, Push<102, 1256>> {};

}  // namespace packets
