// Special offers: what is said of them, and when they are made.
#include "sandbox/shop/purchase/offers.h"

#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "sandbox/shop/purchase/money_goods.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "shop/model/shop_lists.h"
#include "shop/offers/special_offer_popup.h"
#include "shop/purchase/offer_texts.h"
#include "tests/harness/play_test.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_manager.h"

namespace shop {
namespace {

using Kind = packets::_e_special_product_type;

class OfferTest : public harness::PlayTest {
protected:
    // The client enters the lobby, where these greet.
    void EnterWith(std::initializer_list<const char*> offers) {
        EnterLobby();
        // An offer scripted "on entry" comes when the lobby is entered the next time, hence the
        // restart after all of them are set up.
        for (const char* offer : offers) Scenario(std::string("offer ") + offer + " on entry");
        Restart();
    }
    // The name of the offer that is shown; empty when none comes.
    std::string Greeting(double patience = 20) {
        // Waits for an offer of either popup class, then tells which one it is by the words on the
        // screen. "other" means that a popup is open with none of the three texts, so an
        // unexpected offer isn't mistaken for none.
        Until([] { return Shown() != nullptr; }, patience);
        Wait(0.5);  // it fades in
        return Shown() ? client::SeesText("Starter pack")   ? "starter"
                         : client::SeesText("Daily gold")   ? "daily"
                         : client::SeesText("All-in guard") ? "guard"
                                                            : "other"
                       : "";
    }
    void Close() {
        Press("_closeButton");
        // Waits until the popup has gone, or the next Greeting could find the same one again.
        Until([] { return !Shown(); }, 5);
    }
    // Offers come in two popup classes, and the tests treat them alike through their common base.
    // Null when neither is open.
    static ui::InstantiatePopup* Shown() {
        const auto popups = ui::PopupManager::Instance();
        if (const auto offer = popups->Find<SpecialOfferPopup>()) return offer.Get();
        return popups->Find<SharkRoadOfferPopup>().Get();
    }
};

TEST_F(OfferTest, OneAfterTheOtherUntilTheLobbyIsFree) {
    EnterWith({"starter_1", "daily_money", "allin_guard"});
    // They must come in the order in which they were set up, each only after the one before has
    // been closed.
    for (const char* expected : {"starter", "daily", "guard"}) {
        EXPECT_EQ(Greeting(), expected);
        Close();
    }
    EXPECT_TRUE(Until([] { return app::DataManager::Instance()->_lobbyPopupInfoList.empty(); }, 10));
    // The list of waiting popups is empty by now, so a short patience is enough to see that
    // nothing follows.
    EXPECT_EQ(Greeting(3), "");
}

TEST_F(OfferTest, OneThatThePlayerHidesMakesWayForTheNext) {
    EnterWith({"starter_1", "daily_money"});
    EXPECT_EQ(Greeting(), "starter");
    // The check button marks the offer as one to hide, and closing completes it. After the restart
    // the starter pack is still set up for the entry, so "daily" coming first shows that the
    // hiding was remembered.
    Press("_checkButton");
    Close();
    Restart();
    EXPECT_EQ(Greeting(), "daily");
    Close();
    EXPECT_TRUE(Until([] { return app::DataManager::Instance()->_lobbyPopupInfoList.empty(); }, 10));
}

TEST_F(OfferTest, OffersOnTheRoadWaitForEachOther) {
    EnterLobby();
    // Both are made in one go. Each is known by its own title, and the second is looked for after
    // the first has been closed.
    Scenario("offer shark_daily\noffer shark_diamonds");
    EXPECT_TRUE(Until([] { return client::SeesText("Beginners' allowance"); }, 5));
    Close();
    EXPECT_TRUE(Until([] { return client::SeesText("Beginners' diamonds"); }, 5));
}

TEST_F(OfferTest, OneThatRunsOutWhileThePlayerThinksItOverSaysSo) {
    EnterLobby();
    const auto* offer = ShopLists::Instance()->GetOfferItemInfo("shark_diamonds");
    // The shop's list arrives from the server, so the offer may be missing. The test stops here
    // and doesn't read through a null pointer.
    ASSERT_TRUE(offer);
    // Opened directly, with an end 4 seconds from now written as UTC text. The buy button is
    // pressed in time, the 5 seconds after it carry the player past the end, and only then is the
    // purchase confirmed.
    ui::ShowSharkRoadOfferPopup(
        offer->product_num,
        engine::DateText(app::GetCurrentUTCTime() + std::chrono::seconds(4), "yyyy-MM-dd HH:mm:ss"));
    Press("_buyButton");
    Wait(5);
    Scenario("reply Special_Shop_Check_Purchase {\"status\": 1}");
    Press("_buttonConfirm");
    Do("expect text This offer has ended.\npress btn_single\nexpect no widget _buttonConfirm");
}

TEST_F(OfferTest, ItsTicketLiesInTheTicketBox) {
    EnterLobby();
    // The delivery is called on the server's side directly, with no payment before it. It must put
    // exactly one ticket into the box.
    sandbox::DeliverOffer(Player(), *sandbox::FindOffer(Sandbox(), "series_sale"));
    EXPECT_EQ(sandbox::TicketsHeld(Player(), sandbox::kMajorTicket), 1);
}

// What the list says of the player is older than an offer that has just been made.
TEST_F(OfferTest, AnOfferThatIsMadeAgainCanBeBought) {
    EnterLobby();
    auto standings = std::make_shared<packets::P_Get_Shop_Special_UserInfo_List_RES>();
    const auto* offer = ShopLists::Instance()->GetOfferItemInfo("shark_diamonds");
    // Asked again and again, because the list may not be there right after the entry. The lambda
    // stores the pointer and ends the wait once it isn't null.
    ASSERT_TRUE(Until([&] { return offer = ShopLists::Instance()->GetOfferItemInfo("shark_diamonds"); }, 20));
    standings->list_data_user_special.push_back({.product_num = offer->product_num, .buy_enable = 0});
    // Puts in the list an answer that says the player can't buy the offer. The offer made
    // afterwards is newer, so its buy button must show all the same.
    ShopLists::Instance()->Set(standings);
    Scenario("offer shark_diamonds");
    EXPECT_TRUE(Until([&] { return Sees("_buyButton"); }, 10));
}

TEST_F(OfferTest, AnOfferWhoseTimeHasPassedIsntShown) {
    EnterLobby();
    Wait(5);
    const auto* offer = ShopLists::Instance()->GetOfferItemInfo("shark_diamonds");
    ASSERT_TRUE(offer);
    // The offer itself is in the list, so only the end time, long past, can keep the popup away.
    ui::ShowSharkRoadOfferPopup(offer->product_num, "2020-01-01 00:00:00");
    Wait(1);
    EXPECT_FALSE(Shown());
}

TEST(OfferTexts, SayWhatThereIs) {
    engine::World world;
    engine::Terms::SetLanguage("EN");
    // The amounts of an offer are in hundredths: 100'000'000 is written as 1M, and the 3 * kGold
    // below as 3M.
    constexpr int64_t kGold = 100'000'000;  // a million
    ListItemInfo offer{.type = ShopTab::SPECIAL};
    offer._quantity = 3 * kGold;
    offer._bonus = 2 * kGold;
    offer._special_card_validity = 7;
    offer._special_buy_limit = 3;
    offer._special_buy_count = 1;
    offer._special_benefit_day = 30;
    offer._special_free_gold = kGold;
    offer._special_free_limit = 5;
    offer._special_jewel_quantity = 500;
    struct Row {
        Kind kind;
        int order, tickets;
        const char *gold, *bonus, *reward;
    };
    // All rows share the amounts above, so the texts can be worked out. Gold and bonus make 3M +
    // 2M = 5M in the reward; the daily one gives 3M on 30 days, 90M in all; the guard puts the 1M
    // it pays back, 5 times, in the first line and the 3M in the second. Where there are tickets,
    // they take the place of the bonus in its line, and the bonus is then found only in the
    // reward.
    const Row rows[] = {{Kind::first_purchase, 1, 0, "3M gold + card deck for 7 days", "+2M gold",
                         "Card deck for 7 days + 5M gold"},
                        {Kind::sale_event, 1, 2, "3M gold + card deck for 7 days", "+ Sunday x2",
                         "Card deck for 7 days + 5M gold + Sunday x2"},
                        {Kind::package_event, 1, 1, "3M gold + card deck for 7 days", "+ Sunday x1",
                         "5M gold + card deck for 7 days + Sunday x1"},
                        {Kind::allin_guard, 1, 0, "1M gold back, 5 times + card deck for 7 days", "+3M gold",
                         "Card deck for 7 days + 5M gold + all-in guard"},
                        {Kind::premium_daily_reward, 1, 0, "3M gold a day for 30 days + card deck for 7 days",
                         "90M gold in all", "Card deck for 7 days + 5M gold"},
                        {Kind::shark_road_mission, 2, 0, "", "500 diamonds", "500 diamonds"}};
    for (const Row& row : rows) {
        SCOPED_TRACE(packets::ToText(row.kind));
        offer._special_product_type = row.kind;
        offer._special_type_order = uint8_t(row.order);
        offer._special_ticket_quantity = row.tickets;
        // Names are listed by the number of the language. English takes the one under 1, hence
        // "Sunday" in the rows.
        offer._special_ticket_name = "1^Sunday|4^일요일";
        EXPECT_EQ(LinesOf(offer).gold, row.gold);
        EXPECT_EQ(LinesOf(offer).bonus, row.bonus);
        EXPECT_EQ(OfferReward(offer), row.reward);
        EXPECT_FALSE(LookOf(offer).picture.Empty());
    }
}

TEST(OfferTexts, TheLargestAmountsHaveOneUnit) {
    engine::World world;
    engine::Terms::SetLanguage("KO");
    // Amounts here are whole coins, and they are cut, not rounded, to one decimal, with a zero
    // left out. 10'999 is 1.0999 of its unit and becomes 1, 11'000 becomes 1.1, and 109'999'999
    // stays at 1 though it is almost 1.1. Below 10'000 there is no unit at all. The last row is
    // the largest number the type can hold.
    for (const auto& [coins, text] :
         std::vector<std::pair<int64_t, const char*>>{{0, "0"},
                                                      {9'999, "9999"},
                                                      {10'999, "1만"},
                                                      {11'000, "1.1만"},
                                                      {12'345'678, "1234.5만"},
                                                      {109'999'999, "1억"},
                                                      {2'500'000'000, "25억"},
                                                      {1'234'567'890'000, "1.2조"},
                                                      {std::numeric_limits<int64_t>::max(), "922.3경"}})
        EXPECT_EQ(GetMoneyString(coins), text);
    ListItemInfo offer{.type = ShopTab::SPECIAL};
    offer._special_product_type = Kind::allin_offer;
    offer._special_type_order = 5;
    // In hundredths again, so 1'234'567'890 coins. Korean counts these in units of a hundred
    // million, which gives 12.3, and English in billions, which gives 1.2.
    offer._quantity = 123'456'789'000;
    EXPECT_THAT(LinesOf(offer).gold, testing::HasSubstr("12.3억"));
    engine::Terms::SetLanguage("EN");
    EXPECT_THAT(LinesOf(offer).gold, testing::HasSubstr("1.2B"));
}

}  // namespace
}  // namespace shop
