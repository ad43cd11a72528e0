/*
 * Sells diamonds, gold and goods for reward points from JSON lists kept by the client, and opens
 * the two popups for such shops. Each shop's Load names its list and what it sells, and Read turns
 * the entries into items. OnShown loads them anew, moves the best one to its own card if there is
 * a place for it, and gives the rest to the scrolling list. A click on a card leads to the
 * purchase question, to the gold purchase popup or to the notice that diamonds are missing.
 */
#include "shop/store/older/currency_shop.h"

#include "app/account/account_manager.h"
#include "app/text/program.h"
#include "app/text/texts.h"
#include "engine/data/text.h"
#include "login/web_list.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/iap_manager.h"
#include "shop/purchase/offer_texts.h"
#include "shop/store/goods/buy.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<IngameShopPopup> web_list_shop_class(ui::PopupType::IngameShop, "Shop/IngameShopPopup");
const ui::PopupClass<IngameShopPopup_KRV> two_tab_shop_class(ui::PopupType::IngameShop,
                                                             "Shop/IngameShopPopup_KRV");

using packets::_e_currency;

Items Read(const app::WebList& list, ShopTab tab, _e_currency sold) {
    Items items;
    const std::string content = list.Content();
    const auto json = content.empty() ? std::nullopt : engine::ParseJson(content, "a shop's list");
    // Empty content, text that doesn't parse and anything but an array all give an empty list, so
    // the shop shows no rows.
    if (!json || !json->is_array()) return items;
    for (const engine::Json& entry : *json) {
        if (!entry.is_object()) continue;
        ListItemInfo item{.type = tab, ._imageIndex = entry.value("i_idx", 0)};
        item._viewType = entry.value("vt", 0);
        item._itemName = entry.value("nm", "");
        item._price = entry.value("price", 0);
        item._quantity = entry.value("qt", int64_t());
        item._itemId = entry.value("id", "");
        item._itemNum = entry.value("num", 0);
        // An entry without this key counts as on sale, because CurrencyCard takes 0 as sold out.
        item._onsale = uint8_t(entry.value("onsale", 1));
        item._paid_currency = sold;
        // The caller passes none when the entry itself names what is bought, in "c". A listed
        // price of 1200 becomes 12 points here.
        if (sold == _e_currency::none) {  // anything, for reward points, which are counted in hundredths
            item._paid_currency = _e_currency(entry.value("c", 0));
            item._purchase_currency = _e_currency::reword_point;
            item._price /= 100;
        }
        items.push_back(std::make_shared<const ListItemInfo>(std::move(item)));
    }
    return items;
}

// Gold and diamonds are described by their amount, anything else by its name.
std::string CountText(const ListItemInfo& item) {
    if (item._paid_currency == _e_currency::gold) return GoldText(item._quantity);
    if (item._paid_currency == _e_currency::jewel) return engine::NumberText(item._quantity, "#,0");
    return app::GetParseLocalizeText(item._itemName);
}

}  // namespace

Items DiamondShop::Load() const {
    return app::IsMobileDevice() ? Read(app::kDiaShop, ShopTab::DIAMOND, _e_currency::jewel) : Items();
}
// With the tab Unknown, PictureName falls to its default case, which tells gold from reward points
// by the purchase currency.
Items GoldShop::Load() const { return Read(app::kGoldShop, ShopTab::Unknown, _e_currency::gold); }
Items RPShop::Load() const { return Read(app::kRPShop, ShopTab::Unknown, _e_currency::none); }

// --- A card

void CurrencyCard::UpdateInfo(Item info) {
    _info = std::move(info);
    _picture->Set(*_info);
    _textCount->Set(CountText(*_info));
    _textPrice->Set(PriceText(*_info));
    _imagePayIcon->GetObject().SetActive(!CostsMoney(*_info));
    _imagePayIcon->Set(PriceIcon(*_info));
    _goBest->SetActive(_info->_viewType == 1);
    _goSoldOut->SetActive(_info->_onsale == 0);
    _buttonBuy->SetInteractable(_info->_onsale != 0);
}

// Goods for reward points are only shown.
void CurrencyCard::OnClickPurchase() {
    // Goods for money are handled first, whatever they bring; past this point the price is in a
    // currency of the game.
    if (CostsMoney(*_info)) return AskToBuy(_info);
    if (_info->_paid_currency != _e_currency::gold) return;
    if (!CanPay(*_info))
        ui::ShowPurchasePopup(ui::enums::PurchasePopup_KRV::E_POPUP_TYPE::DIAMOND_PURCHASE_FAIL);
    else
        ui::ShowAskGoldPurchasePopup(ui::enums::PurchasePopup::E_POPUP_TYPE::ASK_GOLD_PURCHASE,
                                     _info->_itemNum, _info->_price, _info->_quantity);
}

// --- A list

void CurrencyShop::OnCreated() { _scroll->Init(0, this, &CurrencyShop::CardAt); }

void CurrencyShop::OnShown() {
    _itemList = Load();
    // Takes the first item with any view type but 0, while the card's own mark needs exactly 1.
    const auto best = std::ranges::find_if(_itemList, [](const Item& item) { return item->_viewType != 0; });
    const bool has_best = HasPlaceForBest() && best != _itemList.end();
    _bestItem->GetObject().SetActive(has_best);
    if (has_best) {
        _bestItem->UpdateInfo(*best);
        // The card is filled before this, since erasing makes the iterator invalid. Of five items
        // with the best at index 2, four remain as rows 0 to 3, and CardAt's indices count without
        // it.
        _itemList.erase(best);
    }
    _scroll->SetCount(int(_itemList.size()), true, true);
}

engine::Ref<engine::Object> CurrencyShop::CardAt(engine::ListView& list, int index) {
    const auto card = list.NewRow("CurrencyCard");
    card->Get<CurrencyCard>()->UpdateInfo(_itemList.at(size_t(index)));
    return card;
}

void DiamondShop::OnShown() {
    CurrencyShop::OnShown();
    // Away from a mobile device Load gives no items, so this way to buy must be shown there even
    // without a web shop.
    _goWebPurchase->Show(HasWebShop() || !app::IsMobileDevice());
}
// With a web shop the best item isn't taken out, but stays in the list as an ordinary row.
bool DiamondShop::HasPlaceForBest() const { return !HasWebShop(); }
void DiamondShop::OnClickWebPurchase() { OpenWebShop(); }

// --- Popups

bool IngameShopPopup::ShowPopup() {
    PlayOpenSound();
    IAPManager::Instance()->GetRemainTransactions();
    return InstantiatePopup::ShowPopup();
}

bool IngameShopPopup_KRV::ShowPopup() {
    // The parameter may be absent; that counts as false, and the parts stay visible.
    const bool* minimize = GetParam().GetObject<bool>("minimize");
    for (const auto& part : _goMinimizeHideList) part->SetActive(!minimize || !*minimize);
    // Asks for the list only if none is held yet.
    if (!ShopLists::Instance()->ShopListInfo()) ShopLists::Instance()->Ask();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

}  // namespace shop
