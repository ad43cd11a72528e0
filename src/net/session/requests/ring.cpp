/*
 * Registers the rows for the lists of ring games and their jackpots. The Start and End requests
 * for tables, details and groups name no reply and don't block input. The others name the packet
 * that the caller's handler gets, and keep the wait of By, except for the jackpot request, which
 * has no overlay.
 */
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/session/request_rule.h"

namespace session {
namespace {

using namespace packets;

// P_RingGame_Jackpot_Prize_Info_REQ is sent by the lobby process for whichever window asks; as it
// has no KeyIn, it goes under that window's own key. Reply may come last in a row, because it sets
// only the reply and leaves the wait and the relaying as they are.
const RequestRules ring_rows{
    By<P_RingGame_Table_Info_Start_REQ>("lcs_ring_P_RingGame_Table_Info_Start_REQ").NoWait(),
    By<P_RingGame_Table_Info_End_REQ>("lcs_ring_P_RingGame_Table_Info_End_REQ").NoWait(),
    By<P_RingGame_Table_detail_Info_Start_REQ>("lcs_ring_P_RingGame_Table_detail_Info_Start_REQ").NoWait(),
    By<P_RingGame_Table_detail_Info_End_REQ>("lcs_ring_P_RingGame_Table_detail_Info_End_REQ").NoWait(),
    By<P_RingGame_Group_Info_Start_REQ>("lcs_ring_P_RingGame_Group_Info_Start_REQ").NoWait(),
    By<P_RingGame_Group_Info_End_REQ>("lcs_ring_P_RingGame_Group_Info_End_REQ").NoWait(),
    By<P_Poker_Chip_RingGame_Table_Info_REQ>("lcs_P_Poker_Chip_RingGame_Table_Info_REQ")
        .Reply<P_Poker_Chip_RingGame_Table_Info_RES>(),
    By<P_Poker_Chip_RingGame_Table_Detail_Info_REQ>("lcs_P_Poker_Chip_RingGame_Table_Detail_Info_REQ")
        .Reply<P_Poker_Chip_RingGame_Table_Detail_Info_RES>(),
    By<P_RingGame_Jackpot_Prize_Info_REQ>("lcs_RingGame_Jackpot_Prize_Info_REQ")
        .NoWait()
        .Relayed(kAnyWindow)
        .Reply<P_RingGame_Jackpot_Prize_Info_RES>(),
    By<P_PC_Ver_RingGame_Table_Info_REQ>("lcs_P_PC_Ver_RingGame_Table_Info_REQ")
        .Reply<P_PC_Ver_RingGame_Table_Info_RES>(),
    By<P_PC_Ver_RingGame_Table_Detail_Info_REQ>("lcs_P_PC_Ver_RingGame_Table_Detail_Info_REQ")
        .Reply<P_PC_Ver_RingGame_Table_Detail_Info_RES>(),
    By<P_PC_Ver_RingGame_Table_Check_REQ>("lcs_P_PC_Ver_RingGame_Table_Check_REQ")
        .Reply<P_PC_Ver_RingGame_Table_Check_RES>(),
};

}  // namespace
}  // namespace session
