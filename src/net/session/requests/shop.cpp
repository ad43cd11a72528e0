/*
 * Builds the constant table of rules for the lobby's shop requests: purchases, orders, shop lists,
 * card settings and VIP data. A row ties a packet type to the name string handed to By, and the
 * chained calls add what is special about that request, such as the packet type that answers it.
 * Two rows also carry a function that writes a field of the request from the program's current
 * state. The table has internal linkage, so no other source file can refer to it by name.
 */
#include "net/packets/lobby/system/shop.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/stores.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"
#include "net/session/store_hooks.h"

namespace session {
namespace {

using namespace packets;

// The string is given by hand and need not match the type: P_Jewel_Shop_AOS_REQ goes by
// "lcs_P_Jewel_Shop_REQ", with no AOS in it, so don't derive one from the other. The Fills
// functions get the request by reference and overwrite what the caller put in is_BP or site_ver.
// IsBPPurchase() and Host() are called when such a function runs, not when the table is built, so
// the table can be constructed during static initialization, before there is a session host.
const RequestRules shop_rows{
    By<P_Limit_Buy_Pay_REQ>("lcs_P_Limit_Buy_Pay_REQ")
        .Fills([](P_Limit_Buy_Pay_REQ& request) { request.is_BP = IsBPPurchase(); })
        .Reply<P_Limit_Buy_Pay_RES>(),
    By<P_Lift_Limit_Buy_Pay_REQ>("lcs_P_Lift_Limit_Buy_Pay_REQ").NoWait(),
    By<P_Get_Shop_List_REQ>("lcs_P_Get_Shop_List_REQ"),
    By<P_Get_Time_Chip_Shop_List_REQ>("lcs_P_Get_Time_Chip_Shop_List_REQ")
        .Reply<P_Get_Time_Chip_Shop_List_RES>(),
    By<P_Get_Shop_Special_List_REQ>("lcs_P_Get_Shop_Special_List_REQ").Reply<P_Get_Shop_Special_List_RES>(),
    By<P_Get_Shop_Special_UserInfo_List_REQ>("lcs_P_Get_Shop_Special_UserInfo_List_REQ")
        .Reply<P_Get_Shop_Special_UserInfo_List_RES>(),
    By<P_Special_Shop_Check_Purchase_REQ>("lcs_P_Special_Shop_Check_Purchase_REQ")
        .Reply<P_Special_Shop_Check_Purchase_RES>(),
    By<P_Gold_Shop_REQ>("lcs_P_Gold_Shop_REQ").Reply<P_Gold_Shop_RES>(),
    By<P_RP_Shop_REQ>("lcs_P_RP_Shop_REQ").Reply<P_RP_Shop_RES>(),
    By<P_Special_Shop_AOS_REQ>("lcs_P_Special_Shop_AOS_REQ"),
    By<P_Special_Shop_IOS_REQ>("lcs_P_Special_Shop_IOS_REQ"),
    By<P_Special_Shop_Lumbra_REQ>("lcs_P_Special_Shop_Lumbra_REQ"),
    By<P_Special_Shop_OneStore_REQ>("lcs_P_Special_Shop_OneStore_REQ"),
    By<P_Special_Shop_Direct_PC_REQ>("lcs_P_Special_Shop_Direct_PC_REQ"),
    By<P_Jewel_Shop_AOS_REQ>("lcs_P_Jewel_Shop_REQ"),
    By<P_Jewel_Shop_IOS_REQ>("lcs_P_Jewel_Shop_IOS_REQ"),
    By<P_Jewel_Shop_Xsolla_REQ>("lcs_P_Jewel_Shop_Xsolla_REQ"),
    By<P_Jewel_Shop_OneStore_REQ>("lcs_P_Jewel_Shop_OneStore_REQ"),
    By<P_Jewel_Shop_Direct_PC_REQ>("lcs_P_Jewel_Shop_Direct_PC_REQ"),
    By<P_Jewel_Shop_Solvane_REQ>("lcs_P_Jewel_Shop_Solvane_REQ"),
    By<P_Special_Shop_Solvane_REQ>("lcs_P_Special_Shop_Solvane_REQ"),
    By<P_Jewel_Shop_Fail_REQ>("lcs_P_Jewel_Shop_Fail_REQ"),
    By<P_Card_Shop_Order_REQ>("lcs_P_Card_Shop_Order_REQ").Reply<P_Card_Shop_Order_RES>(),
    By<P_Card_Shop_Order_Lumbra_REQ>("lcs_P_Card_Shop_Order_Lumbra_REQ"),
    By<P_Time_Chip_Shop_Order_REQ>("lcs_P_Time_Chip_Shop_Order_REQ").Reply<P_Time_Chip_Shop_Order_RES>(),
    By<P_Poker_Chip_Shop_Order_REQ>("lcs_P_Poker_Chip_Shop_Order_REQ").Reply<P_Poker_Chip_Shop_Order_RES>(),
    By<P_Card_Set_REQ>("lcs_P_Card_Set_REQ"),
    By<P_Get_Card_List_REQ>("lcs_P_Get_Card_List_REQ"),
    By<P_RP_History_REQ>("lcs_P_RP_History_REQ"),
    By<P_Get_User_Shop_PC_List_REQ>("lcs_P_Get_User_Shop_PC_List_REQ")
        .Fills([](P_Get_User_Shop_PC_List_REQ& request) { request.site_ver = Host().Facts().site; })
        .Reply<P_Get_User_Shop_PC_List_RES>(),
    By<P_VIP_Info_REQ>("lcs_P_VIP_Info_REQ").Reply<P_VIP_Info_RES>(),
    By<P_VIP_User_Coupon_List_REQ>("lcs_P_VIP_User_Coupon_List_REQ").Reply<P_VIP_User_Coupon_List_RES>(),
};

}  // namespace
}  // namespace session
