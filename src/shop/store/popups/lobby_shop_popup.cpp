/*
 * Runs the lobby's shop as a row of pages that are swiped. Opening refreshes the goods, asks for
 * the remaining store transactions and picks the page from the Type parameter; from then on the
 * pager reports its moves to OnTab, which readies the page that comes into view. The goods are
 * also refreshed after a login.
 */
#include "shop/store/popups/lobby_shop_popup.h"

#include "app/game_ui_manager.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/partner_pages.h"
#include "lobby/home/reddots.h"
#include "lobby/model/after_login.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/iap_manager.h"
#include "shop/store/goods/buy.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<LobbyShopPopup> lobby_shop_class(ui::PopupType::LobbyShop);
}  // namespace

void LobbyShopPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _screenswipe->MoveStarted.Add(this, &LobbyShopPopup::OnTab);
    lobby::AfterEachLogin(*this, [] { ShopLists::Instance()->Refresh(); });
}

bool LobbyShopPopup::ShowPopup() {
    ShopLists::Instance()->Refresh();
    IAPManager::Instance()->GetRemainTransactions();
    _goWebPurchase->SetActive(HasWebShop());
    const int tab = GetParam().GetInt("Type");
    // A Type outside the pager's range leaves the page as it was.
    if (tab >= 0 && tab < _screenswipe->PageCount()) _screenswipe->GoTo(tab);
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<lobby::LobbyBase>())
        lobby->GetLobbyReddotController()->SetShopReddot(true);
    return InstantiatePopup::ShowPopup();
}

// The goods pages come first: with five lists, tabs 0 to 4 scroll their list to the top and tab 5
// shows the VIP page.
void LobbyShopPopup::OnTab(int tab) {
    if (tab < int(_lists.size()))
        _lists[size_t(tab)]->ResetToTop();
    else
        _vipTab->Show();
}

void LobbyShopPopup::OnClickExchange() { lobby::PartnerPages::GotoExchange(true); }

void LobbyShopPopup::OnClickWebPurchase() {
    if (guard_.Take()) OpenWebShop();
}

}  // namespace shop
