/*
 * Declares a popup in which one pager index chooses between the goods lists and the VIP page that
 * follows them.
 */
#pragma once

#include "engine/lists/swipe_pager.h"
#include "shop/store/goods/goods_list.h"
#include "shop/store/vip/vip_tab.h"
#include "ui/popup/base_popup.h"

namespace shop {

// The shop of the lobby: a page for each tab.
class LobbyShopPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    // The value of a ShopTab is used as the page index, so the enum and the pages must keep the
    // same order.
    void SetTab(ShopTab type) { _screenswipe->GoTo(int(type)); }

    void OnCreated() override;

private:
    void OnTab(int tab);
    void OnClickExchange();
    void OnClickWebPurchase();

    engine::Ref<engine::SwipePager> _screenswipe;
    std::vector<engine::Ref<GoodsList>> _lists;  // by tab
    engine::Ref<Vip_Tab> _vipTab;
    engine::Ref<engine::Object> _goWebPurchase;
    engine::ClickGuard guard_;
    EXPOSE(LobbyShopPopup, _screenswipe, _lists, _vipTab, _goWebPurchase, OnClickExchange, OnClickWebPurchase)
};

}  // namespace shop
