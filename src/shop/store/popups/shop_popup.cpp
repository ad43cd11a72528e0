/*
 * Shows the shop's pages behind a row of toggles, and the player's balances in a component of its
 * own. Opening and clicking a toggle both end in OnClickTab, which changes the page; the balances
 * are redrawn when shown and at each UpdateGold signal.
 */
#include "shop/store/popups/shop_popup.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "lobby/model/after_login.h"
#include "shop/model/shop_lists.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<ShopPopup> table_shop_class(ui::PopupType::IngameShop);

}  // namespace

void ShopPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    lobby::AfterEachLogin(*this, [] { ShopLists::Instance()->Refresh(); });
}

bool ShopPopup::ShowPopup() {
    ShopLists::Instance()->Refresh();
    SetTab(ShopTab(GetParam().GetInt("Type")));
    return InstantiatePopup::ShowPopup();
}

void ShopPopup::SetTab(ShopTab type) {
    // A negative type becomes a huge size_t, so it falls back to page 0 like one past the last
    // toggle.
    const size_t tab = size_t(type) < _toggleTab.size() ? size_t(type) : 0;
    for (size_t i = 0; i < _toggleTab.size(); ++i) _toggleTab[i]->SetSilent(i == tab);
    // OnClickTab skips a tab that is already current; forgetting it here makes the page show again
    // on each opening.
    _tabType = -1;
    OnClickTab(int(tab));
}

void ShopPopup::OnClickTab(int tab) {
    if (std::exchange(_tabType, tab) != tab) _pages->Show(ShopTab(tab));
}

void ShopBalances::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateGold, this,
                                                &ShopBalances::UpdateCurrency);
}

void ShopBalances::UpdateCurrency(const studio::QNVariant&) {
    using enum packets::_e_currency;
    const auto account = app::AccountManager::Instance();
    _textGold->Set(app::DisplayChipText(account->GetCurrency(gold), app::MoneyType::Gold));
    _textDiamond->Set(engine::NumberText(account->GetCurrency(jewel), "#,0"));
    _textPokerChip->Set(app::DisplayChipText(account->GetCurrency(poker_chip), app::MoneyType::Poker_Chip));
}

}  // namespace shop
