#pragma once

#include <memory>

#include "net/packets/lobby/shared/shop.h"
#include "ui/openers/enums.h"

namespace shop {

using ShopTab = ui::enums::ShopPopup::E_TAB_TYPE;

// One product, whatever kind it is and wherever it is shown. Filled once; lists, cards and confirmations
// share it.
struct ListItemInfo {
    ShopTab type = ShopTab::Unknown;
    int32_t _imageIndex = 0;       // of the diamonds, the chips, or the gold that comes with a deck
    int32_t _card_imageIndex = 0;  // of the deck itself
    uint8_t _onsale = 0;
    int32_t _viewType = 0;  // 1: the best of its kind
    std::string _itemName;  // in all languages: see app::GetParseLocalizeText
    std::string _subitemName;
    int32_t _price = 0;  // cents for diamonds and offers, else whole diamonds or gold
    int64_t _quantity = 0;
    int64_t _bonus = 0;   // gold, in hundredths as all gold
    std::string _itemId;  // at the store
    int32_t _itemNum = 0;
    bool _isSpecial = false;  // a deck for a limited time
    packets::_e_currency _purchase_currency{}, _paid_currency{};
    int32_t _VipLv = 0;  // that it takes

    // Of special offers only.
    int8_t _special_show_enable = 1, _special_buy_enable = 1;
    std::string _special_expire_dt;
    std::string _special_reward_str;  // its days: "1|0|..."
    int32_t _special_buy_count = 0;
    int32_t _special_image_index_gold = 0, _special_image_index_ticket = 0;
    packets::_e_special_product_type _special_product_type{};
    uint8_t _special_type_order = 0;
    int32_t _special_bonus_rate = 0;
    int32_t _special_image_index_card = 0;
    uint8_t _special_card_validity = 0;  // days
    int64_t _special_free_gold = 0;
    uint8_t _special_free_limit = 0;
    std::string _special_ticket_name;
    int32_t _special_ticket_quantity = 0;
    uint8_t _special_benefit_day = 0;
    int32_t _special_buy_limit = 0;
    std::string _special_sale_end_dt;
    int64_t _special_jewel_quantity = 0;
};
using Item = std::shared_ptr<const ListItemInfo>;
using Items = std::vector<Item>;

// --- From what the server lists
Item MakeItem(const packets::_s_shop_jewel_product_info& diamonds);
Item MakeItem(const packets::_s_shop_card_product_info& deck);
Item MakeItem(const packets::_s_shop_time_chip_product_info& time_chips);
Item MakeItem(const packets::_s_shop_poker_chip_product_info& poker_chips);
// Without the player's standing, an offer is taken as new and on sale.
Item MakeItem(const packets::_s_shop_special_product_info& offer,
              const packets::_s_user_shop_special_info* standing = nullptr);

// --- What it costs
std::string DollarText(int64_t cents);            // "$1,234.05", in every language
std::string PriceText(const ListItemInfo& item);  // as its card shows it
bool CostsMoney(const ListItemInfo& item);        // and not diamonds or gold

}  // namespace shop
