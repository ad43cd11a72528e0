#pragma once

#include "shop/store/buying/purchase_dialog.h"

namespace shop {

// Buys gold for diamonds, and goods, tickets and gold for reward points.
class PurchasePopup : public PurchaseDialog {
public:
    using E_POPUP_TYPE = ui::enums::PurchasePopup::E_POPUP_TYPE;

    bool ShowPopup() override;

private:
    void AskGoldPurchase();
    void AskRewardPurchase();
    void InputEmail();
    void ConfirmEmail(const std::string& email);
    void SendRewardOrder(const std::string& email);

    // --- How it went
    void GoldPurchaseSuccess(int64_t gold);
    void RewardPurchaseSuccess(packets::_e_currency bought);
    void PurchaseFail(int32_t error);

    int32_t _itemNum = 0;
    int32_t _quantity = 0;
    std::string _name, _email;
    EXPOSE(PurchasePopup)
};

}  // namespace shop
