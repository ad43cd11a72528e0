#pragma once

#include "engine/ui/text.h"
#include "shop/purchase/offer_picture.h"

namespace shop {

// Tells what a special offer has brought: a panel of the popup Purchase_Special.
class SpecialPurchaseSuccess_KRV : public engine::Component {
public:
    void UpdateInfo(const std::string& productId);

private:
    // Closes the popup, and the offers from which it was bought.
    void OnClickOk();

    engine::Ref<OfferPicture> _picture;
    engine::Ref<engine::Text> _textName, _textSubNamet, _textExplane1;
    EXPOSE(SpecialPurchaseSuccess_KRV, _picture, _textName, _textSubNamet, _textExplane1, OnClickOk)
};

}  // namespace shop
