/*
 * Offers one time chip product for diamonds and one for gold, the dearest of each in the shop's
 * list. ShowPopup asks for the list anew on opening, and OnGoods fills both buttons from the
 * reply. A click closes this popup and passes the product on to AskToBuy.
 */
#include "shop/store/buying/time_chip_popup.h"

#include "app/text/texts.h"
#include "commands/boxes.h"
#include "net/session/send.h"
#include "shop/model/shop_lists.h"
#include "shop/store/goods/buy.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<IngamePopup_BuyTimeChip> buy_time_chip_class(ui::PopupType::IngameBuyTimeChip);

using packets::_e_currency;

// The largest product for that currency, or none.
Item LargestFor(_e_currency currency, const packets::List<packets::_s_shop_time_chip_product_info>& goods) {
    // Price decides, and only a higher one replaces the find: of 10, 30 and 30 the first 30 stays.
    const packets::_s_shop_time_chip_product_info* largest = nullptr;
    for (const auto& product : goods)
        if (product.purchase_currency == currency && (!largest || product.price > largest->price))
            largest = &product;
    return largest ? MakeItem(*largest) : nullptr;
}

void Offer(const Item& item, engine::Ref<engine::Button> button, engine::Ref<engine::Text> name,
           engine::Ref<engine::Text> price) {
    button->SetInteractable(bool(item));
    name->Set(item ? app::GetParseLocalizeText(item->_itemName) : "");
    price->Set(item ? PriceText(*item) : "-");
}

}  // namespace

bool IngamePopup_BuyTimeChip::ShowPopup() {
    // Without a reply both offers are emptied, so the buttons can't be used until the list has
    // come.
    OnGoods(nullptr);
    session::Send(OfThisShop<packets::P_Get_Time_Chip_Shop_List_REQ>(), this,
                  &IngamePopup_BuyTimeChip::OnGoods);
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void IngamePopup_BuyTimeChip::OnGoods(const packets::P_Get_Time_Chip_Shop_List_RES* reply) {
    if (reply && !Succeeded(reply->errCd)) return ClosePopup();
    _diaitem = reply ? LargestFor(_e_currency::jewel, reply->list_data) : nullptr;
    _golditem = reply ? LargestFor(_e_currency::gold, reply->list_data) : nullptr;
    Offer(_diaitem, _btn_BuyDia, _text_diaName, _text_dia);
    Offer(_golditem, _btn_BuyGold, _text_goldName, _text_gold);
}

void IngamePopup_BuyTimeChip::Buy(const Item& item, const char* shortage) {
    if (!item) return;
    // The parameter refers to a member of this popup, so the product is copied before closing.
    const Item chosen = item;
    ClosePopup();
    // Tested here although AskToBuy tests too, because here a shortage is only told, without the
    // offer to go to the shop.
    if (CanPay(*chosen))
        AskToBuy(chosen);
    else
        commands::TellTerm(shortage);
}

}  // namespace shop
