// Buying for money, through the whole client and the sandbox's payment service.
#include "app/account/account_manager.h"
#include "engine/content/terms.h"
#include "engine/platform/scripted.h"
#include "net/session/network_manager.h"
#include "platform_sdk/core/ov_utils.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/offers.h"
#include "sandbox/shop/purchase/payments.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/iap_manager.h"
#include "tests/harness/browser.h"
#include "tests/harness/play_test.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

constexpr auto kJewel = packets::_e_currency::jewel;
// One delivery of kProduct must add exactly kDiamonds. Check counts deliveries in multiples of it.
constexpr int kDiamonds = 160, kPrice = 499;
constexpr const char* kProduct = "diamonds_160";

// What goes wrong, in lines of a tour, and what the player presses to pay or not to.
struct Fault {
    // Becomes the name of the test through name_of, so it has to be unique within its table and
    // made of letters, digits or underscores.
    const char* name;
    const char* before;
    // Empty presses nothing, which counts as not paid.
    const char* press = "pay";
    const char* after = "wait 1";
    // The key of a text the player must see. When it is set, Check takes nothing as paid, even if
    // "pay" was pressed, as in NoReceipt.
    const char* told = nullptr;  // when nothing was charged
};
constexpr const char* kRestart = "\nrestart\n";

// On the web shop's page.
const Fault kWebFaults[] = {
    {"None", "wait 0"},
    {"ProductsFail", "sandbox web PRODUCTS status 500", "", "wait 1", "shop_store_missing"},
    {"ProductsAreNonsense", "sandbox web PRODUCTS body <html>", "", "wait 1", "shop_store_missing"},
    {"ProductsNeverCome", "sandbox web PRODUCTS late 90", "", "wait 60", "shop_store_missing"},
    {"Declined", "wait 0", "decline", "wait 1", "shop_payment_failed"},
    {"Cancelled", "wait 0", "cancel", "wait 1", "shop_payment_cancelled"},
    {"EndedOnThePage", "wait 0", "", kRestart},
    {"EndedAfterPaying", "wait 0", "pay", kRestart},
    {"ReportRefused", "sandbox reply Jewel_Shop_Solvane code -2001"},
    {"ReportUnanswered", "sandbox reply Jewel_Shop_Solvane never"},
    {"ReportLate", "sandbox reply Jewel_Shop_Solvane late 20"},
    {"LinkCutAtTheReport", "sandbox when Jewel_Shop_Solvane drop links"},
    {"EndedAtTheReport", "sandbox reply Jewel_Shop_Solvane never", "pay", "wait 0.1\nrestart\n"},
    {"ListFails", "sandbox web UNDELIVERED status 500\nsandbox when Jewel_Shop_Solvane drop links"},
    {"ListIsNonsense", "sandbox web UNDELIVERED body 7\nsandbox reply Jewel_Shop_Solvane code -2001"},
    {"ListNeverComes", "sandbox web UNDELIVERED late 90\nsandbox reply Jewel_Shop_Solvane code -2001"},
};

// In a phone's store, for which a box of the client stands in.
const Fault kPhoneFaults[] = {
    {"None", "wait 0"},
    {"Cancelled", "wait 0", "cancel", "wait 1", "shop_payment_cancelled"},
    {"NoReceipt", "sandbox web /standin/store status 500", "pay", "wait 1", "shop_payment_failed"},
    {"EndedAfterPaying", "sandbox web RECEIPT late 90", "pay", "wait 1\nrestart\n"},
    {"CheckFails", "sandbox web RECEIPT status 500 body {}"},
    {"CheckIsNonsense", "sandbox web RECEIPT body <html>"},
    {"CheckNeverComes", "sandbox web RECEIPT late 90"},
    {"ReportRefused", "sandbox reply Jewel_Shop_Solvane code -2001"},
    {"ReportUnanswered", "sandbox reply Jewel_Shop_Solvane never"},
    {"LinkCutAtTheReport", "sandbox when Jewel_Shop_Solvane drop links"},
    {"EndedAtTheReport", "sandbox reply Jewel_Shop_Solvane never", "pay", "wait 0.1\nrestart\n"},
};

