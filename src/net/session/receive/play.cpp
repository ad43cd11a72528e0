/*
 * Sets how packets around a seat are received: entering and leaving, buying in, time, chat,
 * profiles and prizes. Each row names a packet type and chains the options that apply to it. The
 * object is built with the program's other static objects, and its name can't be used from another
 * file.
 */
#include "net/packets/game/play.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/players.h"
#include "net/packets/game/seating.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// The suffix doesn't settle the overlay here: P_Stage_End_Complete_RES and P_Time_Chip_Use_RES
// don't hide it, while P_Change_User_Option_Data_INFO and P_Achievement_info do. A row without a
// label does hide it. The space that ends "packet_{} " and "{} " is part of the label, so trimming
// it changes the text. P_Jackpot_Prize_INFO needs its explicit command, as
// Cmd_P_Quillpot_Prize_INFO can't be derived from the type's name.
const Receipts play_rows{
    On<P_Table_Enter_Start_INFO>().Label(kBare),
    On<P_Table_Enter_Complete_INFO>().Label(kBare),
    On<P_Table_Leave_Complete_INFO>().Label(kBare),
    On<P_Seat_RES>().HidesOverlay().Label(kBare),
    On<P_Seat_INFO>().Label(kBare),
    On<P_Buyin_CMD>().Label(kBare),
    On<P_Buyin_RES>().HidesOverlay().Label(kBare),
    On<P_Buyin_INFO>().Label(kBare),
    On<P_Registration_CMD>().Label(kBare),
    On<P_Registration_RES>().HidesOverlay().Label(kBare),
    On<P_Registration_Cancel_RES>().HidesOverlay().Label(kBare),
    On<P_Buyin_Other_Limite_Check_RES>().HidesOverlay(),
    On<P_Time_INFO>().Label(kBare),
    On<P_Timeout_RES>().HidesOverlay().Label(kBare),
    On<P_Stage_Number_INFO>().Label(kBare),
    On<P_Sit_Play_INFO>().Label(kBare),
    On<P_Stage_End_Complete_RES>().Label(kBare),
    On<P_Change_User_Option_RES>().HidesOverlay().Label(kBare),
    On<P_Change_User_Option_Data_INFO>().HidesOverlay(),
    On<P_User_Currency_INFO>().Label(kBare),
    On<P_Chat_RES>().HidesOverlay(),
    On<P_Emoji_RES>().HidesOverlay(),
    On<P_Hnd_Hst_List_RES>().HidesOverlay(),
    On<P_VPIP_INFO>().Label("packet_{} "),
    On<P_Allin_Reward_Info>().Label("packet_{} "),
    On<P_RG_Profile_RES>().HidesOverlay(),
    On<P_SNG_Profile_RES>().HidesOverlay(),
    On<P_MTT_Profile_RES>().HidesOverlay(),
    On<P_PNG_Profile_RES>().HidesOverlay(),
    On<P_AOF_Profile_RES>().HidesOverlay(),
    On<P_Achievement_info>().HidesOverlay().Label(kBare),
    On<P_Achievement_frame_info>().HidesOverlay().Label(kBare),
    On<P_Jackpot_Prize_INFO>().Command("Cmd_P_Quillpot_Prize_INFO").Label("packet_{} "),
    On<P_Bingo_Board_Init_INFO>().Label("packet_{} "),
    On<P_Bingo_Board_Change_INFO>().Label("packet_{} "),
    On<P_Bingo_Board_Prize_INFO>().Label("packet_{} "),
    On<P_Bingo_Board_Reset_RES>().Label("packet_{} "),
    On<P_Chip_Down_Setting_RES>().Label("packet_{} "),
    On<P_Chip_Down_Setting_INFO>().Label("packet_{} "),
    On<P_Time_Chip_INFO>().Label("packet_{} "),
    On<P_Time_Chip_Charge_INFO>().Label("packet_{} "),
    On<P_Time_Chip_Use_RES>().Label("packet_{} "),
    On<P_Time_Chip_Use_INFO>().Label("packet_{} "),
    On<P_Bad_Beat_Jackpot_INFO>().Label("{} "),
    On<P_AoF_Omaha_Jackpot_Prize_INFO>().Label(kBare),
    On<P_Piggy_Prize_INFO>().Label(kBare),
};

}  // namespace
}  // namespace session
