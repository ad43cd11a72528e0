#pragma once

#include "engine/ui/image.h"
#include "shop/model/list_item_info.h"

namespace shop {

// What a product looks like: a pile of diamonds, chips or gold, or a fan of cards with its gold.
class ProductPicture : public engine::Component {
public:
    void Set(const ListItemInfo& item);

private:
    engine::Ref<engine::Image> _imgPurchaseItem, _imgSubPurchaseItem;
    engine::Ref<engine::Object> _goDeck;
    std::vector<engine::Ref<engine::Image>> _imgCards;
    EXPOSE(ProductPicture, _imgPurchaseItem, _imgSubPurchaseItem, _goDeck, _imgCards)
};

engine::Sprite CurrencyIcon(packets::_e_currency currency);
// Of its price; none for what costs money.
engine::Sprite PriceIcon(const ListItemInfo& item);

}  // namespace shop
