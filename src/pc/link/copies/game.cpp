/*
 * Lists, as constant data, the packets that can be passed on to a table's window and how each
 * one's body differs from its ordinary field list. A row ties the name used on the link to a
 * packet id, with traits only where the defaults don't fit. The codec looks rows up by packet id
 * and direction to write a copy and by type id to read one, and BodyArchive then applies the
 * traits in both cases. A change to a row's traits therefore changes writing and reading together,
 * and both processes must have it.
 */
#include "net/packets/game/connection.h"
#include "net/packets/game/features.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/play.h"
#include "net/packets/game/players.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/game/seating.h"
#include "net/packets/game/table_state.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/system/missions.h"
#include "pc/link/tables.h"

// What the lobby process passes on to the window of a table.
namespace pc {
namespace {

using namespace packets;

// The link name and the packet are given separately and need not match: P_Quillpot_Prize_INFO_PC
// carries P_Jackpot_Prize_INFO. Traits name fields by their exact text, so "nothing" in
// P_Exit_Penalty_INFO_PC is a field to leave out, and si_no travels as an int32 whatever its own
// width. The last row combines three: the key is the record's own gc_key_ and goes first, then
// come the other fields, and mission_difficulty_ ends the body. The flag hides_cover changes
// nothing in the bytes. A name that matches no field is passed over in silence, so check the
// spelling.
constexpr Row kGameRows[] = {
    // The hand
    {"P_AII_Mandatory_INFO_PC", P_AII_Mandatory_INFO::kPid},
    {"P_AII_Payout_INFO_PC", P_AII_Payout_INFO::kPid},
    {"P_AII_Premium_INFO_PC", P_AII_Premium_INFO::kPid},
    {"P_AII_Propose_CMD_PC", P_AII_Propose_CMD::kPid},
    {"P_AII_Propose_CMD_INFO_PC", P_AII_Propose_CMD_INFO::kPid},
    {"P_AII_Propose_INFO_PC", P_AII_Propose_INFO::kPid},
    {"P_AII_Propose_RES__PC", P_AII_Propose_RES::kPid, {.hides_cover = true}},
    {"P_Ante_INFO_PC", P_Ante_INFO::kPid},
    {"P_BCard_INFO_PC", P_BCard_INFO::kPid},
    {"P_Bad_Beat_Care_CMD_PC", P_Bad_Beat_Care_CMD::kPid},
    {"P_Bad_Beat_Care_INFO_PC", P_Bad_Beat_Care_INFO::kPid},
    {"P_Bad_Beat_Care_RES_PC", P_Bad_Beat_Care_RES::kPid, {.hides_cover = true}},
    {"P_Blind_CMD_PC", P_Blind_CMD::kPid},
    {"P_Blind_INFO_PC", P_Blind_INFO::kPid},
    {"P_Blind_RES_PC", P_Blind_RES::kPid, {.hides_cover = true}},
    {"P_Blind_Seat_INFO_PC", P_Blind_Seat_INFO::kPid},
    {"P_Call_Time_Data_INFO_PC", P_Call_Time_Data_INFO::kPid},
    {"P_Call_Time_Start_INFO_PC", P_Call_Time_Start_INFO::kPid},
    {"P_Call_Time_Start_RES_PC", P_Call_Time_Start_RES::kPid, {.hides_cover = true}},
    {"P_CardHand_INFO_PC", P_CardHand_INFO::kPid},
    {"P_ChipTable_INFO_PC", P_ChipTable_INFO::kPid},
    {"P_DeadBlind_Seat_INFO_PC", P_DeadBlind_Seat_INFO::kPid},
    {"P_Dealer_Seat_INFO_PC", P_Dealer_Seat_INFO::kPid},
    {"P_Exit_Penalty_INFO_PC", P_Exit_Penalty_INFO::kPid, {.without = "nothing"}},
    {"P_Option_INFO_PC", P_Option_INFO::kPid, {.key = Key::kFirst}},
    {"P_PCard_INFO_PC", P_PCard_INFO::kPid},
    {"P_PCard_Show_INFO_PC", P_PCard_Show_INFO::kPid},
    {"P_RIT_Buy_Add_Time_RES_PC", P_RIT_Buy_Add_Time_RES::kPid, {.hides_cover = true}},
    {"P_RIT_CONFIRM_CMD_PC", P_RIT_CONFIRM_CMD::kPid},
    {"P_RIT_CONFIRM_INFO_PC", P_RIT_CONFIRM_INFO::kPid},
    {"P_RIT_CONFIRM_RES_PC", P_RIT_CONFIRM_RES::kPid, {.hides_cover = true}},
    {"P_RIT_PROPOSE_CMD_PC", P_RIT_PROPOSE_CMD::kPid},
    {"P_RIT_PROPOSE_INFO_PC", P_RIT_PROPOSE_INFO::kPid},
    {"P_RIT_PROPOSE_RES_PC", P_RIT_PROPOSE_RES::kPid, {.hides_cover = true}},
    {"P_RIT_Result_INFO_PC", P_RIT_Result_INFO::kPid},
    {"P_Result_INFO_PC", P_Result_INFO::kPid, {.without = "potCount"}},
    {"P_Select_CMD_PC", P_Select_CMD::kPid},
    {"P_Select_INFO_PC", P_Select_INFO::kPid},
    {"P_Select_RES_PC", P_Select_RES::kPid, {.hides_cover = true}},
    {"P_Select_Reserve_INFO_PC", P_Select_Reserve_INFO::kPid},
    {"P_Show_INFO_PC", P_Show_INFO::kPid},
    {"P_Show_PCard_Open_CMD_PC", P_Show_PCard_Open_CMD::kPid},
    {"P_Show_PCard_Open_INFO_PC", P_Show_PCard_Open_INFO::kPid},
    {"P_Show_PCard_Open_RES_PC", P_Show_PCard_Open_RES::kPid, {.hides_cover = true}},
    {"P_Show_Rabbit_Card_INFO_PC", P_Show_Rabbit_Card_INFO::kPid},
    {"P_Straddle_CMD_PC", P_Straddle_CMD::kPid},
    {"P_Straddle_INFO_PC", P_Straddle_INFO::kPid},
    {"P_Straddle_RES_PC", P_Straddle_RES::kPid, {.hides_cover = true}},
    {"P_Straddle_Reserv_INFO_PC", P_Straddle_Reserv_INFO::kPid},
    {"P_Straddle_Reserv_RES_PC", P_Straddle_Reserv_RES::kPid, {.hides_cover = true}},
    {"P_Table_Data_INFO_PC", P_Table_Data_INFO::kPid, {.without = "is_p_bounty"}},
    {"P_Table_State_INFO_PC", P_Table_State_INFO::kPid},
    {"P_Table_WinnerPos_INFO_PC", P_Table_WinnerPos_INFO::kPid},
    {"P_Wait_for_BB_INFO_PC", P_Wait_for_BB_INFO::kPid},
    {"P_Watching_User_Cnt_INFO_PC", P_Watching_User_Cnt_INFO::kPid},
    {"P_Win_Prob_INFO_PC", P_Win_Prob_INFO::kPid},

    // Seats, chips and all else around it
    {"P_AOF_Profile_RES_PC", P_AOF_Profile_RES::kPid, {.hides_cover = true}},
    {"P_Allin_Reward_Info_PC", P_Allin_Reward_Info::kPid},
    {"P_AoF_Omaha_Jackpot_Prize_INFO_PC",
     P_AoF_Omaha_Jackpot_Prize_INFO::kPid,
     {.key = Key::kFirst, .hides_cover = true}},
    {"P_App_GS_BackGround_RES_PC", P_App_GS_BackGround_RES::kPid, {.hides_cover = true}},
    {"P_App_GS_Front_RES_PC", P_App_GS_Front_RES::kPid, {.hides_cover = true}},
    {"P_App_Req_Table_Data_Info_RES_PC", P_App_Req_Table_Data_Info_RES::kPid, {.hides_cover = true}},
    {"P_Auto_Settle_INFO_PC", P_Auto_Settle_INFO::kPid},
    {"P_Bad_Beat_Jackpot_INFO_PC", P_Bad_Beat_Jackpot_INFO::kPid, {.key = Key::kFirst, .hides_cover = true}},
    {"P_Bingo_Board_Change_INFO_PC", P_Bingo_Board_Change_INFO::kPid, {.hides_cover = true}},
    {"P_Bingo_Board_Init_INFO_PC", P_Bingo_Board_Init_INFO::kPid, {.hides_cover = true}},
    {"P_Bingo_Board_Prize_INFO_PC", P_Bingo_Board_Prize_INFO::kPid, {.hides_cover = true}},
    {"P_Bingo_Board_Reset_RES_PC", P_Bingo_Board_Reset_RES::kPid, {.hides_cover = true}},
    {"P_Buyin_CMD_PC", P_Buyin_CMD::kPid},
    {"P_Buyin_INFO_PC", P_Buyin_INFO::kPid},
    {"P_Buyin_Other_Limite_Check_RES_PC", P_Buyin_Other_Limite_Check_RES::kPid, {.key = Key::kFirst}},
    {"P_Buyin_RES_PC", P_Buyin_RES::kPid, {.hides_cover = true}},
    {"P_Change_User_Option_Data_INFO_PC", P_Change_User_Option_Data_INFO::kPid},
    {"P_Change_User_Option_RES_PC", P_Change_User_Option_RES::kPid, {.hides_cover = true}},
    {"P_Chat_RES_PC", P_Chat_RES::kPid, {.hides_cover = true}},
    {"P_Close_RES_PC", P_Close_RES::kPid},
    {"P_Chip_Down_Setting_INFO_PC", P_Chip_Down_Setting_INFO::kPid, {.hides_cover = true}},
    {"P_Chip_Down_Setting_RES_PC", P_Chip_Down_Setting_RES::kPid, {.hides_cover = true}},
    {"P_Emoji_INFO_PC", P_Emoji_INFO::kPid},
    {"P_Emoji_RES_PC", P_Emoji_RES::kPid, {.hides_cover = true}},
    {"P_GCS_Error_INFO_PC", P_GCS_Error_INFO::kPid},
    {"P_Hnd_Hst_List_INFO_PC", P_Hnd_Hst_List_INFO::kPid},
    {"P_Hnd_Hst_List_RES_PC", P_Hnd_Hst_List_RES::kPid, {.hides_cover = true}},
    {"P_Hnd_Hst_Stage_End_Info_PC", P_Hnd_Hst_Stage_End_Info::kPid},
    {"P_Quillpot_Prize_INFO_PC", P_Jackpot_Prize_INFO::kPid, {.hides_cover = true}},
    {"P_LEVEL_UP_INFO_PC", P_LEVEL_UP_INFO::kPid},
    {"P_Loss_Limit_GS_INFO_PC", P_Loss_Limit_GS_INFO::kPid},
    {"P_MTT_Profile_RES_PC", P_MTT_Profile_RES::kPid, {.hides_cover = true}},
    {"P_Mission_Clear_INFO_PC", P_Mission_Clear_INFO::kPid},
    {"P_NOTICE_INFO_PC", P_NOTICE_INFO::kPid},
    {"P_PNG_Profile_RES_PC", P_PNG_Profile_RES::kPid, {.hides_cover = true}},
    {"P_Piggy_Prize_INFO_PC", P_Piggy_Prize_INFO::kPid, {.key = Key::kFirst, .hides_cover = true}},
    {"P_Play_Option_INFO_PC", P_Play_Option_INFO::kPid},
    {"P_RG_Profile_RES_PC", P_RG_Profile_RES::kPid, {.hides_cover = true}},
    {"P_Registration_CMD_PC", P_Registration_CMD::kPid},
    {"P_Registration_Cancel_RES_PC", P_Registration_Cancel_RES::kPid, {.hides_cover = true}},
    {"P_Registration_RES_PC", P_Registration_RES::kPid, {.hides_cover = true}},
    {"P_SNG_Profile_RES_PC", P_SNG_Profile_RES::kPid, {.hides_cover = true}},
    {"P_Seat_INFO_PC", P_Seat_INFO::kPid},
    {"P_Seat_RES_PC", P_Seat_RES::kPid, {.hides_cover = true}},
    {"P_Sit_Play_INFO_PC", P_Sit_Play_INFO::kPid},
    {"P_Stage_End_Complete_RES_PC", P_Stage_End_Complete_RES::kPid, {.hides_cover = true}},
    {"P_Stage_Number_INFO_PC", P_Stage_Number_INFO::kPid},
    {"P_System_GS_Message_INFO_PC", P_System_GS_Message_INFO::kPid},
    {"P_Table_Enter_Complete_INFO_PC", P_Table_Enter_Complete_INFO::kPid, {.hides_cover = true}},
    {"P_Table_Enter_Start_INFO_PC", P_Table_Enter_Start_INFO::kPid, {.as = {{"si_no", Width::int32}}}},
    {"P_Table_Leave_Complete_INFO_PC", P_Table_Leave_Complete_INFO::kPid},
    {"P_Time_Chip_Charge_INFO_PC", P_Time_Chip_Charge_INFO::kPid, {.hides_cover = true}},
    {"P_Time_Chip_INFO_PC", P_Time_Chip_INFO::kPid, {.hides_cover = true}},
    {"P_Time_Chip_Use_INFO_PC", P_Time_Chip_Use_INFO::kPid, {.hides_cover = true}},
    {"P_Time_Chip_Use_RES_PC", P_Time_Chip_Use_RES::kPid, {.hides_cover = true}},
    {"P_Time_INFO_PC", P_Time_INFO::kPid},
    {"P_Timeout_RES_PC", P_Timeout_RES::kPid, {.hides_cover = true}},
    {"P_User_Currency_INFO_PC", P_User_Currency_INFO::kPid},
    {"P_VPIP_INFO_PC", P_VPIP_INFO::kPid},
    {"P_Win_Loss_Update_INFO_PC", P_Win_Loss_Update_INFO::kPid},

    // Tournament tables
    {"P_TGM_AddonCheck_RES_PC", P_TGM_AddonCheck_RES::kPid, {.hides_cover = true}},
    {"P_TGM_Addon_CMD_PC", P_TGM_Addon_CMD::kPid},
    {"P_TGM_Addon_INFO_PC", P_TGM_Addon_INFO::kPid},
    {"P_TGM_Addon_RES_PC", P_TGM_Addon_RES::kPid, {.hides_cover = true}},
    {"P_TGM_Bounty_Chip_INFO_PC", P_TGM_Bounty_Chip_Info::kPid},
    {"P_TGM_BreakTime_NOTI_PC", P_TGM_BreakTime_NOTI::kPid},
    {"P_TGM_Break_Time_Info_RES_PC", P_TGM_Break_Time_Info_RES::kPid, {.hides_cover = true}},
    {"P_TGM_Enter_Final_Table_INFO_PC", P_TGM_Enter_Final_Table_INFO::kPid},
    {"P_TGM_GameStart_NOTI_PC", P_TGM_GameStart_NOTI::kPid, {.as = {{"tour_state", Width::int32}}}},
    {"P_TGM_Level_NOTI_PC", P_TGM_Level_NOTI::kPid},
    {"P_TGM_Mtt_Sit_Out_Block_CNT_INFO_PC", P_TGM_Mtt_Sit_Out_Block_CNT_INFO::kPid},
    {"P_TGM_Notice_NOTI_PC", P_TGM_Notice_NOTI::kPid},
    {"P_TGM_PNG_AorF_CMD_PC", P_TGM_PNG_AorF_CMD::kPid, {.hides_cover = true}},
    {"P_TGM_PNG_AorF_INFO_PC", P_TGM_PNG_AorF_INFO::kPid, {.hides_cover = true}},
    {"P_TGM_PNG_AorF_RES_PC", P_TGM_PNG_AorF_RES::kPid, {.hides_cover = true}},
    {"P_TGM_PNG_Refund_INFO_PC", P_TGM_PNG_Refund_INFO::kPid, {.hides_cover = true}},
    {"P_TGM_PNG_Registration_Cancel_RES_PC", P_TGM_PNG_Registration_Cancel_RES::kPid, {.hides_cover = true}},
    {"P_TGM_PNG_Spin_INFO_PC", P_TGM_PNG_Spin_INFO::kPid},
    {"P_TGM_PNG_Spin_RES_PC", P_TGM_PNG_Spin_RES::kPid, {.hides_cover = true}},
    {"P_TGM_Player_Info_PC", P_TGM_Player_Info::kPid},
    {"P_TGM_Rank_INFO_PC", P_TGM_Rank_INFO::kPid},
    {"P_TGM_Rebuy_CMD_PC", P_TGM_Rebuy_CMD::kPid},
    {"P_TGM_Rebuy_INFO_PC", P_TGM_Rebuy_INFO::kPid},
    {"P_TGM_Rebuy_RES_PC", P_TGM_Rebuy_RES::kPid, {.hides_cover = true}},
    {"P_TGM_Reward_NOTI_PC", P_TGM_Reward_NOTI::kPid},
    {"P_TGM_State_Info_PC", P_TGM_State_Info::kPid},
    {"P_TGM_Tour_Data_Info_PC", P_TGM_Tour_Data_Info::kPid},

    // Ranks and missions
    {"P_GENERAL_Rank_Change_NOTI_PC", P_GENERAL_Rank_Change_NOTI::kPid},
    {"P_Mission_Shark_Complete_NTF_PC",
     P_Mission_Shark_Complete_NTF::kPid,
     {.key = Key::kFirst, .key_field = "gc_key_", .last = "mission_difficulty_"}},
};

}  // namespace

// The array is constant and lives as long as the program, so the span and pointers to its rows may
// be kept. The span takes its length from the array: a new row needs no other change here.
std::span<const Row> GameCopies() { return kGameRows; }

}  // namespace pc
