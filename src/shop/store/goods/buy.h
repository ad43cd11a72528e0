#pragma once

#include "shop/model/list_item_info.h"

namespace shop {

bool CanPay(const ListItemInfo& item);  // what costs money, always
// Opens the question whether to buy it. Who can't pay is offered the way to what is missing.
void AskToBuy(const Item& item);

// Where the shop is open, or else opens it.
void GoToShopTab(ShopTab tab);

// The whole web shop, in its own pages.
bool HasWebShop();
void OpenWebShop();

}  // namespace shop
