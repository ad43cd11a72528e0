/*
 * Describes, as plain data, the request and reply pairs by which a lobby client manages its
 * account. In each pair the reply's second number is one above its request's, as with 1111 and
 * 1112, so a new pair needs two adjacent free numbers. FIELDS names every member in the order of
 * declaration, so a member added to a struct belongs in both places. Each reply begins with errCd,
 * which tells how the request went before the rest is read.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/missions.h"
#include "net/packets/lobby/shared/shop.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Coupons, e-mail address, closing the account, and lists for pages of the PC lobby.
namespace packets {

struct P_SYS_Coupon_REQ : Request<100, 1111> {
    string coupon_no;
    FIELDS(coupon_no)
};

struct P_SYS_Coupon_RES : Reply<100, 1112> {
    _e_lcs_err_t errCd{};
    string coupon_no;
    int32 count{};
    int32 time{};
    FIELDS(errCd, coupon_no, count, time)
};

// What the player would lose by closing the account.
struct P_Check_EndUser_REQ : Request<100, 2201> {
    // Holds no information: a request without parameters still has one int32, left at 0.
    int32 nothing{};
    FIELDS(nothing)
};

// The dates are UTC, and empty without such an item.
struct P_Check_EndUser_RES : Reply<100, 2202> {
    _e_lcs_err_t errCd{};
    int64 gold{};
    int64 jewel{};
    string allin_guard_expire_date;
    string daily_bonus_expire_date;
    FIELDS(errCd, gold, jewel, allin_guard_expire_date, daily_bonus_expire_date)
};

// Closes the account.
struct P_Set_EndUser_REQ : Request<100, 2203> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Set_EndUser_RES : Reply<100, 2204> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// The account's e-mail address: validate, attach, remove, ask for it.
struct P_Email_Validation_REQ : Request<100, 1121> {
    int32 noting{};
    FIELDS(noting)
};

struct P_Email_Validation_RES : Reply<100, 1122> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// The only e-mail request here that carries an address; 1121, 1125 and 1129 have just a
// placeholder, and 1127 goes by id.
struct P_Email_Confirm_REQ : Request<100, 1123> {
    string email;
    FIELDS(email)
};

struct P_Email_Confirm_RES : Reply<100, 1124> {
    _e_lcs_err_t errCd{};
    string email;
    FIELDS(errCd, email)
};

struct P_Email_Unlinked_REQ : Request<100, 1125> {
    int32 noting{};
    FIELDS(noting)
};

struct P_Email_Unlinked_RES : Reply<100, 1126> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// The reply names the address to which the reset was sent.
struct P_Email_PW_Reset_REQ : Request<100, 1127> {
    string id;
    int32 site_ver{};
    FIELDS(id, site_ver)
};

struct P_Email_PW_Reset_RES : Reply<100, 1128> {
    _e_lcs_err_t errCd{};
    string id;
    string email;
    FIELDS(errCd, id, email)
};

struct P_Email_Confirm_Check_REQ : Request<100, 1129> {
    int32 noting{};
    FIELDS(noting)
};

// Returns an address although its request sent none, whereas 1122 and 1126 answer with a code
// alone.
struct P_Email_Confirm_Check_RES : Reply<100, 1130> {
    _e_lcs_err_t errCd{};
    string email;
    FIELDS(errCd, email)
};

// Unlike the achievement and mission lists below, this one takes parameters: the platform and
// site_ver.
struct P_Get_User_Shop_PC_List_REQ : Request<100, 2151> {
    _e_platform platform{};
    int32 site_ver{};
    FIELDS(platform, site_ver)
};

struct P_Get_User_Shop_PC_List_RES : Reply<100, 2152> {
    _e_lcs_err_t errCd{};
    List<_s_user_shop_pc_info> list_data;
    FIELDS(errCd, list_data)
};

struct P_Get_User_Achievement_PC_List_REQ : Request<100, 2153> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Get_User_Achievement_PC_List_RES : Reply<100, 2154> {
    _e_lcs_err_t errCd{};
    List<_s_user_achievement_pc_info> list_data;
    FIELDS(errCd, list_data)
};

struct P_Get_User_Mission_PC_List_REQ : Request<100, 2155> {
    int32 nothing{};
    FIELDS(nothing)
};

// One errCd covers both lists. They have separate element types, and nothing here ties their
// lengths together, so don't pair them by index.
struct P_Get_User_Mission_PC_List_RES : Reply<100, 2156> {
    _e_lcs_err_t errCd{};
    List<_s_user_mission_pc_info> list_data;
    List<_s_user_mission_final_reward_pc_info> list_final_reward_data;
    FIELDS(errCd, list_data, list_final_reward_data)
};

}  // namespace packets