class PurchaseTest : public harness::PlayTest, public testing::WithParamInterface<Fault> {
protected:
    // What is paid is there after the next start, once; or the player hears that nothing was charged. Then
    // buying works again.
    void Check(const Fault& fault) {
        EnterLobby();
        OpenBrowser();
        // The mark from which everything bought is counted, by the server's account. It isn't
        // moved later, so the second purchase adds to the first.
        before_ = Player().Has(kJewel).amount;
        Do(WithPaths(fault.before));
        // By the time the fault is set, the client may have its list of products already. Changing
        // to the market it is in makes it ask again, and the purchase is passed along to follow
        // that. Other faults strike later, so there the purchase starts at once.
        if (std::string_view(fault.before).find("PRODUCTS") != std::string_view::npos)
            IAPManager::Instance()->ChangeMarket(IAPManager::SoldBy(), Buy);
        else
            Buy();
        Answer(fault.press);
        Do(fault.after);
        if (fault.told)
            EXPECT_TRUE(Until([&] { return client::SeesText(engine::Terms::Text(fault.told)); }, 15))
                << fault.told;
        Wait(20);

        // Whatever went wrong, one restart and some time in the lobby must settle it.
        Restart();
        EnterLobby();
        Wait(40);
        // 1 or 0, used as a factor. After a payment the player must have 160 more, and otherwise
        // none; 320 would mean that one payment was delivered twice.
        const int paid = fault.press == std::string_view("pay") && !fault.told;
        EXPECT_EQ(Bought(), paid * kDiamonds);
        // The client's own balance must have risen by as much as the server's account.
        EXPECT_EQ(app::AccountManager::Instance()->GetCurrency(kJewel) - before_, Bought())
            << "on the screen";
        // No order may be left open either, or it would be brought again at some later start.
        EXPECT_EQ(sandbox::Payments::Of(Sandbox()).Undelivered(Player().number).size(), 0u);

        Buy();
        Answer("pay");
        // A new purchase adds one more delivery: 320 in all if the first was paid, 160 if not. The
        // comparison is exact, so a late second copy of the first doesn't pass.
        EXPECT_TRUE(Until([&] { return Bought() == (paid + 1) * kDiamonds; }, 20));
    }

    // Replaces the words PRODUCTS, RECEIPT and UNDELIVERED by the paths of the services, the first
    // place of each. The last two contain the player's number, so this can only be called after
    // the login. "sandbox web UNDELIVERED late 90" thus delays the list of this one player.
    std::string WithPaths(std::string lines) {
        const std::string& title = orvane::OVUtils::OrvaneSettings().TitleId;
        const std::string player = fmt::format("{}/SB{}", title, Player().number);
        const std::pair<std::string, std::string> paths[] = {
            {"PRODUCTS", "/solvane/Xsolla/" + title + "/products"},
            {"RECEIPT", "/solvane/Google/" + player + "/receipt"},
            {"UNDELIVERED", "/solvane/" + player + "/payment"}};
        for (const auto& [name, path] : paths)
            if (const size_t at = lines.find(name); at != lines.npos) lines.replace(at, name.size(), path);
        return lines;
    }
    // Static and without parameters, so that it can be handed to ChangeMarket as the step to
    // follow.
    static void Buy() { IAPManager::Instance()->Purchase(kProduct, kPrice, "diamonds"); }

