#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Attendance, daily bonus, VIP levels and rake rewards.
namespace packets {

ENUM(_e_rekereward_box_no, int32, none = 0, bronze = 3, silver = 4, gold = 5, platinum = 6, diamond = 7)

ENUM(_e_rekereward_grade, int32, none = 0, box_lv_1 = 1, box_lv_2 = 2, box_lv_3 = 3)

// The reward of one attendance day.
struct _s_attendance_info {
    int32 day{};
    _e_currency currency{};
    wstring ticket_name;
    int64 value{};
    int64 ticket_value{};
    FIELDS(day, currency, ticket_name, value, ticket_value)
};

// The daily bonus collected. balance is the new balance of the currency, with its sequence number.
struct _s_dailybonus_info {
    _e_currency currency{};
    int32 add_currency_cnt{};
    int64 balance{};
    int32 seq{};
    FIELDS(currency, add_currency_cnt, balance, seq)
};

struct _s_vip_level_reward_info {
    _e_currency currency{};
    int64 value{};
    int32 coupon_cnt{};
    wstring coupon_name;
    FIELDS(currency, value, coupon_cnt, coupon_name)
};

// One VIP level. Purchase amounts here and in _s_vip_user_info are hundredths of what is shown.
struct _s_vip_level_info {
    int32 lv{};
    int64 start_purchase{};
    int64 end_purchase{};
    List<_s_vip_level_reward_info> reward_info_list;
    FIELDS(lv, start_purchase, end_purchase, reward_info_list)
};

struct _s_vip_user_info {
    int32 lv{};
    int32 cur_month{};
    int64 cur_accum_purchase{};
    int32 prev_month{};
    int64 prev_accum_purchase{};
    FIELDS(lv, cur_month, cur_accum_purchase, prev_month, prev_accum_purchase)
};

// One coupon of the user.
struct _s_vip_coupon_info {
    int64 no{};
    wstring coupon_name;
    string expire_dt;
    string use_dt;
    wstring use_product_name;
    int64 percent_value{};
    FIELDS(no, coupon_name, expire_dt, use_dt, use_product_name, percent_value)
};

// One reward box. It needs rake_point points and is valid for rake_expday days.
struct _s_rakereward_config {
    int32 no{};
    _e_rekereward_box_no box_no{};
    _e_rekereward_grade box_grade{};
    int64 rake_point{};
    int32 rake_expday{};
    int32 reake_rate{};
    wstring box_name;
    int32 order{};
    int64 reward_gold{};
    FIELDS(no, box_no, box_grade, rake_point, rake_expday, reake_rate, box_name, order, reward_gold)
};

// The points gathered toward the box `no`.
struct _s_rakereward_info {
    int32 no{};
    int64 rake_point{};
    string start_dt;
    string end_dt;
    bool popup_pick{};
    FIELDS(no, rake_point, start_dt, end_dt, popup_pick)
};

// One box received.
struct _s_rakereward_history {
    wstring box_name;
    string reward_get_dt;
    int64 reward_gold{};
    string reward_dt;
    FIELDS(box_name, reward_get_dt, reward_gold, reward_dt)
};

}  // namespace packets
