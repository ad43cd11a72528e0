#pragma once

#include "net/packets/lobby/shared/rewards.h"

namespace sandbox {

class User;

struct Vip {
    packets::List<packets::_s_vip_coupon_info> coupons;

    static Vip& Of(User& user);
    // An unused one, or null.
    packets::_s_vip_coupon_info* FindCoupon(int64_t number);
};
int32_t VipGrade(User& user);
int64_t PurchasesThisMonth(User& user);  // in cents

}  // namespace sandbox