    // On a page that the client hasn't seen.
    void PayElsewhere(const char* product = kProduct) {
        // Opens an order at the sandbox and marks it as paid. The client isn't told, so it has to
        // find the order by asking for what is undelivered.
        auto& payments = sandbox::Payments::Of(Sandbox());
        payments.Open(Sandbox(), Player().number, product)->state = sandbox::Payments::Order::State::paid;
    }
    bool SeesSuccess(double patience) {
        return Until([] { return client::SeesText(engine::Terms::Text("shop_success_title")); }, patience);
    }

private:
    // A phone's store is a box in the client with two buttons, and whatever isn't "pay" presses
    // the left one. The web shop is a page in the browser, where the button is found by its id
    // once the page is there. If no page comes, only this function ends, and Check goes on to its
    // own checks.
    void Answer(const std::string& button) {
        if (button.empty()) return;
        if (IAPManager::SoldBy() == packets::_e_platform::android)
            return Press(button == "pay" ? "btn_DualType_Right" : "btn_DualType_Left");
        ASSERT_TRUE(Until([&] { return OpenBrowser().Shows("id=\"" + button + "\""); }, 20)) << "no page";
        OpenBrowser().Follow(button);
    }
    int64_t Bought() { return Player().Has(kJewel).amount - before_; }
    int64_t before_ = 0;
};

class WebShopTest : public PurchaseTest {};
TEST_P(WebShopTest, NothingPaidIsLostAndNothingComesTwice) { Check(GetParam()); }

class PhoneStoreTest : public PurchaseTest {
protected:
    // The market is kept outside the test object. It is set before the lobby is entered and put
    // back in the destructor, or the tests that run after this one would start in the phone's
    // store.
    PhoneStoreTest() { IAPManager::SoldBy() = packets::_e_platform::android; }
    ~PhoneStoreTest() override { IAPManager::SoldBy() = packets::_e_platform::android_apk; }
};
TEST_P(PhoneStoreTest, NothingPaidIsLostAndNothingComesTwice) { Check(GetParam()); }

// The store goes on from one player to the next, but what somebody has paid is only his.
class SignInTest : public PurchaseTest {
protected:
    // The account of a guest belongs to the device.
    void SignInAgain(const std::string& device) {
        // The id is set before the logout, so the next login uses it. The same id brings the same
        // guest back, and a new one makes another player.
        dynamic_cast<engine::ScriptedDevice&>(engine::Platform<engine::Device>()).facts.device_id = device;
        session::NetworkManager::Instance()->Logout(true);
        Wait(1);
        EnterLobby();
    }
};

TEST_F(SignInTest, BringsWhatWasPaidEvenIfNothingCanBeBought) {
    EnterLobby();
    PayElsewhere();
    // Without a list of products the store can't start. What was paid must come even so, since
    // delivering doesn't depend on selling.
    Do(WithPaths("sandbox web PRODUCTS status 500"));
    Restart();
    EnterLobby();
    EXPECT_TRUE(SeesSuccess(30));
}

TEST_F(SignInTest, WhoHasPaidHearsOnceThatTheGoodsComeLate) {
    EnterLobby();
    // Gives the client time for its own look at the entry. The payment made afterwards is then
    // news to it, until GetRemainTransactions asks again.
    Wait(20);
    PayElsewhere();
    // "always" refuses every report until "normal" below, whereas a script without it is used up
    // by one reply. The retries in between therefore fail too, and they may not show the message a
    // second time.
    Do("sandbox reply Jewel_Shop_Solvane always code -9001");
    IAPManager::Instance()->GetRemainTransactions();
    const auto told = [] { return client::SeesText(engine::Terms::Text("shop_paid_undelivered")); };
    EXPECT_TRUE(Until(told, 10));
    Press("btn_single");
    Wait(30);
    EXPECT_FALSE(told());
    Do("sandbox reply Jewel_Shop_Solvane normal");
    // The patience is long because nothing is pressed here: the client has to try again by itself.
    EXPECT_TRUE(SeesSuccess(100)) << "it is tried again";
}

