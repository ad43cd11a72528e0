// The packets that need no code of their own.
#include "net/packets/game/connection.h"
#include "net/packets/game/features.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/seating.h"
#include "net/session/session_host.h"
#include "table/commands/table_rows.h"
#include "table/screen/chip_demand.h"

namespace table {
namespace {

using namespace packets;
using Sequencer = NHPLOFXController;

// These only go to the sequencer, whose steps play them.
const Rows queued{
    Queued(&Sequencer::Push_P_TGM_PNG_Spin_INFO),
    Queued(&Sequencer::Push_P_TGM_PNG_AorF_CMD),
    Queued(&Sequencer::Push_P_Table_State_INFO),
    Queued(&Sequencer::Push_P_Stage_Number_INFO),
    Queued(&Sequencer::Push_P_Dealer_Seat_INFO),
    Queued(&Sequencer::Push_P_Sit_Play_INFO),
    Queued(&Sequencer::Push_P_Buyin_INFO),
    Queued(&Sequencer::Push_P_Ante_INFO),
    Queued(&Sequencer::Push_P_Blind_Seat_INFO),
    Queued(&Sequencer::Push_P_Blind_INFO),
    Queued(&Sequencer::Push_P_Straddle_CMD),
    Queued(&Sequencer::Push_P_Straddle_INFO),
    Queued(&Sequencer::Push_P_CardHand_INFO),
    Queued(&Sequencer::Push_P_Select_CMD),
    Queued(&Sequencer::Push_P_Select_INFO),
    Queued(&Sequencer::Push_P_ChipTable_INFO),
    Queued(&Sequencer::Push_P_BCard_INFO),
    Queued(&Sequencer::Push_P_Show_INFO),
    Queued(&Sequencer::Push_P_Show_PCard_Open_INFO),
    Queued(&Sequencer::Push_P_Win_Prob_INFO),
    Queued(&Sequencer::Push_P_RIT_PROPOSE_CMD),
    Queued(&Sequencer::Push_P_RIT_PROPOSE_INFO),
    Queued(&Sequencer::Push_P_RIT_CONFIRM_CMD),
    Queued(&Sequencer::Push_P_RIT_CONFIRM_INFO),
    Queued(&Sequencer::Push_P_Bad_Beat_Care_CMD),
    Queued(&Sequencer::Push_P_Bad_Beat_Care_INFO),
    Queued(&Sequencer::Push_P_Auto_Settle_INFO),
    Queued(&Sequencer::Push_P_Time_Chip_INFO),
    Queued(&Sequencer::Push_P_Time_Chip_Charge_INFO),
    Queued(&Sequencer::Push_P_Time_Chip_Use_INFO),
    Queued(&Sequencer::Push_P_GENERAL_Rank_Change_NOTI),
};

// A server may refuse a request without answering it. In the PC lobby, the text would lie behind the table.
bool EndRefused(std::shared_ptr<const P_GCS_Error_INFO> error, int64 gcKey) {
    auto* const windows = commands::PcWindows::OfLobby();
    if (windows && session::TableWindows->HasWindow(gcKey))
        return windows->PassOn(commands::Command(error, gcKey)), true;
    constexpr uint32 kPurchases[] = {P_Buyin_REQ::kPid, P_Registration_REQ::kPid, P_TGM_Rebuy_REQ::kPid,
                                     P_TGM_Addon_REQ::kPid};
    if (Succeeded(error->errCd) || !std::ranges::count(kPurchases, error->pid)) return false;
    TableCommonFuction::AwaitSeat(gcKey, false);
    EndWaitForChips(gcKey);
    AskForChipsAgain(gcKey);
    return false;
}

// These only tell the player of an error, unless he has asked for nothing.
const Rows answers{
    For<P_GCS_Error_INFO>().NotForWindow().First(EndRefused),
    For<P_App_GS_BackGround_RES>().SilentErrors(),
    For<P_App_Req_Table_Data_Info_RES>().SilentErrors(),
    For<P_Blind_RES>().SilentErrors(),
    For<P_Straddle_Reserv_RES>(),
    For<P_Stage_End_Complete_RES>().SilentErrors(),
    For<P_Chat_RES>(),
    For<P_Chip_Down_Setting_RES>(),
};

// These are passed on to a window of the PC program like all others, but no table shows them.
const Rows unused{
    For<P_DeadBlind_Seat_INFO>(),    For<P_Table_WinnerPos_INFO>(), For<P_AII_Premium_INFO>(),
    For<P_Chip_Down_Setting_INFO>(), For<P_User_Currency_INFO>(),
};

}  // namespace
}  // namespace table
