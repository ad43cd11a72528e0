/*
 * Turns the server's product records, a different struct for each kind, into one shared form, and
 * writes prices as text. Each MakeItem sets the type and the fields its record has, and leaves the
 * rest at their defaults. The type set here later decides, through CostsMoney, whether PriceText
 * reads the price as cents or as whole units.
 */
#include "shop/model/list_item_info.h"

#include <fmt/format.h>

#include "engine/data/text_pattern.h"

namespace shop {

Item MakeItem(const packets::_s_shop_jewel_product_info& diamonds) {
    // Filled as a plain local first, because the shared item is const and can't be changed once it
    // is made.
    ListItemInfo item{.type = ShopTab::DIAMOND};
    item._imageIndex = diamonds.image_index;
    item._viewType = diamonds.view_type;
    item._itemName = diamonds.name;
    item._price = diamonds.price;
    item._quantity = diamonds.quantity;
    item._itemId = diamonds.product_id;
    item._itemNum = diamonds.product_num;
    return std::make_shared<const ListItemInfo>(std::move(item));
}

Item MakeItem(const packets::_s_shop_card_product_info& deck) {
    constexpr int kFirstSpecial = 208, kLastSpecial = 210;
    ListItemInfo item{.type = ShopTab::CARDDECK};
    item._imageIndex = deck.image_index;
    item._card_imageIndex = deck.card_image_index;
    item._onsale = deck.onsale;
    item._itemName = deck.name;
    item._price = deck.price;
    item._quantity = deck.quantity;
    item._bonus = deck.bonus_gold;
    item._itemId = deck.product_id;
    item._itemNum = deck.product_num;
    // Both ends count: 208 and 210 are special, 207 and 211 are not. The test uses the picture of
    // the gold, not that of the deck.
    item._isSpecial = deck.image_index >= kFirstSpecial && deck.image_index <= kLastSpecial;
    return std::make_shared<const ListItemInfo>(std::move(item));
}

Item MakeItem(const packets::_s_shop_time_chip_product_info& time_chips) {
    // The image index and the store's id are not set for this kind and keep their defaults. It is
    // the one kind that fills in the two currencies.
    ListItemInfo item{.type = ShopTab::ITEM};
    item._viewType = time_chips.view_type;
    item._itemName = time_chips.name;
    item._price = time_chips.price;
    item._quantity = time_chips.quantity;
    item._itemNum = time_chips.product_num;
    item._purchase_currency = time_chips.purchase_currency;
    item._paid_currency = time_chips.paid_currency;
    return std::make_shared<const ListItemInfo>(std::move(item));
}

Item MakeItem(const packets::_s_shop_poker_chip_product_info& poker_chips) {
    ListItemInfo item{.type = ShopTab::POKERCHIP};
    item._imageIndex = poker_chips.image_index;
    item._viewType = poker_chips.view_type;
    item._itemName = poker_chips.name;
    item._price = poker_chips.price;
    item._quantity = poker_chips.quantity;
    item._itemNum = poker_chips.product_num;
    item._VipLv = poker_chips.vip_level;
    return std::make_shared<const ListItemInfo>(std::move(item));
}

Item MakeItem(const packets::_s_shop_special_product_info& offer,
              const packets::_s_user_shop_special_info* standing) {
    ListItemInfo item{.type = ShopTab::SPECIAL};
    item._viewType = offer.view_type;
    item._itemName = offer.name;
    item._price = offer.price;
    item._itemId = offer.product_id;
    item._itemNum = offer.product_num;
    item._onsale = offer.onsale;
    // An offer's gold goes into the fields shared with other products, while its diamonds have one
    // of their own, _special_jewel_quantity.
    item._quantity = offer.gold_quantity;
    item._bonus = offer.bonus_gold;
    item._special_image_index_gold = offer.image_index_gold;
    item._special_image_index_ticket = offer.image_index_ticket;
    item._special_product_type = offer.product_type;
    item._special_type_order = offer.type_order;
    item._special_bonus_rate = offer.bonus_rate;
    item._special_image_index_card = offer.image_index_card;
    item._special_card_validity = offer.card_validity;
    item._special_free_gold = offer.free_gold;
    item._special_free_limit = offer.free_limit;
    item._special_ticket_name = offer.ticket_name;
    item._special_ticket_quantity = offer.ticket_quantity;
    item._special_benefit_day = offer.benefit_day;
    item._special_buy_limit = offer.buy_limit;
    item._special_sale_end_dt = offer.sale_end_dt;
    item._special_jewel_quantity = offer.jewel_quantity;
    // Without a standing the defaults remain: both enable flags at 1 and the buy count at 0. The
    // pointer is read only during this call and isn't kept.
    if (standing) {
        item._special_show_enable = standing->show_enable;
        item._special_buy_enable = standing->buy_enable;
        item._special_expire_dt = standing->expire_dt;
        item._special_reward_str = standing->reward_str;
        item._special_buy_count = standing->buy_count;
    }
    return std::make_shared<const ListItemInfo>(std::move(item));
}

std::string DollarText(int64_t cents) {
    // The sign is taken off first, because division and remainder would both carry it: -1234 would
    // give -12 and -34, where "-$12.34" is wanted. The cents are padded to two digits, so 5
    // becomes "$0.05".
    const char* sign = cents < 0 ? "-" : "";
    cents = std::abs(cents);
    return fmt::format("{}${}.{:02}", sign, engine::NumberText(cents / 100, "#,0"), cents % 100);
}

// A new kind priced in cents has to be added here, or PriceText would show 499 as "499" and not as
// "$4.99".
bool CostsMoney(const ListItemInfo& item) {
    return item.type == ShopTab::DIAMOND || item.type == ShopTab::SPECIAL;
}

std::string PriceText(const ListItemInfo& item) {
    return CostsMoney(item) ? DollarText(item._price) : engine::NumberText(item._price, "#,0");
}

}  // namespace shop
