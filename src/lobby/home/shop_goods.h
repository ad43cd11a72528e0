#pragma once

#include "net/packets/lobby/shared/shop.h"
#include "studio/singleton.h"

namespace lobby {

// What the shop sells, as the server last said, for those who advertise it.
class ShopGoods : public studio::QNMonoSingleton<ShopGoods> {
public:
    // Null while the product isn't known. Of several with one id, the last.
    const packets::_s_shop_special_product_info* GetOfferItemInfo(std::string_view product_id) const;
    const packets::_s_shop_card_product_info* FindCardDeck(std::string_view product_id) const;
    void AskForCardDecks();

    packets::List<packets::_s_shop_special_product_info> specials;  // asked for on entering the lobby
    packets::List<packets::_s_shop_card_product_info> card_decks;
};

}  // namespace lobby
