// The PC lobby's shop: the lists of the shop itself, in wider grids.
#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/shell/lobby_hooks.h"
#include "pc/lobby/shell/page_tabs.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/iap_manager.h"
#include "shop/store/goods/goods_list.h"
#include "shop/store/vip/vip_tab.h"

namespace pc {
namespace {

// The tabs decide which list is seen. This class only passes on which tab to open, wakes the VIP
// tab and keeps the lobby's shop badge in step.
class PCPage_Shop : public BasePage {
public:
    void OnCreated() override {
        _tabs->Opened.Add(this, &PCPage_Shop::ChangePanel);
        shop::ShopLists::Instance()->OffersChanged.Add(this, &PCPage_Shop::ForgetBadge);
    }
    void OnShown() override {
        // Each showing asks again for the lists and for purchases left unfinished, then opens the
        // tab that the page's "type" parameter names.
        shop::ShopLists::Instance()->Refresh();
        shop::IAPManager::Instance()->GetRemainTransactions();
        _tabs->Open(GetParam().GetInt("type"));
    }
    void OnHidden() override { _tabs->Reset(); }
    void SetToggle(int tab) { _tabs->Open(tab); }

private:
    // Only the VIP tab has to be told that it was opened; for the other tabs nothing is done here.
    void ChangePanel(int tab) {
        if (shop::ShopTab(tab) == shop::ShopTab::VIP) _vipTab->Show();
    }
    // The player sees the offers now.
    void ForgetBadge() {
        // Offers can change while another page is in front. The badge then stays, because the
        // player has not seen them.
        if (const auto lobby = PCLobbyMain::Current(); lobby && IsActive())
            lobby->SetShopBadge(false, 0, true);
    }

    engine::Ref<PageTabs> _tabs;
    engine::Ref<shop::Vip_Tab> _vipTab;
    EXPOSE(PCPage_Shop, _tabs, _vipTab)
};

const PageClass<PCPage_Shop> shop_page(E_PCLOBBY_TYPE::SHOP);
const studio::Receiver go_to_tab(GoToShopTab, [](PCLobbyMain::ShopTab tab) {
    // Without a shop page to be had from the lobby, the request for a tab is dropped.
    if (const auto page = PCLobbyMain::Current()->Get_Page<PCPage_Shop>(E_PCLOBBY_TYPE::SHOP))
        page->SetToggle(int(tab));
});

}  // namespace
}  // namespace pc