// His network was gone when he had paid, and the price is still there to be pressed.
TEST_F(SignInTest, WhatIsPaidForAndOnItsWayCantBeBoughtAgain) {
    EnterLobby();
    OpenBrowser();
    Wait(20);
    PayElsewhere();
    // Only the first report stays unanswered. The goods are still on their way when the player
    // presses the price, and a later report can bring them.
    Do("sandbox reply Jewel_Shop_Solvane never");
    IAPManager::Instance()->GetRemainTransactions();
    Wait(12);  // the report is no longer waited for
    Buy();
    EXPECT_TRUE(Until([] { return client::SeesText(engine::Terms::Text("krv_goods_remain")); }, 1));
    // Told that his goods are still to come, the player must not get a page to pay on as well.
    EXPECT_FALSE(Until([&] { return OpenBrowser().Shows("id=\"pay\""); }, 1)) << "he would pay twice";
    EXPECT_TRUE(SeesSuccess(70));
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::Purchase);
    Wait(1);
    // The same product again, but nothing is on its way any more, so a page must open.
    Buy();
    EXPECT_TRUE(Until([&] { return OpenBrowser().Shows("id=\"pay\""); }, 20)) << "now it is another one";
}

TEST_F(SignInTest, SoDoesComingBackFromAPageThatLostTheWay) {
    EnterLobby();
    OpenBrowser();
    Wait(20);
    Buy();
    ASSERT_TRUE(Until([&] { return OpenBrowser().Shows("id=\"pay\""); }, 20));
    PayElsewhere();
    // Leaving the client and coming back must make it look for paid orders at once. The patience
    // of 5 seconds is short so that a later look of its own isn't taken for it.
    Do("pause\nwait 1\nresume");
    EXPECT_TRUE(SeesSuccess(5));
}

TEST_F(SignInTest, BringsWhatThisPlayerHasPaid) {
    const std::string device = engine::Platform<engine::Device>().Facts().device_id;
    EnterLobby();
    Wait(20);  // the client has found nothing
    PayElsewhere();
    // With the same device the same player comes back, and what he paid must find him after the
    // new login.
    SignInAgain(device);
    EXPECT_TRUE(SeesSuccess(30));
    Press("_buttonConfirm");

    const int64_t first = Player().number;
    PayElsewhere();
    Do("sandbox reply Jewel_Shop_Solvane never");
    Buy();  // nothing comes of it, so the client looks again, and reports the order
    Wait(5);
    // The first player's report is still without an answer when another one signs in. His goods
    // may not be announced to the newcomer, and the long patience leaves room for late retries.
    SignInAgain("another");
    ASSERT_NE(Player().number, first);
    EXPECT_FALSE(SeesSuccess(100));
}

// The next one may still be reading the terms, with the link already his.
TEST_F(SignInTest, ReportsNothingMoreOnceThePlayerHasGone) {
    EnterLobby();
    Wait(20);
    PayElsewhere();
    PayElsewhere();
    Do("sandbox reply Jewel_Shop_Solvane never");
    IAPManager::Instance()->GetRemainTransactions();
    Wait(5);
    // Called between the two reports: the first has gone out and waits for its answer, the second
    // hasn't been sent.
    IAPManager::Instance()->GetObject().Get<Deliveries>()->Forget();
    Wait(5);
    // One of the two is left. The first reached the server though its answer was held back, and
    // the second must not follow it once the player is forgotten.
    EXPECT_EQ(sandbox::Payments::Of(Sandbox()).Undelivered(Player().number).size(), 1u);
}

