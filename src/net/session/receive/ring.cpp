/*
 * Sets how the lobby receives ring game lists, table details and jackpot news, with one row for
 * each packet type.
 */
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// The PC_Ver and Poker_Chip rows pair Drop with ThenHandler, so dropping doesn't rule out a
// handler. P_RingGame_Jackpot_Prize_Info_RES has a handler without Drop, and its label is fixed
// text with no placeholder, so renaming the type won't change it.
const Receipts ring_rows{
    On<P_Game_Option_List_INFO>().KeepsOverlay(),
    On<P_RingGame_Table_Change_INFO>().KeepsOverlay(),
    On<P_RingGame_Group_Change_INFO>().KeepsOverlay(),
    On<P_PC_Ver_RingGame_Table_Info_RES>().Drop().ThenHandler(),
    On<P_PC_Ver_RingGame_Table_Detail_Info_RES>().Drop().ThenHandler().Label(kBare),
    On<P_PC_Ver_RingGame_Table_Check_RES>().Drop().ThenHandler().Label(kBare),
    On<P_Poker_Chip_RingGame_Table_Info_RES>().Drop().ThenHandler(),
    On<P_Poker_Chip_RingGame_Table_Detail_Info_RES>().Drop().ThenHandler().Label(kBare),
    On<P_Poker_Chip_Free_Channel_Chcek_RES>().Drop().ThenHandler().Label(kBare),
    On<P_RingGame_Jackpot_Winner_Prize_INFO>().Label(kBare),
    On<P_RingGame_Jackpot_Prize_Info_RES>().ThenHandler().Label("packet_RingGame_Jackpot_Prize_Info_RES"),
    On<P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO>().Label(kBare),
    On<P_RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO>().Label(kBare),
};

}  // namespace
}  // namespace session
