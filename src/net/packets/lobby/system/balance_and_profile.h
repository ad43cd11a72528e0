#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Balances and transfers, avatar, nickname and settings.
namespace packets {

// none asks for every balance, with the chips of club_no.
struct P_Get_Balance_REQ : Request<100, 1041> {
    _e_currency currency{};
    int32 club_no{};
    FIELDS(As<int8>(currency), club_no)
};

struct P_Get_Balance_RES : Reply<100, 1042> {
    _e_lcs_err_t errCd{};
    _s_balance data;
    _e_currency currency{};
    int32 club_no{};
    FIELDS(errCd, data, currency, club_no)
};

// _e_currency values whose balances have changed.
struct P_Balance_Update_Event_INFO : Push<100, 1045> {
    List<uint8> updateCurrencyList;
    FIELDS(updateCurrencyList)
};

// The cash balance on the partner platform.
struct P_Get_Lumbra_Balance_REQ : Request<100, 1046> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Get_Lumbra_Balance_RES : Reply<100, 1047> {
    _e_lcs_err_t errCd{};
    int64 cash_shop{};
    FIELDS(errCd, cash_shop)
};

struct P_Gold_Transfer_REQ : Request<100, 1051> {
    int64 recv_user_no{};
    int64 gold{};
    _e_currency currency_type{};
    FIELDS(recv_user_no, gold, As<int8>(currency_type))
};

// The balances of both sides after the transfer.
struct P_Gold_Transfer_RES : Reply<100, 1052> {
    _e_lcs_err_t errCd{};
    int64 send_user_gold{};
    int32 send_user_gold_seq{};
    int64 send_user_gold_total{};
    int64 recv_user_no{};
    int64 recv_user_gold{};
    int32 recv_user_gold_seq{};
    int64 recv_user_gold_total{};
    _e_currency currency_type{};
    FIELDS(errCd, send_user_gold, send_user_gold_seq, send_user_gold_total, recv_user_no, recv_user_gold,
           recv_user_gold_seq, recv_user_gold_total, currency_type)
};

// Tells the receiver the new balance, not the amount.
struct P_Gold_Transfer_INFO : Push<100, 1053> {
    int64 send_user_no{};
    int64 gold{};
    int32 gold_seq{};
    FIELDS(send_user_no, gold, gold_seq)
};

// auto_img is the number of a built-in picture (then var is -1), or 0 for an uploaded one with its version
// and name. A change of the flag alone sends 0, 0 and no name.
struct P_Edit_Avatar_REQ : Request<100, 1061> {
    string country_code;
    uint8 auto_img{};
    int32 var{};
    string img_name;
    FIELDS(country_code, auto_img, var, img_name)
};

// change_img_name is the avatar image name now in force.
struct P_Edit_Avatar_RES : Reply<100, 1062> {
    _e_lcs_err_t errCd{};
    string country_code;
    uint8 auto_img{};
    int32 var{};
    string img_name;
    string change_img_name;
    FIELDS(errCd, country_code, auto_img, var, img_name, change_img_name)
};

struct P_Edit_NickName_REQ : Request<100, 1063> {
    wstring nick_name;
    FIELDS(nick_name)
};

struct P_Edit_NickName_RES : Reply<100, 1064> {
    _e_lcs_err_t errCd{};
    wstring nick_name;
    int64 jewel_balance{};
    int32 jewel_seq{};
    FIELDS(errCd, nick_name, jewel_balance, jewel_seq)
};

// The account's settings document, sent after the login.
struct P_Setting_Data_INFO : Push<100, 2001> {
    string settingData;
    string uid;
    FIELDS(settingData, uid)
};

// The whole document; the reply holds what is now in force.
struct P_Setting_Change_REQ : Request<100, 2011> {
    string settingData;
    FIELDS(settingData)
};

struct P_Setting_Change_RES : Reply<100, 2012> {
    _e_lcs_err_t errCd{};
    string settingData;
    FIELDS(errCd, settingData)
};

}  // namespace packets