// Of the many ids, this one has the mark of a phone's store in it.
TEST_F(SignInTest, BringsGoodsWhoseIdSoundsLikeAnotherStores) {
    for (const auto sold_by : {packets::_e_platform::android_apk, packets::_e_platform::android}) {
        // Set before the restart, so that the client starts in that store. Both are tried, because
        // the id may not decide to which of them the order belongs.
        IAPManager::SoldBy() = sold_by;
        Restart();
        EnterLobby();
        Wait(20);
        PayElsewhere("daily_money");
        Restart();
        EnterLobby();
        const int64_t player = Player().number;
        // The server's list of open orders is the measure here, since this offer brings no
        // diamonds to count.
        EXPECT_TRUE(Until([&] { return sandbox::Payments::Of(Sandbox()).Undelivered(player).empty(); }, 60));
    }
    // This class has no destructor that would put the market back, so it is done by hand.
    IAPManager::SoldBy() = packets::_e_platform::android_apk;
}

// One that the lobby server can't deal with doesn't hold back the others.
TEST_F(SignInTest, BringsTheOthersWhenOneGetsNoAnswer) {
    EnterLobby();
    Wait(20);
    PayElsewhere("daily_money");
    PayElsewhere();
    const int64_t before = Player().Has(kJewel).amount;
    // Each line holds for one reply, so three attempts to report the offer stay without an answer.
    // The diamonds go through another request, which isn't disturbed.
    for (int i = 0; i < 3; ++i) Do("sandbox reply Special_Shop_Solvane never");
    Restart();
    EnterLobby();
    EXPECT_TRUE(Until([&] { return Player().Has(kJewel).amount == before + kDiamonds; }, 120));
    Wait(300);  // the client has given up
    // After the client has given up, a new look must still be able to finish what is left.
    IAPManager::Instance()->GetRemainTransactions();
    const int64_t player = Player().number;
    EXPECT_TRUE(Until([&] { return sandbox::Payments::Of(Sandbox()).Undelivered(player).empty(); }, 20));
}

using StoreTest = PhoneStoreTest;
TEST_F(StoreTest, AVisitToTheWebShopLeavesThePhonesStoreInUse) {
    EnterLobby();
    OpenBrowser();
    Wait(20);
    // Visits the web shop without a purchase to follow. The market the client was sold by stays as
    // it was, so the next Buy has to return to the phone's store and bring its box up.
    IAPManager::Instance()->ChangeMarket(packets::_e_platform::android_apk, {});
    EXPECT_TRUE(Until([] { return IAPManager::CurrentStore() == IAPManager::Store::Xsolla; }, 10));
    Wait(20);
    Buy();
    Press("btn_DualType_Right");
    EXPECT_EQ(IAPManager::CurrentStore(), IAPManager::Store::GooglePlayStore);
    EXPECT_TRUE(SeesSuccess(30));
}

// The server sets an offer aside for whoever goes to pay for it.
TEST_F(SignInTest, AnOfferIsReleasedHoweverItsPurchaseEnds) {
    EnterLobby();
    OpenBrowser();
    Wait(20);
    const auto& offer = *sandbox::FindOffer(Sandbox(), "daily_money");
    // A reference into the server's own record of the player, so each look at it below shows the
    // present state.
    auto& set_aside = Player().parts.Get<sandbox::OfferBook>().set_aside;
    const auto buy_offer = [&] {
        // Put in by hand, as the question that would set the offer aside is passed over here.
        set_aside.insert(offer.product_num);
        IAPManager::Instance()->Purchase(offer.product_id, offer.price);
    };
    buy_offer();
    ASSERT_TRUE(Until([&] { return OpenBrowser().Shows("id=\"cancel\""); }, 20));
    EXPECT_FALSE(set_aside.empty());
    // The page of the offer is still open. Starting another purchase ends the first one, and that
    // must release the offer although nobody pressed cancel.
    Buy();
    EXPECT_TRUE(Until([&] { return set_aside.empty(); }, 20)) << "another purchase took its place";
    // Waits for the page of the diamonds, known by their number, so that the cancel isn't pressed
    // on the old page.
    ASSERT_TRUE(Until([&] { return OpenBrowser().Shows("160"); }, 20));
    OpenBrowser().Follow("cancel");
    Wait(5);

    Do(WithPaths("sandbox web PRODUCTS status 500"));
    // With the list of products failing, the purchase is asked for twice, as the step after the
    // change of market and right after it. Neither can reach a page, and the offer must be free in
    // the end.
    IAPManager::Instance()->ChangeMarket(IAPManager::SoldBy(), buy_offer);
    buy_offer();
    EXPECT_TRUE(Until([&] { return set_aside.empty(); }, 20)) << "the store didn't start";

    // Pretends that a delivery is under way. A purchase can't begin then, and the offer must be
    // released in this early end too.
    IAPManager::Instance()->GetObject().Get<Deliveries>()->isProcessRemainTransaction = true;
    buy_offer();
    EXPECT_TRUE(Until([&] { return set_aside.empty(); }, 20)) << "others were being delivered";
}

