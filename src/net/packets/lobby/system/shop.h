/*
 * Carries what the shop offers and what the player buys there. The client first fetches product
 * lists, then orders by product_num, and the reply brings an error code with a record of the
 * purchase. Special offers are split into the products, the player's standing with them and a
 * check made before buying. Each request is answered by the reply numbered one higher. FIELDS
 * names every member in the order of declaration, so a new member needs an entry there as well.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/shop.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Shop lists, and purchases with the game's own currencies or on the partner platform.
namespace packets {

struct P_Get_Shop_List_REQ : Request<100, 1089> {
    _e_platform platform{};
    int32 site_ver{};
    FIELDS(platform, site_ver)
};

// One errCd covers all six lists. Special offers are not among them and need
// P_Get_Shop_Special_List_REQ.
struct P_Get_Shop_List_RES : Reply<100, 1090> {
    _e_lcs_err_t errCd{};
    List<_s_shop_gold_product_info> list_data_gold;
    List<_s_shop_reward_product_info> list_data_reward;
    List<_s_shop_jewel_product_info> list_data_jewel;
    List<_s_shop_card_product_info> list_data_card;
    // Time chips and poker chips can also be fetched alone, through P_Get_Time_Chip_Shop_List_REQ
    // and P_Get_Poker_Chip_Shop_List_REQ, with the same element types as here.
    List<_s_shop_time_chip_product_info> list_data_time_chip;
    List<_s_shop_poker_chip_product_info> list_data_poker_chip;
    FIELDS(errCd, list_data_gold, list_data_reward, list_data_jewel, list_data_card, list_data_time_chip,
           list_data_poker_chip)
};

struct P_Get_Shop_Special_List_REQ : Request<100, 1117> {
    _e_platform platform{};
    int32 site_ver{};
    FIELDS(platform, site_ver)
};

struct P_Get_Shop_Special_List_RES : Reply<100, 1118> {
    _e_lcs_err_t errCd{};
    List<_s_shop_special_product_info> list_data_special;
    FIELDS(errCd, list_data_special)
};

// The player's own standing with each special offer.
struct P_Get_Shop_Special_UserInfo_List_REQ : Request<100, 1119> {
    _e_platform platform{};
    int32 site_ver{};
    FIELDS(platform, site_ver)
};

// Kept apart from the products, so the player's standing can be fetched again without loading the
// offers a second time.
struct P_Get_Shop_Special_UserInfo_List_RES : Reply<100, 1120> {
    _e_lcs_err_t errCd{};
    List<_s_user_shop_special_info> list_data_user_special;
    FIELDS(errCd, list_data_user_special)
};

struct P_Get_Time_Chip_Shop_List_REQ : Request<100, 2130> {
    _e_platform platform{};
    int32 site_ver{};
    FIELDS(platform, site_ver)
};

struct P_Get_Time_Chip_Shop_List_RES : Reply<100, 2131> {
    _e_lcs_err_t errCd{};
    List<_s_shop_time_chip_product_info> list_data;
    FIELDS(errCd, list_data)
};

// Names the product by number alone. Neither this packet nor its reply has About, and the reply
// does not repeat the number, so the caller has to remember what it ordered.
struct P_Gold_Shop_REQ : Request<100, 1091> {
    int32 product_num{};
    FIELDS(product_num)
};

struct P_Gold_Shop_RES : Reply<100, 1092> {
    _e_lcs_err_t errCd{};
    _s_shop_gold_info data;
    FIELDS(errCd, data)
};

// Products paid with reward points.
struct P_RP_Shop_REQ : Request<100, 1093> {
    int32 product_num{};
    // Empty unless the caller fills it in; no other order in the shop takes an email.
    string email;
    FIELDS(product_num, email)
};

struct P_RP_Shop_RES : Reply<100, 1094> {
    _e_lcs_err_t errCd{};
    _s_shop_rp_info data;
    FIELDS(errCd, data)
};

struct P_RP_History_REQ : Request<100, 1097> {
    int32 nothing{};
    FIELDS(nothing)
};

// Has no errCd, so the list is all that a reader can go by.
struct P_RP_History_RES : Reply<100, 1098> {
    List<_s_shop_rp_history> list_data;
    FIELDS(list_data)
};

struct P_Card_Shop_Order_REQ : Request<100, 1109> {
    int32 product_num{};
    string product_id;
    _e_platform platform{};
    // Stays 0 when the caller sets no coupon. Of the orders, only those for cards have this field,
    // here and in P_Card_Shop_Order_Lumbra_REQ.
    int64 vip_coupon_no{};
    int32 About() const { return product_num; }
    FIELDS(product_num, product_id, platform, vip_coupon_no)
};

struct P_Card_Shop_Order_RES : Reply<100, 1110> {
    _e_lcs_err_t errCd{};
    int32 product_num{};
    string product_id;
    _s_shop_card_order_info data;
    // Gives the same value as About in the request when the reply repeats its product_num, which
    // ties the two together by product and not by a single order.
    int32 About() const { return product_num; }
    FIELDS(errCd, product_num, product_id, data)
};

// Unlike the card order it has neither product_id nor coupon, so product_num alone identifies what
// is bought.
struct P_Time_Chip_Shop_Order_REQ : Request<100, 2132> {
    int32 product_num{};
    _e_platform platform{};
    int32 About() const { return product_num; }
    FIELDS(product_num, platform)
};

struct P_Time_Chip_Shop_Order_RES : Reply<100, 2133> {
    _e_lcs_err_t errCd{};
    int32 product_num{};
    _s_shop_time_chip_order_info data;
    int32 About() const { return product_num; }
    FIELDS(errCd, product_num, data)
};

// May the offer still be bought? flag is 1 from the purchase dialog, 0 from the steps of a store purchase.
struct P_Special_Shop_Check_Purchase_REQ : Request<100, 2109> {
    int32 product_num{};
    uint8 flag{};
    FIELDS(product_num, flag)
};

// status 1: the limit is reached.
struct P_Special_Shop_Check_Purchase_RES : Reply<100, 2110> {
    // The answer has two parts: errCd for the request, status for the purchase limit. Read both
    // before going on to payment.
    _e_lcs_err_t errCd{};
    uint8 status{};
    FIELDS(errCd, status)
};

// Paid on the partner platform, whose monthly limit the reply repeats: amtBuyPay of amtLimit.
struct P_Card_Shop_Order_Lumbra_REQ : Request<100, 1113> {
    int32 product_num{};
    string product_id;
    int32 price{};
    _e_platform platform{};
    wstring card_deck_name;
    int64 vip_coupon_no{};
    // Wrapped in Secret in FIELDS, as are the login tokens and session keys. Keep the wrapper when
    // the list is edited.
    string access_token;
    int32 About() const { return product_num; }
    FIELDS(product_num, product_id, price, platform, card_deck_name, vip_coupon_no, Secret(access_token))
};

struct P_Card_Shop_Order_Lumbra_RES : Reply<100, 1114> {
    _e_lcs_err_t errCd{};
    int32 product_num{};
    string product_id;
    _s_shop_card_order_info data;
    int32 pay{};
    // With amtLimit 500 and amtBuyPay 320, 180 of the month's limit remain.
    int32 amtBuyPay{};
    int32 amtLimit{};
    int32 About() const { return product_num; }
    FIELDS(errCd, product_num, product_id, data, pay, amtBuyPay, amtLimit)
};

// Matches the card order on the partner platform except that it has no vip_coupon_no, so the two
// lists of fields are not interchangeable.
struct P_Special_Shop_Lumbra_REQ : Request<100, 2105> {
    int32 product_num{};
    string product_id;
    int32 price{};
    _e_platform platform{};
    wstring card_deck_name;
    string access_token;
    int32 About() const { return product_num; }
    FIELDS(product_num, product_id, price, platform, card_deck_name, Secret(access_token))
};

struct P_Special_Shop_Lumbra_RES : Reply<100, 2106> {
    _e_lcs_err_t errCd{};
    int32 product_num{};
    string product_id;
    // The same record as in P_Special_Shop_Direct_PC_RES, so both ways of buying a special offer
    // report it in one form.
    _s_shop_special_info data;
    int32 pay{};
    int32 amtBuyPay{};
    int32 amtLimit{};
    int32 About() const { return product_num; }
    FIELDS(errCd, product_num, product_id, data, pay, amtBuyPay, amtLimit)
};

// A purchase that the store did not complete, with the store's error code.
struct P_Jewel_Shop_Fail_REQ : Request<100, 1103> {
    // Failures are reported by product_id, not by product_num, and there is no About to relate
    // them to an order.
    string product_id;
    _e_platform platform{};
    string receipt;
    string order_id;
    int32 err_no{};
    FIELDS(product_id, platform, Secret(receipt), order_id, err_no)
};

struct P_Jewel_Shop_Fail_RES : Reply<100, 1104> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

}  // namespace packets
