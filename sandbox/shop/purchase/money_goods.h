#pragma once

#include "net/packets/lobby/shared/shop.h"

// What the shop sells for money.
namespace sandbox {

class World;

const packets::List<packets::_s_shop_jewel_product_info>& Diamonds();
const packets::List<packets::_s_shop_special_product_info>& SpecialOffers(World& world);

// Of either kind, by its id in the store.
struct MoneyProduct {
    packets::string id;
    packets::wstring name;  // in all languages
    packets::int32 price;   // cents
};
std::vector<MoneyProduct> MoneyProducts(World& world);
const packets::_s_shop_special_product_info* FindOffer(World& world, std::string_view id);

}  // namespace sandbox
