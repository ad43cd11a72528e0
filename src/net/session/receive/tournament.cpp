/*
 * Sets how the lobby receives tournament packets: lists, details, registration, prizes, tickets,
 * and the sit and go and pick and go games. Rows differ mainly in three ways: whether the overlay
 * stays, whether a handler follows, and whether the packet is dropped or marked Empty. The table
 * is complete once constructed, since it is const and no code here adds to it later.
 */
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// P_MTT_InGame_Tables_Detail_RES has two rows on purpose: one without At, and one at offset 1111.
// They aren't duplicates, and removing either gives up one of the places where the packet may come
// in. Each Change_INFO row keeps the overlay, whichever kind of tournament it is about. Drop is
// combined in two ways: with KeepsOverlay for the three KRV list starts, and with ThenHandler and
// a label for the lobby list and the PC_Ver table rows. The label of P_MTT_Ticket_Detail_RES is
// fixed text without MTT, so it doesn't follow the type's name.
const Receipts tournament_rows{
    On<P_MTT_Lists_Change_INFO>().KeepsOverlay(),
    On<P_MTT_Registration_RES>().ThenHandler(),
    On<P_MTT_Registration_Cancel_RES>().ThenHandler(),
    On<P_MTT_Registration_Limit_RES>().Empty(),
    On<P_MTT_Detail_Change_INFO>().KeepsOverlay(),
    On<P_MTT_Registration_Limit_Cancel_RES>().Empty(),
    On<P_MTT_InGame_Change_INFO>().KeepsOverlay(),
    On<P_MTT_InGame_Ranking_Change_INFO>().KeepsOverlay(),
    On<P_MTT_InGame_Tables_Change_INFO>().KeepsOverlay(),
    On<P_MTT_Ticket_Detail_RES>().Label("packet_P_Ticket_Detail_RES"),
    On<P_MTT_Prize_Change_INFO>().KeepsOverlay(),
    On<P_MTT_Tour_Enter_CMD>().KeepsOverlay(),
    On<P_MTT_InGame_Tables_Detail_RES>(),
    On<P_MTT_InGame_Tables_Detail_RES>().At(1111),  // where most servers send it: the offset of its request
    On<P_SNG_Ranking_Change_INFO>().KeepsOverlay(),
    On<P_SNG_Prize_Change_INFO>().KeepsOverlay(),
    On<P_SNG_Detail_Change_INFO>().KeepsOverlay(),
    On<P_SNG_List_Change_INFO>().KeepsOverlay(),
    On<P_Tour_Apply_INFO>().Label(kBare),
    On<P_MTT_Crash_Normal_INFO>().Label(kBare),
    On<P_MTT_Lobby_Tour_List_RES>().Drop().ThenHandler().Label(kBare),
    On<P_MTT_Lobby_Tour_List_INFO>().KeepsOverlay().Label(kBare),
    On<P_MTT_KRV_Lists_Start_RES>().Drop().KeepsOverlay(),
    On<P_MTT_KRV_MY_Lists_Start_RES>().Drop().KeepsOverlay(),
    On<P_MTT_KRV_Result_Lists_Start_RES>().Drop().KeepsOverlay(),
    On<P_MTT_KRV_PC_Ver_Top_Lists_Start_RES>().Empty(),
    On<P_MTT_KRV_Detail_Info_RES>().KeepsOverlay(),
    On<P_MTT_KRV_Detail_Change_INFO>().KeepsOverlay(),
    On<P_MTT_KRV_Detail_Info_End_RES>().Empty(),
    On<P_MTT_KRV_MY_SNG_Lists_Start_RES>().Empty(),
    On<P_Ticket_Del_RES>().Empty(),
    On<P_PNG_Lists_Start_RES>().Empty(),
    On<P_PNG_Buyin_RES>().Empty(),
    On<P_PNG_Buyin_Limit_RES>().Empty(),
    On<P_PNG_Time_Attack_Info_RES>().Empty(),
    On<P_PNG_Time_Attack_Start_RES>().Empty(),
    On<P_PNG_Time_Attack_Reward_RES>().Empty(),
    On<P_PNG_Top_Spiner_RES>().Empty(),
    On<P_PNG_Buyin_Ticket_Check_RES>().Empty(),
    On<P_PNG_MY_List_RES>().Empty(),
    On<P_PNG_Detail_Change_INFO>().KeepsOverlay(),
    On<P_PNG_Prize_Change_INFO>().KeepsOverlay(),
    On<P_PNG_Ranking_Change_INFO>().KeepsOverlay(),
    On<P_PC_Ver_SNG_Table_Info_RES>().Drop().ThenHandler().Label(kBare),
    On<P_PC_Ver_PNG_Table_Info_RES>().Drop().ThenHandler().Label(kBare),
    On<P_PC_Ver_MTT_BookMark_RES>().Empty(),
    On<P_MTT_Registration_Poker_Chip_RES>().ThenHandler(),
    On<P_MTT_Registration_Cancel_Poker_Chip_RES>().ThenHandler(),
    On<P_MTT_KRV_Poker_Chip_Lists_Start_RES>().Empty(),
    On<P_MTT_KRV_Poker_Chip_MY_Lists_Start_RES>().Empty(),
    On<P_MTT_KRV_Poker_Chip_Result_Lists_Start_RES>().Empty(),
    On<P_PC_Ver_SNG_Table_Detail_Info_RES>().Drop().ThenHandler().Label(kBare),
    On<P_PC_Ver_PNG_Table_Detail_Info_RES>().Drop().ThenHandler().Label(kBare),
};

}  // namespace
}  // namespace session
