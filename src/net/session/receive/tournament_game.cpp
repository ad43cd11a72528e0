/*
 * Sets how packets played out at a tournament's table are received, from rebuys to spins.
 */
#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/tournament.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// Each RES row hides the overlay, and the REQ types are marked Never. P_TGM_Tour_Data_Info names
// its command because that ends in INFO, not Info.
const Receipts tournament_game_rows{
    On<P_TGM_Tour_Data_Info>().Command("Cmd_P_TGM_Tour_Data_INFO"),
    On<P_TGM_Rebuy_RES>().HidesOverlay(),
    On<P_TGM_AddonCheck_RES>().HidesOverlay().Label(kBare),
    On<P_TGM_Addon_RES>().HidesOverlay(),
    Never<P_TGM_PNG_Spin_REQ>(),
    On<P_TGM_PNG_Spin_RES>().HidesOverlay(),
    Never<P_TGM_PNG_AorF_REQ>(),
    On<P_TGM_PNG_AorF_RES>().HidesOverlay(),
    On<P_TGM_PNG_Registration_Cancel_RES>().HidesOverlay(),
    On<P_TGM_Break_Time_Info_RES>().HidesOverlay(),
};

}  // namespace
}  // namespace session
