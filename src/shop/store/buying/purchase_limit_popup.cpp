/*
 * Reads the month's limit, what is left of it (NowMoney) and what is used from the popup's
 * parameters, and shows them through LimitStep before the base dialog opens.
 */
#include "shop/store/buying/purchase_limit_popup.h"

#include "shop/store/buying/purchase_popup_krv.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {

static const ui::PopupClass<PurchaseLimitPopup_KRV> purchase_limit_class(ui::PopupType::PurchaseLimitPopup);

bool PurchaseLimitPopup_KRV::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    Show(LimitStep(bag.GetLong("Maxmoney"), bag.GetLong("NowMoney"), bag.GetLong("UsedMoney")));
    return PurchaseDialog::ShowPopup();
}

}  // namespace shop
