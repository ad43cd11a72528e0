#pragma once

#include "net/packets/lobby/shared/rewards.h"
#include "shop/store/buying/purchase_dialog.h"

namespace shop {

// Buys diamonds, card decks, time chips and poker chips: asks, sends the order, and says how it went.
class PurchasePopup_KRV : public PurchaseDialog {
public:
    using E_POPUP_TYPE = ui::enums::PurchasePopup_KRV::E_POPUP_TYPE;

    bool ShowPopup() override;

    // --- How it went
    void DiamondPurchaseSuccess(const std::string& productId, int32_t count);
    void CardDeckPurchaseSuccess(const ListItemInfo& deck, int64_t vip_bonus);
    void ItemPurchaseSuccess(const ListItemInfo& item);
    void GoldPurchaseFail(int64_t monthMaxMoney, int64_t enableMoney);  // the month's limit is reached
    void Refuse(packets::_e_lcs_err_t code);

    void OnCreated() override;

private:
    void AskJewelPurchase();
    void AskCardDeckPurchase();
    void AskItemPurchase();
    void AskPokerChipPurchase();
    void DiamondPurchaseFail();
    void OnCouponPicked(int index);
    std::string CouponBonus(int index) const;

    // Usable with the deck that is being bought, the best first. Behind them comes "none".
    packets::List<packets::_s_vip_coupon_info> _useable_VipCoupon;
    int64_t _coupon_No = 0;
    int64_t _coin = 0;  // of the deck, in hundredths
    EXPOSE(PurchasePopup_KRV)
};

// "500,000", or "-100,000": money of the real kind, as the limits count it.
std::string LimitText(int64_t amount);
// What to say when the month's limit keeps the player from buying.
PurchaseStep LimitStep(int64_t all, int64_t left, int64_t used);

}  // namespace shop
