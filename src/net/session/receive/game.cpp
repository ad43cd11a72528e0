/*
 * Builds one constant table that pairs the packets of a hand in play with the way each is
 * received. Nothing here reads the table by name, and the unnamed namespace hides that name from
 * other files, so its effect comes from constructing the Receipts object.
 */
#include "net/packets/game/features.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/game/table_state.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// Each RES row calls HidesOverlay, and no INFO or CMD row does, so a new row should be checked
// against that split. The REQ types go through Never instead of On and take no options. Label is a
// separate choice: P_Blind_RES hides the overlay and has a label, P_RIT_PROPOSE_RES hides it and
// has none.
const Receipts game_rows{
    On<P_Option_INFO>().Label(kBare),
    On<P_Table_Data_INFO>().Label(kBare),
    On<P_Table_WinnerPos_INFO>().Label(kBare),
    On<P_PCard_INFO>().Label(kBare),
    On<P_BCard_INFO>().Label(kBare),
    On<P_CardHand_INFO>().Label(kBare),
    On<P_ChipTable_INFO>().Label(kBare),
    On<P_Blind_CMD>().Label(kBare),
    On<P_Blind_RES>().HidesOverlay().Label(kBare),
    On<P_Blind_INFO>().Label(kBare),
    On<P_Ante_INFO>().Label(kBare),
    On<P_Wait_for_BB_INFO>().Label(kBare),
    On<P_Select_CMD>().Label(kBare),
    On<P_Select_INFO>().Label(kBare),
    On<P_Select_Reserve_INFO>().Label(kBare),
    On<P_Select_RES>().HidesOverlay().Label(kBare),
    On<P_Show_INFO>().Label(kBare),
    On<P_Show_PCard_Open_RES>().HidesOverlay().Label(kBare),
    On<P_Show_PCard_Open_INFO>().Label(kBare),
    On<P_Show_PCard_Open_CMD>().Label(kBare),
    On<P_Result_INFO>().Label(kBare),
    On<P_Table_State_INFO>().Label(kBare),
    On<P_Dealer_Seat_INFO>().Label(kBare),
    On<P_Blind_Seat_INFO>().Label(kBare),
    On<P_DeadBlind_Seat_INFO>().Label(kBare),
    On<P_PCard_Show_INFO>().Label(kBare),
    Never<P_RIT_PROPOSE_REQ>(),
    On<P_RIT_PROPOSE_RES>().HidesOverlay(),
    Never<P_RIT_CONFIRM_REQ>(),
    On<P_RIT_CONFIRM_RES>().HidesOverlay(),
    On<P_RIT_Buy_Add_Time_RES>().HidesOverlay(),
    On<P_AII_Propose_RES>().HidesOverlay(),
    On<P_Call_Time_Start_RES>().HidesOverlay(),
    On<P_Bad_Beat_Care_RES>().HidesOverlay(),
    On<P_Straddle_Reserv_RES>().HidesOverlay().Label(kBare),
    On<P_Straddle_Reserv_INFO>().Label(kBare),
    On<P_Straddle_CMD>().Label(kBare),
    On<P_Straddle_RES>().HidesOverlay().Label(kBare),
    On<P_Straddle_INFO>().Label(kBare),
};

}  // namespace
}  // namespace session
