#pragma once

#include "net/packets/lobby/system/shop.h"

namespace sandbox {

// What the shop sells for diamonds and gold.
const packets::List<packets::_s_shop_card_product_info>& CardDecksOnSale();
const packets::List<packets::_s_shop_time_chip_product_info>& TimeChipsOnSale();
const packets::List<packets::_s_shop_poker_chip_product_info>& PokerChipsOnSale();

}  // namespace sandbox
