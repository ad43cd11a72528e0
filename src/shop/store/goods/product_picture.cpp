/*
 * Chooses the sprites that show a product and its price. The picture's name is put together from
 * the product's type, purchase currency and image index, then looked up in one atlas; card decks
 * also get a fan of card images.
 */
#include "shop/store/goods/product_picture.h"

#include "ui/widgets/rewards/reward_view.h"

namespace shop {

using packets::_e_currency;

namespace {

constexpr const char* kAtlas = "shop-goods";

std::string PictureName(const ListItemInfo& item) {
    switch (item.type) {
        case ShopTab::DIAMOND:
            return fmt::format("shop_dia_{}", item._imageIndex);
        case ShopTab::POKERCHIP:
            return fmt::format("shop_poker_{}", item._imageIndex);
        case ShopTab::ITEM:
            return item._purchase_currency == _e_currency::gold ? "timechip_gold" : "timechip_dia";
        default:
            // Card decks and the goods of type Unknown end up here. Whatever isn't priced in
            // reward points counts as gold, so index 3 gives "gold_3".
            return fmt::format("{}_{}", item._purchase_currency == _e_currency::reword_point ? "rp" : "gold",
                               item._imageIndex);
    }
}

}  // namespace

void ProductPicture::Set(const ListItemInfo& item) {
    const bool deck = item.type == ShopTab::CARDDECK;
    _imgPurchaseItem->GetObject().SetActive(!deck);
    _goDeck->SetActive(deck);
    const engine::Sprite picture = engine::Sprites::Find(kAtlas, PictureName(item));
    (deck ? _imgSubPurchaseItem : _imgPurchaseItem)->Set(picture);
    for (const auto& card : _imgCards)
        card->Set("15.carddeck", fmt::format("card_deck_{}", item._card_imageIndex));
}

engine::Sprite CurrencyIcon(_e_currency currency) { return ui::RewardIcon(currency); }

engine::Sprite PriceIcon(const ListItemInfo& item) {
    if (CostsMoney(item)) return {};
    // Once money is ruled out above, a purchase currency of none means that the price is in
    // diamonds.
    const bool diamonds = item._purchase_currency == _e_currency::none;
    return CurrencyIcon(diamonds ? _e_currency::jewel : item._purchase_currency);
}

}  // namespace shop
