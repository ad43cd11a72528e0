/*
 * Sets how the lobby receives its answers and notices on login, settings, shops, missions,
 * achievements, rewards and server state. A row starts from a packet type and chains only the
 * options it needs, so a bare On, as for P_Jewel_Shop_Xsolla_RES, leaves them all unset. C++ fixes
 * no order between static objects built at start-up in separate source files, so no row may count
 * on another file's table being there first. One answer belongs to the way to a table: GiveWay in
 * relay_sessions.cpp sends P_GS_Info_REQ with the next table's server number and key, and
 * P_GS_Info_RES has its row here.
 */
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/shop.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/system/stores.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// An explicit command marks a name that differs from "Cmd_" plus the type: P_CONN_Login_RES loses
// CONN, P_Jewel_Shop_IOS_RES becomes Cmd_P_Jewel_IOS_Shop_RES with two words swapped, and
// P_Mission_Reward_Collect_RES loses its P_. Tidying such a string would change the command it
// names. ThenHandler stands on RES rows only, and a row with Empty has no other option. Many INFO
// rows keep the overlay, but P_SYS_Block_INFO and P_Setting_Data_INFO don't ask for it, so choose
// by packet, not by suffix. Three achievement INFO rows are marked List, while the answer
// P_User_Achievement_RES is not.
const Receipts system_rows{
    On<P_CONN_Login_RES>().Command("Cmd_P_LOGIN_RES").Label(kBare),
    On<P_CONN_ReLogin_RES>().Command("Cmd_P_RELOGIN_RES").Label(kBare),
    On<P_CONN_TourList_INFO>().KeepsOverlay(),
    On<P_CONN_Register_RES>().KeepsOverlay().Label(kBare),
    On<P_CONN_Register_Before_RES>().Label(kBare),
    On<P_Messenger_New_Chat_INFO>().KeepsOverlay(),
    On<P_Agent_Recommend_INFO>().KeepsOverlay(),
    On<P_Tour_TagIcon_INFO>().KeepsOverlay(),
    On<P_Tour_TagIdName_INFO>().KeepsOverlay(),
    On<P_GS_Info_RES>().ThenHandler(),
    On<P_SNG_Info_RES>().Empty(),
    On<P_Edit_NickName_RES>().ThenHandler(),
    On<P_Attendance_Data_List_RES>().Empty(),
    On<P_Attendance_Receuved_Day_RES>().Empty(),
    On<P_Gold_Shop_RES>().ThenHandler(),
    On<P_RP_Shop_RES>().ThenHandler(),
    On<P_Jewel_Shop_AOS_RES>().Command("Cmd_P_Jewel_Shop_RES").Label("packet_P_Jewel_Shop_RES"),
    On<P_SYS_Release_Lock_INFO>().Label(kBare),
    On<P_SYS_Block_INFO>().Label(kBare),
    On<P_Jewel_Shop_IOS_RES>().Command("Cmd_P_Jewel_IOS_Shop_RES"),
    On<P_Jewel_Shop_Xsolla_RES>(),
    On<P_Card_Shop_Order_RES>().ThenHandler(),
    On<P_SYS_Coupon_RES>().Label(kBare).ThenHandler(),
    On<P_Agent_Recommend_RES>().ThenHandler(),
    On<P_Jewel_Shop_OneStore_RES>(),
    On<P_Get_Shop_Special_List_RES>().ThenHandler(),
    On<P_Get_Shop_Special_UserInfo_List_RES>().ThenHandler(),
    On<P_Jewel_Shop_Direct_PC_RES>(),
    On<P_Special_Shop_Direct_PC_RES>(),
    On<P_Mission_List_RES>().ThenHandler(),
    On<P_Mission_Reward_Collect_RES>().Command("Cmd_Mission_Reward_Collect_RES").ThenHandler(),
    On<P_Mission_Reward_Collect_All_RES>().ThenHandler(),
    On<P_Mission_Progress_Reward_Collect_RES>().ThenHandler(),
    On<P_Mission_Shark_List_RES>().ThenHandler(),
    On<P_Mission_Shark_Reward_RES>().ThenHandler(),
    On<P_Get_Lobby_Info_RES>().ThenHandler(),
    On<P_Card_Set_RES>().Label(kBare),
    On<P_Limit_Buy_Pay_RES>().Empty(),
    On<P_InBox_Received_history_RES>().Label(kBare),
    On<P_InBox_Gift_Read_RES>().Command("Cmd_P_Inbox_Gift_Read"),
    On<P_Setting_Data_INFO>().Label(kBare),
    On<P_Setting_Day_Loss_Limit_RES>().ThenHandler(),
    On<P_Setting_Change_RES>().Label(kBare),
    On<P_CONN_Login_INFO>().KeepsOverlay(),
    On<P_User_Achievement_INFO>().List().Label(kBare),
    On<P_Achievement_Data_INFO>().List().Label(kBare),
    On<P_Achievement_Condition_DataINFO>().List().Label(kBare),
    On<P_User_Achievement_RES>().Label(kBare),
    On<P_Frame_Select_Mounting_RES>().Label("{}_Callback"),
    On<P_Frame_Mounting_RES>().KeepsOverlay(),
    On<P_Schedule_Rank_Achievement_Data_INFO>().KeepsOverlay(),
    On<P_Special_Shop_AOS_RES>(),
    On<P_Special_Shop_IOS_RES>(),
    On<P_Special_Shop_OneStore_RES>(),
    On<P_Special_Shop_Check_Purchase_RES>().ThenHandler(),
    On<P_Jewel_Shop_Solvane_RES>(),
    On<P_Special_Shop_Solvane_RES>(),
    On<P_Get_Time_Chip_Shop_List_RES>().ThenHandler(),
    On<P_Time_Chip_Shop_Order_RES>().ThenHandler(),
    On<P_Poker_Chip_Shop_Order_RES>().ThenHandler(),
    On<P_Get_User_Shop_PC_List_RES>().Empty(),
    On<P_Get_User_Achievement_PC_List_RES>().Empty(),
    On<P_Get_User_Mission_PC_List_RES>().Empty(),
    On<P_Get_User_Videotv_PC_List_RES>().Empty(),
    On<P_Check_EndUser_RES>().Empty(),
    On<P_Set_EndUser_RES>().Empty(),
    On<P_Rake_Reward_TP_Config_INFO>().KeepsOverlay().Label("packet_{} "),
    On<P_Rake_Reward_TP_Info_RES>().Empty(),
    On<P_Rake_Reward_TP_History_RES>().Empty(),
    On<P_Error_INFO>().KeepsOverlay(),
    Never<Server_Error_INFO>(),
    On<P_Server_Time_RES>().KeepsOverlay(),
    On<P_Maintenance_INFO>().KeepsOverlay(),
    On<P_Gift_Reload_INFO>().KeepsOverlay(),
    On<P_New_Connect_INFO>().KeepsOverlay(),
    On<P_System_Message_INFO>().Command("Cmd_P_System_Message"),
    On<P_Exchange_Status_INFO>().KeepsOverlay(),
    On<P_Adreward_Status_INFO>().KeepsOverlay(),
    On<P_Banner_RES>().Empty(),
    On<P_Game_History_Depth_1_RES>().Empty(),
    On<P_User_Last_PlayTime_RES>().Empty(),
    On<P_Get_Config_RES>().Empty(),
    On<P_Lobby_Button_INFO>().KeepsOverlay().Label("packet_{} "),
    On<P_Lobby_Notice_INFO>().KeepsOverlay(),
    On<P_Lobby_Recommend_Tour_INFO>().KeepsOverlay(),
};

}  // namespace
}  // namespace session
