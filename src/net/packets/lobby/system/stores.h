#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/shop.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Purchases made through an outside store, one request for each store. What the store gave as proof is passed
// on as it came. price is in the smallest unit of currencyCode where the store sells in it.
namespace packets {

struct P_Jewel_Shop_AOS_REQ : Request<100, 1095> {
    string product_id;
    int32 price{};
    _e_platform platform{};
    string receipt;
    string signature;
    string currencyCode;
    string order_id;
    string tid;
    FIELDS(product_id, price, platform, Secret(receipt), Secret(signature), currencyCode, order_id, tid)
};

// A receipt of 4,000 characters or more travels in pieces of 4,000, each in a request of its own; state says
// which piece it is. The last one may be empty.
struct P_Jewel_Shop_IOS_REQ : Request<100, 1105> {
    NESTED_ENUM(_e_state, int32, none = 0, start = 1, proceeding = 2, end = 3, start_end = 4)

    string product_id;
    int32 price{};
    _e_platform platform{};
    string receipt;
    string currencyCode;
    string order_id;
    _e_state state{};
    FIELDS(product_id, price, platform, Secret(receipt), currencyCode, order_id, state)
};

struct P_Jewel_Shop_Xsolla_REQ : Request<100, 1107> {
    string product_id;
    int32 price{};
    _e_platform platform{};
    string receipt;
    string currencyCode;
    string order_id;
    string item_instance_id;
    FIELDS(product_id, price, platform, Secret(receipt), currencyCode, order_id, item_instance_id)
};

// item_code is the product's id, item_name its name.
struct P_Jewel_Shop_OneStore_REQ : Request<100, 1115> {
    _e_platform platform{};
    string item_name;
    string item_code;
    string order_id;
    int32 price{};
    FIELDS(platform, item_name, item_code, order_id, price)
};

// remain marks a purchase that was found unfinished later.
struct P_Jewel_Shop_Solvane_REQ : Request<100, 2111> {
    string product_id;
    int32 price{};
    _e_platform platform{};
    string order_id;
    bool remain{};
    FIELDS(product_id, price, platform, order_id, remain)
};

struct P_Jewel_Shop_AOS_RES : Reply<100, 1096> {
    _e_lcs_err_t errCd{};
    string product_id;
    int32 price{};
    _s_shop_jewel_info data;
    FIELDS(errCd, product_id, price, data)
};

struct P_Jewel_Shop_IOS_RES : SameFields<P_Jewel_Shop_AOS_RES, Reply<100, 1106>> {};
struct P_Jewel_Shop_Xsolla_RES : SameFields<P_Jewel_Shop_AOS_RES, Reply<100, 1108>> {};
struct P_Jewel_Shop_OneStore_RES : SameFields<P_Jewel_Shop_AOS_RES, Reply<100, 1116>> {};
struct P_Jewel_Shop_Solvane_RES : SameFields<P_Jewel_Shop_AOS_RES, Reply<100, 2112>> {};

// The same for special offers.
struct P_Special_Shop_AOS_REQ : SameFields<P_Jewel_Shop_AOS_REQ, Request<100, 2101>> {};
struct P_Special_Shop_IOS_REQ : SameFields<P_Jewel_Shop_IOS_REQ, Request<100, 2103>> {};
struct P_Special_Shop_OneStore_REQ : SameFields<P_Jewel_Shop_OneStore_REQ, Request<100, 2107>> {};
struct P_Special_Shop_Solvane_REQ : SameFields<P_Jewel_Shop_Solvane_REQ, Request<100, 2113>> {};

struct P_Special_Shop_AOS_RES : Reply<100, 2102> {
    _e_lcs_err_t errCd{};
    string product_id;
    int32 price{};
    _s_shop_special_info data;
    FIELDS(errCd, product_id, price, data)
};

struct P_Special_Shop_IOS_RES : SameFields<P_Special_Shop_AOS_RES, Reply<100, 2104>> {};
struct P_Special_Shop_OneStore_RES : SameFields<P_Special_Shop_AOS_RES, Reply<100, 2108>> {};
struct P_Special_Shop_Solvane_RES : SameFields<P_Special_Shop_AOS_RES, Reply<100, 2114>> {};

}  // namespace packets
