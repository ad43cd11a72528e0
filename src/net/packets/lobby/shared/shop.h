#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Products of the shop, and what an order leaves.
namespace packets {

ENUM(_e_special_product_type, uint8, none = 0, first_purchase = 1, allin_offer = 2, allin_guard = 3,
     daily_money = 4, sale_event = 5, premium_daily_reward = 6, package_event = 7, shark_road_mission = 8)

struct _s_shop_gold_product_info {
    int32 product_num{};
    int32 image_index{};
    uint8 view_type{};
    wstring name;
    int32 price{};
    int32 quantity{};
    FIELDS(product_num, image_index, view_type, name, price, quantity)
};

struct _s_shop_reward_product_info {
    int32 product_num{};
    int32 image_index{};
    uint8 view_type{};
    wstring name;
    int32 price{};
    int32 quantity{};
    wstring desc;
    uint8 onsale{};
    _e_currency currency{};
    FIELDS(product_num, image_index, view_type, name, price, quantity, desc, onsale, currency)
};

struct _s_shop_jewel_product_info {
    string product_id;
    int32 product_num{};
    int32 image_index{};
    uint8 view_type{};
    wstring name;
    int32 price{};
    int32 quantity{};
    FIELDS(product_id, product_num, image_index, view_type, name, price, quantity)
};

struct _s_shop_card_product_info {
    int32 image_index{};
    int32 card_image_index{};
    uint8 onsale{};
    wstring name;
    int32 price{};
    int64 quantity{};
    string product_id;
    int32 product_num{};
    int64 bonus_gold{};
    FIELDS(image_index, card_image_index, onsale, name, price, quantity, product_id, product_num, bonus_gold)
};

struct _s_shop_time_chip_product_info {
    uint8 view_type{};
    wstring name;
    _e_currency purchase_currency{};
    int32 price{};
    _e_currency paid_currency{};
    int32 quantity{};
    int32 product_num{};
    FIELDS(view_type, name, purchase_currency, price, paid_currency, quantity, product_num)
};

struct _s_shop_poker_chip_product_info {
    uint8 view_type{};
    wstring name;
    int32 price{};
    int64 quantity{};
    int32 product_num{};
    int32 image_index{};
    int32 vip_level{};
    FIELDS(view_type, name, price, quantity, product_num, image_index, vip_level)
};

// A special offer. type_order tells apart the offers of one type.
struct _s_shop_special_product_info {
    int32 image_index_gold{};
    int32 image_index_ticket{};
    uint8 view_type{};
    wstring name;
    int32 price{};
    string product_id;
    _e_special_product_type product_type{};
    uint8 type_order{};
    int32 product_num{};
    uint8 onsale{};
    int64 gold_quantity{};
    int64 bonus_gold{};
    int32 bonus_rate{};
    int64 jewel_quantity{};
    int32 image_index_card{};
    uint8 card_validity{};
    int64 free_gold{};
    uint8 free_limit{};
    wstring ticket_name;
    int32 ticket_quantity{};
    uint8 benefit_day{};
    int32 buy_limit{};
    string sale_end_dt;
    int32 sgp_no{};
    FIELDS(image_index_gold, image_index_ticket, view_type, name, price, product_id, product_type, type_order,
           product_num, onsale, gold_quantity, bonus_gold, bonus_rate, jewel_quantity, image_index_card,
           card_validity, free_gold, free_limit, ticket_name, ticket_quantity, benefit_day, buy_limit,
           sale_end_dt, sgp_no)
};

// The user's state for one special offer.
struct _s_user_shop_special_info {
    int32 product_num{};
    _e_special_product_type product_type{};
    int8 type_order{};
    int8 show_enable{};
    int8 buy_enable{};
    string expire_dt;
    string reward_str;
    int32 buy_count{};
    FIELDS(product_num, product_type, type_order, show_enable, buy_enable, expire_dt, reward_str, buy_count)
};

// One product of the desktop lobby's shop strip.
struct _s_user_shop_pc_info {
    uint8 type_order{};
    uint8 shop_type{};
    string product_id;
    string expire_dt;
    FIELDS(type_order, shop_type, product_id, expire_dt)
};

// What an order leaves: the amount bought, the new balance (after_), and the new balance of what was paid
// with, each balance with its sequence number.
struct _s_shop_gold_info {
    int64 gold_cnt{};
    int64 after_gold_cnt{};
    int32 gold_seq{};
    int64 jewel_cnt{};
    int32 jewel_seq{};
    FIELDS(gold_cnt, after_gold_cnt, gold_seq, jewel_cnt, jewel_seq)
};

struct _s_shop_jewel_info {
    int64 jewel_cnt{};
    int64 after_jewel_cnt{};
    int32 jewel_seq{};
    FIELDS(jewel_cnt, after_jewel_cnt, jewel_seq)
};

struct _s_shop_special_info {
    int64 gold_cnt{};
    int64 after_gold_cnt{};
    int32 gold_seq{};
    FIELDS(gold_cnt, after_gold_cnt, gold_seq)
};

// card_number is the deck bought.
struct _s_shop_card_order_info {
    int64 gold_cnt{};
    int64 after_gold_cnt{};
    int32 gold_seq{};
    int64 jewel_cnt{};
    int32 jewel_seq{};
    int64 total_gold{};
    int32 card_number{};
    int64 vip_coupon_bonus_gold{};
    FIELDS(gold_cnt, after_gold_cnt, gold_seq, jewel_cnt, jewel_seq, total_gold, card_number,
           vip_coupon_bonus_gold)
};

struct _s_shop_time_chip_order_info {
    int64 time_chip_cnt{};
    int64 after_time_chip_cnt{};
    int32 time_chip_seq{};
    int64 jewel_cnt{};
    int32 jewel_seq{};
    int64 gold_cnt{};
    int32 gold_seq{};
    int64 total_gold{};
    FIELDS(time_chip_cnt, after_time_chip_cnt, time_chip_seq, jewel_cnt, jewel_seq, gold_cnt, gold_seq,
           total_gold)
};

struct _s_shop_poker_chip_order_info {
    int64 poker_chip_cnt{};
    int64 after_poker_chip_cnt{};
    int32 poker_chip_seq{};
    int64 jewel_cnt{};
    int32 jewel_seq{};
    int64 total_poker_chip{};
    FIELDS(poker_chip_cnt, after_poker_chip_cnt, poker_chip_seq, jewel_cnt, jewel_seq, total_poker_chip)
};

// A reward-point purchase. currency_cnt is the new balance of what was bought.
struct _s_shop_rp_info {
    int64 rp_cnt{};
    int32 rp_seq{};
    _e_currency currency{};
    int64 currency_cnt{};
    int32 currency_seq{};
    int64 gold_tot_after{};
    int32 rp_ver{};
    FIELDS(rp_cnt, rp_seq, currency, currency_cnt, currency_seq, gold_tot_after, rp_ver)
};

// One reward-point purchase in the purchase history.
struct _s_shop_rp_history {
    wstring product_name;
    string price;
    string time;
    string email;
    int32 state{};
    int32 image_idx{};
    FIELDS(product_name, price, time, email, state, image_idx)
};

// One card deck of the user. With expire_second 0 and no 0 it never expires.
struct _s_card_info {
    int32 no{};
    wstring name;
    int64 image_index{};
    int32 select{};
    int64 expire_second{};
    FIELDS(no, name, image_index, select, expire_second)
};

}  // namespace packets
