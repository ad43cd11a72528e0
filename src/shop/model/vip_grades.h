#pragma once

#include "engine/core/event.h"
#include "net/packets/lobby/shared/rewards.h"

// The grades that a month of purchases earns, and the coupons that come with them. Grades and coupons stand
// in the DataManager, the player's own grade in the AccountManager.
namespace shop {

// --- Asking. The events tell of every answer, asked for here or elsewhere.
void AskForVipInfo();
void AskForCoupons();
inline engine::Event<> VipInfoChanged, CouponsChanged;
inline engine::Event<> VipInfoFailed, CouponsFailed;  // refused, or lost

// --- Grades, from the lowest
// What that grade gets each month: gold (in hundredths) or the number of coupons.
int64_t MonthlyReward(int32_t grade, packets::_e_currency kind);
int64_t SumOf(const packets::_s_vip_level_info& grade, packets::_e_currency kind);
int32_t GradeFor(int64_t purchases);
const packets::_s_vip_level_info* FindGrade(int32_t grade);
int32_t LastGrade();  // 0 while none is known

// --- Coupons for card decks
packets::List<packets::_s_vip_coupon_info> UnusedCoupons();  // the best first
packets::List<packets::_s_vip_coupon_info> AllCoupons();     // then the used ones

}  // namespace shop
