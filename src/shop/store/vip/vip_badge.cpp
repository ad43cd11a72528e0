/*
 * Shows a grade's number with its emblem, gray on request.
 */
#include "shop/store/vip/vip_badge.h"

namespace shop {

void VipBadge::Set(int32_t grade, bool gray) {
    _image->Set("shop-goods", gray ? "vip-gray" : "vip");
    _number->Set(std::to_string(grade));
}

}  // namespace shop
