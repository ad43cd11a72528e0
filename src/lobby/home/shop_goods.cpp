/*
 * Keeps the shop's products and finds them by ID. AskForCardDecks just sends the request; the row
 * below stores the decks when the reply comes, and until then FindCardDeck finds none.
 */
#include "lobby/home/shop_goods.h"

#include "app/text/program.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/shop.h"
#include "net/session/send.h"

namespace lobby {
namespace {

template <class Product>
const Product* Find(const packets::List<Product>& products, std::string_view id) {
    // Searches from the back: of the IDs a, b, a it finds the third. The pointer leads into the
    // list itself, so don't hold it while the list may be replaced.
    const auto found = std::find_if(products.rbegin(), products.rend(),
                                    [&](const Product& p) { return p.product_id == id; });
    return found == products.rend() ? nullptr : &*found;
}

const commands::Rows shop_goods_rows{
    commands::For<packets::P_Get_Shop_List_RES>().Does([](const packets::P_Get_Shop_List_RES& reply) {
        ShopGoods::Instance()->card_decks = reply.list_data_card;
    })};

}  // namespace

const packets::_s_shop_special_product_info* ShopGoods::GetOfferItemInfo(std::string_view product_id) const {
    return Find(specials, product_id);
}

const packets::_s_shop_card_product_info* ShopGoods::FindCardDeck(std::string_view product_id) const {
    return Find(card_decks, product_id);
}

void ShopGoods::AskForCardDecks() {
    packets::P_Get_Shop_List_REQ request;
    request.platform = app::GetPlatform();
    request.site_ver = app::GetSite();
    session::Send(request);
}

}  // namespace lobby
