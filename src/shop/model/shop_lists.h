#pragma once

#include "app/text/program.h"
#include "engine/core/event.h"
#include "net/packets/lobby/system/shop.h"
#include "shop/model/list_item_info.h"
#include "studio/singleton.h"

namespace shop {

// What the shop sells and what this player may see of it, as the server last said. Whoever needs a product
// asks here, each time.
class ShopLists : public studio::QNMonoSingleton<ShopLists> {
public:
    // --- The replies, whole; null until they have come
    template <class Reply>
    using Latest = std::shared_ptr<const Reply>;
    const Latest<packets::P_Get_Shop_List_RES>& ShopListInfo() const { return goods_; }
    const Latest<packets::P_Get_Shop_Special_List_RES>& SpecialShopListInfo() const { return offers_; }
    const Latest<packets::P_Get_Shop_Special_UserInfo_List_RES>& SpecialShopUserInfo() const {
        return standings_;
    }
    void Set(Latest<packets::P_Get_Shop_List_RES> goods);
    void Set(Latest<packets::P_Get_Shop_Special_List_RES> offers);
    void Set(Latest<packets::P_Get_Shop_Special_UserInfo_List_RES> standings);
    engine::Event<> GoodsChanged;   // all but special offers
    engine::Event<> OffersChanged;  // special offers, or the player's standing with them

    // --- Asking the server
    void Ask() const;
    void Refresh() const;  // for a shop that opens: the player's offers and coupons, and what is old
    void AskForStandings() const;
    void AskFor(ShopTab tab) const;  // all that it needs
    // The same, pressed by the player: he is told of a refusal.
    void TryAgain(ShopTab tab) { tries_again = true, AskFor(tab); }
    bool tries_again = false;

    // --- What a tab shows, in its order. Empty for tabs without products.
    Items Goods(ShopTab tab) const;
    bool Knows(ShopTab tab) const;  // the server has said what there is
    // The offer with that number or id in the store; null if there is none.
    const packets::_s_shop_special_product_info* GetOfferItemInfo(int32_t product_num) const;
    const packets::_s_shop_special_product_info* GetOfferItemInfo(std::string_view product_id) const;
    const packets::_s_shop_card_product_info* FindCardDeck(std::string_view product_id) const;
    // With the player's standing, if the server named one.
    Item FindOffer(int32_t product_num) const;

    // --- Whether the shop's button carries a dot
    bool HasSeenOffers() const;       // at least once, on this device
    bool HasOtherOffers() const;      // than those that the player saw last
    void RememberSeenOffers() const;  // a screen shows them

    void OnCreated() override;

private:
    Items Offers() const;
    packets::List<int32_t> ShownOffers() const;

    Latest<packets::P_Get_Shop_List_RES> goods_;
    Latest<packets::P_Get_Shop_Special_List_RES> offers_;
    Latest<packets::P_Get_Shop_Special_UserInfo_List_RES> standings_;
    double received_ = 0;  // when the goods came, in real time
};

// A request that names this shop.
template <class Request>
Request OfThisShop() {
    Request request;
    request.platform = app::GetPlatform();
    request.site_ver = app::GetSite();
    return request;
}

}  // namespace shop
