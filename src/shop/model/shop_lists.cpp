/*
 * Keeps the server's latest replies about the shop and turns them into the items of its tabs. A
 * reply comes in through Set, which replaces the old one whole and then raises an event, so
 * listeners already find the new data. Ordinary goods rest on one reply; special offers join two,
 * the products and the player's standing with them, and stay empty until both have come. The
 * numbers of the offers shown last are kept in the stored preferences, to be compared with the
 * present ones.
 */
#include "shop/model/shop_lists.h"

#include "app/lives.h"
#include "app/serialization.h"
#include "app/table_joints.h"
#include "engine/core/world.h"
#include "engine/store/preferences.h"
#include "net/session/send.h"
#include "shop/model/vip_grades.h"

namespace shop {
namespace {

using Kind = packets::_e_special_product_type;

constexpr double kOldAfter = 300;  // seconds
constexpr const char* kSeenOffers = "specialshoplist";

// In this order special offers are listed. Kinds that aren't here are not listed at all.
constexpr Kind kOfferOrder[] = {Kind::package_event, Kind::allin_offer,          Kind::first_purchase,
                                Kind::sale_event,    Kind::premium_daily_reward, Kind::daily_money,
                                Kind::allin_guard,   Kind::shark_road_mission};

template <class Products>
Items ItemsOf(const Products& products) {
    Items items;
    for (const auto& product : products) items.push_back(MakeItem(product));
    // Time chips for diamonds come before those for gold; all others have no currency of their own.
    std::ranges::stable_sort(items, std::greater(), [](const Item& item) {
        // Both parts sort downwards, the currency first: within one currency, prices of 5, 20 and
        // 10 become 20, 10, 5. Equal pairs keep the server's order.
        return std::pair(item->_purchase_currency, item->_price);
    });
    return items;
}

// Searches from the back, so of several matches the last one wins. The pointer leads into the list
// itself and is good only while the reply that owns it lives.
template <class Products, class Test>
auto* FindLast(const Products& products, Test test) {
    const auto found = std::find_if(products.rbegin(), products.rend(), test);
    return found == products.rend() ? nullptr : &*found;
}

}  // namespace

// The next player may have other goods, and other offers for certain.
void ShopLists::OnCreated() {
    // offers_ stays: without standings_ none of its products is listed, and Refresh then has to
    // ask for the standings alone.
    app::PlayerGone.Add(this, [this] {
        goods_ = {};
        standings_ = {};
        tries_again = false;
    });
}

// --- The replies

void ShopLists::Set(Latest<packets::P_Get_Shop_List_RES> goods) {
    goods_ = std::move(goods);
    received_ = engine::World::Get().clock.RealTime();
    GoodsChanged.Raise();
}

void ShopLists::Set(Latest<packets::P_Get_Shop_Special_List_RES> offers) {
    offers_ = std::move(offers);
    OffersChanged.Raise();
}

void ShopLists::Set(Latest<packets::P_Get_Shop_Special_UserInfo_List_RES> standings) {
    standings_ = std::move(standings);
    OffersChanged.Raise();
}

// --- Asking

void ShopLists::Ask() const { session::Send(OfThisShop<packets::P_Get_Shop_List_REQ>()); }
void ShopLists::AskForStandings() const {
    session::Send(OfThisShop<packets::P_Get_Shop_Special_UserInfo_List_REQ>());
}

void ShopLists::AskFor(ShopTab tab) const {
    if (tab != ShopTab::SPECIAL) return Ask();
    session::Send(OfThisShop<packets::P_Get_Shop_Special_List_REQ>());
    AskForStandings();
}

void ShopLists::Refresh() const {
    // Goods received at second 1000 still pass at 1300 and are asked for anew after that.
    if (!goods_ || engine::World::Get().clock.RealTime() - received_ > kOldAfter) Ask();
    // Standings are asked for each time, the products only while there are none.
    offers_ ? AskForStandings() : AskFor(ShopTab::SPECIAL);
    AskForCoupons();
}

// --- Products

Items ShopLists::Goods(ShopTab tab) const {
    if (tab == ShopTab::SPECIAL) return Offers();
    if (!goods_) return {};
    switch (tab) {
        case ShopTab::DIAMOND:
            return ItemsOf(goods_->list_data_jewel);
        case ShopTab::CARDDECK:
            return ItemsOf(goods_->list_data_card);
        case ShopTab::POKERCHIP:
            return ItemsOf(goods_->list_data_poker_chip);
        case ShopTab::ITEM:
            return ItemsOf(goods_->list_data_time_chip);
        default:
            return {};
    }
}

// An empty list from Goods can mean that nothing is sold or that no reply has come; this tells the
// two apart.
bool ShopLists::Knows(ShopTab tab) const {
    return tab == ShopTab::SPECIAL ? offers_ && standings_ : bool(goods_);
}

Items ShopLists::Offers() const {
    Items offers;
    if (!offers_ || !standings_) return offers;
    // Each kind takes one pass over the standings, so their order decides within a kind. A
    // standing without a known product is left out.
    for (const Kind kind : kOfferOrder) {
        const size_t first = offers.size();
        for (const auto& standing : standings_->list_data_user_special) {
            const auto* offer = GetOfferItemInfo(standing.product_num);
            if (offer && offer->product_type == kind && standing.show_enable == 1)
                offers.push_back(MakeItem(*offer, &standing));
        }
        // Sale events alone go by price, the dearest first. Sorting starts at first to leave
        // earlier kinds in place: with two offers listed before, first is 2, and sale prices of
        // 499 and 1499 swap places behind them.
        if (kind == Kind::sale_event)
            std::stable_sort(offers.begin() + ptrdiff_t(first), offers.end(),
                             [](const Item& a, const Item& b) { return a->_price > b->_price; });
    }
    return offers;
}

// The pointer leads into offers_; to keep it beyond the next Set, hold the reply from
// SpecialShopListInfo as well.
const packets::_s_shop_special_product_info* ShopLists::GetOfferItemInfo(int32_t product_num) const {
    if (!offers_) return nullptr;
    const auto found = std::ranges::find(offers_->list_data_special, product_num,
                                         &packets::_s_shop_special_product_info::product_num);
    return found == offers_->list_data_special.end() ? nullptr : &*found;
}

const packets::_s_shop_special_product_info* ShopLists::GetOfferItemInfo(std::string_view product_id) const {
    if (!offers_) return nullptr;
    const auto found = std::ranges::find(offers_->list_data_special, product_id,
                                         &packets::_s_shop_special_product_info::product_id);
    return found == offers_->list_data_special.end() ? nullptr : &*found;
}

const packets::_s_shop_card_product_info* ShopLists::FindCardDeck(std::string_view product_id) const {
    if (!goods_) return nullptr;
    return FindLast(goods_->list_data_card, [&](const auto& deck) { return deck.product_id == product_id; });
}

// Unlike Offers, this ignores show_enable, so an offer that the tab leaves out can still be found.
// The first standing with the number counts.
Item ShopLists::FindOffer(int32_t product_num) const {
    const auto* offer = GetOfferItemInfo(product_num);
    if (!offer) return nullptr;
    const packets::_s_user_shop_special_info* known = nullptr;
    if (standings_)
        for (const auto& standing : standings_->list_data_user_special)
            if (!known && standing.product_num == product_num) known = &standing;
    return MakeItem(*offer, known);
}

// --- What the player has seen

packets::List<int32_t> ShopLists::ShownOffers() const {
    packets::List<int32_t> numbers;
    for (const auto& standing : standings_->list_data_user_special)
        if (standing.show_enable == 1) numbers.push_back(standing.product_num);
    return numbers;
}

bool ShopLists::HasSeenOffers() const { return !engine::StoredPreferences().GetText(kSeenOffers).empty(); }

bool ShopLists::HasOtherOffers() const {
    const std::string seen = engine::StoredPreferences().GetText(kSeenOffers);
    // The order of the numbers counts, too: 11, 61 differs from a remembered 61, 11. ShownOffers
    // reads standings_ unchecked, so the test for it has to come first.
    return !seen.empty() && standings_ && app::Serialization<int32_t>::ToList(seen) != ShownOffers();
}

void ShopLists::RememberSeenOffers() const {
    if (!offers_ || !standings_ || standings_->list_data_user_special.empty()) return;
    engine::StoredPreferences().SetText(kSeenOffers,
                                        packets::ToJsonText(app::Serialization<int32_t>{ShownOffers()}));
    app::RefreshShopReddot();
}

}  // namespace shop
