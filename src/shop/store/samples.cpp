/*
 * Opens the shop's popups with invented data, so that they can be looked at without a server. Each
 * entry of the table at the end pairs a screen's name with a function that fills the shared
 * models, opens the popup and takes the loading cover away. Since the popups read those same
 * models, the data has to be in place before they open. FillShop replaces the goods, balances, VIP
 * grades and coupons each time, so a sample doesn't depend on the one before it.
 */
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "commands/command_manager.h"
#include "commands/host/client_host.h"
#include "engine/store/preferences.h"
#include "lobby/home/widgets/sample_packets.h"
#include "shop/model/shop_lists.h"
#include "shop/store/buying/purchase_popup_krv.h"
#include "shop/store/older/purchase_history_popup.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace shop {
namespace {

using namespace packets;
using Panel = ui::enums::PurchasePopup_KRV::E_POPUP_TYPE;

// Something of everything, as a server would send it.
void FillShop() {
    // Both calls are made for their effect alone, as the results are dropped.
    commands::ClientHost::Instance();  // the screens ask a server, which isn't there
    commands::CommandManager::Instance();
    P_Get_Shop_List_RES goods;
    // Six of each kind, with amounts that grow by the square so that short and long numbers both
    // appear: the first diamonds are 60 for 199, the sixth 2160 for 7164. The flags and the bonus
    // are set on some rows only, which shows a row with and without them.
    for (int32 i = 1; i <= 6; ++i) {
        const std::string count = std::to_string(i * i * 60);
        // Names carry their translations in one string, a number before each text and a bar
        // between them; most of the chips have just one language.
        goods.list_data_jewel.push_back(
            {"", i, i, i == 4, "1^" + count + " diamonds|4^다이아 " + count + "개", i * i * 199});
        goods.list_data_card.push_back({i, 499 + i, i == 4,
                                        "1^Deck of the week|4^이번 주 카드덱|5^今週のデッキ", i * 150,
                                        i * 40'000'000, "", i, i > 2 ? 5'000'000 : 0});
        goods.list_data_poker_chip.push_back(
            {i == 3, "1^" + count + ",000 chips", i * 90, 100'000, i, i, i / 6});
    }
    goods.list_data_time_chip = {
        {1, "1^30 time chips", _e_currency::jewel, 50, _e_currency::time_chip, 30, 1},
        {0, "1^5 time chips", _e_currency::gold, 20'000, _e_currency::time_chip, 5, 2}};
    // The list is moved into a shared constant object, so goods must not be read after this.
    ShopLists::Instance()->Set(std::make_shared<const P_Get_Shop_List_RES>(std::move(goods)));

    const auto account = app::AccountManager::Instance();
    account->SetCurrency(_e_currency::gold, 100'000'000);
    account->SetCurrency(_e_currency::jewel, 1'000);
    // 12,050 lies within grade 2, which runs from 1,000 to 20,000. The VIP page therefore shows a
    // line filled a little over half and 7,950 missing to grade 3.
    account->vip_user_info = {.lv = 2, .cur_accum_purchase = 12'050};
    // Each grade starts where the one before it ends. The first has no rewards, which brings out
    // the dash that the guide shows for missing coupons.
    app::DataManager::Instance()->Vip_level_info_list = {
        {1, 0, 1'000, {}},
        {2, 1'000, 20'000, {{_e_currency::gold, 5'000'000}, {_e_currency::coupon, 5, 1, "5% more gold"}}},
        {3, 20'000, 90'000, {{_e_currency::gold, 9'000'000}, {_e_currency::coupon, 10, 2, "10% more gold"}}}};
    // The first coupon has no date of use and the second has one, so both looks of a coupon row
    // appear.
    app::DataManager::Instance()->Coupon_info_list = {
        {1, "10% more gold", "2027-01-31", "", "", 10},
        {2, "5% more gold", "2027-01-31", "2026-12-24", "Deck", 5}};
}

// These have no way of their own: the kind opens ShopPopup.
void ShowOlderShop(const char* path) {
    // In both lists one product has a "vt" and the other leaves it out.
    engine::StoredPreferences().SetText(
        "DiaShop_info_kr",
        R"([{"i_idx": 2, "vt": 1, "price": 499, "qt": 160, "id": "d", "num": 1},
              {"i_idx": 1, "price": 199, "qt": 60, "id": "e", "num": 2}])");
    engine::StoredPreferences().SetText("GoldShop_info_kr",
                                        R"([{"i_idx": 3, "price": 100, "qt": 50000000, "num": 1},
              {"i_idx": 4, "vt": 1, "price": 300, "qt": 200000000, "num": 2}])");
    studio::QNVariant bag;
    // The path tells the two older layouts apart, as both open under the same popup type.
    bag.AppendString("Object_path", path);
    ui::PopupManager::Instance()->OpenPopup(ui::PopupType::IngameShop, bag);
}

// What the popups ask for on opening covers the picture.
template <class Show>
ui::PopupSample Sample(const char* screen, Show show) {
    // The function is captured by value, because the sample runs it long after this call has
    // returned.
    return {screen, [show] {
                FillShop();
                show();
                ui::PopupManager::Instance()->HideLoadingUI();
            }};
}

const ui::PopupSample shop_samples[] = {
    Sample("LobbyShopPopup", [] { ui::ShowLobbyShopPopup(ShopTab::CARDDECK); }),
    Sample("ShopPopup", [] { ui::ShowIngameShopPopup(ShopTab::POKERCHIP); }),
    Sample("PurchasePopup_KRV",
           [] {
               ui::ShowAskCardDeckPurchasePopup(Panel::ASK_CARDDECK_PURCHASE, 1, 150, 40'000'000,
                                                "1^Deck of the week|4^이번 주 카드덱|5^今週のデッキ", 503, 3,
                                                "", true);
           }),
    Sample("PurchasePopup",
           [] {
               ui::ShowAskRPPurchasePopup(ui::enums::PurchasePopup::E_POPUP_TYPE::ASK_RP_PURCHASE, 1, 850'000,
                                          "1^Travel mug", "1^With the card room's sign", 14, 1);
           }),
    Sample("PurchaseLimitPopup_KRV", [] { ui::ShowPurchaseLimitPopup(500'000, 120'000, 380'000); }),
    Sample("VIPCurGradePopup", [] { ui::ShowVIPCurGradePopup(3); }),
    Sample("VIPChangeGradePopup", [] { ui::ShowVIPChangeGradePopup(2, 3); }),
    Sample("VipInfoPopup", [] { ui::ShowVipInfoPopup(); }),
    Sample("IngamePopup_BuyTimeChip",
           [] {
               // The popup opens first and then gets its chips as if a server had answered. They
               // are the ones FillShop has just stored, so both stay in step.
               ui::ShowIngameBuyTimeChipPopup();
               P_Get_Time_Chip_Shop_List_RES chips;
               chips.list_data = ShopLists::Instance()->ShopListInfo()->list_data_time_chip;
               lobby::Arrive(chips);
           }),
    Sample("IngameShopPopup", [] { ShowOlderShop("Shop/IngameShopPopup"); }),
    Sample("IngameShopPopup_KRV", [] { ShowOlderShop("Shop/IngameShopPopup_KRV"); }),
    Sample("PurchaseHistoryPopup",
           [] {
               // Find looks among the popups of the manager, so the history has to be opened
               // before it can be filled.
               ui::ShowPurchaseHistoryPopup();
               ui::PopupManager::Instance()->Find<PurchaseHistoryPopup>()->UpdateInfo(
                   {{"Card room cap", "12,000", "2026-11-30", "river@example.com", 2, 1},
                    {"Travel mug", "8,500", "2026-12-20", "river@example.com", 1, 2}});
           }),
};

}  // namespace
}  // namespace shop
