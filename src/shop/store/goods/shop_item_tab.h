#pragma once

#include "engine/lists/swipe_pager.h"
#include "shop/model/list_item_info.h"

namespace shop {

// Some products side by side.
class ShopItemPage : public engine::Component {
public:
    // Takes as many as it has room for, and answers how many.
    size_t SetObjects(const Items& items, size_t first);

private:
    std::vector<engine::Ref<engine::Object>> _goShopItem;
    EXPOSE(ShopItemPage, _goShopItem)
};

// The products of one tab, page by page: this takes less room than a list, so that the table stays in sight.
class ShopItemTab : public engine::Component {
public:
    void Show(ShopTab type);

    void OnCreated() override;

private:
    void Redraw();
    void OnClickRetry();

    engine::Ref<engine::SwipePager> _screenSwipe_Tab;
    engine::Ref<engine::Object> _goNoList, _goFailed;
    ShopTab _shopType = ShopTab::Unknown;
    EXPOSE(ShopItemTab, _screenSwipe_Tab, _goNoList, _goFailed, OnClickRetry)
};

}  // namespace shop
