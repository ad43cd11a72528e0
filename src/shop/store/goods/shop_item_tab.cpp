/*
 * Lays out the products of one tab on pages to swipe through. Redraw throws the old pages away and
 * builds new ones until all items have a place, while each page reports how far it got. Show picks
 * the tab, and changed goods, offers or terms redraw it.
 */
#include "shop/store/goods/shop_item_tab.h"

#include "shop/model/shop_lists.h"
#include "shop/store/goods/goods_list.h"

namespace shop {

size_t ShopItemPage::SetObjects(const Items& items, size_t first) {
    // With 7 items and 3 places, the third page starts at 6: it fills one place and hides the
    // other two.
    for (size_t place = 0; place < _goShopItem.size(); ++place) {
        const bool filled = first + place < items.size();
        if (filled) FillCard(*_goShopItem[place], items[first + place]);
        _goShopItem[place]->SetActive(filled);
    }
    // This is the page's room, not the number filled, so the last page may carry the caller's
    // count past the end, which also ends its loop.
    return _goShopItem.size();
}

void ShopItemTab::OnCreated() {
    ShopLists::Instance()->GoodsChanged.Add(this, &ShopItemTab::Redraw);
    ShopLists::Instance()->OffersChanged.Add(this, &ShopItemTab::Redraw);
    engine::Terms::Changed().Add(this, &ShopItemTab::Redraw);
}

void ShopItemTab::Show(ShopTab type) {
    _shopType = type;
    Redraw();
    _screenSwipe_Tab->GoTo(0);
}

void ShopItemTab::Redraw() {
    const auto shop = ShopLists::Instance();
    const Items items = shop->Goods(_shopType);
    const bool known = shop->Knows(_shopType);
    _goNoList->SetActive(known && items.empty());
    _goFailed->SetActive(!known);
    if (_shopType == ShopTab::SPECIAL) shop->RememberSeenOffers();

    const char* const page = _shopType == ShopTab::SPECIAL ? "ShopOfferPage" : "ShopItemPage";
    engine::Object& pager = _screenSwipe_Tab->GetObject();
    // Runs from the last page to the first, so that removing one can't shift the indices still to
    // come.
    for (int old = _screenSwipe_Tab->PageCount(); old-- > 0;) _screenSwipe_Tab->PageAt(old)->Destroy();
    // A page layout needs at least one place, or the count would not advance.
    for (size_t shown = 0; shown < items.size();)
        shown += engine::Layouts::Build(page, pager)->Get<ShopItemPage>()->SetObjects(items, shown);
    _screenSwipe_Tab->Rebuild();
}

void ShopItemTab::OnClickRetry() { ShopLists::Instance()->TryAgain(_shopType); }

}  // namespace shop
