#pragma once

#include "shop/store/vip/vip_item.h"
#include "ui/widgets/parts/list_status.h"

namespace shop {

// The VIP page of the shop: the player's grade and what it gives, the grade that this month's purchases earn,
// and the coupons.
class Vip_Tab : public engine::Component {
public:
    void Show();  // and asks for news

    void OnCreated() override;
    void OnShown() override { Set_info(); }
    void OnHidden() override { _objCoupon_Popup->SetActive(false); }

private:
    void Set_info();
    void DrawCoupons();
    void OnClickVipInfo();
    void OnClickCouponInfo();
    void AskForGrade();
    void AskForTheseCoupons();
    void OnClickClose() { _objCoupon_Popup->SetActive(false); }
    engine::Ref<engine::Object> CouponAt(engine::ListView& list, int index);

    engine::Ref<VipBadge> _img_myVipRank;
    engine::Ref<engine::Text> _text_myVipCoin, _text_myVipCoupon, _text_NextVipRank, _text_NextVip_Info,
        _text_time1;
    engine::Ref<VipItem> _vipItem;
    engine::Ref<engine::Object> _goMonth;  // the way to the next grade
    engine::Ref<engine::Object> _objCoupon_Popup, _goNoCoupon;
    engine::Ref<ui::ListStatus> _gradeStatus, _couponStatus;
    engine::Ref<engine::ListView> _loopListView_CouponInfo;
    packets::List<packets::_s_vip_coupon_info> _my_VipCoupon;
    EXPOSE(Vip_Tab, _img_myVipRank, _text_myVipCoin, _text_myVipCoupon, _text_NextVipRank, _text_NextVip_Info,
           _text_time1, _vipItem, _objCoupon_Popup, _goNoCoupon, _gradeStatus, _couponStatus, _goMonth,
           _loopListView_CouponInfo, OnClickVipInfo, OnClickCouponInfo, OnClickClose)
};

}  // namespace shop
