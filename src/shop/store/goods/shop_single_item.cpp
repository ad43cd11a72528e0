/*
 * Fills the card of a single product and starts its purchase on a click. UpdateInfo sets what
 * depends on the product alone and then calls OnShown for the texts, which are written again each
 * time the card is shown.
 */
#include "shop/store/goods/shop_single_item.h"

#include "app/text/texts.h"
#include "shop/purchase/offer_texts.h"
#include "shop/store/goods/buy.h"

namespace shop {
namespace {

bool IsBest(const ListItemInfo& item) {
    // Card decks carry this mark in _onsale, the other kinds in _viewType.
    return item.type == ShopTab::CARDDECK ? item._onsale == 1 : item._viewType == 1;
}

}  // namespace

void ShopSingleItem::UpdateInfo(Item info) {
    _info = std::move(info);
    // A card given another product must accept a click again, even if the guard was taken for the
    // one before.
    guard_.Clear();
    _picture->Set(*_info);
    _imagePayIcon->Set(PriceIcon(*_info));
    _imagePayIcon->GetObject().SetActive(!CostsMoney(*_info));
    _goBest->SetActive(IsBest(*_info));
    _goVip->SetActive(_info->_VipLv > 0);
    _buttonBuy->SetStyle(IsBest(*_info) ? "button-main" : "button");
    OnShown();
}

// The language may have changed meanwhile.
void ShopSingleItem::OnShown() {
    // The card can be shown before it has been given a product.
    if (!_info) return;
    _textName->Set(app::GetParseLocalizeText(_info->_itemName));
    const bool deck = _info->type == ShopTab::CARDDECK;
    _textGoldReward->GetObject().SetActive(deck);
    _textBonusCount->GetObject().SetActive(deck);  // also empty: cards of a row are equally high
    if (deck) _textGoldReward->Set(app::FillTerm("common_int_coin_bonus", GoldText(_info->_quantity)));
    _textBonusCount->Set(_info->_bonus == 0 ? "" : app::FillTerm("shop_bonus_gold", GoldText(_info->_bonus)));
    _textPrice->Set(PriceText(*_info));
    const char* style = IsBest(*_info) ? "shop-price-main" : "shop-price";
    _textPrice->SetStyle(style);
}

void ShopSingleItem::OnClickPurchase() {
    // The product is tested first, so a click on an empty card doesn't take the guard.
    if (_info && guard_.Take()) AskToBuy(_info);
}

}  // namespace shop
