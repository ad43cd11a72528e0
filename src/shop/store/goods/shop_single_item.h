#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "shop/store/goods/product_picture.h"

namespace shop {

// The card of a product, which can be bought from here. One layout serves all kinds; what a kind doesn't have
// is hidden.
class ShopSingleItem : public engine::Component {
public:
    void UpdateInfo(Item info);

    void OnShown() override;
    void OnHidden() override { guard_.Clear(); }

private:
    void OnClickPurchase();

    engine::Ref<ProductPicture> _picture;
    engine::Ref<engine::Text> _textName, _textGoldReward, _textBonusCount, _textPrice;
    engine::Ref<engine::Image> _imagePayIcon;
    engine::Ref<engine::Object> _goBest, _goVip;
    engine::Ref<engine::Button> _buttonBuy;
    Item _info;
    engine::ClickGuard guard_;
    EXPOSE(ShopSingleItem, _picture, _textName, _textGoldReward, _textBonusCount, _textPrice, _imagePayIcon,
           _goBest, _goVip, _buttonBuy, OnClickPurchase)
};

}  // namespace shop
