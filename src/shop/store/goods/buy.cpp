/*
 * Decides whether a product can be paid for and opens the matching question, or offers the way to
 * the tab that sells the missing currency. AskToBuy is the entry: it remembers the product in the
 * DataManager and passes its details to the purchase popup. The web shop is opened here too, after
 * a change of market if needed.
 */
#include "shop/store/goods/buy.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/process_role.h"
#include "app/text/program.h"
#include "commands/boxes.h"
#include "shop/purchase/iap_manager.h"
#include "shop/store/popups/lobby_shop_popup.h"
#include "shop/store/popups/shop_popup.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using packets::_e_currency;
using Panel = ui::enums::PurchasePopup_KRV::E_POPUP_TYPE;

// What to say, and where to send the player, when there is too little of a currency.
struct Shortage {
    _e_currency currency;
    const char* term;
    ShopTab sold_at;
    int64_t unit;  // gold is counted in hundredths, prices aren't
};
constexpr Shortage kGoldShortage{_e_currency::gold, "shop_coin_fail", ShopTab::CARDDECK, 100};
constexpr Shortage kDiamondShortage{_e_currency::jewel, "shop_diamond_fail", ShopTab::DIAMOND, 1};

// Whatever isn't priced in gold counts as diamonds, also goods for real money; CanPay lets those
// through before their balance matters.
const Shortage& ShortageOf(const ListItemInfo& item) {
    return item._purchase_currency == _e_currency::gold ? kGoldShortage : kDiamondShortage;
}

void OfferWayOut(const Shortage& shortage) {
    const auto go = [tab = shortage.sold_at](bool yes) {
        if (yes) GoToShopTab(tab);
    };
    commands::Ask(app::Say(shortage.term), go, app::Say("shop_fail_title"));
}

}  // namespace

bool CanPay(const ListItemInfo& item) {
    const Shortage& money = ShortageOf(item);
    // The division drops the rest: 5099 hundredths of gold count as 50, enough for a price of 50
    // but not of 51.
    return CostsMoney(item) ||
           app::AccountManager::Instance()->GetCurrency(money.currency) / money.unit >= item._price;
}

void AskToBuy(const Item& item) {
    if (!CanPay(*item)) return OfferWayOut(ShortageOf(*item));
    const auto data = app::DataManager::Instance();
    // This has to precede the opening, because the purchase popup takes the product for its
    // success step from here.
    data->PurchaseItemInfo = item;
    const ListItemInfo& i = *item;
    switch (i.type) {
        case ShopTab::DIAMOND:
            return ui::ShowAskJewelPurchasePopup(Panel::ASK_DIAMOND_PURCHASE, i._itemNum, i._price,
                                                 i._bonus + i._quantity, i._itemName, i._imageIndex,
                                                 i._itemId);
        case ShopTab::CARDDECK:
            return ui::ShowAskCardDeckPurchasePopup(Panel::ASK_CARDDECK_PURCHASE, i._itemNum, i._price,
                                                    i._bonus + i._quantity, i._itemName, i._card_imageIndex,
                                                    i._imageIndex, i._itemId, i._isSpecial);
        case ShopTab::ITEM:
            return ui::ShowAskItemPurchasePopup(Panel::ASK_ITEM_PURCHASE, i._itemNum, i._price, i._itemName,
                                                i._purchase_currency, i._paid_currency);
        case ShopTab::POKERCHIP:
            return ui::ShowAskPokerChipPurchasePopup(Panel::ASK_POKERCHIP_PURCHASE, i._itemNum, i._price,
                                                     i._itemName, i._imageIndex);
        // Goods of other tabs have no question here, so nothing opens.
        default:
            return;
    }
}

void GoToShopTab(ShopTab tab) {
    const auto popups = ui::PopupManager::Instance();
    // A shop that is already open only changes its tab, the lobby's before the table's; a new one
    // opens only if neither is found.
    if (const auto lobby = popups->Find<LobbyShopPopup>()) return lobby->SetTab(tab);
    if (const auto table = popups->Find<ShopPopup>()) return table->SetTab(tab);
    if (app::ProcessRole::isLobbyHorizontal)
        ui::ShowLobbyShopPopup(tab);
    else
        ui::ShowIngameShopPopup(tab);
}

// --- The web shop

bool HasWebShop() { return app::GameConfig::Current().isUseXsolla && !app::ThisRun::isBlock; }

void OpenWebShop() {
    const auto store = IAPManager::Instance();
    if (store->CurrentStore() == IAPManager::Store::Xsolla) {
        store->Purchase("");
        return;
    }
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse(10);
    store->ChangeMarket(packets::_e_platform::android_apk, [] {
        // The store is tested again, because the change may not have led to Xsolla; then nothing
        // is started.
        if (IAPManager::Instance()->CurrentStore() == IAPManager::Store::Xsolla)
            IAPManager::Instance()->Purchase("");
    });
}

}  // namespace shop
