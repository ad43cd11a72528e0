#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "shop/purchase/offer_picture.h"
#include "ui/widgets/parts/countdown.h"

namespace shop {

// One special offer, which can be bought from here: what cards and panels share. A layout shows of it what it
// likes.
class OfferView : public engine::Component {
public:
    virtual void UpdateInfo(Item offer);

    void OnCreated() override;

protected:
    const Item& Offer() const { return _iteminfo; }
    virtual void OnExpired();  // the offer, or what keeps the player from buying it again

private:
    void OnClickSpecialPurchase();
    void DrawTexts();
    void DrawSale();
    void DrawTime(int seconds);
    virtual bool IsInShop() const { return false; }

    engine::Ref<OfferPicture> _picture;
    engine::Ref<engine::Text> _text_Title, _text_rate, _text_day, _text_coin, _text_bonus, _text_Explain,
        _text_limit;
    engine::Ref<engine::Text> _text_price, _text_time, _text_repurchase, _text_Guide;
    engine::Ref<engine::Widget> _image_rate, _goTime, _goBuy, _goBought, _goSoldOut;

    Item _iteminfo;
    engine::ClickGuard guard_;
    ui::Countdown countdown_{*this};
    EXPOSE(OfferView, _picture, _text_Title, _text_rate, _text_day, _text_coin, _text_bonus, _text_Explain,
           _text_limit, _text_price, _text_time, _text_repurchase, _text_Guide, _image_rate, _goTime, _goBuy,
           _goBought, _goSoldOut, OnClickSpecialPurchase)
};

}  // namespace shop
