#pragma once

#include "shop/purchase/offer_picture.h"
#include "shop/purchase/special_purchase_success.h"
#include "ui/popup/base_popup.h"

namespace packets {
struct P_Special_Shop_Check_Purchase_RES;
}

namespace shop {

// Asks whether to buy a special offer. The server says first whether this player still may.
class AskSpecialPurchase_KRV : public engine::Component {
public:
    void UpdateInfo(Item offer);

    void OnHidden() override;

private:
    void OnClickPurchase();
    void OnClickClose();
    bool OnChecked(const packets::P_Special_Shop_Check_Purchase_RES* reply);  // whether the player buys
    void Buy();

    engine::Ref<OfferPicture> _picture;
    engine::Ref<engine::Text> _textItemname1, _textItemname2, _textPurchaseString, _textSubPurchaseString,
        _textLimit, _textPriceString;
    Item _info;
    engine::ClickGuard guard_;
    int question_ = 0;  // to the server: nobody waits for the answers to earlier ones
    EXPOSE(AskSpecialPurchase_KRV, _picture, _textItemname1, _textItemname2, _textPurchaseString,
           _textSubPurchaseString, _textLimit, _textPriceString, OnClickPurchase, OnClickClose)
};

// The question, and afterwards what the offer has brought.
class PurchasePopup_Special_KRV : public ui::InstantiatePopup {
public:
    using E_POPUP_TYPE = ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE;

    bool ShowPopup() override;
    void ClosePopup() override;

private:
    engine::Ref<SpecialPurchaseSuccess_KRV> _specialpurchaseSuccess;
    engine::Ref<AskSpecialPurchase_KRV> _askSpecialPurchase;
    std::function<void()> _confirmCallback;
    EXPOSE(PurchasePopup_Special_KRV, _specialpurchaseSuccess, _askSpecialPurchase)
};

}  // namespace shop
