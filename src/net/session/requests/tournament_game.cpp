/*
 * Builds the rules for tournament requests made during play, such as rebuys, add-ons and the pick
 * and go spin; their names start with "tgm_" instead of the lobby's "lcs_tgm_".
 */
#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/tournament.h"
#include "net/session/request_rule.h"

namespace session {
namespace {

using namespace packets;

// No row names an answer type. Only the spin and P_TGM_PNG_AorF_REQ are marked NoWait.
const RequestRules tournament_game_rows{
    By<P_TGM_Rebuy_REQ>("tgm_P_TGM_Rebuy_REQ"),
    By<P_TGM_Addon_REQ>("tgm_P_TGM_Addon_REQ"),
    By<P_TGM_AddonCheck_REQ>("tgm_P_TGM_AddonCheck_REQ"),
    By<P_TGM_PNG_Spin_REQ>("tgm_P_TGM_PNG_Spin_REQ").NoWait(),
    By<P_TGM_PNG_AorF_REQ>("tgm_P_TGM_PNG_AorF_REQ").NoWait(),
    By<P_TGM_PNG_Registration_Cancel_REQ>("tgm_P_TGM_PNG_Registration_Cancel_REQ"),
    By<P_TGM_Break_Time_Info_REQ>("tgm_P_TGM_Break_Time_Info_REQ"),
};

}  // namespace
}  // namespace session
