#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Finding the game server of a table. The client then connects to it under the relay key that it has named.
// table_list holds the tables at which it plays already.
namespace packets {

// Any table of this game option.
struct P_RingGame_GS_Info_REQ : Request<102, 1211> {
    _e_si_no si_no{};
    int32 gameOptinNo{};
    int32 relay_client_key{};
    List<int32> table_list;
    FIELDS(si_no, gameOptinNo, relay_client_key, table_list)
};

struct P_RingGame_GS_Info_RES : Reply<102, 1212> {
    _e_lcs_err_t errCd{};
    int32 gameOptinNo{};
    string ip;
    int32 port{};
    int32 relay_client_key{};
    int32 table_no{};
    FIELDS(errCd, gameOptinNo, ip, port, relay_client_key, table_no)
};

// From a table to another one of the same option.
struct P_RingGame_Table_Move_GS_Info_REQ : SameFields<P_RingGame_GS_Info_REQ, Request<102, 1213>> {};
struct P_RingGame_Table_Move_GS_Info_RES : SameFields<P_RingGame_GS_Info_RES, Reply<102, 1214>> {};

// This table.
struct P_PC_Ver_RingGame_Table_Check_REQ : Request<102, 1225> {
    int32 table_no{};
    int32 gameOptinNo{};
    int32 relay_client_key{};
    List<int32> table_list;
    FIELDS(table_no, gameOptinNo, relay_client_key, table_list)
};

struct P_PC_Ver_RingGame_Table_Check_RES : SameFields<P_RingGame_GS_Info_RES, Reply<102, 1226>> {};

// This table of the free poker-chip channel.
struct P_Poker_Chip_Free_Channel_Chcek_REQ
    : SameFields<P_PC_Ver_RingGame_Table_Check_REQ, Request<102, 1235>> {};
struct P_Poker_Chip_Free_Channel_Chcek_RES : SameFields<P_RingGame_GS_Info_RES, Reply<102, 1236>> {};

}  // namespace packets
