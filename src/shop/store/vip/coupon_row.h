#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/rewards.h"

namespace shop {

// One of the player's VIP coupons: until when it can be used, or for what it was.
class CouponInfo_item : public engine::Component {
public:
    void UpdateInfo(const packets::_s_vip_coupon_info& info);

private:
    engine::Ref<engine::Image> _imgCoupon;
    engine::Ref<engine::Text> _textPercent, _textCouponName, _textUsedCouponProductName, _textCounponDate;
    EXPOSE(CouponInfo_item, _imgCoupon, _textPercent, _textCouponName, _textUsedCouponProductName,
           _textCounponDate)
};

std::string DayText(std::string_view utc);  // "2024.03.07", in the device's zone

}  // namespace shop
