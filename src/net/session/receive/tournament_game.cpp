#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/tournament.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

const Receipts tournament_game_rows{
    On<P_TGM_State_Info>(),
    On<P_TGM_GameStart_NOTI>(),
    On<P_TGM_Notice_NOTI>(),
    On<P_TGM_Level_NOTI>(),
    On<P_TGM_BreakTime_NOTI>(),
    On<P_TGM_Player_Info>(),
    On<P_TGM_Tour_Data_Info>().Command("Cmd_P_TGM_Tour_Data_INFO"),
    On<P_TGM_Bounty_Chip_Info>(),
    On<P_TGM_Reward_NOTI>(),
    On<P_TGM_Rank_INFO>(),
    On<P_TGM_Enter_Final_Table_INFO>(),
    On<P_TGM_Mtt_Sit_Out_Block_CNT_INFO>(),
    On<P_TGM_Rebuy_CMD>(),
    On<P_TGM_Rebuy_RES>().HidesOverlay(),
    On<P_TGM_Rebuy_INFO>(),
    On<P_TGM_Addon_CMD>(),
    On<P_TGM_AddonCheck_RES>().HidesOverlay().Label(kBare),
    On<P_TGM_Addon_RES>().HidesOverlay(),
    On<P_TGM_Addon_INFO>(),
    On<P_TGM_PNG_Spin_INFO>(),
    Never<P_TGM_PNG_Spin_REQ>(),
    On<P_TGM_PNG_Spin_RES>().HidesOverlay(),
    On<P_TGM_PNG_AorF_INFO>(),
    Never<P_TGM_PNG_AorF_REQ>(),
    On<P_TGM_PNG_AorF_RES>().HidesOverlay(),
    On<P_TGM_PNG_AorF_CMD>(),
    On<P_TGM_PNG_Refund_INFO>(),
    On<P_TGM_PNG_Registration_Cancel_RES>().HidesOverlay(),
    On<P_TGM_Break_Time_Info_RES>().HidesOverlay(),
};

}  // namespace
}  // namespace session
