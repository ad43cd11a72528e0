/*
 * Carries orders placed directly, the poker-chip shop, special offers made to one player and the
 * rake-back, all as plain data. Each request here is answered by the reply numbered one higher, so
 * 2142 is answered by 2143. The two pushes, 2900-series offer and rake-back grades, have no
 * request of their own. Apart from those, the client has to ask before it gets a list or a state.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/rewards.h"
#include "net/packets/lobby/shared/shop.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Direct orders, the poker-chip shop and the rake-back.
namespace packets {

// Orders outside the app stores. No screen of the client places one.
struct P_Jewel_Shop_Direct_PC_REQ : Request<100, 1141> {
    _e_platform platform{};
    string item_code;
    string order_id;
    int32 price{};
    FIELDS(platform, item_code, order_id, price)
};

// The reply names the product and price but not the order_id of the request, so it cannot be
// matched to an order by that number.
struct P_Jewel_Shop_Direct_PC_RES : Reply<100, 1142> {
    _e_lcs_err_t errCd{};
    string product_id;
    int32 price{};
    _s_shop_jewel_info data;
    FIELDS(errCd, product_id, price, data)
};

// Takes its fields from the jewel order, so a field added there changes this packet too. The
// replies are declared separately because their data differs in type.
struct P_Special_Shop_Direct_PC_REQ : SameFields<P_Jewel_Shop_Direct_PC_REQ, Request<100, 1143>> {};

struct P_Special_Shop_Direct_PC_RES : Reply<100, 1144> {
    _e_lcs_err_t errCd{};
    string product_id;
    int32 price{};
    _s_shop_special_info data;
    FIELDS(errCd, product_id, price, data)
};

struct P_Get_Poker_Chip_Shop_List_REQ : Request<100, 2140> {
    // A filler for a request without parameters. It stays 0 unless set and is listed in FIELDS, so
    // removing it changes the packet.
    int32 noting{};
    FIELDS(noting)
};

struct P_Get_Poker_Chip_Shop_List_RES : Reply<100, 2141> {
    _e_lcs_err_t errCd{};
    // The same element type as list_data_poker_chip in P_Get_Shop_List_RES; a change to it affects
    // both packets.
    List<_s_shop_poker_chip_product_info> list_data;
    FIELDS(errCd, list_data)
};

struct P_Poker_Chip_Shop_Order_REQ : Request<100, 2142> {
    int32 product_num{};
    _e_platform platform{};
    // The order and its reply both return product_num here, so an order for product 12 and the
    // reply to it both give 12.
    int32 About() const { return product_num; }
    FIELDS(product_num, platform)
};

struct P_Poker_Chip_Shop_Order_RES : Reply<100, 2143> {
    _e_lcs_err_t errCd{};
    int32 product_num{};
    _s_shop_poker_chip_order_info data;
    int32 About() const { return product_num; }
    FIELDS(errCd, product_num, data)
};

// An offer to this player until expire_date_, with a text by its code.
struct P_Add_User_Special_Product_NTF : Push<100, 2901> {
    int32 product_num_{};
    string expire_date_;
    // The arguments are declared as string here, while MissionSharkRewardInfo declares its own as
    // wstring.
    int32 display_string_code_{};
    string display_string_arg_01_;
    string display_string_arg_02_;
    string display_string_arg_03_;
    FIELDS(product_num_, expire_date_, display_string_code_, display_string_arg_01_, display_string_arg_02_,
           display_string_arg_03_)
};

// The grades of the rake-back.
struct P_Rake_Reward_TP_Config_INFO : Push<100, 2300> {
    List<_s_rakereward_config> list_data;
    FIELDS(list_data)
};

struct P_Rake_Reward_TP_Info_REQ : Request<100, 2301> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Rake_Reward_TP_Info_RES : Reply<100, 2302> {
    _e_lcs_err_t errCd{};
    _s_rakereward_info data;
    FIELDS(errCd, data)
};

// Pages count from 1; count in the reply is the number of all entries.
struct P_Rake_Reward_TP_History_REQ : Request<100, 2303> {
    int32 row{};
    int32 page{};
    FIELDS(row, page)
};

struct P_Rake_Reward_TP_History_RES : Reply<100, 2304> {
    _e_lcs_err_t errCd{};
    // Can exceed the length of list_data: with 45 entries in all and 20 on the page, count is 45
    // and list_data holds 20.
    int32 count{};
    List<_s_rakereward_history> list_data;
    FIELDS(errCd, count, list_data)
};

struct P_Get_User_Videotv_PC_List_REQ : Request<100, 2157> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Get_User_Videotv_PC_List_RES : Reply<100, 2158> {
    _e_lcs_err_t errCd{};
    List<_s_videotv_pc_data> list_data;
    FIELDS(errCd, list_data)
};

}  // namespace packets