// The question before it sets the offer aside as well.
TEST_F(SignInTest, AnOfferIsReleasedWhenNobodyWaitsForTheAnswerAnyMore) {
    EnterLobby();
    OpenBrowser();
    Wait(20);
    auto& set_aside = Player().parts.Get<sandbox::OfferBook>().set_aside;
    const Items offers = ShopLists::Instance()->Goods(ShopTab::SPECIAL);
    const auto offer =
        std::ranges::find(offers, "daily_money", [](const Item& item) { return item->_itemId; });
    ASSERT_NE(offer, offers.end());
    // Scripts the answer, asks the question and confirms it. It returns only when the server has
    // set the offer aside, because a check for an empty set could otherwise pass before anything
    // had happened.
    const auto ask = [&](const char* answer) {
        Do(std::string("sandbox reply Special_Shop_Check_Purchase ") + answer);
        ui::ShowAskSpecialPurchasePopup(
            ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE::ASK_SPECIAL_PURCHASE, *offer, true);
        Press("_buttonConfirm");
        EXPECT_TRUE(Until([&] { return !set_aside.empty(); }, 20));
    };

    ask("late 3");
    // The answer comes 3 seconds late and finds no popup. The offer is set aside at the server by
    // then, so the client has to release it although nobody will buy.
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::Purchase_Special);
    EXPECT_TRUE(Until([&] { return set_aside.empty(); }, 10)) << "the popup closed first";

    ask("never");
    // With no answer at all, the release has to come from the client giving up, hence the longer
    // patience.
    EXPECT_TRUE(Until([&] { return set_aside.empty(); }, 30)) << "no answer came";
}

TEST_F(SignInTest, AnOfferStaysSetAsideForTheLatestQuestion) {
    EnterLobby();
    Wait(20);
    const int offer = sandbox::FindOffer(Sandbox(), "daily_money")->product_num;
    const auto& set_aside = Player().parts.Get<sandbox::OfferBook>().set_aside;
    bool buys = false;
    Do("sandbox reply Special_Shop_Check_Purchase late 3");
    // Both questions are about the same offer and are open at the same time. The callback says
    // whether the offer is still wanted: the first declines, and the second accepts if there is a
    // reply.
    IAPManager::Instance()->CheckOffer(offer, [](const auto*) { return false; });
    IAPManager::Instance()->CheckOffer(offer, [&](const auto* reply) { return buys = reply != nullptr; });
    EXPECT_TRUE(Until([&] { return buys; }, 20));
    // Leaves time for a release on behalf of the first question. The second one's player is about
    // to pay, so the offer must still be his.
    Wait(5);
    EXPECT_FALSE(set_aside.empty());
}

// GoogleTest needs a string for each parameter. With the fault's name in it, a failing case can be
// read off the name of the test.
const auto name_of = [](const auto& info) { return std::string(info.param.name); };
INSTANTIATE_TEST_SUITE_P(Fault, WebShopTest, testing::ValuesIn(kWebFaults), name_of);
INSTANTIATE_TEST_SUITE_P(Fault, PhoneStoreTest, testing::ValuesIn(kPhoneFaults), name_of);

}  // namespace
}  // namespace shop
