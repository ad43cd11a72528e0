/*
 * Shows the goods of one shop tab as a list of cards, drawn again when its goods or offers change
 * or when the terms do. Redraw stores the tab's items and sets the count, and CardAt then builds
 * the card for an index from those stored items.
 */
#include "shop/store/goods/goods_list.h"

#include "shop/model/shop_lists.h"
#include "shop/offers/special_offer_card.h"
#include "shop/store/goods/shop_single_item.h"

namespace shop {

void FillCard(engine::Object& card, const Item& item) {
    if (const auto offer = card.Get<OfferView>()) return offer->UpdateInfo(item);
    card.Get<ShopSingleItem>()->UpdateInfo(item);
}

void TileGrid::OnSized() {
    // At 240 a tile, a width of 1000 gives 4 columns; a view narrower than one tile still gets 1.
    const int columns = std::max(1, static_cast<int>(ViewSize().x / tile_));
    if (std::exchange(columns_, columns) == columns) return GridView::OnSized();
    After(0, [this] { RefreshShown(); });  // other rows stand side by side now
}

void GoodsList::OnCreated() {
    _scroll->Init(0, this, &GoodsList::CardAt);
    const auto shop = ShopLists::Instance();
    const bool offers = ShopTab(tab_) == ShopTab::SPECIAL;
    (offers ? shop->OffersChanged : shop->GoodsChanged).Add(this, &GoodsList::Redraw);
    engine::Terms::Changed().Add(this, &GoodsList::Redraw);
}

void GoodsList::Redraw() {
    const auto shop = ShopLists::Instance();
    const bool known = shop->Knows(ShopTab(tab_));
    items_ = shop->Goods(ShopTab(tab_));
    _scroll->SetCount(int(items_.size()), false, true);
    _goNoList->SetActive(known && items_.empty());
    _goFailed->SetActive(!known);
    // Redraw also runs on events while the list is inactive, and that must not mark offers as
    // seen.
    if (ShopTab(tab_) == ShopTab::SPECIAL && IsActive()) shop->RememberSeenOffers();
}

engine::Ref<engine::Object> GoodsList::CardAt(engine::ListView& list, int index) {
    const auto card = list.NewRow(row_);
    FillCard(*card, items_.at(size_t(index)));
    return card;
}

void GoodsList::OnClickRetry() { ShopLists::Instance()->TryAgain(ShopTab(tab_)); }

}  // namespace shop
