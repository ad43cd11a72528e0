/*
 * Shows a badge while at least one listed card deck is marked as special, checked when the goods
 * change and when it is shown.
 */
#include "shop/store/goods/special_deck_dot.h"

#include "shop/model/shop_lists.h"

namespace shop {

void SpecialDeckDot::OnCreated() { ShopLists::Instance()->GoodsChanged.Add(this, &SpecialDeckDot::Redraw); }

void SpecialDeckDot::Redraw() {
    const Items decks = ShopLists::Instance()->Goods(ShopTab::CARDDECK);
    _goSpecialAlertBadge->SetActive(
        std::ranges::any_of(decks, [](const Item& deck) { return deck->_isSpecial; }));
}

}  // namespace shop
