#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Limits on bets, losses, play time, purchases and transfers.
namespace packets {

// The most that may be bet, in gold, at ring tables and private ones.
struct P_Betting_Limit_INFO : Push<100, 9047> {
    int64 ring_gold{};
    int64 private_gold{};
    FIELDS(ring_gold, private_gold)
};

// Losses by game kind against the limit loss_std, and the block that reaching it brought.
struct P_Loss_Limit_INFO : Push<100, 9048> {
    _e_loss_limit_type loss_limit_type{};
    _e_si_no si_no{};
    tour::_e_tour_type tour_type{};
    int64 nlh_user_loss{};
    int64 ofc_user_loss{};
    int64 mtt_user_loss{};
    int64 png_user_loss{};
    int64 aof_user_loss{};
    int64 plo_user_loss{};
    int64 private_user_loss{};
    int64 loss_std{};
    int32 loss_limite_block_state{};
    string loss_limite_block_end_date;
    FIELDS(loss_limit_type, si_no, tour_type, nlh_user_loss, ofc_user_loss, mtt_user_loss, png_user_loss,
           aof_user_loss, plo_user_loss, private_user_loss, loss_std, loss_limite_block_state,
           loss_limite_block_end_date)
};

struct P_Setting_Day_Loss_Limit_REQ : Request<100, 2002> {
    int32 nothing{};
    FIELDS(nothing)
};

// cnt tells how often the limit was changed.
struct P_Setting_Day_Loss_Limit_RES : Reply<100, 2003> {
    _e_lcs_err_t errCd{};
    int32 cnt{};
    int64 loss_std{};
    FIELDS(errCd, cnt, loss_std)
};

// The level of self-chosen limits on play time and purchases. A negative level changes nothing.
struct P_Upp_INFO : Push<100, 9049> {
    int32 upp_level{};
    int32 lv2_lv3_hour{};
    int32 lv2_lv3_min{};
    int32 buy_amount{};
    uint8 month_limit{};
    string limit_time;
    FIELDS(upp_level, lv2_lv3_hour, lv2_lv3_min, buy_amount, month_limit, limit_time)
};

struct P_Set_Upp_REQ : Request<100, 2013> {
    uint8 upp_level{};
    FIELDS(upp_level)
};

struct P_Set_Upp_RES : Reply<100, 2014> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_Upp_CMS_INFO : Push<100, 9051> {
    int32 upp_level{};
    FIELDS(upp_level)
};

struct P_Limit_Setting_Popup_INFO : Push<100, 9050> {
    int32 nothing{};
    FIELDS(nothing)
};

// Whether a purchase fits the player's monthly cap. No purchase of this client asks.
struct P_Limit_Buy_Pay_REQ : Request<100, 1221> {
    int32 pay{};
    bool is_BP{};
    FIELDS(pay, is_BP)
};

// Code 1 is a refusal here: the cap is reached, and amtBuyPay can still be spent. Else sumLimitGuid names the
// hold.
struct P_Limit_Buy_Pay_RES : Reply<100, 1222> {
    _e_lcs_err_t errCd{};
    int32 pay{};
    int32 amtBuyPay{};
    int32 amtLimit{};
    string sumLimitGuid;
    FIELDS(errCd, pay, amtBuyPay, amtLimit, sumLimitGuid)
};

// Releases the hold.
struct P_Lift_Limit_Buy_Pay_REQ : Request<100, 1223> {
    string sumLimitGuid;
    FIELDS(sumLimitGuid)
};

struct P_Lift_Limit_Buy_Pay_RES : Reply<100, 1224> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// Finds the receiver of a transfer.
struct P_Gold_Transfer_NickName_Check_REQ : Request<100, 1054> {
    wstring nick_name;
    FIELDS(nick_name)
};

struct P_Gold_Transfer_NickName_Check_RES : Reply<100, 1055> {
    _e_lcs_err_t errCd{};
    int64 user_no_{};
    string uuid;
    string img_name;
    string country_code;
    _e_client_label user_label{};
    FIELDS(errCd, user_no_, uuid, img_name, country_code, user_label)
};

// Whether and how much may be transferred.
struct P_Gold_Transfer_Before_REQ : Request<100, 1056> {
    int64 recv_user_no{};
    _e_currency currency_type{};
    FIELDS(recv_user_no, As<int8>(currency_type))
};

struct P_Gold_Transfer_Before_RES : Reply<100, 1057> {
    _e_lcs_err_t errCd{};
    bool view{};
    bool maintenance{};
    string maintenance_start_date;
    string maintenance_end_date;
    wstring maintenance_content;
    int64 transfer_limit{};
    int64 transfer_min{};
    int32 transfer_fee_rate{};
    int64 transfer_balance{};
    bool recv_user_kr{};
    bool available{};
    uint8 vip_lv{};
    uint8 rake_reward_no{};
    FIELDS(errCd, view, maintenance, maintenance_start_date, maintenance_end_date, maintenance_content,
           transfer_limit, transfer_min, transfer_fee_rate, transfer_balance, recv_user_kr, available, vip_lv,
           rake_reward_no)
};

struct P_Gold_Transfer_History_REQ : Request<100, 1058> {
    _e_currency currency_type{};
    FIELDS(As<int8>(currency_type))
};

struct P_Gold_Transfer_History_RES : Reply<100, 1059> {
    _e_lcs_err_t errCd{};
    List<_s_transfer_history> list_data;
    FIELDS(errCd, list_data)
};

}  // namespace packets
