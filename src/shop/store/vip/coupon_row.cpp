/*
 * Draws a VIP coupon as either usable or used, and turns UTC dates into local days for it.
 */
#include "shop/store/vip/coupon_row.h"

#include "app/text/term.h"
#include "app/text/texts.h"
#include "engine/data/dates.h"

namespace shop {

std::string DayText(std::string_view utc) {
    // Text that can't be read as a date gives an empty day. West of UTC, an early hour falls on
    // the day before.
    const auto moment = engine::ReadDate(utc);
    return moment ? engine::DateText(engine::ToLocal(*moment), "yyyy.MM.dd") : "";
}

void CouponInfo_item::UpdateInfo(const packets::_s_vip_coupon_info& info) {
    // The date of use alone decides the look; an expired coupon without one still counts as
    // unused.
    const bool used = !info.use_dt.empty();
    _imgCoupon->SetGrey(used);
    _textPercent->Set(fmt::format("{}%", info.percent_value));
    _textCouponName->Set(app::FillTerm("vip_coin_txt", app::GetParseLocalizeText(info.coupon_name)));
    _textUsedCouponProductName->GetObject().SetActive(used);
    _textUsedCouponProductName->Set(app::GetParseLocalizeText(info.use_product_name));
    _textCounponDate->SetStyle(used ? "small" : "shop-until");
    _textCounponDate->Set(used ? DayText(info.use_dt) + " " + engine::Terms::Text("vip_coupon_pop_recive")
                               : app::FillTerm("common_unto", DayText(info.expire_dt)));
}

}  // namespace shop
