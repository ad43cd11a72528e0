#pragma once

#include "shop/store/buying/purchase_dialog.h"

namespace shop {

// A purchase for money would go beyond the month's limit.
class PurchaseLimitPopup_KRV : public PurchaseDialog {
public:
    bool ShowPopup() override;

private:
    EXPOSE(PurchaseLimitPopup_KRV)
};

}  // namespace shop
