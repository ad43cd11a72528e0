/*
 * Builds the rules for general lobby requests: server info, balances, settings, nickname and
 * avatar, inbox, attendance, banners and configuration. Beyond names and answer types, a few rows
 * hold code that runs with the request: one reports the currency whose balance was asked for, one
 * has a condition on the program's role, and one fills in the numbers of the open tables. These
 * functions read the session's state when they are called, so building the table needs neither the
 * host nor the table slots.
 */
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/balance_asked.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"

namespace session {
namespace {

using namespace packets;

// Neither the packet type nor the name is unique in this table. P_GS_Info_REQ has two rows under
// one name, with and without an answer type, and a third under "lcs_P_GS_Info_List_REQ";
// P_InBox_Cnt_REQ_V2 goes by a name with and one without the V2. Some strings also lack the "P_"
// of their type, as "lcs_InBox_Gift_Read_REQ" does. The filler of P_SNG_Info_REQ replaces
// table_list with the numbers in TableSlots alone; unlike OpenTables in tables.cpp, it doesn't add
// tables that are still on their way.
const RequestRules system_rows{
    By<P_GS_Info_REQ>("lcs_P_GS_Info_REQ"),
    By<P_GS_Info_REQ>("lcs_P_GS_Info_REQ").Reply<P_GS_Info_RES>(),
    By<P_GS_Info_REQ>("lcs_P_GS_Info_List_REQ"),
    By<P_Get_Balance_REQ>("lcs_P_Get_Balance_REQ")
        .Relayed(kAnyWindow)
        .Then([](const P_Get_Balance_REQ& request, int64) { BalanceAsked(request.currency); }),
    By<P_Get_Lumbra_Balance_REQ>("lcs_P_Get_Lumbra_Balance_REQ").Unless([](const P_Get_Lumbra_Balance_REQ&) {
        // Depends on the role alone, not on the request, and is evaluated anew at each call, so it
        // follows the host if the role isn't settled until after start-up.
        return Host().GetRole() == Role::lobby;
    }),
    By<P_Edit_Avatar_REQ>("lcs_P_Edit_Avatar_REQ"),
    By<P_Setting_Change_REQ>("lcs_P_Setting_Change_REQ").Relayed(kTable),
    By<P_Edit_NickName_Before_REQ>("lcs_P_Edit_NickName_Before_REQ").Reply<P_Edit_NickName_Before_RES>(),
    By<P_Live_Event_REQ>("lcs_P_Live_Event_REQ"),
    By<P_Live_Event_Info_REQ>("lcs_P_Live_Event_Info_REQ").Relayed(kAnyWindow),
    By<P_App_BackGround_REQ>("lcs_P_App_BackGround_REQ"),
    By<P_App_Front_REQ>("lcs_P_App_Front_REQ"),
    By<P_SYS_Coupon_REQ>("lcs_P_SYS_Coupon_REQ").Reply<P_SYS_Coupon_RES>(),
    By<P_Edit_NickName_REQ>("lcs_P_Edit_NickName_REQ").Reply<P_Edit_NickName_RES>(),
    By<P_PupUpList_REQ>("lcs_P_PupUpList_REQ"),
    By<P_PupUpList_Select_REQ>("lcs_P_PupUpList_Select_REQ"),
    By<P_InBox_Cnt_REQ_V2>("lcs_P_InBox_Cnt_REQ"),
    By<P_InBox_Cnt_REQ_V2>("lcs_P_InBox_Cnt_REQ_V2"),
    By<P_InBox_List_REQ>("lcs_P_InBox_List_REQ").Reply<P_InBox_List_RES>(),
    By<P_InBox_Gift_Collect_REQ>("lcs_P_InBox_Gift_Collect_REQ"),
    By<P_InBox_Received_history_REQ>("lcs_InBox_Received_history_REQ").Reply<P_InBox_Received_history_RES>(),
    By<P_InBox_Gift_Read_REQ>("lcs_InBox_Gift_Read_REQ"),
    By<P_Dailybonus_Collect_REQ>("lcs_P_Dailybonus_Collect_REQ"),
    By<P_Setting_Day_Loss_Limit_REQ>("lcs_P_Setting_Day_Loss_Limit_REQ")
        .Reply<P_Setting_Day_Loss_Limit_RES>(),
    By<P_Set_Upp_REQ>("lcs_P_Set_Upp_REQ"),
    By<P_Banner_REQ>("lcs_P_Banner_REQ").Reply<P_Banner_RES>(),
    By<P_Get_Config_REQ>("lcs_P_Get_Config_REQ").Reply<P_Get_Config_RES>(),
    By<P_Agent_Recommend_REQ>("lcs_P_Agent_Recommend_REQ").Reply<P_Agent_Recommend_RES>(),
    By<P_SNG_Info_REQ>("lcs_P_SNG_Info_REQ")
        .Fills([](P_SNG_Info_REQ& request) { request.table_list = TableSlots->TableNumbers(); })
        .Reply<P_SNG_Info_RES>(),
    By<P_Check_EndUser_REQ>("lcs_P_Check_EndUser_REQ").Reply<P_Check_EndUser_RES>(),
    By<P_Set_EndUser_REQ>("lcs_P_Set_EndUser_REQ").Reply<P_Set_EndUser_RES>(),
    By<P_Get_Lobby_Info_REQ>("lcs_P_Get_Lobby_Info_REQ")
        .NoWait()
        .Relayed(kTable)
        .Reply<P_Get_Lobby_Info_RES>(),
    By<P_Agent_Recommend_Info_REQ>("lcs_P_Agent_Recommend_Info_REQ"),
    By<P_Attendance_Data_List_REQ>("lcs_P_Attendance_Data_List_REQ").Reply<P_Attendance_Data_List_RES>(),
    By<P_Attendance_Receuved_Day_REQ>("lcs_P_Attendance_Receuved_Day_REQ")
        .Reply<P_Attendance_Receuved_Day_RES>(),
    By<P_User_Last_PlayTime_REQ>("lcs_P_User_Last_PlayTime_REQ").Reply<P_User_Last_PlayTime_RES>(),
};

}  // namespace
}  // namespace session
