#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "shop/model/list_item_info.h"
#include "shop/store/goods/product_picture.h"
#include "ui/popup/base_popup.h"

namespace shop {

// A product of the lists that the client loads at its start.
class CurrencyCard : public engine::Component {
public:
    void UpdateInfo(Item info);

private:
    void OnClickPurchase();

    engine::Ref<ProductPicture> _picture;
    engine::Ref<engine::Text> _textCount, _textPrice;
    engine::Ref<engine::Image> _imagePayIcon;
    engine::Ref<engine::Object> _goBest, _goSoldOut;
    engine::Ref<engine::Button> _buttonBuy;
    Item _info;
    EXPOSE(CurrencyCard, _picture, _textCount, _textPrice, _imagePayIcon, _goBest, _goSoldOut, _buttonBuy,
           OnClickPurchase)
};

// One of those lists, with the best product above the others. They are read again each time they are shown.
class CurrencyShop : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;

private:
    virtual Items Load() const = 0;
    virtual bool HasPlaceForBest() const { return true; }
    engine::Ref<engine::Object> CardAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _scroll;
    engine::Ref<CurrencyCard> _bestItem;
    Items _itemList;
    EXPOSE(CurrencyShop, _scroll, _bestItem)
};

// Where there is a web shop, the way there takes the best one's place. A PC shows that way alone.
class DiamondShop : public CurrencyShop {
public:
    void OnShown() override;

private:
    Items Load() const override;
    bool HasPlaceForBest() const override;
    void OnClickWebPurchase();

    engine::Ref<engine::Widget> _goWebPurchase;
    EXPOSE(DiamondShop, _goWebPurchase, OnClickWebPurchase)
};
class GoldShop : public CurrencyShop {
    Items Load() const override;
    EXPOSE(GoldShop)
};
class RPShop : public CurrencyShop {
    Items Load() const override;
    EXPOSE(RPShop)
};

// Two older shops for tables: one sells those lists, the other the lobby server's diamonds and card decks.
class IngameShopPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    EXPOSE(IngameShopPopup)
};
class IngameShopPopup_KRV : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    std::vector<engine::Ref<engine::Object>> _goMinimizeHideList;
    EXPOSE(IngameShopPopup_KRV, _goMinimizeHideList)
};

}  // namespace shop
