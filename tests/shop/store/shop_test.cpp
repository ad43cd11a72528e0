// The shop's lists, and buying with diamonds and gold through the whole client and the sandbox.
#include "ui/openers/shop.h"
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/lives.h"
#include "engine/content/terms.h"
#include "engine/store/preferences.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/store/goods.h"
#include "sandbox/shop/store/vip.h"
#include "shop/model/shop_lists.h"
#include "shop/model/vip_grades.h"
#include "shop/store/buying/purchase_popup_krv.h"
#include "shop/store/goods/buy.h"
#include "shop/store/goods/goods_list.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"

namespace shop {
namespace {

using namespace packets;
using Kind = _e_special_product_type;
using enum _e_currency;

// Dollar amounts are whole cents: 5 still fills two decimals, and the largest int32 gets through
// without overflow. PriceText picks the format by the tab, so 1'099 diamonds-tab cents read as
// $10.99, while a card deck's 1'500 is a plain count with a separator.
TEST(Prices, AreExact) {
    EXPECT_EQ(DollarText(499), "$4.99");
    EXPECT_EQ(DollarText(5), "$0.05");
    EXPECT_EQ(DollarText(123'405), "$1,234.05");
    EXPECT_EQ(DollarText(2'147'483'647), "$21,474,836.47");
    EXPECT_EQ(PriceText({.type = ShopTab::DIAMOND, ._price = 1'099}), "$10.99");
    EXPECT_EQ(PriceText({.type = ShopTab::CARDDECK, ._price = 1'500}), "1,500");
}

// Feeds replies straight into the ShopLists singleton, without a client. The world is a member, so
// it exists before the constructor's body deletes the stored offers; without that, what an earlier
// run remembered would decide what counts as seen.
class ShopListsTest : public testing::Test {
protected:
    ShopListsTest() { engine::StoredPreferences().Delete("specialshoplist"); }
    // The reply is taken by value and its type picks the overload of ShopLists::Set. A test can
    // therefore go on changing its own copy and set it again, as the offers test does with the
    // standings.
    template <class Reply>
    static void Set(Reply reply) {
        ShopLists::Instance()->Set(std::make_shared<const Reply>(std::move(reply)));
    }
    // Keeps the order in which Goods returns the items, so comparing the result checks both what
    // is listed and how it is sorted.
    static List<int32> Numbers(ShopTab tab) {
        List<int32> numbers;
        for (const Item& item : ShopLists::Instance()->Goods(tab)) numbers.push_back(item->_itemNum);
        return numbers;
    }

    engine::World world;
};

TEST_F(ShopListsTest, TheDearestComesFirst) {
    EXPECT_FALSE(ShopLists::Instance()->Knows(ShopTab::DIAMOND));
    P_Get_Shop_List_RES goods;
    // Products 2 and 4 both cost 500 and stay in the order of the reply, which gives 2, 4, 3, 1.
    for (const auto& [number, price] : {std::pair(1, 100), {2, 500}, {3, 300}, {4, 500}})
        goods.list_data_jewel.push_back({.product_num = number, .price = price});
    // The currency is compared before the price: the jewel rows come as 30, 10 and then the gold
    // rows as 500, 100, so the product for 10 jewels stands before the one for 500 gold.
    for (const auto& [number, currency, price] :
         {std::tuple(1, gold, 500), {2, jewel, 10}, {3, jewel, 30}, {4, gold, 100}})
        goods.list_data_time_chip.push_back(
            {.purchase_currency = currency, .price = price, .product_num = number});
    for (const int picture : {207, 209, 211}) goods.list_data_card.push_back({.image_index = picture});
    Set(goods);
    EXPECT_EQ(Numbers(ShopTab::DIAMOND), (List<int32>{2, 4, 3, 1}));
    EXPECT_EQ(Numbers(ShopTab::ITEM), (List<int32>{3, 2, 1, 4})) << "diamonds before gold";
    for (const Item& deck : ShopLists::Instance()->Goods(ShopTab::CARDDECK))
        EXPECT_EQ(deck->_isSpecial, deck->_imageIndex == 209);
    // The reply held no poker chips. An empty list that has arrived is known, which differs from
    // one still awaited.
    EXPECT_TRUE(ShopLists::Instance()->Knows(ShopTab::POKERCHIP));
    EXPECT_TRUE(Numbers(ShopTab::POKERCHIP).empty());
}

TEST_F(ShopListsTest, OffersStandInTheOrderOfTheirKinds) {
    P_Get_Shop_Special_List_RES offers;
    P_Get_Shop_Special_UserInfo_List_RES standings;
    int32 number = 0;
    // Numbered 1 to 7 from the left, since the loop raises the number before using it. Number 6
    // has no kind, and number 7 is switched off in the standings.
    const std::pair<Kind, int32> rows[] = {{Kind::sale_event, 999},   {Kind::daily_money, 1},
                                           {Kind::sale_event, 1'999}, {Kind::package_event, 1},
                                           {Kind::first_purchase, 1}, {Kind::none, 1},
                                           {Kind::allin_offer, 1}};
    for (const auto& [kind, price] : rows) {
        offers.list_data_special.push_back({.price = price, .product_type = kind, .product_num = ++number});
        standings.list_data_user_special.push_back({.product_num = number, .show_enable = number != 7});
    }
    standings.list_data_user_special.push_back({.product_num = 99, .show_enable = 1});  // not on sale
    Set(offers);
    EXPECT_TRUE(Numbers(ShopTab::SPECIAL).empty()) << "nobody knows yet what this player may see";
    Set(standings);
    // Package 4, first purchase 5, the sales 3 and 1 with the dearer first, then daily 2. Numbers
    // 6, 7 and 99 are left out: no kind, not enabled, and not among the offers.
    EXPECT_EQ(Numbers(ShopTab::SPECIAL), (List<int32>{4, 5, 3, 1, 2}));

    const auto shop = ShopLists::Instance();
    EXPECT_FALSE(shop->HasSeenOffers());
    shop->RememberSeenOffers();
    // What is remembered comes from the enabled standings and not from the visible goods: 6 and 99
    // are in it though the tab lists neither, and the disabled 7 is missing.
    EXPECT_EQ(engine::StoredPreferences().GetText("specialshoplist"), R"({"target":[1,2,3,4,5,6,99]})");
    EXPECT_FALSE(shop->HasOtherOffers());
    // Drops number 99. An offer that goes away makes the set differ from the remembered one, just
    // as a new offer would.
    standings.list_data_user_special.pop_back();
    Set(standings);
    EXPECT_TRUE(shop->HasOtherOffers());
    app::PlayerGone.Raise();
    EXPECT_FALSE(shop->HasOtherOffers()) << "another player";
}

TEST_F(ShopListsTest, VipGrades) {
    const auto data = app::DataManager::Instance();
    // A row holds the grade, the purchases it starts at, the purchases it ends at and the rewards.
    // Grade 2 has two rewards of the same currency twice over, so that the sums below have
    // something to add.
    data->Vip_level_info_list = {
        {1, 0, 1'000, {}},
        {2, 1'000, 5'000, {{gold, 500}, {gold, 200}, {coupon, 10, 2}, {coupon, 20, 1}}},
        {3, 5'000, 9'000, {}}};
    // The start belongs to the grade: 999 is still grade 1 and 1'000 is grade 2. Purchases beyond
    // the last row stay in the last grade, and negative ones fall to the first.
    const std::pair<int64, int32> grades[] = {{0, 1},     {999, 1},       {1'000, 2},
                                              {5'000, 3}, {1'000'000, 3}, {-1, 1}};
    for (const auto& [purchases, grade] : grades) EXPECT_EQ(GradeFor(purchases), grade) << purchases;
    // Gold adds up the amounts, 500 + 200. Coupons add up how many there are, 2 + 1, and not their
    // percentages. A grade without a row, such as 8, gives 0.
    EXPECT_EQ(MonthlyReward(2, gold), 700);
    EXPECT_EQ(MonthlyReward(2, coupon), 3);
    EXPECT_EQ(MonthlyReward(8, gold), 0);

    // A coupon with a use date is spent. Unused ones come first, the higher percentage ahead, so
    // the order is 3, 1, 2 even though the spent one has the highest percentage.
    data->Coupon_info_list = {{.no = 1, .percent_value = 10},
                              {.no = 2, .use_dt = "2026-01-01", .percent_value = 30},
                              {.no = 3, .percent_value = 20}};
    List<int64> order;
    for (const auto& coupon : AllCoupons()) order.push_back(coupon.no);
    EXPECT_EQ(order, (List<int64>{3, 1, 2}));
    EXPECT_EQ(UnusedCoupons().size(), 2u);

    app::PlayerGone.Raise();
    EXPECT_EQ(LastGrade(), 0);
    EXPECT_TRUE(AllCoupons().empty());
}

// --- Buying

class ShopTest : public harness::PlayTest {
protected:
    // Opens the shop and waits for two separate answers, the goods and the coupons, since tests
    // look up products right afterwards. An ASSERT that fails here leaves only this method; the
    // calling test runs on.
    void Enter() {
        EnterLobby();
        ui::ShowLobbyShopPopup(ShopTab::CARDDECK);
        ASSERT_TRUE(Until([] { return ShopLists::Instance()->Knows(ShopTab::ITEM); }));
        ASSERT_TRUE(Until([] { return !UnusedCoupons().empty(); }));
        Wait(1);  // once it has slid in, a full-screen popup closes all others
    }
    // Gives null for a number the tab doesn't list, so a caller that dereferences the result must
    // name a product on sale.
    static Item Find(ShopTab tab, int32 number) {
        for (const Item& item : ShopLists::Instance()->Goods(tab))
            if (item->_itemNum == number) return item;
        return nullptr;
    }
    static std::string Term(const char* term) { return engine::Terms::Text(term); }
    // Looks the term up again at each try, so the wait still works when the language changes in
    // between.
    bool Says(const char* term) {
        return Until([&] { return client::SeesText(Term(term)); }, 10);
    }
    // Asks the sandbox's player and not the client, so a difference of two readings is what was
    // really charged or credited.
    int64_t Has(_e_currency currency) { return Player().Has(currency).amount; }
    // The client shows what the server has.
    void ExpectBalances() {
        // The client may learn of a change a little later than the server makes it, hence the
        // polling for each currency.
        for (const _e_currency currency : {gold, jewel, poker_chip, time_chip})
            EXPECT_TRUE(Until([&] {
                return app::AccountManager::Instance()->GetCurrency(currency) == Has(currency);
            })) << ToText(currency);
    }
};

TEST_F(ShopTest, ACardDeckBringsItsGoldAndTheCouponsOnce) {
    Enter();
    const int64_t gold_before = Has(gold), diamonds = Has(jewel);
    AskToBuy(Find(ShopTab::CARDDECK, 201));  // 2M gold and 100,000 more, with 10%
    ASSERT_TRUE(Says("shop_vip_coupon"));
    Press("_buttonConfirm");
    ASSERT_TRUE(Says("shop_success_title"));
    // Gold is counted in hundredths: (2,000,000 + 100,000) x 1.10 = 2,310,000, times 100.
    EXPECT_EQ(Has(gold) - gold_before, 231'000'000);
    EXPECT_EQ(diamonds - Has(jewel), 300);
    ExpectBalances();
    EXPECT_TRUE(Until([] { return UnusedCoupons().size() == 1; }));
    // The success panel's button has the same name as the one that placed the order. This press
    // only closes the popup.
    Press("_buttonConfirm");
    EXPECT_TRUE(Until([] { return !ui::PopupManager::Instance()->Find<PurchasePopup_KRV>(); }));
}

// What the server refuses costs nothing, is never shown as a success, and can be tried again at once.
TEST_F(ShopTest, RefusalsAreTold) {
    Enter();
    const struct {
        ShopTab tab;
        int32 product;
        const char* order;
        int code;
        const char* says;
    } rows[] = {{ShopTab::CARDDECK, 205, "Card_Shop_Order", -9009, "vip_buy_error"},
                {ShopTab::ITEM, 403, "Time_Chip_Shop_Order", -9014, "chip_buy_limitover_main"},
                {ShopTab::POKERCHIP, 501, "Poker_Chip_Shop_Order", -9015, "poker_chip_vip_level"}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.order);
        const int64_t diamonds = Has(jewel);
        // The scripted refusal serves one order. The second attempt below needs no new scenario to
        // succeed.
        Scenario(fmt::format("reply {} code {}", row.order, row.code));
        AskToBuy(Find(row.tab, row.product));
        Press("_buttonConfirm");
        EXPECT_TRUE(Says(row.says));
        EXPECT_FALSE(client::SeesText(Term("shop_success_title")));
        EXPECT_EQ(Has(jewel), diamonds);
        Press("btn_single");
        EXPECT_TRUE(Until([] { return !ui::PopupManager::Instance()->Find<PurchasePopup_KRV>(); }));

        AskToBuy(Find(row.tab, row.product));
        Press("_buttonConfirm");
        EXPECT_TRUE(Says("shop_success_title"));
        // The three products have different prices, so the test asks only that something was
        // charged.
        EXPECT_LT(Has(jewel), diamonds);
        Press("_buttonConfirm");
        EXPECT_TRUE(Until([] { return !ui::PopupManager::Instance()->Find<PurchasePopup_KRV>(); }));
    }
    ExpectBalances();
}

// Other answers hide the waiting overlay. Even so nobody can order the same a second time.
TEST_F(ShopTest, ASlowAnswerIsWaitedFor) {
    Enter();
    const int64_t diamonds = Has(jewel);
    Scenario("reply Poker_Chip_Shop_Order late 6");
    AskToBuy(Find(ShopTab::POKERCHIP, 501));
    Press("_buttonConfirm");
    // Brings other answers while the order is still open. The wait of 4 ends before the order's
    // answer, due after 6, so the missing button shows that the popup is still waiting.
    ShopLists::Instance()->Ask();
    Wait(4);
    EXPECT_FALSE(Sees("_buttonConfirm"));
    ASSERT_TRUE(Says("shop_success_title"));
    // The price of one order; a second one would have made it 100.
    EXPECT_EQ(diamonds - Has(jewel), 50);
    ExpectBalances();
}

// The bag's path selects the older popup under the IngameShop type.
void OpenOlderShop() {
    studio::QNVariant bag;
    bag.AppendString("Object_path", "Shop/IngameShopPopup");
    ui::PopupManager::Instance()->OpenPopup(ui::PopupType::IngameShop, bag);
}

// The PC program goes on with a link on which an answer was lost.
class PcShopTest : public harness::PcPlayTest {};
TEST_F(PcShopTest, AnOrderWithoutAnAnswerIsNotMadeTwice) {
    EnterLobby();
    ui::ShowAskPokerChipPurchasePopup(PurchasePopup_KRV::E_POPUP_TYPE::ASK_POKERCHIP_PURCHASE, 501, 100, "",
                                      1);
    const int64_t diamonds = Player().Has(jewel).amount;
    Scenario("reply Poker_Chip_Shop_Order never");
    Press("_buttonConfirm");
    EXPECT_TRUE(Until([] { return client::SeesText(engine::Terms::Text("shop_order_unknown")); }, 12));
    EXPECT_TRUE(Until([] { return !ui::PopupManager::Instance()->Find<PurchasePopup_KRV>(); }, 2));
    // A lost answer doesn't tell whether the order was carried out, so both an unchanged and a
    // lower balance are right. What matters is that client and server agree in the end.
    EXPECT_LE(Player().Has(jewel).amount, diamonds);
    EXPECT_TRUE(Until([&] { return BalanceDifference().empty(); }, 5)) << BalanceDifference();
}

// The answer to the first order comes while the second one is waited for, of another product or the same.
TEST_F(PcShopTest, ALateAnswerIsNotTakenForTheNextOrders) {
    EnterLobby();
    // Sets the fate of the reply before pressing, because the scenario must be in place when the
    // order goes out.
    const auto order = [this](int product, const char* fate) {
        ui::ShowAskPokerChipPurchasePopup(PurchasePopup_KRV::E_POPUP_TYPE::ASK_POKERCHIP_PURCHASE, product,
                                          100, "", 1);
        Scenario(std::string("reply Poker_Chip_Shop_Order ") + fate);
        Press("_buttonConfirm");
    };
    const auto says = [this](const char* term, double patience) {
        return Until([&] { return client::SeesText(engine::Terms::Text(term)); }, patience);
    };
    for (const int second : {502, 501}) {
        SCOPED_TRACE(second);
        // The client gives up within 12, so this success arrives only while the second order is
        // open.
        order(501, "late 14");
        EXPECT_TRUE(says("shop_order_unknown", 12));
        Do("press btn_single\nwait 1");
        // The doubled braces become single ones, as in {"product_num": 502}. The second order is
        // refused, so a success on the screen could only come from the first order's answer.
        order(second, fmt::format(R"(late 3 code -9015 {{"product_num": {}}})", second).c_str());
        EXPECT_FALSE(says("shop_success_title", 5));
        EXPECT_TRUE(says("poker_chip_vip_level", 5));
        EXPECT_TRUE(Until([&] { return BalanceDifference().empty(); }, 5)) << BalanceDifference();
        Do("press btn_single\nwait 1");
    }
}

TEST_F(PcShopTest, AWiderWindowHasMoreOffersSideBySide) {
    EnterLobby();
    Press("_btnShop");
    Wait(1);
    // Counts the shown tiles at the same height as the first one, which is the number of columns.
    // At least one tile must be shown, or at(0) throws.
    const auto side_by_side = [this] {
        const auto offers = Client().FindFirst<TileGrid>()->ShownRows();
        const auto height = [](const auto& shown) { return shown.row->Place().position.y; };
        return std::ranges::count(offers, height(offers.at(0)), height);
    };
    EXPECT_EQ(side_by_side(), 2);
    pc::MadeUpDesktop& desktop = Windows().desktop;
    desktop.Move(desktop.WindowOf(getpid()), pc::RECT::At({}, {1900, 1060}));
    Wait(1);
    EXPECT_EQ(side_by_side(), 3);
    Shot("wide-offers");
    Press("tabCardDeck");
    Wait(1);
    Shot("wide-decks");
}

// The shop's page is open already, on another tab.
TEST_F(PcShopTest, WhoCantPayIsShownTheWay) {
    EnterLobby();
    Press("_btnShop");
    Press("tabPokerChip");
    // Changes the client's balance alone; the sandbox still has the diamonds. So it is the client
    // that turns the player away and leads to the dollar prices.
    app::AccountManager::Instance()->SetCurrency(jewel, 0);
    Press("_buttonBuy");
    Press("btn_DualType_Right");
    EXPECT_TRUE(Until([] { return client::SeesText("$99.99"); }, 5));
}

TEST_F(ShopTest, WhoCantPayIsShownTheWay) {
    Enter();
    const auto account = app::AccountManager::Instance();
    // One diamond short of deck 205's price. Both balances are then raised by one to show that
    // having exactly the price is enough.
    account->SetCurrency(jewel, 59);
    account->SetCurrency(gold, 1'999'999);  // a hundredth short of 20,000
    EXPECT_FALSE(CanPay(*Find(ShopTab::CARDDECK, 205)));
    EXPECT_FALSE(CanPay(*Find(ShopTab::ITEM, 401)));
    account->SetCurrency(jewel, 60);
    account->SetCurrency(gold, 2'000'000);
    EXPECT_TRUE(CanPay(*Find(ShopTab::CARDDECK, 205)));
    EXPECT_TRUE(CanPay(*Find(ShopTab::ITEM, 401)));

    account->SetCurrency(jewel, 0);
    AskToBuy(Find(ShopTab::CARDDECK, 205));
    ASSERT_TRUE(Says("shop_diamond_fail"));
    Press("btn_DualType_Right");
    EXPECT_TRUE(Says("shop_web_shop")) << "the page with the diamonds";
    // The way leads to the shop's own page, and the in-game popup must not have been opened for
    // it.
    EXPECT_EQ(ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::IngameShop).Get(), nullptr);
}

TEST_F(ShopTest, ATableOffersTheLargestPacksOfTimeChips) {
    EnterLobby();
    const int64_t chips = Has(time_chip);
    ui::ShowIngameBuyTimeChipPopup();
    // Both packs must be visible at the same moment. The gold button then brings 20 chips, not the
    // 30 of the other text.
    ASSERT_TRUE(Until([] { return client::SeesText("75,000") && client::SeesText("30 time chips"); }));
    Press("_btn_BuyGold");
    ASSERT_TRUE(Says("timechip_coin_desc"));
    Press("_buttonConfirm");
    ASSERT_TRUE(Says("shop_time_arrived"));
    EXPECT_EQ(Has(time_chip) - chips, 20);
    ExpectBalances();
}

// Two classes serve the purchase popup, and number their panels differently.
TEST_F(ShopTest, EachPanelIsOfItsOwnPopup) {
    Enter();
    const auto popups = ui::PopupManager::Instance();
    ui::ShowPurchasePopup(PurchasePopup_KRV::E_POPUP_TYPE::DIAMOND_PURCHASE_FAIL);
    EXPECT_TRUE(Says("shop_diamond_fail"));
    Do("language KO");
    EXPECT_TRUE(Says("shop_diamond_fail")) << "it follows the language";
    Do("language EN");
    popups->ClosePopup(ui::PopupType::Purchase);
    // Both classes open under the same popup type, so the first must be gone before the other is
    // asked for.
    ASSERT_TRUE(Until([&] { return !popups->GetInstantiatePopup(ui::PopupType::Purchase); }));

    const int64_t gold_before = Has(gold);
    const auto ask = [] {
        ui::ShowAskGoldPurchasePopup(ui::enums::PurchasePopup::E_POPUP_TYPE::ASK_GOLD_PURCHASE, 1, 100,
                                     50'000'000);
    };
    Scenario("reply Gold_Shop code -9002");
    ask();
    Press("_buttonConfirm");
    EXPECT_TRUE(Says("shop_fail_msg2"));
    EXPECT_EQ(Has(gold), gold_before);
    popups->ClosePopup(ui::PopupType::Purchase);
    ASSERT_TRUE(Until([&] { return !popups->GetInstantiatePopup(ui::PopupType::Purchase); }));
    ask();
    Press("_buttonConfirm");
    EXPECT_TRUE(Says("sop_end_coin"));
    // Measured from before the refused order, so it also proves that the refusal credited nothing.
    EXPECT_EQ(Has(gold) - gold_before, 50'000'000);
    ExpectBalances();
}

TEST_F(PcShopTest, TheOlderShopSellsDiamondsOnTheWebAlone) {
    EnterLobby();
    // A stored offer at 199 cents would read $1.99. The web shop's text is awaited first, so that
    // the check for the missing price looks at a popup already filled.
    engine::StoredPreferences().SetText("DiaShop_info_kr", R"([{"price": 199, "qt": 60, "id": "e"}])");
    OpenOlderShop();
    EXPECT_TRUE(Until([] { return client::SeesText(engine::Terms::Text("shop_web_shop")); }, 5));
    EXPECT_FALSE(client::SeesText("$1.99"));
}

TEST_F(ShopTest, TheOlderShopTurnsDiamondsIntoGold) {
    Enter();
    engine::StoredPreferences().SetText("GoldShop_info_kr", R"([{"price": 7, "qt": 50000000, "num": 2},
                                {"price": 100, "qt": 50000000, "num": 1, "vt": 1}])");
    OpenOlderShop();
    Press("_goGoldButton");
    Wait(1);
    const int64_t gold_before = Has(gold);
    // The path singles out one buy button among those of the same name.
    Press("_goGoldPanel/_bestItem/_buttonBuy");
    Press("_buttonConfirm");
    EXPECT_TRUE(Says("sop_end_coin"));
    EXPECT_EQ(Has(gold) - gold_before, 50'000'000);
    ExpectBalances();
}

// What is sent by mail asks for an address, and shows it again before it is ordered.
TEST_F(ShopTest, RewardPointsBuyThingsAndDiamonds) {
    Enter();
    // The price is in hundredths, so 850'000 is shown as 8,500. The kind decides the course:
    // merchandise goes through the address panels, diamonds are ordered with the first
    // confirmation.
    const auto ask = [](_e_currency kind) {
        ui::ShowAskRPPurchasePopup(ui::enums::PurchasePopup::E_POPUP_TYPE::ASK_RP_PURCHASE, 1, 850'000,
                                   "1^Travel mug", "1^With a lid", int32(kind), 50);
    };
    ask(merchandise);
    ASSERT_TRUE(Until([] { return client::SeesText("8,500"); }));
    Press("_buttonConfirm");
    Do("press _inputEmail\ntype river@example.com\npress _buttonConfirm");
    ASSERT_TRUE(Says("shop_email_msg2"));
    Press("_buttonConfirm");
    ASSERT_TRUE(Says("shop_success_title"));
    EXPECT_TRUE(client::SeesText("river@example.com"));
    Press("_buttonConfirm");

    const int64_t diamonds = Has(jewel);
    ask(jewel);
    Press("_buttonConfirm");
    ASSERT_TRUE(Says("shop_success_title"));
    EXPECT_EQ(Has(jewel) - diamonds, 50);
    Press("_buttonConfirm");
    ask(jewel);  // for which there aren't enough points now
    Press("_buttonConfirm");
    EXPECT_TRUE(Says("shop_fail_msg2"));
    ExpectBalances();
}

}  // namespace
}  // namespace shop
