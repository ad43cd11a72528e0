#pragma once

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "shop/store/goods/shop_item_tab.h"
#include "ui/popup/base_popup.h"

namespace shop {

// The shop over a table: the same products, page by page.
class ShopPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void SetTab(ShopTab type);

    void OnCreated() override;

private:
    void OnClickTab(int tab);

    std::vector<engine::Ref<engine::Toggle>> _toggleTab;
    engine::Ref<ShopItemTab> _pages;
    int _tabType = -1;
    EXPOSE(ShopPopup, _toggleTab, _pages, OnClickTab)
};

// What the player owns, for screens that have no other place for it.
class ShopBalances : public engine::Component {
public:
    void UpdateCurrency(const studio::QNVariant& = {});

    void OnShown() override { UpdateCurrency(); }
    void OnCreated() override;

private:
    engine::Ref<engine::Text> _textGold, _textDiamond, _textPokerChip;
    EXPOSE(ShopBalances, _textGold, _textDiamond, _textPokerChip)
};

}  // namespace shop
