#pragma once

#include "net/packets/game/records.h"
#include "net/packets/shared/errors.h"

// Entering and leaving a table: the first packets of each game-server session.
namespace packets {

// How the player came to a table of the free poker-chip channel.
ENUM(_e_poker_chip_free_channel_type, int32, none = 0, random_join = 1, table_join = 2)

// is_move_table: the tournament moves the player to another of its tables.
struct P_Connect_REQ : Request<11, 1101> {
    _e_si_no si_no{};
    int32 tableNo{};
    int64 userNo{};
    int32 my_club_no{};
    string loginSessionKey;
    uint32 gameOptionNo{};
    P_Gps_info gps;
    bool mtt_reg_yn{};
    _e_poker_chip_free_channel_type poker_chip_free_channel_type{};
    bool is_move_table{};
    FIELDS(si_no, tableNo, userNo, my_club_no, Secret(loginSessionKey), gameOptionNo, gps, mtt_reg_yn,
           poker_chip_free_channel_type, is_move_table)
};

struct P_Connect_RES : Reply<11, 1102> {
    _e_gcs_err_t _errCd{};
    FIELDS(_errCd)
};

// The game server has logged the player in at this table, or refused.
struct P_Login_INFO : Push<11, 1111> {
    _e_gcs_err_t _errCd{};
    P_User_Data _userData;
    FIELDS(_errCd, _userData)
};

// The server refused the packet with this id. What the parameters mean depends on the code.
struct P_GCS_Error_INFO : Push<11, 1112> {
    _e_gcs_err_t errCd{};
    uint32 pid{};
    int64 param1{};
    int64 param2{};
    FIELDS(errCd, pid, param1, param2)
};

struct P_Close_REQ : Request<11, 1121> {
    uint8 _nothing{};
    FIELDS(_nothing)
};

struct P_Close_RES : Reply<11, 1122> {
    _e_gcs_err_t _errCd{};
    FIELDS(_errCd)
};

struct P_Connect_Version_REQ : Request<11, 1131> {
    string clientVer = "2.14.0.0";
    FIELDS(clientVer)
};

struct P_Connect_Version_RES : Reply<11, 1132> {
    _e_gcs_err_t _errCd{};
    FIELDS(_errCd)
};

// A new place of the player in a ranking that is running.
struct _s_genenral_rank_change_info {
    uint64 schedule_id{};
    wstring ranking_name;
    _e_ranking_rank_type rank_type{};
    uint32 old_rank{};
    uint32 cur_rank{};
    uint64 old_point{};
    uint64 cur_point{};
    FIELDS(schedule_id, ranking_name, rank_type, old_rank, cur_rank, old_point, cur_point)
};

struct P_GENERAL_Rank_Change_NOTI : Push<40, 1101> {
    List<_s_genenral_rank_change_info> rank_change_info_list;
    FIELDS(rank_change_info_list)
};

}  // namespace packets
